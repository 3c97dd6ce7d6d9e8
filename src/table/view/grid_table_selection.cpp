// What is selected in a grid. Whoever moves the selection ends a running edit first.
#include "table/view/grid_table.h"

#include "runtime/display/stage.h"

namespace rillex::table {

GridCell* GridTable::selectedCell() const
{
    return getCellInstance(_selector->firstCell().row, _selector->firstCell().column);
}

// Works on the first selected cell, so it has to run before the selection moves; called later, it
// would reach the newly selected cell instead of the edited one.
void GridTable::completeCellEdit()
{
    if (GridCell* cell = selectedCell())
        cell->editComplete();
}

void GridTable::setSelectorIndex(int row, int column)
{
    if (!getCellInstance(row, column))
        return;
    completeCellEdit();
    _selector->select({ row, column });
    selectionChanged();
}

void GridTable::setSelectionBasedOnRange(const QString& range)
{
    if (range.isEmpty())
        return;
    // The range counts from 1, cells from 0: a start at row 1, column 3 becomes the cell { 0, 2 }.
    // If there is no such cell, the selection stays.
    const CellRange corners = getCellRangeIndices(range);
    if (getCellInstance(corners.startRowIndex - 1, corners.startColumnIndex - 1)) {
        completeCellEdit();
        _selector->select({ corners.startRowIndex - 1, corners.startColumnIndex - 1 }, { corners.endRowIndex - 1, corners.endColumnIndex - 1 });
    }
    selectionChanged();
}

void GridTable::selectLine(Line line, int index)
{
    completeCellEdit();
    _selector->selectLine(line, index);
    selectionChanged();
}

void GridTable::clearSelector()
{
    completeCellEdit();
    _selector->clearSelector();
    selectionChanged();
}

// The edit ends even where there is nowhere to go: from the last row, moveSelector(1, 0) completes
// it, then returns false.
bool GridTable::moveSelector(int rows, int columns)
{
    completeCellEdit();
    const auto [row, column] = _selector->firstCell();
    if (!selectedCell() || !getCellInstance(row + rows, column + columns))
        return false;
    setSelectorIndex(row + rows, column + columns);
    return true;
}

// Takes the focus only while nothing else on the stage has it, and gives it up once no valid
// selection is left.
void GridTable::selectionChanged()
{
    if (_selector->isValidSelection() && stage() && !stage()->focus())
        setFocusTable();
    else if (!_selector->isValidSelection() && hasFocus())
        stage()->setFocus(nullptr);
    updateProperties();
}

// While the grid has the focus, whoever is around it leaves the keys alone.
void GridTable::setFocusTable()
{
    if (stage() && takesInput())
        stage()->setFocus(this);
}

} // namespace rillex::table
