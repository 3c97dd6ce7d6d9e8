/*
 * Lays out a menu row with an optional icon, a text and a highlight, using the shared look and
 * measures. Subclasses supply the icon; the base class creates the text, which resizeChildren()
 * then places anew.
 */
#include "app/screens/common/menu_row.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

MenuRow::MenuRow() : intTextPaddingLeft(scaled(40))
{
    const SlidePropertiesStyleModel& looks = SlidePropertiesStyleModel::instance();
    _voStyle = looks.style(SlideStyle::voListItem);
    intPaddingLeft = intPaddingRight = looks.intPadding16;
    intGap = looks.intListItemBGPaddingH;
}

void MenuRow::createButtonItems()
{
    LabelledButton::createButtonItems();
    if (_icon)
        addChildAt(_icon, 0);
}

void MenuRow::resizeChildren()
{
    LabelledButton::resizeChildren();
    if (!textDisplay || !isValidSize())
        return;
    int x = intPaddingLeft;
    if (_icon) {
        _icon->move(x, toInteger((unscaledHeight - _icon->height()) * 0.5));
        // The fixed indent aligns texts whatever the width of their icons. With -1, a padding of
        // 16, an icon 24 wide and a gap of 8 put the text at 48. Without an icon it starts at the
        // padding.
        x = intTextPaddingLeft > -1 ? intTextPaddingLeft : toInteger(x + _icon->width() + intGap);
    }
    textDisplay->move(x, toInteger((unscaledHeight - labelHeight()) * 0.5 - intTextOffsetY));
    textDisplay->setWidth(toInteger(unscaledWidth - intPaddingRight - x));
    textDisplay->setHeight(toInteger(labelHeight() + intTextOffsetH));
}

void MenuRow::drawBG()
{
    const SlidePropertiesStyleModel& looks = SlidePropertiesStyleModel::instance();
    updateColorStyles();
    graphics().redraw([&](Graphics& g) {
        // Drawn before the size check, so it doesn't depend on whether there is room for the
        // highlight.
        drawHitArea(g);
        if (!isValidSize())
            return;
        const int sides = looks.intListItemBGPaddingH;
        const int ends = looks.intListItemBGPaddingV;
        g.beginFill(backgroundColor());
        g.drawRoundRect(sides, ends, unscaledWidth - 2 * sides, unscaledHeight - 2 * ends, intCornerRadius);
        g.endFill();
    });
}

void MenuRow::removeAllItems()
{
    LabelledButton::removeAllItems();
    // Otherwise createButtonItems() would add the removed icon again.
    _icon = nullptr;
}

} // namespace rillex::app
