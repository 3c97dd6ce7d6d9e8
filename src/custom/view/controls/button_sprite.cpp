/*
 * Places an icon and a text as one group inside a button, side by side or with the icon on top.
 * resizeChildren() scales the icon, fits the text field to its text and then hands over to one of
 * two layouts. A missing icon measures 0, so the row needs no separate formula for it.
 */
#include "custom/view/controls/button_sprite.h"

#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

ButtonSprite::ButtonSprite()
{
    _voStyle.setFontStyles(EditorConstants::fontFamilyApp().regular, EditorConstants::fontSizeButton(), 0x576266);
    _voStyle.setFontColors(0x576266, 0x576266, 0x576266);
    _voStyle.setBGColors(0xffffff, 0xe1e8eb, 0xedf3f5, 0xffffff);
    _voStyle.borderColor = 0xdedede;
}

void ButtonSprite::setIconPosition(const QString& position)
{
    const bool isKnown = position == ICON_POSITION_TOP || position == ICON_POSITION_RIGHT;
    _iconPosition = isKnown ? position : ICON_POSITION_LEFT;
    resize();
}

void ButtonSprite::createButtonItems()
{
    LabelledButton::createButtonItems();
    if (_icon)
        addChild(_icon);
}

void ButtonSprite::updateColorStyles()
{
    LabelledButton::updateColorStyles();
    EditorUtil::applyButtonColorTransform(_icon, _voStyle, voState(), _boolApplyDefaultIconColorTransform);
}

void ButtonSprite::resizeChildren()
{
    LabelledButton::resizeChildren();
    // Has to come first, because both layouts read the scaled size of the icon.
    EditorUtil::scaleIcon(icon());
    if (!icon() && !(textDisplay && isLabelValid()))
        return;
    const double textWidth = isLabelValid() ? std::ceil(labelWidth()) : 0;
    if (textDisplay) {
        // A text of 50 gets a field of 56 with an offset of 6, but never one wider than the
        // button.
        textDisplay->setWidth(std::min<double>(toInteger(textWidth + intTextOffsetW), unscaledWidth));
        textDisplay->setHeight(toInteger(labelHeight() + intTextOffsetH));
    }
    if (_iconPosition == ICON_POSITION_TOP)
        layOutInColumn();
    else
        layOutInRow(textWidth);
}

void ButtonSprite::layOutInRow(double textWidth)
{
    const bool isIconFirst = _iconPosition == ICON_POSITION_LEFT;
    const bool hasText = textDisplay && isLabelValid();
    // The gap counts only between two things. In a button of 120, an icon of 16, a gap of 10 and a
    // text of 50 make 76, so the centred group starts at 22 and its text at 48.
    const double content = textWidth + toInteger(iconWidth()) + (hasText && icon() ? intGap : 0);
    const double start = _boolAlignCenter ? (unscaledWidth - content) * 0.5 : isIconFirst ? intPaddingLeft : unscaledWidth - content - intPaddingLeft;
    // Content that is too wide gives a negative start when centred. The limit keeps its beginning
    // in view and lets the end run over.
    int x = std::max(toInteger(start), intPaddingLeft);

    // Moves x past the icon, so calling it before or after the text decides which of them is on
    // the left.
    const auto placeIcon = [&] {
        if (!icon())
            return;
        _icon->move(x, toInteger((unscaledHeight - iconHeight()) * 0.5));
        x = toInteger(x + iconWidth() + intGap);
    };
    if (isIconFirst)
        placeIcon();
    if (hasText) {
        textDisplay->move(x, toInteger((unscaledHeight - labelHeight()) * 0.5 - intTextOffsetY));
        x = toInteger(x + textWidth + intGap);
    }
    if (!isIconFirst)
        placeIcon();
}

void ButtonSprite::layOutInColumn()
{
    const bool hasText = textDisplay && isLabelValid();
    const double textHeight = hasText ? labelHeight() : 0;
    const int content = toInteger(textHeight) + (icon() ? toInteger(iconHeight() + intGap) : 0);
    // In a height of 60, an icon of 16, a gap of 10 and a text of 14 make 40: the icon stands at
    // 10 and the text at 36.
    int y = toInteger((unscaledHeight - content) * 0.5);
    if (icon()) {
        _icon->move(toInteger((unscaledWidth - iconWidth()) * 0.5), y);
        y = toInteger(y + iconHeight() + intGap);
    }
    if (hasText)
        textDisplay->move(toInteger((unscaledWidth - textDisplay->width()) * 0.5), icon() ? y : toInteger((unscaledHeight - textHeight) * 0.5));
}

void ButtonSprite::removeAllItems()
{
    LabelledButton::removeAllItems();
    _icon = nullptr;
}

} // namespace rillex::custom
