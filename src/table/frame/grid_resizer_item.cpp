/*
 * Draws one handle as a square with two icons, of which one shows at a time. Hovering, or a drag
 * started by GridResizer, switches to the icon for the action. While a drag lasts, leaving the
 * square doesn't switch back.
 */
#include "table/frame/grid_resizer_item.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/event/input_events.h"

namespace rillex::table {

namespace {

QString highlightIconOf(Qt::Edges edges)
{
    if (!edges)
        return u"ic_misc_tablemove"_s;
    // Top left and bottom right have both flags or neither and share one icon; the other two
    // corners share the second.
    return edges.testFlag(Qt::LeftEdge) == edges.testFlag(Qt::TopEdge) ? u"ic_misc_tablenortheast_resize"_s : u"ic_misc_tablenorthwest_resize"_s;
}

} // namespace

// addIcon reads _edges during this initialisation, so _edges has to stay declared before the
// icons.
GridResizerItem::GridResizerItem(const QString& type, Qt::Edges edges)
    : CustomSprite(custom::Input::On), _edges(edges), _iconBase(addIcon(u"ic_misc_anchorpoint"_s)), _iconHighlight(addIcon(highlightIconOf(edges)))
{
    setName(type);
    setSize(side, side);
    graphics().beginFill(0xFFFFFF, 0);
    graphics().drawRect(0, 0, side, side);
    graphics().endFill();
    highlight(false);
    addEventListener(PointerEvent::RollOver, { this, &GridResizerItem::hovered });
    addEventListener(PointerEvent::RollOut, { this, &GridResizerItem::hovered });
}

// It touches the frame.
DisplayObject* GridResizerItem::addIcon(const QString& name)
{
    DisplayObject* icon = addChild(artwork::create(name));
    const QSizeF room(side - icon->width(), side - icon->height());
    // An icon 10 wide in a side of 30 gets x = 20 at a left edge, 0 at a right one and 10 without
    // either.
    const double left = _edges.testFlag(Qt::LeftEdge) ? room.width() : _edges.testFlag(Qt::RightEdge) ? 0 : room.width() / 2;
    icon->move(toInteger(left), _edges.testFlag(Qt::BottomEdge) ? 0 : toInteger(room.height()));
    return icon;
}

void GridResizerItem::setResizing(bool resizing)
{
    _resizing = resizing;
    highlight(resizing);
}

void GridResizerItem::hovered(Event& event)
{
    highlight(_resizing || event.type() == PointerEvent::RollOver);
}

void GridResizerItem::highlight(bool highlighted)
{
    _iconBase->setVisible(!highlighted);
    _iconHighlight->setVisible(highlighted);
}

} // namespace rillex::table
