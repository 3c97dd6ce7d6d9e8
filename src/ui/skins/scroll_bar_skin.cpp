#include "ui/skins/scroll_bar_skin.h"

namespace rillex::ui {

ScrollBarSkin::ScrollBarSkin()
    : _verticalScrollBar(addChild(make<CustomVScrollBar>())), _horizontalScrollBar(addChild(make<ScrollBar>(ScrollBar::Direction::Horizontal)))
{
    setAcceptsPointer(false);
}

DisplayObject* ScrollBarSkin::part(const QString& name) const
{
    if (name == u"verticalScrollBar"_s)
        return _verticalScrollBar;
    return name == u"horizontalScrollBar"_s ? _horizontalScrollBar : nullptr;
}

} // namespace rillex::ui
