/*
 * Changes the shape of a table: its place and size on the slide, its theme, the number and shares
 * of its rows and columns, and whether these hold anything. Counts, indexes and lists of sizes are
 * checked here, and the table and its models do the rest. False means that nothing was touched.
 * True alone makes no step to undo, as the node must also differ afterwards.
 */
#include "table/operation/structure_operations.h"

#include "grid/features/table_gantt_model.h"
#include "table/operation/cell_changes.h"

namespace rillex::table {

using namespace GridConstants;

// The table on its slide

bool TableDimensionsChangeOperation::change(CellModel& table, ModifiedCells*)
{
    table.setGridXPercent(_x);
    table.setGridYPercent(_y);
    table.setGridWidthPercent(_width);
    table.setGridHeightPercent(_height);
    return true;
}

bool TableSizeChangeOperation::change(CellModel& table, ModifiedCells*)
{
    // Only a new size moves the table; with the same one it stays where it was put.
    if (_property == ATTRIBUTE_TABLE_PERCENT_WIDTH && _size != table.gridWidthPercent()) {
        table.setGridWidthPercent(_size);
        table.setGridXPercent(-1);
    } else if (_property == ATTRIBUTE_TABLE_PERCENT_HEIGHT && _size != table.gridHeightPercent()) {
        table.setGridHeightPercent(_size);
        table.setGridYPercent(-1);
    }
    return true;
}

bool LayoutChangeOperation::change(CellModel& table, ModifiedCells*)
{
    table.setGridTheme(_theme);
    return true;
}

// Rows and columns

static int countOf(const CellModel& table, Line line)
{
    return line == Line::Row ? table.rowCount() : table.columnCount();
}

static void shareEvenly(CellModel& table, Line line)
{
    if (line == Line::Row)
        table.rows().clearRowsSizePercentage();
    else
        table.columns().clearColumnsSizePercentage();
}

bool RowColumnCountChangeOperation::change(CellModel& table, ModifiedCells*)
{
    // A count above the limit is cut to it: with a limit of 30 and 30 rows, 99 becomes 30 and
    // nothing is done.
    const int count = std::min(_count, table.maxRowColumnCount());
    if (count <= 0 || count == countOf(table, _line))
        return false;
    if (_line == Line::Row)
        table.setRowCount(count);
    else
        table.setColumnCount(count);
    // The stored shares were set for another number of rows or columns.
    shareEvenly(table, _line);
    return true;
}

bool InsertRowColumnOperation::change(CellModel& table, ModifiedCells* modified)
{
    const int limit = table.maxRowColumnCount();
    // The index has to lie below the limit, not below the present count: with 5 rows, 5 passes for
    // a row after the last.
    if (_index < 0 || _index >= limit || countOf(table, _line) >= limit)
        return false;
    if (_line == Line::Row)
        table.insertRowAtIndex(_index, modified);
    else
        table.insertColumnAtIndex(_index, modified);
    shareEvenly(table, _line);
    return true;
}

bool DeleteRowOperation::change(CellModel& table, ModifiedCells* modified)
{
    table.deleteRow(_row, modified);
    return true;
}

bool DeleteColumnOperation::change(CellModel& table, ModifiedCells* modified)
{
    table.deleteColumn(_column, modified);
    return true;
}

static void emptyCells(CellModel& table, const XmlList& cells, ModifiedCells* modified)
{
    for (const Xml& cell : cells) {
        if (TableCellModel::isEnabled(cell))
            emptyCell(table, cell, modified);
    }
}

bool DeleteRowDataOperation::change(CellModel& table, ModifiedCells* modified)
{
    emptyCells(table, table.cells().getRowBasedCells(_row), modified);
    // Comes after the emptying, so that the rows that depend on this one follow what it holds now.
    table.gantt().updatePredecessorDependencies(table.gantt().getPredecessorDependentRows(_row), modified);
    return true;
}

bool DeleteColumnDataOperation::change(CellModel& table, ModifiedCells* modified)
{
    emptyCells(table, table.cells().getColumnBasedCells(_column), modified);
    return true;
}

bool ResizeRowColumnOperation::change(CellModel& table, ModifiedCells*)
{
    // There is one share for each row or column, or none is set: three sizes for four rows change
    // nothing.
    if (_sizes.size() != countOf(table, _line))
        return false;
    for (int i = 0; i < _sizes.size(); ++i) {
        if (_line == Line::Row)
            table.rows().setRowPercentHeight(i, _sizes.at(i));
        else
            table.columns().setColumnPercentWidth(i, _sizes.at(i));
    }
    return true;
}

} // namespace rillex::table
