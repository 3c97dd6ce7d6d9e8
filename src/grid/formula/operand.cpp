#include "grid/formula/operand.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/excel_type_converter.h"
#include "grid/formula/formula_constants.h"
#include "grid/model/node_settings.h"
#include "grid/model/table_cell_model.h"

#include <span>

namespace rillex::grid {

using namespace DataTypeConstants;

bool isNothing(const Operand& operand)
{
    const auto constant = std::get_if<Value>(&operand);
    return constant && constant->isNone();
}

// Cells

// The number of a text that isn't written as one.
static double hiddenNumber(const QString& text, const QString& type, Dates dates)
{
    if (text.compare(u"true", Qt::CaseInsensitive) == 0)
        return 1;
    if (text.compare(u"false", Qt::CaseInsensitive) == 0)
        return 0;
    if (type == TYPE_TIME || (type == TYPE_DATE && dates == Dates::AsSerials))
        return DateFormatHelper::read({}, text).numericValue;
    // People write numbers into a document as they would type them, and often without a format.
    const QString usual = DataTypeModel::isCurrencyText(text) ? TYPE_CURRENCY : TYPE_NUMBER;
    const QString number = ExcelTypeConverter::numberOfType(text, type.isEmpty() ? usual : type);
    return number.isEmpty() ? notANumber : toNumber(number);
}

template <typename TypeOf>
static Value readText(const QString& text, Dates dates, TypeOf typeOf)
{
    double number = toNumber(text);
    if (number == 0 && text.trimmed().isEmpty())
        return text;
    if (std::isnan(number))
        number = hiddenNumber(text, typeOf(), dates);
    return std::isnan(number) ? Value(text) : Value(number);
}

Value valueOf(const Xml& cell, Dates dates)
{
    return readText(TableCellModel::getCellOriginalValue(cell), dates, [&] { return getFormatValue(cell, GridConstants::ATTRIBUTE_FORMAT_TYPE); });
}

Value valueOf(const FormulaResult& result, Dates dates)
{
    if (result.value.isNumber() && !std::isnan(result.value.toNumber()))
        return result.value;
    return readText(result.value.toText(), dates, [&] { return result.type; });
}

Value valueOf(const Operand& operand, Dates dates)
{
    if (const auto cell = std::get_if<Xml>(&operand))
        return valueOf(*cell, dates);
    if (const auto result = std::get_if<FormulaResult>(&operand))
        return valueOf(*result, dates);
    const auto constant = std::get_if<Value>(&operand);
    return constant ? *constant : Value();
}

// A range in line

static int rowOf(const Xml& cell)
{
    return cell.integer(GridConstants::ATTRIBUTE_ROW_INDEX);
}

static int columnOf(const Xml& cell)
{
    return cell.integer(GridConstants::ATTRIBUTE_COLUMN_INDEX);
}

// Of a column the cell in the formula's row, of a row the one in its column. In a block the last cell in either counts, but the
// first one before all.
static Xml getMatchingCellFromList(const Xml& formulaCell, const XmlList& cells)
{
    if (cells.isEmpty())
        return {};
    const Xml& first = cells.constFirst();
    const int row = rowOf(formulaCell);
    const int column = columnOf(formulaCell);
    bool isRowWise = false;
    bool isColumnWise = false;
    const auto isInLine = [&](const Xml& cell) { return (isRowWise && columnOf(cell) == column) || (isColumnWise && rowOf(cell) == row); };

    Xml match;
    for (const Xml& cell : std::span(cells).subspan(1)) {
        isRowWise |= rowOf(cell) == rowOf(first);
        isColumnWise |= columnOf(cell) == columnOf(first);
        if (isInLine(cell))
            match = cell;
    }
    return isInLine(first) ? first : match;
}

Operand operandInLine(const Operand& operand, const Xml& formulaCell)
{
    const auto range = std::get_if<const XmlList*>(&operand);
    if (!range)
        return operand;
    const Xml cell = getMatchingCellFromList(formulaCell, **range);
    return cell ? Operand(cell) : Operand();
}

QString textOf(const Value& value)
{
    return value.isNumber() ? toText(withoutNoise(value.toNumber())) : value.toText();
}

// Errors

bool isErrorValue(const Value& value)
{
    using namespace FormulaConstants;
    static const QSet<QString> errors { ERR_VALUE, ERR_NUMBER, ERR_DIV_BY_ZERO, ERR_NOT_AVAILABLE, toText(notANumber) };
    return value.isNumber() ? std::isnan(value.toNumber()) : value.isText() && errors.contains(value.toText());
}

} // namespace rillex::grid
