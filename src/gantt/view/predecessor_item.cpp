/*
 * Draws the line from one task's bar to the bar of a task that depends on it, with an arrowhead at
 * its end. The corner points are found first, from both boxes and the kind, and then drawn; the
 * arrowhead takes its direction from the first and last of them.
 */
#include "gantt/view/predecessor_item.h"

#include "gantt/model/gantt_constants.h"
#include "grid/model/grid_constants.h"

namespace rillex::gantt {

using namespace grid::GridConstants;

PredecessorItem::PredecessorItem(const QRect& predecessor, const QRect& dependant, const QString& kind, quint32 color)
{
    route(predecessor, dependant, kind);
    draw(color);
}

// Each kind arrives at a place of its own.
static int arrivalIn(int width, const QString& kind)
{
    // With an inset of 10 and a bar 100 wide, these places are 20, 80 and 90, and 10 for whatever
    // other kind comes.
    const int inset = GanttConstants::intPredecessorPadding;
    if (kind == GANTT_PRED_TYPE_START_TO_START)
        return 2 * inset;
    if (kind == GANTT_PRED_TYPE_FINISH_TO_FINISH)
        return width - 2 * inset;
    return kind == GANTT_PRED_TYPE_START_TO_FINISH ? width - inset : inset;
}

void PredecessorItem::route(const QRect& predecessor, const QRect& dependant, const QString& kind)
{
    const bool fromRight = kind != GANTT_PRED_TYPE_START_TO_START && kind != GANTT_PRED_TYPE_START_TO_FINISH;
    const QPoint from(predecessor.x() + (fromRight ? predecessor.width() : 0), predecessor.y() + predecessor.height() / 2);
    const QPoint to(dependant.x() + arrivalIn(dependant.width(), kind), dependant.y() + (predecessor.y() > dependant.y() ? dependant.height() : 0));
    // One corner is enough if the arrival lies on the side where the line leaves the bar.
    if (fromRight == (to.x() > from.x())) {
        _points = QPolygon({ from, { to.x(), from.y() }, to });
        return;
    }
    // Otherwise the line steps out and turns back. With a padding of 10, from a right edge at 300
    // to a lower bar's arrival at 210, it goes out to 310, down to just above that bar, back to
    // 210 and down.
    const int outside = from.x() + (fromRight ? 1 : -1) * GanttConstants::intPredecessorPadding;
    const int jog = to.y() - GanttConstants::intRowItemPaddingV / 2 - scaled(1);
    _points = QPolygon({ from, { outside, from.y() }, { outside, jog }, { to.x(), jog }, to });
}

void PredecessorItem::draw(quint32 color)
{
    const int thickness = scaled(1);
    graphics().setLine({ .width = double(thickness), .paint = SolidPaint { color }, .pixelSnapping = true });
    graphics().moveTo(_points.first().x(), _points.first().y());
    for (const QPoint& point : _points.sliced(1))
        graphics().lineTo(point.x(), point.y());

    const QPoint end = _points.last();
    const int half = scaled(8) / 2;
    graphics().setNoLine();
    graphics().beginFill(color);
    graphics().moveTo(end.x() - half, end.y());
    graphics().lineTo(end.x() + half + thickness, end.y());
    graphics().lineTo(end.x() + thickness / 2.0, end.y() + (end.y() > _points.first().y() ? 1 : -1) * scaled(5));
    graphics().endFill();
}

} // namespace rillex::gantt
