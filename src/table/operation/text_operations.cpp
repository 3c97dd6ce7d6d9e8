/*
 * Writes many texts into cells as one step, either pasted from elsewhere or copied with their
 * settings. Pasting goes over the texts three times: it gathers how numbers are written, asks the
 * table where that leaves a doubt, and only then writes. The batch change writes or empties each
 * enabled cell in turn, and updates the gantt dates of the emptied ones at the end.
 */
#include "table/operation/text_operations.h"

#include "grid/features/table_gantt_model.h"
#include "grid/format/column_notation.h"
#include "grid/format/data_type_constants.h"
#include "table/operation/cell_changes.h"

namespace rillex::table {

static void paste(CellModel& table, const Xml& cell, const QString& text, const ColumnNotation& notation, ModifiedCells* modified)
{
    const QString reading = notation.read(text);
    // The text as it was written is kept only where the cell took it and the reading differs, as
    // with "1.250" read as "1,250".
    if (pasteChange(reading)(table, cell, modified) && reading != text)
        keepNotation(table, cell, text, modified);
}

bool PasteClipboardTextOperation::change(CellModel& table, ModifiedCells* modified)
{
    ColumnNotation ofBlock;
    QHash<int, ColumnNotation> notations;
    // All texts are gathered before one is read, as a later one can settle an earlier: "12,5"
    // further down tells that "1.250" is more than a thousand.
    for (const PastedText& pasted : _texts) {
        if (mayBeList(pasted.text))
            ofBlock.addPossibleList();
        else
            ofBlock.add(QString(pasted.text).remove(u'%')); // "12,5%" tells it as well as "12,5"
        notations[pasted.column].add(pasted.text);
    }
    QHash<int, ColumnNotation> ofTable; // by the columns into which a "1.250" is pasted
    for (const auto& [row, column, text] : _texts) {
        // Looked up before the first cell is written, so that pasted texts do not count as the
        // column's own notation. The last check spares reading a column twice.
        if (decimalMarkOf(text) == DecimalMark::Either && !ofBlock.isKnownFor(text) && !ofTable.contains(column))
            ofTable[column] = table.cells().notationOfColumn(column);
    }
    for (const PastedText& pasted : _texts) {
        const ColumnNotation& ofColumn = notations[pasted.column];
        // The pasted texts of the same column come first, then the whole block, then the table. A
        // column that was not looked up gets an empty notation from the hash.
        const ColumnNotation& said = ofColumn.isKnownFor(pasted.text) ? ofColumn : ofBlock;
        const Xml cell = pasted.text.isEmpty() ? Xml() : table.cells().resolveCellNode(pasted.row, pasted.column);
        if (cell)
            paste(table, cell, pasted.text, said.isKnownFor(pasted.text) ? said : ofTable[pasted.column], modified);
    }
    return !_texts.isEmpty();
}

// A cell without a format brings none along, and counts as what it says. An empty format would hide that of the column.
static void takeNoFormat(const Xml& cell)
{
    Xml format = cell.child(GridConstants::NODE_CELL_FORMAT);
    if (format.attribute(GridConstants::ATTRIBUTE_FORMAT_TYPE) != DataTypeConstants::TYPE_TEXT)
        return;
    deleteAllFormatAttributes(cell);
    if (format.attributes().isEmpty())
        format.remove();
}

static void write(CellModel& table, const Xml& cell, const CellContent& content, ModifiedCells* modified)
{
    for (const Xml& setting : { content.font, content.graphic, content.format })
        copySetting(cell, setting);
    if (!content.format)
        takeNoFormat(cell);
    table.cells().followFormat(cell, modified); // also where the value stays the same
    writeContent(table, cell, isFormulaText(content.formula) ? content.formula : content.value, modified);
    if (!content.writtenAs.isEmpty())
        keepNotation(table, cell, content.writtenAs, modified);
}

bool BatchTextChangeOperation::change(CellModel& table, ModifiedCells* modified)
{
    XmlList emptied; // their dates are reckoned once all links are gone
    for (const CellContent& content : _contents) {
        const Xml cell = content.deleteContent ? table.cells().getCellXML(content.row, content.column)
                                               : table.cells().resolveCellNode(content.row, content.column);
        // A missing or disabled cell is passed over, and the others still get their contents.
        if (!cell || !TableCellModel::isEnabled(cell))
            continue;
        if (content.deleteContent) {
            emptyCell(table, cell, modified);
            emptied.append(cell);
        } else {
            write(table, cell, content, modified);
            followInGantt(table, cell, modified);
        }
    }
    for (const Xml& cell : std::as_const(emptied)) {
        const VORowColumn place(cell);
        table.gantt().updateGanttDependendentCells(place.rowIndex, place.columnIndex, modified);
    }
    return !_contents.isEmpty();
}

} // namespace rillex::table
