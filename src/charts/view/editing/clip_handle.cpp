/*
 * Answers the selector with a rectangle around a stored stage point. The point is converted to the
 * asked space at each call, the size is taken as it is. Selecting and deselecting also mark the
 * item, as long as it exists.
 */
#include "charts/view/editing/clip_handle.h"

#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

ClipHandle::ClipHandle(BaseSeriesItem* item, QPointF centerOnStage, QSizeF size) : _item(item), _center(centerOnStage), _size(size) {}

std::optional<QRectF> ClipHandle::watchedIn(const DisplayObject& space)
{
    return frameIn(space, 3);
}

std::optional<QRectF> ClipHandle::selectedIn(const DisplayObject& space)
{
    if (_item)
        _item->setSelected(true);
    return frameIn(space, 2);
}

void ClipHandle::deselect(const Selectable*)
{
    if (_item)
        _item->setSelected(false);
}

QRectF ClipHandle::frameIn(const DisplayObject& space, double extra) const
{
    const QPointF center = space.fromStage(_center);
    // A clip of 10 by 10 centred at (50, 50) gets a frame from (42, 42), 13 wide when watched and
    // 12 when selected.
    return { center.x() - _size.width() / 2 - 3, center.y() - _size.height() / 2 - 3, _size.width() + extra, _size.height() + extra };
}

} // namespace rillex::charts
