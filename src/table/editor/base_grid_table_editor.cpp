/*
 * Joins a grid of cells with one strip for its rows and one for its columns, and turns commands
 * into operations on the model. Events from the strips and from pictures end here: a handler stops
 * them, then selects, widens or redraws. A structural command makes its operation and hands it to
 * changeStructure, which ends typing, runs it and calls a refresh as wide as the change: the whole
 * grid, a column, the modified cells or just the sizes. Highlights take a shorter path, and the
 * scale and filter of a picture go straight into the model.
 */
#include "table/editor/base_grid_table_editor.h"

#include "grid/model/node_settings.h"
#include "table/operation/conditional_format_operations.h"
#include "table/operation/highlight_operations.h"
#include "table/operation/structure_operations.h"

namespace rillex::table {

using namespace GridConstants;

BaseGridTableEditor::BaseGridTableEditor(CellModel& table, const HeaderSetup& rows, const HeaderSetup& columns)
    : GridTable(table),
      _rowHeader(addChildAt(make<HeaderStrip>(table, Line::Row, rows), 0)),
      _columnHeader(addChildAt(make<HeaderStrip>(table, Line::Column, columns), 0))
{
    // Hidden, so that the first updateProperties() that wants strips sees a difference and lays
    // them out. A layout here would be too early, since a virtual call in a constructor doesn't
    // reach the showsHeaders() of a derived class.
    _rowHeader->setVisible(false);
    _columnHeader->setVisible(false);
    for (const QString& type : { HeaderCell::ROW_SELECTED, HeaderCell::COLUMN_SELECTED })
        addEventListener(type, { this, &BaseGridTableEditor::lineSelected });
    for (const QString& type : { HeaderCell::ROW_RESIZE, HeaderCell::COLUMN_RESIZE })
        addEventListener(type, { this, &BaseGridTableEditor::lineResized });
    addEventListener(TableEventConstants::IMAGE_PROPERTY_CHANGE, { this, &BaseGridTableEditor::imagePropertyChangeHandler });
}

// --- The strips

void BaseGridTableEditor::updateProperties()
{
    // Only a change of visibility needs a layout here; strips that stay visible are laid out again
    // by resizeComplete() and changeColumn().
    if (showsHeaders() != _rowHeader->isVisible())
        layOutHeaders();
    _rowHeader->setSelectedIndex(selectedRow());
    _columnHeader->setSelectedIndex(selectedColumn());
}

void BaseGridTableEditor::resizeComplete()
{
    layOutHeaders();
}

// Just outside the frame of the cells. A table that is only shown never builds their cells.
void BaseGridTableEditor::layOutHeaders()
{
    _rowHeader->setVisible(showsHeaders());
    _columnHeader->setVisible(showsHeaders());
    if (!showsHeaders())
        return;
    const int frame = voTheme().borderGridThickness;
    // The box takes in the frame: cells of 400 by 200 at 0,0 with a frame of 2 give -2,-2 and 404
    // by 204, so the row strip ends at x -2 and is 204 high.
    const QRectF box = rectGridDimensions().adjusted(-frame, -frame, frame, frame);
    _rowHeader->layOut(
        QRectF(box.x() - intRowHeaderWidth, box.y(), intRowHeaderWidth, box.height()), sizesOf(Line::Row).size, voTheme().borderThickness);
    _columnHeader->layOut(
        QRectF(box.x(), box.y() - intColumnHeaderHeight, box.width(), intColumnHeaderHeight), sizesOf(Line::Column).size, voTheme().borderThickness);
}

void BaseGridTableEditor::lineSelected(DataEvent& event)
{
    event.stopImmediatePropagation();
    const bool isRow = event.type() == HeaderCell::ROW_SELECTED;
    // The type of the event decides both the line and the key that holds its index. Outside inline
    // editing the event is used up without a selection.
    if (editInline())
        selectLine(isRow ? Line::Row : Line::Column, event.data[isRow ? u"row"_s : u"column"_s].toInteger());
}

void BaseGridTableEditor::lineResized(DataEvent& event)
{
    event.stopImmediatePropagation();
    const Line line = event.type() == HeaderCell::ROW_RESIZE ? Line::Row : Line::Column;
    const int index = event.data[u"index"_s].toInteger();
    const auto side = event.data[u"increase"_s].toFlag() ? TableUtils::Side::Behind : TableUtils::Side::Before;
    // The selection goes even when the index is then refused. With three lines, 0 to 2 pass, while
    // -1 and 3 store nothing.
    clearSelector();
    if (index >= 0 && index < sizesOf(line).percent.size())
        doResizeRowColumnChangeOperation(line, TableUtils::widened(sizesOf(line).percent, index, side));
}

// Scale and filter are written as they come: that makes no step.
void BaseGridTableEditor::imagePropertyChangeHandler(DataEvent& event)
{
    using namespace TableEventConstants;
    event.stopImmediatePropagation();
    GridCell* cell = selectedCell();
    if (!cell)
        return updateProperties();
    const auto [row, column] = cell->position();
    switch (const int property = event.data[u"propIndex"_s].toInteger()) {
    case IMAGE_SCALE:
    case IMAGE_FILTER:
        setGraphicValue(cellModel().cells().resolveCellNode(row, column),
            property == IMAGE_SCALE ? ATTRIBUTE_GRAPHIC_SCALE : ATTRIBUTE_GRAPHIC_FILTER, event.data[u"value"_s].toText());
        return cellsHolder().updateCell(row, column);
    case IMAGE_REPLACE:
        return cell->requestImage();
    case IMAGE_REFRESH:
        cellsHolder().updateCell(row, column);
        return updateProperties();
    }
}

// --- What follows a command

void BaseGridTableEditor::changeStructure(const Ref<BaseOperation>& operation, const Refresh& refresh)
{
    // Comes before the operation, because that may move or remove the cell in which someone is
    // typing.
    completeCellEdit();
    // refresh is copied, so the callback can outlive this call. The flag is read through this, so
    // it counts as it stands when the callback runs.
    const auto completed = [this, refresh](ModifiedCells& modified, int, int column) {
        refresh(modified, column);
        if (_structureUndoable == Undoable::Yes)
            dispatchUpdateViewEvent();
    };
    runOperation(operation, { this, completed }, _structureUndoable);
}

void BaseGridTableEditor::rebuildAfter(const Ref<BaseOperation>& operation)
{
    changeStructure(operation, [this](ModifiedCells&, int) { refreshData(); });
}

void BaseGridTableEditor::changeColumn(const Ref<BaseOperation>& operation)
{
    changeStructure(operation, [this](ModifiedCells& modified, int column) {
        cellsHolder().updateColumnCells(column); // also those that have no node
        cellsHolder().updateMultipleCells(modified);
        // Asked for outright, since updateProperties() does no layout for strips whose visibility
        // stays the same.
        layOutHeaders();
        updateProperties();
    });
}

void BaseGridTableEditor::changeFormats(const Ref<BaseOperation>& operation)
{
    changeStructure(operation, [this](ModifiedCells& modified, int) {
        cellsHolder().updateMultipleCells(modified);
        updateProperties();
    });
}

// Goes past changeStructure: typing isn't ended here and no cell is redrawn, only the properties
// follow.
void BaseGridTableEditor::changeHighlights(const Ref<BaseOperation>& operation)
{
    runOperation(operation, { this, &BaseGridTableEditor::updateProperties }, _structureUndoable);
}

// --- The commands

std::optional<ColumnData> BaseGridTableEditor::getColumnOpData(int column) const
{
    // An empty result means that there is no column, and lets a caller turn to the cells instead.
    if (column < 0)
        return {};
    const Xml node = cellModel().columns().getColumnXML(column); // without one it has the defaults
    const VOFormatCell format(node);
    // The whole record is read because the whole record is written back: whoever changes one field
    // keeps the others. The fourth field is left empty.
    return ColumnData { format.dataType, format.format, node.attribute(ATTRIBUTE_NAME), {}, TableCellModel::getCellFormula(node) };
}

void BaseGridTableEditor::doColumnDataUpdateOperation(int column, const ColumnData& data)
{
    if (column >= 0)
        changeColumn(make<ColumnDataTypeChangeOperation>(column, data));
}

void BaseGridTableEditor::doLayoutChangeOperation(const QString& theme)
{
    rebuildAfter(make<LayoutChangeOperation>(theme));
}

void BaseGridTableEditor::doRowColumnCountChangeOperation(Line line, int count)
{
    rebuildAfter(make<RowColumnCountChangeOperation>(line, count));
}

void BaseGridTableEditor::doInsertRowColumnOperation(Line line, int index)
{
    rebuildAfter(make<InsertRowColumnOperation>(line, index));
}

void BaseGridTableEditor::doDeleteRowColumnOperation(Line line, int index)
{
    // The two operations come in different Ref types, so one is converted outright to give the
    // conditional a common type.
    if (index >= 0)
        rebuildAfter(line == Line::Row ? Ref<BaseOperation>(make<DeleteRowOperation>(index)) : make<DeleteColumnOperation>(index));
}

void BaseGridTableEditor::doResizeRowColumnChangeOperation(Line line, const QList<double>& percents)
{
    // No line comes or goes, so a resize is enough and the data needn't be refreshed.
    changeStructure(make<ResizeRowColumnOperation>(line, percents), [this](ModifiedCells&, int) { resize(); });
}

void BaseGridTableEditor::doConFormatOperation(const QString& conditionalFormatXml)
{
    if (!conditionalFormatXml.isEmpty() && isEditing())
        changeFormats(make<ConditionalFormatOperation>(tryParseXml(conditionalFormatXml)));
}

void BaseGridTableEditor::doConFormatDeleteOperation(const QString& range)
{
    if (!range.isEmpty())
        changeFormats(make<DeleteConditionalFormatOperation>(range));
}

void BaseGridTableEditor::doAddHighlightOperation(const QString& range)
{
    if (!range.isEmpty())
        changeHighlights(make<AddHighlightOperation>(range));
}

void BaseGridTableEditor::doDeleteHighlightOperation(const QString& range)
{
    if (!range.isEmpty())
        changeHighlights(make<DeleteHighlightOperation>(range));
}

void BaseGridTableEditor::doHighlightPropertyChangeOperation(const QString& range, const QString& description)
{
    if (!range.isEmpty())
        changeHighlights(make<HighlightPropertyChangeOperation>(range, u"desc"_s, description));
}

} // namespace rillex::table
