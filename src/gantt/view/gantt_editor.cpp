/*
 * Puts the bars over the grid in one scroller, and works out how far to scroll for a task. A row
 * whose box is empty counts as having no bar, and scrolling to it does nothing.
 */
#include "gantt/view/gantt_editor.h"

#include "gantt/view/draw_grid_table.h"

namespace rillex::gantt {

GanttEditor::GanttEditor()
{
    _boolShowScrollOnHover = true;
    addContent<DrawGridTable>();
    _bars = addContent<SliderGanttContainer>();
}

void GanttEditor::createChildren()
{
    ContentScroller::createChildren();
    createScrollBars();
    resizeScrollBar();
    enableScroll();
}

std::optional<QRect> GanttEditor::getGanttItemDimensions(int row) const
{
    const QRect box = _bars->boxOf(row);
    return box.isEmpty() ? std::nullopt : std::optional(box);
}

void GanttEditor::scrollToSelectedIndex(int row)
{
    const auto found = getGanttItemDimensions(row);
    if (!found)
        return;
    // For a span from 900 to 1000 in a room of 800 at position 0, the result is 1000 - 800 + 10 =
    // 210. The end is checked last, so it wins for a span longer than the room.
    const auto showing = [margin = scaled(10)](double from, double to, double position, double room) {
        if (from < position)
            position = std::max(0.0, from - margin);
        return to > position + room ? to - room + margin : position;
    };
    const QRectF box = *found;
    if (const double h = showing(box.left(), box.right(), horizontalScrollPosition(), width()); h != horizontalScrollPosition())
        doManualHorizontalScroll(h);
    if (const double v = showing(box.top(), box.bottom(), verticalScrollPosition(), height()); v != verticalScrollPosition())
        doManualVerticalScroll(v);
}

} // namespace rillex::gantt
