/*
 * Keeps one view for each cell of a table, places the views and hands model changes, style and
 * editability on to them. The list runs row by row, and lookup, layout and refresh all rely on
 * that order and on the two stored counts. Theme, style and editability are remembered, since
 * single refreshes and newly made cells need them later. Sharing of looks is a separate pass that
 * gathers from the cells first and then tells them the result.
 */
#include "table/cell/grid_cell_holder.h"

#include "grid/model/modified_cells.h"

namespace rillex::table {

GridCellHolder::GridCellHolder(CellModel& table) : CustomSprite(custom::Input::On, custom::Input::On), _table(&table) {}

void GridCellHolder::setRowColumnCount(int rows, int columns)
{
    if (rows == _rowCount && columns == _columnCount)
        return;
    // The list holds plain pointers to the children, so it is emptied together with them.
    _cells.clear();
    releaseChildren(this);
    _rowCount = rows;
    _columnCount = columns;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            _cells.append(addChild(make<GridCell>(*_table, CellPosition { row, column })));
            _cells.last()->setEditable(_isEditable);
        }
    }
}

void GridCellHolder::setRowColumnDimensions(const QList<int>& rowHeights, const QList<int>& columnWidths)
{
    // A last row that is higher by less than the number of rows counts as rounding: heights 33,
    // 33, 34 pass on 1, while 33, 33, 40 pass on 0.
    const int lastGrowth = _rowCount > 1 ? rowHeights.value(_rowCount - 1) - rowHeights.value(_rowCount - 2) : 0;
    QPoint place;
    for (GridCell* cell : std::as_const(_cells)) {
        const auto [row, column] = cell->position();
        if (row == _rowCount - 1)
            cell->heightFromRounding = lastGrowth > 0 && lastGrowth < _rowCount ? lastGrowth : 0;
        cell->setSize(columnWidths.value(column), rowHeights.value(row));
        cell->move(place.x(), place.y());
        place = column + 1 < _columnCount ? place + QPoint(columnWidths.value(column), 0) : QPoint(0, place.y() + rowHeights.value(row));
    }
}

bool GridCellHolder::isTight() const
{
    return std::ranges::any_of(_cells, &GridCell::isTight);
}

// Nobody sees that a text is a little smaller than its neighbours. Those that need much less get smaller alone, unless others have hyphens.
void GridCellHolder::shareLooksOfTexts()
{
    constexpr double alike = 0.88, least = 0.75;
    double size = GridCell::anySize;
    for (const GridCell* cell : std::as_const(_cells))
        size = std::min(size, cell->sizeToShare());
    // With a usual size of 20, a smallest need of 18 changes nothing, 16 is shared as it is, and
    // 12 is raised to 15.
    size = size < alike * _voStyle.usualFontSize ? std::max(size, least * _voStyle.usualFontSize) : GridCell::anySize;
    const Hyphens hyphens = std::ranges::any_of(_cells, &GridCell::hasHyphens) ? Hyphens::Welcome : Hyphens::AtNeed;
    for (GridCell* cell : std::as_const(_cells))
        cell->share(size, hyphens);
}

void GridCellHolder::forgetSharedLooks()
{
    for (GridCell* cell : std::as_const(_cells))
        cell->share(GridCell::anySize, Hyphens::AtNeed);
}

QList<QList<int>> GridCellHolder::widthsForTexts() const
{
    QList<QList<int>> steps(GridCell::Widths().size(), QList<int>(_columnCount));
    for (const GridCell* cell : _cells) {
        int least = 0;
        // A cell's widths may not fall from one step to the next: 50, 40, 60 count as 50, 50, 60.
        for (qsizetype step = 0; const int width : cell->widthsForText()) {
            int& widest = steps[step++][cell->position().column];
            least = std::max(least, width);
            widest = std::max(widest, least);
        }
    }
    return steps;
}

void GridCellHolder::setThemeStyle(const VOGridTheme& theme, const VOGridStyle& style)
{
    _voTheme = theme;
    _voStyle = style;
    for (GridCell* cell : std::as_const(_cells))
        cell->refreshData(theme, style);
}

void GridCellHolder::setEditable(bool editable)
{
    _isEditable = editable;
    for (qsizetype index = 0; index < _cells.size(); ++index)
        _cells[index]->setEditable(editable);
}

GridCell* GridCellHolder::getCellInstance(int row, int column) const
{
    // With 3 columns, row 2 and column 1 give index 7. The column needs its own check, or a column
    // too far would find a cell of the next row.
    return row >= 0 && row < _rowCount && column >= 0 && column < _columnCount ? _cells[row * _columnCount + column] : nullptr;
}

void GridCellHolder::updateMultipleCells(const ModifiedCells& modified)
{
    for (const VOModifiedCell& cell : modified.list()) {
        if (cell.isValidCell())
            updateCell(cell.rowIndex, cell.columnIndex);
    }
}

void GridCellHolder::updateCell(int row, int column)
{
    if (GridCell* cell = getCellInstance(row, column)) {
        _table->cells().deleteEmptyDependencyNode(row, column);
        cell->refreshData(_voTheme, _voStyle);
    }
}

void GridCellHolder::updateColumnCells(int column)
{
    for (int row = 0; row < _rowCount; ++row)
        updateCell(row, column);
}

void GridCellHolder::removeAllItems()
{
    // Drops the pointers before the base class clears the sprite. The counts of 0 make the next
    // table build new cells even at the old size.
    setRowColumnCount(0, 0);
    CustomSprite::removeAllItems();
}

} // namespace rillex::table
