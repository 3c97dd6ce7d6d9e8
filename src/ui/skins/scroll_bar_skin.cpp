/*
 * Holds the two bars as children, gives them their thickness once when it is built, and finds them
 * by part name, with null for a name it doesn't know.
 */
#include "ui/skins/scroll_bar_skin.h"

#include "runtime/display/device.h"

namespace rillex::ui {

ScrollBarSkin::ScrollBarSkin()
    : _verticalScrollBar(addChild(make<CustomVScrollBar>())), _horizontalScrollBar(addChild(make<ScrollBar>(ScrollBar::Direction::Horizontal)))
{
    setAcceptsPointer(false);
    // Rounded, so that the bars are whole pixels thick.
    const double thickness = std::round(Device::current().pixels(ScrollBar::thickness));
    _verticalScrollBar->setWidth(thickness);
    _horizontalScrollBar->setHeight(thickness);
}

DisplayObject* ScrollBarSkin::part(const QString& name) const
{
    if (name == u"verticalScrollBar"_s)
        return _verticalScrollBar;
    return name == u"horizontalScrollBar"_s ? _horizontalScrollBar : nullptr;
}

} // namespace rillex::ui
