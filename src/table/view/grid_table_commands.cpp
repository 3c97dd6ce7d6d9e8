// The commands that change a grid's cells, and its side of the clipboard.
#include "table/view/grid_table.h"

#include "custom/events/editor_event.h"
#include "grid/format/data_type_constants.h"
#include "runtime/display/clipboard.h"
#include "table/operation/cell_operations.h"
#include "table/operation/structure_operations.h"

namespace rillex::table {

using namespace DataTypeConstants;
using namespace GridConstants;

void GridTable::runOperation(const Ref<BaseOperation>& operation, const UndoableStep::Completion& completed, Undoable undoable)
{
    // Listeners and callbacks run during the operation and may let go of the grid; this reference
    // keeps it until the call returns.
    const Ref<GridTable> alive = this;
    operation->setCellModel(_cellModel);
    operation->setFnCallback(completed);
    operation->setUndoable(undoable == Undoable::Yes);
    // A command that cannot be undone gets no hooks for storing or undoing, so it never reaches
    // storeOperation(). All settings come before doOperation(), which runs at once.
    if (undoable == Undoable::Yes) {
        operation->setFnStoreOperation({ this, &GridTable::storeOperation });
        operation->setFnChangeSlide(_fnChangeSlideView);
        operation->setFnUndoRedoUpdate(_fnUndoRedoDataUpdate);
    }
    operation->doOperation();
}

void GridTable::storeOperation(UndoableStep& step)
{
    // The grid keeps no list of steps itself; the event carries each one up to whoever listens.
    dispatch<custom::EditorEvent>(STORE_OPERATION, record({ { u"op"_s, &step } }), Bubbles::Yes);
}

// --- Cells

void GridTable::changeCells(const Ref<BaseOperation>& operation)
{
    runOperation(operation, { this, &GridTable::cellsChanged });
}

// A command for one cell leaves that cell selected; any other leaves the selection as it is.
void GridTable::cellsChanged(ModifiedCells& modified, int row, int column)
{
    // The cells take their new contents first, because textsChanged() measures them, and the
    // selection is drawn last, at the places that result.
    _cells->updateMultipleCells(modified);
    textsChanged();
    if (getCellInstance(row, column))
        _selector->select({ row, column });
    // Called even where the selection stays, since the content of its first cell may be different
    // now.
    selectionChanged();
    dispatchUpdateViewEvent();
}

void GridTable::doTextChangeOperation(int row, int column, const QString& text, GridCell::FocusNext focusNext)
{
    if (!isValidCellIndex(row, column))
        return;
    // In a table of 4 rows the selection goes from row 2 to row 3, but stays on row 3, as there is
    // no row 4.
    const int selected = focusNext == GridCell::FocusNext::Yes && row + 1 < _rowCount ? row + 1 : row;
    // The position that the operation reports is ignored in favour of the one chosen above. Row
    // and column are captured by value, so the callback does not depend on this call's variables.
    runOperation(make<TextChangeOperation>(row, column, text), { this, [=, this](ModifiedCells& modified, int, int) {
                                                                    if (modified.isEmpty()) // the cell still shows what was typed
                                                                        _cells->updateCell(row, column);
                                                                    cellsChanged(modified, selected, column);
                                                                } });
}

void GridTable::doBatchTextChangeOperation(const QList<CellContent>& contents)
{
    // An empty list makes no command, and so no step that undoes nothing.
    if (!contents.isEmpty())
        changeCells(make<BatchTextChangeOperation>(contents));
}

void GridTable::setGraphic(CellPosition cell, const QString& path, const QString& dataType)
{
    // An open edit ends first, as a command of its own if it changes the text, so it cannot
    // overwrite the graphic later.
    completeCellEdit();
    changeCells(make<GraphicPropertyChangeOperation>(cell.row, cell.column, ATTRIBUTE_GRAPHIC_PATH, path, dataType));
}

void GridTable::imageSelectComplete(const VOGridImageData& image)
{
    setGraphic({ image.rowIndex, image.columnIndex }, image.localURL, TYPE_IMAGE);
}

void GridTable::iconSelectComplete(const QString& name, int row, int column)
{
    // A selection has to exist, but the icon goes to the given cell, not to the selected one.
    if (!name.isEmpty() && selectedCell())
        setGraphic({ row, column }, name, TYPE_ICON);
}

void GridTable::deleteSelectedCellValue()
{
    // Whole lines are tested before the number of cells, because in a table with a single row or
    // column a whole line can be just one cell.
    if (selectedColumn() >= 0)
        return changeCells(make<DeleteColumnDataOperation>(selectedColumn()));
    if (selectedRow() >= 0)
        return changeCells(make<DeleteRowDataOperation>(selectedRow()));
    // Without a selection the first cell is not valid, and doTextChangeOperation() returns at its
    // index check.
    if (!_selector->isMultipleCellSelection())
        return doTextChangeOperation(_selector->firstCell().row, _selector->firstCell().column, {});
    // The cells are gathered into one batch, so that a single undo brings them all back.
    QList<CellContent> emptied;
    for (const auto& [row, column] : _selector->arrCellIndices())
        emptied.append({ .row = row, .column = column, .deleteContent = true });
    doBatchTextChangeOperation(emptied);
}

// --- The clipboard

std::shared_ptr<custom::VOCopyClipboard> GridTable::copyToClipboard()
{
    Xml cells = Xml::element(u"clipboardGrid"_s);
    const QList<CellPosition> selected = _selector->arrCellIndices();
    // The corner is stored with the block because pasteLocalClipboardData() works out its offsets
    // from it.
    cells.setAttribute(ATTRIBUTE_ROW_INDEX, selected.value(0).row); // its first cell may be missing
    cells.setAttribute(ATTRIBUTE_COLUMN_INDEX, selected.value(0).column);
    QList<QStringList> texts;
    for (const auto& [row, column] : selected) {
        if (const Xml cell = _cellModel->cells().getCellXML(row, column))
            cells.append(cell.copy());
        // The cells come row by row, so returning to the first column means a new row. The very
        // first cell opens one as well, which is why last() below has a list to give.
        if (column == selected.first().column)
            texts.append(QStringList());
        // A cell without XML is left out of the block but still adds its text, even an empty one,
        // so the columns of the text stay aligned.
        const GridCell* shown = getCellInstance(row, column);
        texts.last().append(shown ? shown->shownText() : QString());
    }
    // Checked before the clipboard is touched, so a copy that yields nothing leaves its contents
    // alone.
    if (isCellEditing() || !cells.hasElements())
        return nullptr;
    const auto copied = std::make_shared<custom::VOCopyClipboard>();
    copied->setType(custom::VOCopyClipboard::TYPE_SLIDE_ELEMENT_COMPONENT);
    copied->setStrSourceXML(cells.toString());
    setClipboardText(custom::VOPasteClipboard::toText(texts)); // for texts and other programs
    return copied;
}

// The corner of the copied block lands on the selected cell. Formulas keep their text.
void GridTable::pasteLocalClipboardData(const custom::VOCopyClipboard& copied)
{
    const Ref<GridTable> alive = this;
    if (!_editInline || isCellEditing() || !selectedCell())
        return;
    const Xml block = tryParseXml(copied.strSourceXML());
    // A block copied from row 2 and pasted on row 5 has an offset of 3, so its cell from row 4
    // lands on row 7. Pasting further up or left gives negative offsets.
    const int down = _selector->firstCell().row - block.integer(ATTRIBUTE_ROW_INDEX);
    const int right = _selector->firstCell().column - block.integer(ATTRIBUTE_COLUMN_INDEX);
    QList<CellContent> contents;
    for (const Xml& cell : block.elements(NODE_CELL)) {
        CellContent content { cell.integer(ATTRIBUTE_ROW_INDEX) + down, cell.integer(ATTRIBUTE_COLUMN_INDEX) + right,
            TableCellModel::getCellReading(cell).trimmed(), TableCellModel::getCellFormula(cell), cell.child(NODE_CELL_FONT),
            cell.child(NODE_CELL_FORMAT), cell.child(NODE_CELL_GRAPHIC) };
        // The text as written is passed on only where it differs from the reading of the cell,
        // both without outer blanks.
        if (const QString written = TableCellModel::getCellOriginalValue(cell).trimmed(); written != content.value)
            content.writtenAs = written;
        contents.append(content);
    }
    doBatchTextChangeOperation(contents);
    // Cells that bring only looks do not count as lost when they fall outside the table.
    contents.removeIf([](const CellContent& content) { return content.value.isEmpty() && content.formula.isEmpty(); });
    tellOfCutPaste(contents);
}

void GridTable::pasteClipboardData(const custom::VOPasteClipboard& foreign)
{
    const Ref<GridTable> alive = this;
    if (!_editInline || isCellEditing())
        return;
    // Without a selection the paste starts at the top left cell, whereas a local paste then does
    // nothing.
    const CellPosition anchor = selectedCell() ? _selector->firstCell() : CellPosition { 0, 0 };
    // Table data goes before an image, and of several images only the first is used.
    if (!foreign.isValidTableData()) {
        if (foreign.isValidImageData())
            setGraphic(anchor, foreign.arrBitmaps.first().imagePath, TYPE_IMAGE);
        return;
    }
    QList<PastedText> texts;
    for (qsizetype row = 0; row < foreign.arrTableRowData.size(); ++row) {
        const QStringList& cells = foreign.arrTableRowData.at(row);
        for (qsizetype column = 0; column < cells.size(); ++column) {
            // Empty texts are not passed on, so the cells beneath them are not part of the
            // command. They still take up their column, and the texts after them keep their place.
            if (!cells.at(column).isEmpty())
                texts.append({ anchor.row + int(row), anchor.column + int(column), cells.at(column) });
        }
    }
    // A paste of nothing but empty texts ends here without a command.
    if (texts.isEmpty())
        return;
    changeCells(make<PasteClipboardTextOperation>(texts));
    tellOfCutPaste(texts);
}

template <typename Content>
void GridTable::tellOfCutPaste(const QList<Content>& pasted)
{
    // Starting from 0 lets cells inside the table drop out, as their difference is never above it.
    // In a table of 5 rows, content on row 6 counts as 6 + 1 - 5 = 2 missing rows.
    int rows = 0;
    int columns = 0;
    for (const Content& content : pasted) {
        rows = std::max(rows, content.row + 1 - _rowCount);
        columns = std::max(columns, content.column + 1 - _columnCount);
    }
    // One direction is enough to tell of it; the other is then reported as 0.
    if (rows > 0 || columns > 0)
        dispatch<custom::EditorEvent>(PASTE_CUT, record({ { u"rows"_s, rows }, { u"columns"_s, columns } }), Bubbles::Yes);
}

} // namespace rillex::table
