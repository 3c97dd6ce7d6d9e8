/*
 * Fills the visible window of a Gantt chart with bars, connectors and dashed milestone lines. A
 * refill paints an invisible press area, hands the wanted rows to the two item lists and then
 * redraws the dashes. Bars, connectors and dashes take their positions from boxOf, so a line meets
 * the bar it belongs to. Edit mode is held as whether the children accept the pointer.
 */
#include "gantt/view/slider_gantt_container.h"

namespace rillex::gantt {

SliderGanttContainer::SliderGanttContainer() : ChartContent(custom::Input::On)
{
    addEventListener(PointerEvent::Down, { this, &SliderGanttContainer::pressed });
}

// New bars end a drag: once editing is over, nobody would store the step of its release.
void SliderGanttContainer::setEditInline(bool editInline)
{
    setChildrenAcceptPointer(editInline);
    if (!editInline && std::ranges::any_of(_bars.items(), [](const Ref<SliderGanttItem>& bar) { return bar->isDragged(); }))
        rebuild();
}

// The first and the last day both count: a duration of 3 at 20 pixels a day gives (3 + 1) * 20 =
// 80. A row outside the model gives a null box.
QRect SliderGanttContainer::boxOf(int row) const
{
    if (row < 0 || row >= _model->itemsCount())
        return {};
    const VOGanttItem& task = _model->arrDataVO()[row];
    if (!task.startDate.isValid())
        return { 0, row * _rowHeight, 0, _rowHeight };
    return { _model->timeline().xOf(task.startDate), row * _rowHeight, (task.duration + 1) * _model->timeline().perDayWidth(), _rowHeight };
}

void SliderGanttContainer::pressed(Event& event)
{
    // While editing, a press that no bar took ends here, so the parents don't act on it; otherwise
    // it goes on to them.
    if (editInline())
        event.stopPropagation();
}

void SliderGanttContainer::forgetItems()
{
    _bars.clear();
    _connectors.clear();
}

void SliderGanttContainer::fillWindow()
{
    graphics().redraw([this](Graphics& pressArea) { fillRect(pressArea, _window, 0, 0); });
    showBars();
    showConnectors();
    drawMarkers();
}

void SliderGanttContainer::showBars()
{
    QList<int> rows = rowsInWindow();
    for (const Ref<SliderGanttItem>& bar : _bars.items()) {
        if (bar->isDragged() && !rows.contains(bar->rowIndex())) // the wheel still turns meanwhile
            rows.append(bar->rowIndex());
    }
    _bars.show(rows, [this](int row) {
        return make<SliderGanttItem>(_model->arrDataVO()[row], boxOf(row), _model->ganttItemShapeType(), _model->timeline().perDayWidth(), _style);
    });
}

void SliderGanttContainer::showConnectors()
{
    const QList<VOGanttItem>& tasks = _model->arrDataVO();
    const QMargins reach(_rowHeight, 0, _rowHeight, 0); // beyond the ends of the bars
    QList<int> rows;
    for (const VOGanttItem& task : tasks) {
        // Predecessors count from 1, so 0 becomes -1 and gets no connector.
        const int predecessor = task.predecessorRowIndex - 1;
        // The two boxes are joined before the test, since a connector from row 2 to row 40 crosses
        // a window of rows 10 to 20 that holds neither bar.
        if (predecessor >= 0 && predecessor < tasks.size() && _window.intersects((boxOf(predecessor) + reach) | (boxOf(task.rowIndex) + reach)))
            rows.append(task.rowIndex);
    }
    _connectors.show(rows, [&](int row) {
        // Indexing by row relies on a task's rowIndex being its position in the list.
        return make<PredecessorItem>(boxOf(tasks[row].predecessorRowIndex - 1), boxOf(row), tasks[row].predecessorType, _style.colorPredecessor);
    });
}

// The last dash ends at the bottom, wherever the one before it does.
void SliderGanttContainer::drawMarkers()
{
    constexpr int dash = 4, period = 6;
    QSet<int> places;
    for (const VOGanttItem& task : _model->arrDataVO()) {
        const QRect box = task.isMilestone ? boxOf(task.rowIndex) : QRect(-period, 0, 0, 0);
        if (const int x = box.x() + box.width(); x + hairline() > _window.x() && x < windowRight())
            places.insert(x);
    }
    const int last = toInteger(height()) - dash;
    Graphics& dashes = _markers->graphics();
    dashes.clear();
    for (const int x : std::as_const(places)) {
        // Rounded down to the period, so the dashes keep their places while the window moves: a
        // top of 100 starts at 96.
        for (int y = _window.y() / period * period; y < std::min(last, _window.bottom() + 1); y += period)
            fillRect(dashes, QRect(x, y, hairline(), dash), _style.colorMileStoneDivider);
        fillRect(dashes, QRect(x, last, hairline(), dash), _style.colorMileStoneDivider);
    }
}

} // namespace rillex::gantt
