/*
 * Inserts and deletes whole rows and columns, and removes nodes beyond the table's size. The
 * public edits go to insertLine or deleteLine, which serve both directions and keep in step what
 * names a place: line nodes, cells, count, gantt predecessors, formulas, conditional formats and
 * highlights. The ModifiedCells passed along gathers what changed. The order of the steps matters,
 * as later ones work on the places and counts that earlier ones left.
 */
#include "grid/features/table_conditional_format_model.h"
#include "grid/features/table_gantt_model.h"
#include "grid/features/table_highlights_model.h"
#include "grid/formula/formula_manager.h"
#include "grid/model/table_edit.h"

namespace rillex::grid {

using namespace GridConstants;

static const QString& countAttribute(Line line)
{
    return line == Line::Row ? ATTRIBUTE_GRID_ROW_COUNT : ATTRIBUTE_GRID_COLUMN_COUNT;
}

TableLineModel& CellModel::lines(Line line)
{
    return line == Line::Row ? static_cast<TableLineModel&>(_rows) : _columns;
}

void CellModel::insertRowAtIndex(int row, ModifiedCells* modified)
{
    insertLine(Line::Row, row, modified);
}

void CellModel::insertColumnAtIndex(int column, ModifiedCells* modified)
{
    insertLine(Line::Column, column, modified);
}

void CellModel::deleteRow(int row, ModifiedCells* modified)
{
    deleteLine(Line::Row, row, modified);
}

void CellModel::deleteColumn(int column, ModifiedCells* modified)
{
    deleteLine(Line::Column, column, modified);
}

void CellModel::insertLine(Line line, int index, ModifiedCells* modified)
{
    const QString& attribute = countAttribute(line);
    // A refused edit leaves before TableEdit is made and changes nothing; a table at its limit
    // takes no further line.
    if (!_grid || index < 0 || index >= _limit || count(attribute) >= _limit)
        return;
    // In a table of 4 rows, index 9 becomes 4, so the new row is appended.
    index = std::min(index, count(attribute)); // what lies outside the table stays there
    const TableEdit edit(this, modified);
    // Taken before anything moves, since the formulas are still written with the old names.
    const QSet<QString> columnNames = _columns.columnNames();
    lines(line).shift(index, 1, modified);
    _cells.shift(line, index, 1, modified);
    setCount(attribute, count(attribute) + 1);
    _columns.updateGanttColumns();
    if (line == Line::Row)
        _gantt->movePredecessors(index, 1, modified);
    shiftReferences(line, index, Shift::Inserted, columnNames, modified);
    _conditionalFormats->shiftRanges(line, index, Shift::Inserted, modified);
    _highlights->deleteRowColumnBasedHighlightsAfterIndex(line, index);
}

void CellModel::deleteLine(Line line, int index, ModifiedCells* modified)
{
    const QString& attribute = countAttribute(line);
    // A table's only row or column can't be deleted.
    if (!_grid || index < 0 || index >= count(attribute) || count(attribute) <= 1)
        return;
    const TableEdit edit(this, modified);
    const QSet<QString> columnNames = _columns.columnNames(); // with that of a deleted one
    _highlights->deleteRowColumnBasedHighlightsAfterIndex(line, index);
    // Done while the index still means the deleted row; after the shift it would mean the next
    // one.
    if (line == Line::Row)
        _gantt->deletePredecessorDependencies(index, TableGanttModel::Cascade::Yes, modified);
    lines(line).removeNode(index);
    for (const Xml& cell : line == Line::Row ? _cells.getRowBasedCells(index) : _cells.getColumnBasedCells(index))
        _cells.deleteCellNode(cell, modified);
    // The place was emptied first, so the next line can take it: when row 2 of rows 0 to 4 goes, 3
    // and 4 become 2 and 3.
    lines(line).shift(index + 1, -1, modified);
    _cells.shift(line, index + 1, -1, modified);
    setCount(attribute, count(attribute) - 1);
    _columns.updateGanttColumns();
    if (line == Line::Row)
        _gantt->movePredecessors(index + 1, -1, modified);
    shiftReferences(line, index, Shift::Deleted, columnNames, modified);
    _conditionalFormats->shiftRanges(line, index, Shift::Deleted, modified);
}

void CellModel::shiftReferences(Line line, int index, Shift shift, const QSet<QString>& columnNames, ModifiedCells* modified)
{
    // Column nodes are included because a column can carry a formula of its own.
    for (const Xml& node : _cells.formulaCells() + xmlColumns().elements()) {
        const QString formula = TableCellModel::getCellFormula(node);
        if (formula.isEmpty())
            continue;
        const ShiftedFormula shifted = FormulaManager::shiftReferences(formula, line, index, shift, columnNames);
        // Only a formula that now reads other cells is bound anew here. Links go by identifier, so
        // one whose names merely moved keeps them and needs just its new text.
        if (shifted.readsOthers) {
            _cells.setCellFormula(node, shifted.text, modified);
            continue;
        }
        if (shifted.text == formula)
            continue;
        setNodeText(node, NODE_CELL_FORMULA, shifted.text); // it reads the same cells, and is bound again where one is gone
        recordIn(modified, node);
    }
}

// The row and column counts must be final before this call, as they decide which line nodes are
// extra.
void CellModel::deleteExtraNodes()
{
    _rows.deleteExtraNodes(rowCount());
    _columns.deleteExtraNodes(columnCount());
    _cells.deleteExtraCells();
}

} // namespace rillex::grid
