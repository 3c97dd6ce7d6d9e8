/*
 * Lays out a label between its side paddings and centres it vertically. With auto size on, the
 * text decides the button's width; otherwise the width decides the room for the text. resize
 * compares the width before and after the layout and announces a difference.
 */
#include "custom/view/controls/label_button_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_constants.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

LabelButtonSprite::LabelButtonSprite()
{
    _hasBorder = true;
    intPaddingLeft = intPaddingRight = scaled(10);
    _voStyle.setFontStyles(EditorConstants::fontFamilyApp().medium, EditorConstants::fontSizeButton(), 0x576266);
    _voStyle.setFontColors(0x576266, 0x576266, 0x576266);
    _voStyle.setBGColors(0xffffff, 0xe1e8eb, 0xedf3f5, 0xffffff);
    _voStyle.setCommonBorderColor(0xdedede);
}

void LabelButtonSprite::resize()
{
    // Only a change made during the base call counts. A width set beforehand is already the former
    // one and raises no event.
    const double former = unscaledWidth;
    LabelledButton::resize();
    if (unscaledWidth != former)
        dispatch<EditorEvent>(sizeChangedType());
}

void LabelButtonSprite::resizeChildren()
{
    LabelledButton::resizeChildren();
    if (!textDisplay)
        return;
    const double textHeight = labelHeight();
    if (_autoSize) {
        constexpr double emptyWidth = 5;
        textDisplay->setWidth(isLabelValid() ? std::ceil(labelWidth() + intTextOffsetW) : emptyWidth);
        // With paddings of 10 each and a text field 41 wide, the button becomes 61 wide.
        unscaledWidth = toInteger(intPaddingLeft + textDisplay->width() + intPaddingRight);
    } else {
        textDisplay->setWidth(toInteger(unscaledWidth - intPaddingLeft - intPaddingRight));
    }
    textDisplay->setHeight(toInteger(textHeight + intTextOffsetH));
    // Centred by the height of the text, not of the field, which is taller by intTextOffsetH.
    textDisplay->move(intPaddingLeft, toInteger((unscaledHeight - textHeight) * 0.5 - intTextOffsetY));
}

} // namespace rillex::custom
