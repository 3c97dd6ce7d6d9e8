/*
 * Reads the XML of a grid and tells its author what isn't shown or is taken differently from how
 * it is written. tellOfTableFaults() goes through the parts, then the cells, the columns and the
 * highlights. Cells inside the table are checked one by one, while those outside are gathered for
 * a single message. Where something else stands in for the faulty text, tellAuthorOfReplacement()
 * is given that too.
 */
#include "grid/model/table_faults.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_parser.h"
#include "grid/format/formatted_value.h"
#include "grid/format/formula_util.h"
#include "grid/format/value_tests.h"
#include "grid/model/cell_address.h"
#include "grid/model/grid_constants.h"
#include "runtime/xml/author_log.h"

#include <QRegularExpression>

namespace rillex::grid {

using namespace GridConstants;
using namespace DataTypeConstants;

// Capitals are the letters of a date: DD/MM/YYYY
static bool isDateMask(const QString& mask)
{
    // One of these capitals is enough, but no word may consist of small date letters alone:
    // "DD/MM/YYYY" passes, "dd/mm/yyyy" has no capital, and "DD/mm/YYYY" fails for its "mm".
    static const QRegularExpression letters(u"[YMDEJHKLNS]"_s);
    static const QRegularExpression small(u"\\b[dmyhs]+\\b"_s);
    return mask.contains(letters) && !mask.contains(small);
}

// The formula engine passes over it.
static bool hasSurplusBracket(const QString& formula)
{
    // Counts the brackets open outside quotes. "=SUM(A1))" goes to 1, 0 and -1, and the last step
    // gives it away. Brackets that are left open are not told, and a doubled quote inside a text
    // switches twice, which changes nothing.
    int open = 0;
    bool isQuoted = false;
    for (const QChar character : formula) {
        if (character == u'"')
            isQuoted = !isQuoted;
        else if (!isQuoted && character == u'(')
            ++open;
        else if (!isQuoted && character == u')' && --open < 0)
            return true;
    }
    return false;
}

static bool isInside(const Xml& cell, int rows, int columns)
{
    // A missing index reads as -1 and so puts the cell outside. With 3 rows, 0 to 2 are inside.
    const int row = cell.integer(ATTRIBUTE_ROW_INDEX, -1);
    const int column = cell.integer(ATTRIBUTE_COLUMN_INDEX, -1);
    return row >= 0 && row < rows && column >= 0 && column < columns;
}

static QString nameOf(const Xml& cell)
{
    const int row = cell.integer(ATTRIBUTE_ROW_INDEX, -1);
    const int column = cell.integer(ATTRIBUTE_COLUMN_INDEX, -1);
    // Indices count from 0 and names from 1: row 0 and column 0 are the cell A1.
    return row < 0 || column < 0 ? u"a cell without r and c"_s : u"the cell "_s + getCellLocationID(row + 1, column + 1);
}

// A large table can have thousands of them.
static void tellOfCellsOutside(const XmlList& cells, int rows, int columns)
{
    if (cells.isEmpty())
        return;
    // The first cell speaks for the rest: of five, the message names one "and 4 more".
    const QString others = cells.size() == 1 ? u" has"_s : u" and %1 more have"_s.arg(cells.size() - 1);
    tellAuthor(cells.first(), nameOf(cells.first()) + others + u" no place in a table of %1 rows and %2 columns"_s.arg(rows).arg(columns));
}

// Expects a cell inside the table: its row and column are read without a fallback for missing
// ones.
static void tellOfCell(const Xml& cell)
{
    // A new type has to be added here too, or its cells are told that there is no such format.
    static const QSet<QString> formats { TYPE_TEXT, TYPE_NUMBER, TYPE_CURRENCY, TYPE_DATE, TYPE_IMAGE, TYPE_ICON, TYPE_CHECK_BOX, TYPE_TIME,
        TYPE_TOGGLE_VX_CHART_EDITOR, TYPE_BOOLEAN, TYPE_URL, TYPE_CHART, TYPE_AUTOSUM };
    const QString name = nameOf(cell);
    const QString said = cell.attribute(ATTRIBUTE_LOCATION_ID);
    const QString place = getCellLocationID(cell.integer(ATTRIBUTE_ROW_INDEX) + 1, cell.integer(ATTRIBUTE_COLUMN_INDEX) + 1);
    // Row 1 and column 1 make "B2", and "b2" is accepted for it. The texts go into one arg() call,
    // so a "%1" that the author wrote isn't filled in by a later one.
    if (!said.isEmpty() && said.compare(place, Qt::CaseInsensitive) != 0)
        tellAuthor(cell,
            u"%1 has the %2 \"%3\", but its %4 and %5 tell its place"_s.arg(
                name, ATTRIBUTE_LOCATION_ID, said, ATTRIBUTE_ROW_INDEX, ATTRIBUTE_COLUMN_INDEX));
    // Text beside child elements isn't looked at, only that of a cell without any.
    if (!cell.hasElements() && !cell.text().trimmed().isEmpty())
        tellAuthorOfReplacement(cell, u"%1 has its text in no <%2>"_s.arg(name, NODE_CELL_VALUE), {});
    const Xml formatNode = cell.child(NODE_CELL_FORMAT);
    const QString format = formatNode.attribute(ATTRIBUTE_FORMAT_TYPE);
    const QString text = cell.child(NODE_CELL_VALUE).text();
    // In a date cell the same text is still tried as a date.
    const bool isRemark = format != TYPE_DATE && FormulaUtil::isVagueDate(text); // "24/7"
    // Remarks and numbers are not parsed, so neither can be told to be a swapped date. What
    // remains is text such as "25/12/2024", where 25 can't be a month.
    if (const auto date = isRemark || isNumberValue(text) ? std::nullopt : DateParser::parseDate(text); date && date->isSwapped)
        tellAuthor(cell, u"%1: dates have the month first here, so \"%2\" makes sense only the other way round"_s.arg(name, text));
    if (const QString formula = cell.child(NODE_CELL_FORMULA).text(); hasSurplusBracket(formula))
        tellAuthor(cell, u"%1: %2 closes a bracket that it hasn't opened; it counts without that"_s.arg(name, formula));
    const QString code = formatNode.attribute(ATTRIBUTE_FORMAT_VALUE);
    if (format == TYPE_DATE && !code.isEmpty() && !isDateMask(code))
        tellAuthor(cell, u"%1: dates have no format \"%2\", but one such as \"DD/MM/YYYY\""_s.arg(name, code));
    // A code that equals the taken one stays unmentioned, as the author never wrote it. Without a
    // taken one, any code counts as chosen.
    const bool isChosen = code != formatNode.attribute(ATTRIBUTE_FORMAT_TAKEN); // else a formula has written it
    if (format == TYPE_NUMBER && !code.isEmpty() && isChosen && !isNumberCode(code))
        tellAuthorOfReplacement(cell, u"%1: numbers have no format \"%2\""_s.arg(name, code), u"0,0,0"_s);
    // A cell without a format is no fault.
    if (!format.isEmpty() && !formats.contains(format))
        tellAuthorOfReplacement(cell, u"%1: there is no format \"%2\""_s.arg(name, format), TYPE_TEXT);
}

static void tellOfHighlight(const Xml& highlight, int rows, int columns)
{
    const QString range = highlight.attribute(ATTRIBUTE_FORMAT_CELL_RANGE);
    // A single cell is made a range of its own: "B3" becomes "B3:B3".
    const CellRange cells = getCellRangeIndices(range.contains(u':') ? range : range + u':' + range);
    if (!cells.isValidRange)
        tellAuthorOfReplacement(highlight, u"the highlight's range \"%1\" names no cells such as \"A2:D2\""_s.arg(range), {});
    else if (cells.endRowIndex > rows || cells.endColumnIndex > columns)
        tellAuthor(highlight, u"the highlight's range \"%1\" goes beyond a table of %2 rows and %3 columns"_s.arg(range).arg(rows).arg(columns));
}

void tellOfTableFaults(const Xml& grid, int rows, int columns)
{
    static const QSet<QString> parts { NODE_CELLS, NODE_ROWS, NODE_COLUMNS, NODE_HIGHLIGHTS, NODE_CONDITIONAL_FORMATS };
    for (const Xml& part : grid.elements()) {
        // An unknown part is told once by its own name; what it contains isn't checked.
        if (!parts.contains(part.localName()))
            tellAuthor(part, u"a table shows no <%1>; its cells stand in <%2>"_s.arg(part.localName(), NODE_CELLS));
    }
    XmlList outside;
    // A cell outside is told for its place alone: its text, formula and format are not checked.
    for (const Xml& cell : grid.child(NODE_CELLS).elements())
        isInside(cell, rows, columns) ? tellOfCell(cell) : outside.append(cell);
    tellOfCellsOutside(outside, rows, columns);
    for (const Xml& column : grid.child(NODE_COLUMNS).elements()) {
        // The message quotes the attribute as written and not the -1 that stands for a missing
        // one, so the author can find it.
        if (const int index = column.integer(ATTRIBUTE_INDEX, -1); index < 0 || index >= columns)
            tellAuthor(column,
                u"the column with the index \"%1\" has no place in a table of %2 columns"_s.arg(column.attribute(ATTRIBUTE_INDEX)).arg(columns));
    }
    for (const Xml& highlight : grid.child(NODE_HIGHLIGHTS).elements())
        tellOfHighlight(highlight, rows, columns);
}

} // namespace rillex::grid
