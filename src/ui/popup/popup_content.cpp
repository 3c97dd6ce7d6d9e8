/*
 * Stacks objects from top to bottom out of a list of entries, each a gap or a weakly held object.
 * Adding records an entry and invalidates the display; resize() later walks the list, fits and
 * places the objects, and sums up the content height. PopupContent puts its objects on a base
 * inside a scroller's group and sizes that base from the sum. Its base is null until
 * createChildren() has run, so content comes after that.
 */
#include "ui/popup/popup_content.h"

#include "ui/controls/custom_scroller.h"
#include "ui/popup/popup_bands.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void PopupContentBase::append(const Ref<DisplayObject>& object)
{
    contentBase()->addChild(object);
    append(Entry { 0, object });
}

// The popup around may grow with its content.
void PopupContentBase::append(const Entry& entry)
{
    _entries.append(entry);
    invalidateDisplayList();
    if (auto* popup = ancestor<Component>())
        popup->invalidateDisplayList();
}

void PopupContentBase::addGap(int pixels)
{
    append(Entry { double(pixels), {} });
}

void PopupContentBase::addDivider()
{
    addContent(make<HDivider>());
}

void PopupContentBase::resize()
{
    const double available = std::trunc(width() - paddingLeft - paddingRight);
    double y = 0;
    for (const Entry& entry : std::as_const(_entries)) {
        y += entry.gap;
        DisplayObject* object = entry.object.get();
        // An object that is gone or has moved to another parent takes no room, but gaps added
        // around it still count.
        if (!object || object->parent() != contentBase())
            continue;
        if (object->height() > highest())
            object->setHeight(highest());
        // Other objects are only narrowed; a divider is also widened.
        if (object->width() > available || as<HDivider>(object))
            object->setWidth(available);
        const bool fits = object->x() >= paddingLeft && object->x() + object->width() <= paddingLeft + available;
        // With width 220 and paddings of 10, 200 are available: an object at x 50 stays there if
        // 100 wide (150 <= 210), but goes to x 10 if 180 wide (230 > 210).
        object->move(fits ? object->x() : paddingLeft, y);
        y += std::trunc(object->height());
    }
    _contentHeight = y;
}

// --- The one that scrolls

void PopupContent::createChildren()
{
    PopupContentBase::createChildren();
    const auto group = make<Group>();
    _group = group;
    _scroller = addChild(make<CustomScroller>());
    _scroller->setStyle(u"horizontalScrollPolicy"_s, u"off"_s);
    _scroller->setViewport(group);
    _base = _group->addElement(make<VXComponent>());
    _base->setTransparent(true); // the area itself has the background
}

Sprite* PopupContent::contentBase()
{
    return _base;
}

void PopupContent::resize()
{
    // First, because it finds the contentHeight() that the base takes below.
    PopupContentBase::resize();
    _base->setWidth(width());
    _base->setHeight(contentHeight());
    _scroller->setWidth(width());
    _scroller->setHeight(height());
}

void PopupContent::drawBG()
{
    graphics().clear();
    VXStyleUtils::fill(graphics(), backgroundColor, 1, toInteger(width()), toInteger(height()));
}

} // namespace rillex::ui
