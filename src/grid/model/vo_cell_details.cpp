/*
 * Reads the node of a cell, a row or a column into value structs. Each constructor builds on the
 * one below it: position and merge first, then text and number, then formula, comments, format and
 * font. Date and time cells get their number last, since it depends on the format.
 */
#include "grid/model/vo_cell_details.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/formula/operand.h"
#include "grid/model/node_settings.h"

namespace rillex::grid {

using namespace GridConstants;

// An absent index becomes -1, so isValidCell() fails; a merge count below 1 becomes 1.
VORowColumn::VORowColumn(const Xml& cell)
    : dataProvider(cell),
      rowIndex(cell.integer(ATTRIBUTE_ROW_INDEX, -1)),
      columnIndex(cell.integer(ATTRIBUTE_COLUMN_INDEX, -1)),
      mergedRowCount(std::max(cell.integer(ATTRIBUTE_MERGE_ROW_COUNT), 1)),
      mergedColumnCount(std::max(cell.integer(ATTRIBUTE_MERGE_COLUMN_COUNT), 1))
{
}

static double numberIn(const OperandValue& content)
{
    // Booleans and vague values do not count as numbers, even if the value itself is numeric.
    const bool isNumber = content.value.isNumber() && content.type != DataTypeConstants::TYPE_BOOLEAN && !content.isVague;
    return isNumber ? content.value.toNumber() : notANumber;
}

VOBaseCell::VOBaseCell(const Xml& cell) : VOBaseCell(cell, valueOf(cell)) {}

VOBaseCell::VOBaseCell(const Xml& cell, const OperandValue& content)
    : VORowColumn(cell), guid(cell.attribute(ATTRIBUTE_ID)), cellValue(cell.child(NODE_CELL_VALUE).text()), numericValue(numberIn(content))
{
}

VOCellDetails::VOCellDetails(const Xml& node)
    : VOBaseCell(node),
      isRow(node.localName() == NODE_ROW),
      isColumn(node.localName() == NODE_COLUMN),
      formula(node.child(NODE_CELL_FORMULA).text()),
      comments(node.child(NODE_COMMENTS).text()),
      voFormat(node),
      voFont(node)
{
    // Rows and columns keep their place in another attribute than cells do.
    if (isRow)
        rowIndex = node.integer(ATTRIBUTE_INDEX, -1);
    if (isColumn)
        columnIndex = node.integer(ATTRIBUTE_INDEX, -1);

    if (voFormat.dataType == DataTypeConstants::TYPE_DATE || voFormat.dataType == DataTypeConstants::TYPE_TIME) {
        const FormattedDate date = DateFormatHelper::read(voFormat.format, cellValue);
        numericValue = date.numericValue;
        dateValue = date.date;
    }
}

} // namespace rillex::grid
