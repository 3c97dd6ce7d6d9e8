/*
 * Holds the cells of a table: finds and makes them by row and column, moves them when lines shift,
 * and reads and writes their contents. setDataProvider() hands the cells to the index and the
 * links, then settles which texts are read with commas. Single cells are found through _index,
 * whereas whole rows and columns are collected by a scan. Nodes are added and removed through
 * _index as well, which keeps it current without a rebuild. Methods that take "modified" record
 * the cells they change there.
 */
#include "grid/model/table_cell_model.h"

#include "grid/format/column_notation.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/formula_util.h"
#include "grid/formula/operand.h"
#include "grid/model/sm_guid.h"
#include "grid/model/table_edit.h"
#include "runtime/object/written_number.h"

namespace rillex::grid {

using namespace GridConstants;

static NodeIndex::Place placeAt(int row, int column)
{
    // The row fills the upper 32 bits and the column the lower: row 2, column 5 gives 2 *
    // 4294967296 + 5 = 8589934597. The casts to quint32 keep a sign from spilling into the other
    // half. shift() takes the number apart again.
    return NodeIndex::Place(quint32(row)) << 32 | quint32(column);
}

static std::optional<NodeIndex::Place> placeOfCell(const Xml& cell)
{
    const int row = cell.integer(ATTRIBUTE_ROW_INDEX, -1);
    const int column = cell.integer(ATTRIBUTE_COLUMN_INDEX, -1);
    // A cell with a missing or negative index gets no place: lookups by row and column pass it by,
    // and shift() leaves it alone.
    return NodeIndex::isUsable(row) && NodeIndex::isUsable(column) ? std::optional(placeAt(row, column)) : std::nullopt;
}

TableCellModel::TableCellModel(CellModel& table) : BaseTableModel(table), _index(placeOfCell) {}

void TableCellModel::setDataProvider(const Xml& cells)
{
    _dataProvider = cells;
    _index.setContainer(cells);
    _links.setCells(cells);
    // Comes last, as it collects columns from _dataProvider and marks the cells there.
    settleNotations();
}

static bool isWritten(const Xml& cell) // by an author, and not settled yet
{
    // A formula or a mark from an earlier reading settles a cell, and a cell formatted as text is
    // never read as a number, so neither has a say in its column.
    const bool isSettled = cell.child(NODE_CELL_FORMULA) || cell.child(NODE_CELL_VALUE).hasAttribute(ATTRIBUTE_VALUE_MARK);
    return !isSettled && getFormatValue(cell, ATTRIBUTE_FORMAT_TYPE) != DataTypeConstants::TYPE_TEXT;
}

// What a number means once, it means for good, whatever else comes into its column.
void TableCellModel::settleNotations()
{
    // Of columns with commas, or with a sign behind a number: the others are read as usual.
    QHash<int, ColumnNotation> notations;
    for (const Xml& cell : _dataProvider.elements()) {
        const QString text = getCellOriginalValue(cell);
        // Picks out the columns worth a closer look: "1,5" qualifies, and so does "1.50-", but
        // "1.50" does not. back() is reached only after a point was found, so the text is not
        // empty there.
        if ((text.contains(u',') || (text.contains(u'.') && !text.back().isDigit())) && isWritten(cell))
            notations[cell.integer(ATTRIBUTE_COLUMN_INDEX, -1)].add(text);
    }
    // The whole column has to be heard before any cell is marked, since a later cell can decide
    // how an earlier one is read. Cells without a column index are gathered under -1, for which
    // getColumnBasedCells() returns nothing.
    for (auto notation = notations.begin(); notation != notations.end(); ++notation) {
        XmlList cells = getColumnBasedCells(notation.key());
        cells.removeIf([](const Xml& cell) { return !isWritten(cell); });
        for (const Xml& cell : std::as_const(cells))
            notation->add(getCellOriginalValue(cell));
        for (const Xml& cell : std::as_const(cells)) {
            const QString text = getCellOriginalValue(cell);
            if (notation->isNeededFor(text))
                readWithCommas(cell);
            else if (notation->isDisputed() && ColumnNotation::isOpenToOthers(text)) // or "1.250" would be 1250 once no other has a point
                cell.child(NODE_CELL_VALUE).setAttribute(ATTRIBUTE_VALUE_MARK, u"."_s);
        }
    }
}

// Nodes

Xml TableCellModel::getCellXML(int row, int column) const
{
    return isValidCellIndex(row, column) ? _index.at(placeAt(row, column)) : Xml();
}

XmlList TableCellModel::getRowBasedCells(int row) const
{
    return cellsWith(ATTRIBUTE_ROW_INDEX, row);
}

XmlList TableCellModel::getColumnBasedCells(int column) const
{
    return cellsWith(ATTRIBUTE_COLUMN_INDEX, column);
}

XmlList TableCellModel::cellsWith(const QString& attribute, int index) const
{
    XmlList result;
    for (const Xml& cell : _dataProvider.elements()) {
        // A missing attribute reads as -1, so without the check for index >= 0 a search for -1
        // would return the cells that lack it.
        if (index >= 0 && cell.integer(attribute, -1) == index)
            result.append(cell);
    }
    return result;
}

bool TableCellModel::isStored(const Xml& node) const
{
    return node && _dataProvider && node.parent() == _dataProvider;
}

Xml TableCellModel::resolveCellNode(int row, int column, Append append)
{
    // Cells are made only inside the table's present size; elsewhere the result is an empty node.
    if (!_dataProvider || !isValidCellIndex(row, column) || row >= _table.rowCount() || column >= _table.columnCount())
        return {};
    // Uses anyAt() and not getCellXML(), which gives nothing when several cells share the place;
    // yet another would then be put on top of them.
    if (const Xml known = _index.anyAt(placeAt(row, column)))
        return known;

    // The template is parsed once, and each new cell starts as a copy of it.
    static const Xml blank = newNode(STR_DEFAULT_GRID_CELL_XML);
    Xml cell = blank.copy();
    cell.setAttribute(ATTRIBUTE_ID, SMGUID::create());
    cell.setAttribute(ATTRIBUTE_ROW_INDEX, QString::number(row));
    cell.setAttribute(ATTRIBUTE_COLUMN_INDEX, QString::number(column));
    // Row and column count from 0 in the attributes but from 1 in the location, so the first cell
    // passes 1 and 1.
    cell.setAttribute(ATTRIBUTE_LOCATION_ID, getCellLocationID(row + 1, column + 1));
    // A new cell starts with the format of its column, in place of the one from the template.
    if (const Xml format = _table.columns().getColumnXML(column).child(NODE_CELL_FORMAT))
        cell.child(NODE_CELL_FORMAT).replaceWith(format.copy());
    // Without Append::Yes the cell stays loose: the index does not know it, isStored() is false
    // for it, and the next call makes another with an identifier of its own.
    if (append == Append::Yes) {
        _index.append(cell);
        _table.rows().resolveRowNode(row);
        _table.columns().resolveColumnNode(column);
    }
    return cell;
}

void TableCellModel::deleteCellNode(const Xml& cell, ModifiedCells* modified)
{
    if (!isStored(cell))
        return;
    const TableEdit edit(&_table, modified);
    // The readers have to be asked for while the links still know the cell, hence before
    // _links.remove().
    _table.bindAgain(_links.readersOf(cell), modified);
    _links.remove(cell);
    // Emptied before it is removed, so whoever still holds the node finds no old value in it.
    setNodeText(cell, NODE_CELL_VALUE, {});
    _index.remove(cell);
    // Identifier and indexes remain on the detached node, so ModifiedCells can still describe it.
    recordIn(modified, cell, TouchedAs::DeletedCell);
}

void TableCellModel::deleteExtraCells()
{
    const int rows = _table.rowCount();
    const int columns = _table.columnCount();
    for (const Xml& cell : _dataProvider.elements()) {
        // With 3 rows, a cell with row index 3 goes and one with 2 stays. A missing index reads as
        // -1 and does not count as extra.
        if (cell.integer(ATTRIBUTE_ROW_INDEX, -1) >= rows || cell.integer(ATTRIBUTE_COLUMN_INDEX, -1) >= columns)
            _index.remove(cell);
    }
    _links.forget();
}

void TableCellModel::removeEmptyCells()
{
    for (const Xml& cell : _dataProvider.elements()) {
        // Cells that look empty but are merged, commented or carry a format value stay, and so do
        // those with dependencies.
        if (!hasValidCellValue(cell) && !hasDependencies(cell))
            _index.remove(cell);
    }
}

void TableCellModel::shift(Line line, int index, int by, ModifiedCells* modified)
{
    const QString& attribute = line == Line::Row ? ATTRIBUTE_ROW_INDEX : ATTRIBUTE_COLUMN_INDEX;
    QString text;
    int writtenAs = -1; // neighbours mostly share a number
    // Moves the cells at or behind index by the given number of lines. With index 2 and by 1, row
    // 1 stays and row 4 becomes 5. With a negative number the cells of the vanishing lines must be
    // gone already, or others would land on their places: after row 2 is removed, index 3 and by
    // -1 bring row 3 to 2.
    _index.move([&](Xml cell, NodeIndex::Place place) {
        int row = int(place >> 32);
        int column = int(quint32(place));
        // Refers to row or column itself, so the location and the new place below are made from
        // the moved number.
        int& moved = line == Line::Row ? row : column;
        if (moved < index)
            return place;
        moved += by;
        if (moved != writtenAs)
            text = QString::number(writtenAs = moved);
        cell.setAttribute(attribute, text);
        // The location names both row and column, so it changes whichever of them moves.
        cell.setAttribute(ATTRIBUTE_LOCATION_ID, getCellLocationID(row + 1, column + 1));
        recordIn(modified, cell);
        return placeAt(row, column);
    });
}

// Content

QString TableCellModel::getCellOriginalValue(const Xml& cell)
{
    return cell.child(NODE_CELL_VALUE).text();
}

QString TableCellModel::getCellReading(const Xml& cell)
{
    const Xml value = cell.child(NODE_CELL_VALUE);
    // Only the mark "," changes the reading; with "." or no mark the text is read as stored.
    return value.attribute(ATTRIBUTE_VALUE_MARK) == u"," ? withOtherMarks(value.text()) : value.text();
}

QString TableCellModel::getCellText(const Xml& cell)
{
    const QString stored = getCellOriginalValue(cell);
    const QString reading = getCellReading(cell);
    // The converted reading is shown only if it is a number as a whole. Any other text appears as
    // it was stored, even under a comma mark.
    return reading != stored && readWrittenNumber(reading).isWhole() ? reading : stored;
}

void TableCellModel::readWithCommas(const Xml& cell)
{
    cell.child(NODE_CELL_VALUE).setAttribute(ATTRIBUTE_VALUE_MARK, u","_s);
}

VOFormatCell TableCellModel::formatOf(const Xml& cell) const
{
    const VOFormatCell own(cell);
    // A cell without a valid format of its own falls back to that of its column.
    return own.isValidSource ? own : VOFormatCell(_table.columns().getColumnXML(cell.integer(ATTRIBUTE_COLUMN_INDEX, -1)));
}

bool TableCellModel::isFormattedNumber(const Xml& cell) const
{
    const QString type = formatOf(cell).dataType;
    const TypedText said = FormulaUtil::getObjectFromString(getCellReading(cell));
    // For a currency format any digits will do, but for a number format the text itself must also
    // be recognised as a number.
    return !said.digits.isEmpty() && (type == DataTypeConstants::TYPE_CURRENCY || (type == DataTypeConstants::TYPE_NUMBER && type == said.type));
}

ColumnNotation TableCellModel::notationOfColumn(int column, const Xml& except) const
{
    ColumnNotation notation;
    for (const Xml& cell : getColumnBasedCells(column)) {
        const QString text = getCellOriginalValue(cell);
        // Left out are texts without a decimal mark, the cell in "except", formulas, and numbers
        // whose format already speaks for them.
        if (decimalMarkOf(text) == DecimalMark::None || cell == except || cell.child(NODE_CELL_FORMULA) || isFormattedNumber(cell))
            continue;
        const QString settled = cell.child(NODE_CELL_VALUE).attribute(ATTRIBUTE_VALUE_MARK);
        // A text that can be read either way counts by the mark it was given earlier, so settled
        // cells keep influencing how new ones are read.
        if (!settled.isEmpty() && decimalMarkOf(text) == DecimalMark::Either)
            notation.add(settled == u"," ? DecimalMark::Comma : DecimalMark::Point);
        else if (mayBeList(text))
            notation.addPossibleList();
        else
            notation.add(text);
    }
    return notation;
}

Value TableCellModel::getCellValue(const Xml& cell)
{
    return valueOf(cell).value;
}

void TableCellModel::setCellValue(const Xml& cell, const QString& value, ModifiedCells* modified)
{
    if (!cell)
        return;
    // Compared before the text is overwritten; afterwards the two would always be equal.
    const bool isNew = getCellOriginalValue(cell) != value;
    setNodeText(cell, NODE_CELL_VALUE, value);
    // The mark belongs to the text, so each new value sets or clears it. A "," left from the old
    // text would change how the new one is read. Whoever wants commas has to call readWithCommas()
    // after this.
    if (ColumnNotation::isOpenToOthers(value))
        cell.child(NODE_CELL_VALUE).setAttribute(ATTRIBUTE_VALUE_MARK, u"."_s);
    else
        cell.child(NODE_CELL_VALUE).removeAttribute(ATTRIBUTE_VALUE_MARK);
    recordIn(modified, cell);
    // The cell is recorded in any case, but the table follows only when the text differs and the
    // cell is stored in it. A loose cell from resolveCellNode() can thus be filled without effect
    // on others.
    if (isNew && isStored(cell))
        _table.follow({ cell }, modified);
}

void TableCellModel::deleteCellValue(int row, int column, ModifiedCells* modified)
{
    // Where there is no cell, or more than one, getCellXML() gives an empty node and
    // setCellValue() returns at once.
    setCellValue(getCellXML(row, column), {}, modified);
}

void TableCellModel::deleteCellValueNode(const Xml& node)
{
    node.child(NODE_CELL_VALUE).remove();
}

void TableCellModel::deleteCellContent(int row, int column, ModifiedCells* modified)
{
    const Xml cell = getCellXML(row, column);
    // The formula goes first, so that the cell no longer has one when setCellValue() lets the
    // table follow.
    setCellFormula(cell, {});
    setCellValue(cell, {}, modified);
    // Checked because setGraphicValue() would otherwise make a graphic child just to empty its
    // path.
    if (cell.child(NODE_CELL_GRAPHIC))
        setGraphicValue(cell, ATTRIBUTE_GRAPHIC_PATH, {});
}

bool TableCellModel::isEnabled(const Xml& cell)
{
    // Only the exact text "false" disables a cell; one without the attribute is enabled.
    return cell.attribute(ATTRIBUTE_ENABLED) != u"false";
}

void TableCellModel::enableCell(const Xml& cell, bool enabled, ModifiedCells* modified)
{
    Xml(cell).setAttribute(ATTRIBUTE_ENABLED, enabled ? u"true"_s : u"false"_s);
    recordIn(modified, cell);
}

bool TableCellModel::isEmptyCell(const Xml& cell)
{
    // An empty text alone is not enough: a cell with a formula or a type other than text is not
    // empty. For an empty node this is false, as is hasValidCellValue(), so the two are not
    // opposites.
    return cell && getCellOriginalValue(cell).isEmpty() && getCellFormula(cell).isEmpty()
        && VOFormatCell(cell).dataType == DataTypeConstants::TYPE_TEXT;
}

bool TableCellModel::hasValidCellValue(const Xml& cell)
{
    // Merging, comments and a format value each make a cell worth keeping although it shows
    // nothing; removeEmptyCells() relies on this.
    return cell
        && (!isEmptyCell(cell) || VORowColumn(cell).isMerged() || !getCellComments(cell).isEmpty()
            || !getFormatValue(cell, ATTRIBUTE_FORMAT_VALUE).isEmpty());
}

Xml TableCellModel::validateDefaultCellNodes(const Xml& cell)
{
    // Without a cell the result is a new node that belongs to no table. Otherwise the given cell
    // itself is completed and returned, not a copy.
    if (!cell)
        return newNode(STR_DEFAULT_GRID_CELL_XML);
    Xml complete = cell;
    complete.ensureChild(NODE_CELL_VALUE);
    if (!cell.child(NODE_CELL_FORMAT))
        complete.append(newNode(STR_DEFAULT_FORMAT_CELL_XML));
    return complete;
}

QString TableCellModel::getCellComments(const Xml& cell)
{
    return cell.child(NODE_COMMENTS).text();
}

void TableCellModel::setCellComments(const Xml& cell, const QString& text)
{
    cell.child(NODE_COMMENTS).setCData(text);
}

void TableCellModel::deleteCommentsNode(const Xml& cell)
{
    cell.child(NODE_COMMENTS).remove();
}

} // namespace rillex::grid
