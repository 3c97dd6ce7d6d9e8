/*
 * Ties the parts of a table together: binds them to a grid, reads ranges of cells, and works out
 * what follows from a change. Edits may be nested; what they write gathers in _unbound, _written
 * and _changed. When the outermost one ends, formulas are bound, the dependent ones are evaluated,
 * and conditional formats come last because they read the results. Ranges are given by name, cut
 * to the size of the table and then resolved to cells.
 */
#include "grid/model/cell_model.h"

#include "grid/features/table_conditional_format_model.h"
#include "grid/features/table_gantt_model.h"
#include "grid/features/table_highlights_model.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/value_tests.h"
#include "grid/formula/formula_cache.h"
#include "grid/formula/formula_manager.h"
#include "grid/model/table_edit.h"
#include "grid/model/table_faults.h"

namespace rillex::grid {

using namespace GridConstants;

// The parts receive a table that is still being built, so their constructors may keep the
// reference but must not call anything on it.
CellModel::CellModel()
    : _cells(*this),
      _rows(*this),
      _columns(*this),
      _highlights(std::make_unique<TableHighlightsModel>(*this)),
      _conditionalFormats(std::make_unique<TableConditionalFormatModel>(*this)),
      _gantt(std::make_unique<TableGanttModel>(*this)),
      _formulaCache(make<FormulaCache>())
{
}

// Defined here, where the classes behind the unique_ptrs are complete; the header just declares
// them.
CellModel::~CellModel() = default;

void CellModel::setGridDataProvider(const Xml& grid)
{
    _grid = grid;
    _limit = _maxRowColumnCount;
    // The cache and the lists of pending cells belong to the grid before this one and must not
    // reach the new one.
    _formulaCache = make<FormulaCache>();
    _unbound = _written = _changed = {};
    _haveRangesChanged = false;
    // The parts are bound to these children below, so they have to exist first.
    for (const QString& part : { NODE_CELLS, NODE_ROWS, NODE_COLUMNS, NODE_HIGHLIGHTS, NODE_CONDITIONAL_FORMATS })
        _grid.ensureChild(part);
    // Comes before the counts are read in the next line, and after _limit has been set.
    completeSettings();
    tellOfTableFaults(_grid, rowCount(), columnCount());
    _viewType = grid.integer(ATTRIBUTE_GRID_TYPE);

    _rows.setDataProvider(grid.child(NODE_ROWS));
    _cells.setDataProvider(grid.child(NODE_CELLS));
    _columns.setDataProvider(grid.child(NODE_COLUMNS));
    _columns.updateGanttColumns();
    _highlights->setDataProvider(grid.child(NODE_HIGHLIGHTS));
    evaluateFormulas();
    _conditionalFormats->setDataProvider(grid.child(NODE_CONDITIONAL_FORMATS)); // last: it reads the cells
}

// Stored results are those of the last save, and what they were made of may have been changed in a text editor. Those of a
// circle would grow each time, so they stay as long as there are any.
void CellModel::evaluateFormulas()
{
    XmlList formulas = _cells.formulaCells();
    FormulaManager::bind(*this, formulas);
    FormulaManager::evaluate(*this, _cells.formulasInOrder(), nullptr);
    // Leaves the formulas that still have no result after the first evaluation. They and what
    // depends on them get one now, while stored results of a circle are left alone.
    formulas.removeIf(&TableCellModel::hasFormulaValueNode);
    FormulaManager::evaluate(*this, _cells.formulasDependingOn(formulas), nullptr);
}

void CellModel::reset()
{
    // The purpose is cleared after the unbinding, which still runs under the old one. The limit on
    // rows and columns stays as it was set.
    setGridDataProvider({});
    _purpose.clear();
}

// Ranges

XmlList CellModel::cellsInRange(const QString& range)
{
    XmlList cells;
    for (const CellPosition& position : getCellIndicesInRange(range))
        cells.append(_cells.resolveCellNode(position.row, position.column));
    return cells;
}

QList<CellPosition> CellModel::getCellIndicesInRange(const QString& range) const
{
    const CellRange corners = getCellRangeIndices(range);
    QList<CellPosition> positions;
    if (!corners.isValidRange || !_grid)
        return positions;
    // With 5 rows and 3 columns, B4:D9 is cut to rows 4 and 5 and columns 2 and 3, which gives
    // four positions from 3, 1 to 4, 2.
    const int rows = std::min(corners.endRowIndex, rowCount());
    const int columns = std::min(corners.endColumnIndex, columnCount());
    // A range may name row 0, which would give the index -1. Columns need no such bound, as a
    // valid corner has one above 0.
    for (int row = std::max(corners.startRowIndex, 1); row <= rows; ++row) {
        for (int column = corners.startColumnIndex; column <= columns; ++column)
            positions.append({ row - 1, column - 1 });
    }
    return positions;
}

VORangeDetails CellModel::getCellNameIDRange(const QString& range)
{
    const CellRange corners = getCellRangeIndices(range);
    // The counts are those of the range as named, while the cells are cut to the table: in a table
    // of 5 rows and 3 columns, B4:D9 says 6 rows but lists 4 cells.
    VORangeDetails details { corners.range, corners.isValidRange, corners.rowCount, corners.columnCount, {}, {} };
    for (const Xml& cell : cellsInRange(range)) {
        details.cells.append(VOCellDetails(cell));
        const QString& type = details.cells.constLast().voFormat.dataType;
        // The last supported type in the range wins; number is the answer when there is none.
        if (isFormulaSupportedDataType(type))
            details.formulaDataType = type;
    }
    if (details.formulaDataType.isEmpty())
        details.formulaDataType = DataTypeConstants::TYPE_NUMBER;
    return details;
}

// A cell merged over 2 rows and 2 columns at 0, 0 covers 0, 1 and 1, 0 and 1, 1. It does not cover
// itself, or it would drop out of the range with the others.
static bool covers(const VORowColumn& merged, const VORowColumn& cell)
{
    const int rows = cell.rowIndex - merged.rowIndex;
    const int columns = cell.columnIndex - merged.columnIndex;
    const bool isItself = rows == 0 && columns == 0;
    return !isItself && rows >= 0 && rows < merged.mergedRowCount && columns >= 0 && columns < merged.mergedColumnCount;
}

VORangeDetails CellModel::getUnmergedCellsRange(const QString& range)
{
    VORangeDetails details = getCellNameIDRange(range);
    // A copy, because the removal below moves the elements of details.cells while its test still
    // has to look at the merged ones.
    QList<VOCellDetails> merged = details.cells;
    merged.removeIf([](const VOCellDetails& cell) { return !cell.isMerged(); });
    details.cells.removeIf([&](const VOCellDetails& cell) {
        return std::any_of(merged.cbegin(), merged.cend(), [&](const VOCellDetails& other) { return covers(other, cell); });
    });
    return details;
}

// What follows a change

void CellModel::follow(const XmlList& written, ModifiedCells* modified)
{
    // Needs a name to stay open until the function returns: the cells are added within the edit
    // and followed up when it closes, or when an outer one does.
    const TableEdit edit(this, modified);
    _written += written;
}

void CellModel::bindAgain(const XmlList& formulaCells, ModifiedCells* modified)
{
    const TableEdit edit(this, modified);
    // The first list has the names in the formulas looked up again, the second has their results
    // worked out after that.
    _unbound += formulaCells;
    _written += formulaCells;
}

void CellModel::bindFormulasAgain(ModifiedCells* modified)
{
    bindAgain(_cells.formulaCells(), modified);
}

void CellModel::updateDependentCellValues(ModifiedCells* modified)
{
    // The lists are emptied before anything is called, so that cells added meanwhile wait for the
    // next round and are not lost.
    XmlList unbound = std::exchange(_unbound, {});
    // An edit may have removed cells after it had noted them.
    unbound.removeIf([this](const Xml& cell) { return !_cells.isStored(cell); });
    FormulaManager::bind(*this, unbound);
    const XmlList written = std::exchange(_written, {});
    // Asked after the binding, since a formula with a new text may read other cells than before.
    const XmlList formulas = _cells.formulasDependingOn(written);
    FormulaManager::evaluate(*this, formulas, modified);
    // Kept for endEdit(), as this function may run several times within one edit.
    _changed += written + formulas;
}

void CellModel::endEdit(ModifiedCells* modified)
{
    // With two edits open, the first to end lowers the count to 1 and leaves its work to the
    // other. There has to be one call for each edit opened.
    if (_openEdits > 1) {
        --_openEdits;
        return;
    }
    updateDependentCellValues(modified);
    // Lowered after the evaluation, so that an edit opened during it counts as an inner one and
    // does not start a round of its own.
    --_openEdits;
    // Taken out even when all formats are updated, so that these cells do not turn up again after
    // the next edit.
    const XmlList changed = std::exchange(_changed, {});
    if (std::exchange(_haveRangesChanged, false))
        _conditionalFormats->updateAllConditionalFormats(modified);
    else
        _conditionalFormats->updateConditionalFormatDependencies(changed, modified);
}

} // namespace rillex::grid
