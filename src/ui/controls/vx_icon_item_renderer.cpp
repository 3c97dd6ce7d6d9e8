/*
 * Fills a list row from its data item, paints it for its present state and places its parts.
 * setData() replaces the icon and the description, which exist as children only while the item
 * supplies them, so the painting and layout steps test both for null. drawBackground() also
 * decides the colours of label and icon, because they depend on the fill behind them. The selector
 * indicator is one object that passes from row to row: layoutContents() of the selected row takes
 * it over.
 */
#include "ui/controls/vx_icon_item_renderer.h"

#include "runtime/asset/artwork_library.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void VXIconItemRenderer::createChildren()
{
    ItemRenderer::createChildren();
    VXStyleUtils::stylize(labelDisplay(), textStyleName, FontForm::Plain);
    labelDisplay()->setStyle(u"fontWeight"_s, u"bold"_s);
}

void VXIconItemRenderer::setData(const Value& data)
{
    ItemRenderer::setData(data);
    showIcon(data[u"icon"_s]);
    const QString description = descriptionField.isEmpty() ? QString() : data[descriptionField].toText();
    // The old line goes first, whatever the new item holds, so an item without a description
    // leaves no text of the item before it.
    if (_description)
        removeChild(_description);
    _description = nullptr;
    if (!description.isEmpty()) {
        _description = addChild(VXStyleUtils::getStylableTextField(100, 12, u"paragraph"_s));
        _description->setText(description);
    }
    setName(u"VXIconItemRenderer_%1_%2"_s.arg(data[u"label"_s].toText().trimmed()).arg(itemIndex()));
    VXStyleUtils::addToOBoardingCache(name(), this);
}

void VXIconItemRenderer::showIcon(const Value& icon)
{
    if (_icon)
        removeChild(_icon);
    // A text is looked up as a symbol name. Any other value counts only if it is a display object,
    // else the row has no icon.
    _icon = icon.isText() ? artwork::create(icon.toText()) : Ref<DisplayObject>(icon.as<DisplayObject>());
    if (_icon)
        addChild(_icon);
}

void VXIconItemRenderer::drawBackground(double width, double height)
{
    // The order ranks the states: pressed beats selected, selected beats hovered.
    const QString state = isPressed() ? u"down"_s : isSelected() ? u"selected"_s : isHovered() ? u"hovered"_s : QString();
    const ListRowStyle look = VXStyleUtils::getListStyle(listItemStyle, state);
    const bool isMarked = selectorIndicator && state == u"selected"_s;
    // With an indicator the selected row gets no fill. While it is pressed its state is "down", so
    // the fill shows for that time.
    const double alpha = backgroundAlpha > 0 && !isMarked ? look.alpha : 0;
    graphics().beginFill(look.color, alpha);
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
    if (showDivider && !isLast()) {
        graphics().beginFill(look.dividerColor, look.dividerAlpha);
        graphics().drawRect(2, height - 1, width - 4, 1);
        graphics().endFill();
    }

    // Light texts are for selected rows, where their background is dark enough.
    const double brightness = qGray(look.color) * alpha + 255 * (1 - alpha);
    // The brightness is reckoned as if white lay behind the row. A black fill at alpha 0.4 gives
    // 255 * 0.6 = 153 and the text stays dark; at 0.6 it gives 102 and a selected row turns to
    // white text.
    labelDisplay()->setStyle(u"color"_s, VXStyleUtils::getColor(isSelected() && brightness < 128 ? u"white"_s : u"grey900"_s));
    const QString tint = isSelected() ? selectedIconColor : iconColor;
    if (_icon && !retainIcondefaultColor)
        _icon->setColorTransform(tint.isEmpty() ? ColorTransform() : ColorTransform::solid(VXStyleUtils::getColor(tint)));
}

void VXIconItemRenderer::layoutContents(double width, double height)
{
    static constexpr double margin = 14;
    static constexpr double behindIcon = 8;
    static constexpr double betweenLines = 2;
    static constexpr double behindIndicator = 20;
    StyledText* label = labelDisplay();
    const QSizeF text = label->preferredSize();
    // Without an icon these types still show their label, so the row is not left blank.
    const bool showsIconOnly = _icon && (iconType == u"chart"_s || iconType == u"diagram"_s || iconType == u"microchart"_s);
    label->setVisible(!showsIconOnly && !(expandOnRollOver && !isHovered()));
    if (showsIconOnly)
        setToolTip(iconType == u"microchart"_s ? QString() : data()[u"label"_s].toText());

    double x = margin;
    if (_icon) {
        // Without a label beside it the icon is centred. Otherwise it sits at the margin, and one
        // 24 wide lets the text begin at 14 + 24 + 8 = 46.
        _icon->move(label->isVisible() ? margin : std::trunc((width - _icon->width()) / 2), std::trunc((height - _icon->height()) / 2));
        x = std::trunc(_icon->x() + _icon->width() + behindIcon);
    }
    // The description is reckoned as high as the label. With a text height of 20 the block is 42,
    // so in a row 60 high the label is at 9 and the description at 31.
    const double block = _description ? 2 * text.height() + betweenLines : text.height();
    // The inner margin of the text field is taken off, so that the letters and not the field begin
    // at x.
    label->move(x - TextField::margin, roundHalfUp((height - block) / 2));
    label->setWidth(std::max(0.0, width - x));
    label->setHeight(text.height());
    if (_description) {
        _description->move(label->x(), label->y() + text.height() + betweenLines);
        _description->setWidth(std::max(0.0, width - x));
        _description->setHeight(_description->preferredSize().height());
    }

    if (!selectorIndicator)
        return;
    if (isSelected())
        addChild(selectorIndicator); // from the row that had it before
    // Another row may hold the indicator by now, so only its present parent touches it. A parent
    // that has lost the selection hides it.
    if (selectorIndicator->parent() == this) {
        selectorIndicator->setVisible(isSelected());
        selectorIndicator->move(width - selectorIndicator->width() - behindIndicator, std::trunc((height - selectorIndicator->height()) / 2));
    }
}

} // namespace rillex::ui
