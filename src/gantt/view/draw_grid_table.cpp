/*
 * Draws the lines from scratch for each new window and cuts them to it, so that a long timeline
 * costs no more than the part in sight.
 */
#include "gantt/view/draw_grid_table.h"

namespace rillex::gantt {

void DrawGridTable::fillWindow()
{
    graphics().clear();
    const bool hasRowLines = _model->showHorizontalGridLines();
    if (!_model->xmlGantt() || (!hasRowLines && !_model->showVerticalGridLines()))
        return;
    const auto drawLine = [this](const QRect& line) {
        if (line.intersects(_window))
            fillRect(graphics(), line & _window, _style.borderColor);
    };
    // Rows draw their lower edge, so the first one needs this line on top.
    drawLine({ _window.x(), 0, _window.width(), scaled(1) });
    for (const int row : hasRowLines ? rowsInWindow() : QList<int>())
        drawLine({ _window.x(), (row + 1) * _rowHeight, _window.width(), scaled(1) });

    if (!_model->showVerticalGridLines())
        return;
    // Together with row lines, column lines end at the last row, at 150 for 5 rows of 30;
    // otherwise they run to the window's bottom.
    const int length = hasRowLines && _model->itemsCount() > 0 ? _model->itemsCount() * _rowHeight : _window.bottom() + 1;
    for (const VOGanttTable& column : _model->timeline().columns(_window.x(), windowRight())) {
        if (column.columnX > 0)
            drawLine({ column.columnX, 0, scaled(1), length });
    }
}

} // namespace rillex::gantt
