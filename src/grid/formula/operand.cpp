/*
 * Tells what an operand of a formula is worth: valueOf() gives its typed value, writtenText() the
 * text that stands there. Both find out which alternative the variant holds and pass cells and
 * results on to their own rules; a range or an array gives an empty answer. Where one value is
 * wanted of a range, operandInLine() has to come first and pick the cell in line with the formula.
 * Texts become numbers through read(), which takes NaN as the sign that a text has no such
 * reading.
 */
#include "grid/formula/operand.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/formula_util.h"
#include "grid/format/value_tests.h"
#include "grid/formula/formula_constants.h"
#include "grid/model/node_settings.h"
#include "grid/model/table_cell_model.h"

#include <span>

namespace rillex::grid {

using namespace DataTypeConstants;

// A default Operand counts as well, since its first alternative is an empty Value. That is how
// operandInLine() says that no cell lines up.
bool isNothing(const Operand& operand)
{
    const auto constant = std::get_if<Value>(&operand);
    return constant && constant->isNone();
}

// The value of a text, a cell or a result

bool OperandValue::isDate() const
{
    return type == TYPE_DATE;
}

static OperandValue read(const QString& text, const QString& cellType)
{
    const TypedText typed = FormulaUtil::getObjectFromString(text, cellType);
    // A text without a reading as a number stays as it is and gets no type, so an empty type tells
    // the two apart.
    return std::isnan(typed.number) ? OperandValue { text } : OperandValue { typed.number, typed.type, typed.format };
}

OperandValue valueOf(const Value& constant)
{
    if (!constant.isText())
        return { constant, constant.isNumber() ? TYPE_NUMBER : QString() };
    const OperandValue value = read(constant.toText(), {});
    // A constant text that reads as a flag stays a text; other readings, such as a number or a
    // date, replace it.
    return value.type == TYPE_BOOLEAN ? OperandValue { constant } : value;
}

// Climbs from the cell over its parent to the grid, then looks for the column with the same index.
// The cell must hang in a grid for this to find anything.
static QString typeOfColumn(const Xml& cell)
{
    const Xml columns = cell.parent().parent().child(GridConstants::NODE_COLUMNS);
    const Xml column = columns.childWith(GridConstants::ATTRIBUTE_INDEX, cell.attribute(GridConstants::ATTRIBUTE_COLUMN_INDEX));
    return getFormatValue(column, GridConstants::ATTRIBUTE_FORMAT_TYPE);
}

OperandValue valueOf(const Xml& cell)
{
    const QString text = TableCellModel::getCellReading(cell);
    const QString type = getFormatValue(cell, GridConstants::ATTRIBUTE_FORMAT_TYPE);
    OperandValue value = read(text, type);
    // Vague needs all four: the text reads as a date, neither the cell nor its column is set to
    // dates, and the text could mean something else. The column comes last because finding it
    // takes a search through the grid.
    value.isVague = value.isDate() && type != TYPE_DATE && FormulaUtil::isVagueDate(text) && typeOfColumn(cell) != TYPE_DATE;
    return value;
}

OperandValue valueOf(const FormulaResult& result)
{
    // Texts, flags and NaN go through the same reading as the text of a cell, guided by the type
    // of the result.
    if (!result.value.isNumber() || std::isnan(result.value.toNumber()))
        return read(result.value.toText(), result.type);
    // A number whose type formulas do not support still counts, as a plain number.
    return { result.value, isFormulaSupportedDataType(result.type) ? result.type : TYPE_NUMBER, result.format };
}

OperandValue valueOf(const Operand& operand)
{
    if (const auto cell = std::get_if<Xml>(&operand))
        return valueOf(*cell);
    if (const auto result = std::get_if<FormulaResult>(&operand))
        return valueOf(*result);
    const auto constant = std::get_if<Value>(&operand);
    return constant ? valueOf(*constant) : OperandValue();
}

static QString truthAsNumber(const QString& text)
{
    for (const bool flag : { true, false }) {
        if (text.compare(flag ? u"true"_s : u"false"_s, Qt::CaseInsensitive) == 0)
            return flag ? u"1"_s : u"0"_s;
    }
    return text;
}

static QString writtenText(const Xml& cell, Dates dates)
{
    const QString text = TableCellModel::getCellText(cell);
    const QString type = getFormatValue(cell, GridConstants::ATTRIBUTE_FORMAT_TYPE);
    // A type set on the cell decides alone; the column is asked when the cell has none.
    const bool isShownAsStored = type == TYPE_TEXT || (type.isEmpty() && typeOfColumn(cell).isEmpty());
    if (const QString stored = TableCellModel::getCellOriginalValue(cell); text != stored && isShownAsStored)
        return stored; // the "1.250" that is shown
    // A date that is held as a number skips this and is written as a number below.
    if (type == TYPE_DATE && dates == Dates::AsShown && !isNumberValue(text))
        return DateFormatHelper::typedDate(text, getFormatValue(cell, GridConstants::ATTRIBUTE_FORMAT_VALUE));
    // A text can look like a number and still be meant as text. Then it keeps its zeros, while an
    // ordinary 1.250 becomes 1.25.
    const bool isNumber = type != TYPE_TEXT && isNumberValue(text) && FormulaUtil::typeSaidBy(text) != TYPE_TEXT;
    return isNumber ? textOf(toNumber(text)) : truthAsNumber(text);
}

QString writtenText(const Operand& operand, Dates dates)
{
    if (const auto cell = std::get_if<Xml>(&operand))
        return writtenText(*cell, dates);
    // Truth becomes 1 or 0 for results, as for cells; a constant further down keeps its words.
    if (const auto result = std::get_if<FormulaResult>(&operand))
        return truthAsNumber(textOf(result->value));
    const auto constant = std::get_if<Value>(&operand);
    return constant ? textOf(*constant) : QString();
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
    // Holds the flags by reference, so a call sees what the loop has found out by then. With one
    // flag set it compares rows or columns, with both either will do.
    const auto isInLine = [&](const Xml& cell) { return (isRowWise && columnOf(cell) == column) || (isColumnWise && rowOf(cell) == row); };

    Xml match;
    for (const Xml& cell : std::span(cells).subspan(1)) {
        // The direction shows in the neighbours of the first cell. For A1:A3 and a formula in C2,
        // A2 shares the column of A1, which makes the range a column, and its row 2 makes it the
        // match.
        isRowWise |= rowOf(cell) == rowOf(first);
        isColumnWise |= columnOf(cell) == columnOf(first);
        if (isInLine(cell))
            match = cell;
    }
    // The first cell is tested last, when the other cells have shown which way the range runs.
    return isInLine(first) ? first : match;
}

Operand operandInLine(const Operand& operand, const Xml& formulaCell)
{
    // Tells whether a range is held, not whether its pointer is set: the list must exist. An array
    // is no range here and is returned unchanged.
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
    // The text of NaN is in the set too, so a failed number is still known as an error after it
    // has been turned into text.
    static const QSet<QString> errors { ERR_VALUE, ERR_NUMBER, ERR_DIV_BY_ZERO, ERR_NOT_AVAILABLE, toText(notANumber) };
    return value.isNumber() ? std::isnan(value.toNumber()) : value.isText() && errors.contains(value.toText());
}

} // namespace rillex::grid
