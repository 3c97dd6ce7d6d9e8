#include "grid/model/table_faults.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_parser.h"
#include "grid/format/formatted_value.h"
#include "grid/format/value_tests.h"
#include "grid/model/cell_address.h"
#include "grid/model/grid_constants.h"
#include "runtime/xml/author_log.h"

namespace rillex::grid {

using namespace GridConstants;
using namespace DataTypeConstants;

static void tellOfCell(const Xml& cell, int rows, int columns)
{
    static const QSet<QString> formats { TYPE_TEXT, TYPE_NUMBER, TYPE_CURRENCY, TYPE_DATE, TYPE_IMAGE, TYPE_ICON, TYPE_CHECK_BOX, TYPE_TIME,
        TYPE_TOGGLE_VX_CHART_EDITOR, TYPE_BOOLEAN, TYPE_URL, TYPE_CHART, TYPE_AUTOSUM };
    const int row = cell.integer(ATTRIBUTE_ROW_INDEX, -1);
    const int column = cell.integer(ATTRIBUTE_COLUMN_INDEX, -1);
    const QString name = row < 0 || column < 0 ? u"a cell without r and c"_s : u"the cell "_s + getCellLocationID(row + 1, column + 1);
    if (row < 0 || row >= rows || column < 0 || column >= columns)
        return tellAuthor(cell, u"%1 has no place in a table of %2 rows and %3 columns"_s.arg(name).arg(rows).arg(columns));
    if (!cell.hasElements() && !cell.text().trimmed().isEmpty())
        tellAuthorOfReplacement(cell, u"%1 has its text in no <%2>"_s.arg(name, NODE_CELL_VALUE), {});
    const QString text = cell.child(NODE_CELL_VALUE).text();
    if (const auto date = isNumberValue(text) ? std::nullopt : DateParser::parseDate(text); date && date->isSwapped)
        tellAuthor(cell, u"%1: dates have the month first here, so \"%2\" makes sense only the other way round"_s.arg(name, text));
    const Xml formatNode = cell.child(NODE_CELL_FORMAT);
    const QString format = formatNode.attribute(ATTRIBUTE_FORMAT_TYPE);
    const QString code = format == TYPE_NUMBER ? formatNode.attribute(ATTRIBUTE_FORMAT_VALUE) : QString();
    if (!code.isEmpty() && !isNumberCode(code))
        tellAuthorOfReplacement(cell, u"%1: numbers have no format \"%2\""_s.arg(name, code), u"0,0,0"_s);
    if (!format.isEmpty() && !formats.contains(format))
        tellAuthorOfReplacement(cell, u"%1: there is no format \"%2\""_s.arg(name, format), TYPE_TEXT);
}

void tellOfTableFaults(const Xml& grid, int rows, int columns)
{
    static const QSet<QString> parts { NODE_CELLS, NODE_ROWS, NODE_COLUMNS, NODE_HIGHLIGHTS, NODE_CONDITIONAL_FORMATS };
    for (const Xml& part : grid.elements()) {
        if (!parts.contains(part.localName()))
            tellAuthor(part, u"a table shows no <%1>; its cells stand in <%2>"_s.arg(part.localName(), NODE_CELLS));
    }
    for (const Xml& cell : grid.child(NODE_CELLS).elements())
        tellOfCell(cell, rows, columns);
    for (const Xml& highlight : grid.child(NODE_HIGHLIGHTS).elements()) {
        const QString range = highlight.attribute(ATTRIBUTE_FORMAT_CELL_RANGE);
        if (isCellPosition(range).isEmpty() && !getCellRangeIndices(range).isValidRange)
            tellAuthorOfReplacement(highlight, u"the highlight's range \"%1\" names no cells such as \"A2:D2\""_s.arg(range), {});
    }
}

} // namespace rillex::grid
