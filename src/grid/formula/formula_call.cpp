/*
 * Hands the operands of one call to the formula's implementation as numbers, texts, flags or
 * lists. Single operands and ranges are read once and kept, and the first error that is noticed on
 * the way stays as the error of the call. In lists, dates and times beside numbers turn into
 * texts, and a vague date such as "3-1" can do so by itself. The kept readings are rewritten when
 * that rule changes in the middle of a call, so whoever asks later for the format of the result
 * sees what the implementation saw.
 */
#include "grid/formula/formula_call.h"

#include "grid/format/data_type_constants.h"
#include "grid/model/grid_constants.h"
#include "grid/model/table_cell_model.h"
#include "runtime/xml/author_log.h"

namespace rillex::grid {

using namespace DataTypeConstants;

// One operand

const Operand& FormulaCall::operand(int index) const
{
    // Shared by whatever index lies outside, also the -1 that last() gives without operands, so a
    // missing argument needs no test of its own.
    static const Operand none;
    return index >= 0 && index < count() ? _operands[size_t(index)] : none;
}

bool FormulaCall::isReference(int index) const
{
    return std::holds_alternative<Xml>(operand(index));
}

bool FormulaCall::isList(int index) const
{
    return std::holds_alternative<const XmlList*>(operand(index)) || std::holds_alternative<const Array*>(operand(index));
}

static void tellOfNoNumber(const Xml& cell, const Value& value)
{
    constexpr qsizetype mostQuoted = 200; // of a text that may be endless
    // A blank cell counts as 0 without a word; one with visible text is reported to the author.
    if (const QString text = value.toText().left(mostQuoted); !text.trimmed().isEmpty())
        tellAuthorOfReplacement(
            cell, u"the cell %1: a formula finds no number in \"%2\""_s.arg(cell.attribute(GridConstants::ATTRIBUTE_LOCATION_ID), text), u"0"_s);
}

bool FormulaCall::isRemark(const Operand& operand, const OperandValue& read) const
{
    // With WithDashAreTexts the spelling decides: a vague "3-1" is a text, while a vague date
    // written without a dash stays a date.
    if (!read.isVague || _vagueDates == VagueDates::AreDates)
        return false;
    return _vagueDates == VagueDates::AreTexts || writtenText(operand).contains(u'-');
}

OperandValue FormulaCall::read(const Operand& operand) const
{
    const OperandValue value = valueOf(operand);
    return isRemark(operand, value) ? OperandValue { writtenText(operand) } : value;
}

const OperandValue& FormulaCall::value(int index)
{
    static const OperandValue none;
    if (index < 0 || index >= count())
        return none;
    // Sized for all operands at once, so the references given out stay good. An entry without a
    // value is one not read yet. takeVagueDatesAsTexts() can still change what a reference shows.
    _values.resize(count());
    OperandValue& value = _values[index];
    if (value.value.isNone())
        value = read(operand(index));
    return value;
}

double FormulaCall::numberOf(const Operand& operand, const OperandValue& read)
{
    // An error becomes the error of the call, and the 0 returned for it is of no account. A text
    // counts as 0, and is reported if it comes from a cell.
    const Value& value = read.value;
    if (isErrorValue(value))
        noticed(value);
    else if (value.isNumber() || value.isFlag())
        return value.toNumber();
    else if (const auto cell = std::get_if<Xml>(&operand))
        tellOfNoNumber(*cell, value);
    return 0;
}

double FormulaCall::numberInLine(int index)
{
    if (!isList(index))
        return number(index);
    // The cell picked out of a list is read anew each time, as _values has room for the operand
    // itself only.
    const Operand cell = operandInLine(operand(index), _formulaCell);
    return numberOf(cell, read(cell));
}

OperandValue FormulaCall::valueInLine(int index)
{
    const OperandValue inLine = isList(index) ? read(operandInLine(operand(index), _formulaCell)) : value(index);
    // Neither read() nor value() notes an error, so it has to happen here.
    noticed(inLine.value);
    return inLine;
}

Total FormulaCall::totalInLine(int index)
{
    // In A1+A2+A3 the first sum arrives with its total, and the second goes on from that and not
    // from the settled value. An operand without a total starts one with its number.
    const auto result = std::get_if<FormulaResult>(&operand(index));
    return result && result->total ? *result->total : Total { numberInLine(index) };
}

QString FormulaCall::text(int index, Errors errors, Dates dates)
{
    const QString text = writtenText(operand(index), dates);
    return errors == Errors::AreResults ? noticed(text) : text;
}

bool FormulaCall::flag(int index)
{
    const Value& read = noticed(value(index).value);
    // Of texts, "true" in upper or lower case is true and others are false.
    return read.isText() ? read.toText().compare(u"true"_s, Qt::CaseInsensitive) == 0 : read.toFlag();
}

// All operands

// Dates and times in cells become texts beside other values: they say what these belong to, as the months do in a list of sales.
// What only looks like a date, such as the score "3-1", can become a text on its own, too.
template <typename IsMoment, typename IsOther>
static bool setApart(QList<ListedValue>& values, IsMoment isMoment, IsOther isOther)
{
    // Both kinds must be there: a list of nothing but dates stays as it is. True says that both
    // were found, even if the moments come from no cell and so remain unchanged.
    if (std::ranges::none_of(values, isMoment) || std::ranges::none_of(values, isOther))
        return false;
    for (ListedValue& entry : values) {
        // Replaces the reading alone. The entry keeps its cell, from which valueOrTime() can get
        // the time back.
        if (entry.cell && std::invoke(isMoment, entry))
            static_cast<OperandValue&>(entry) = { writtenText(entry.cell) };
    }
    return true;
}

static bool setDatesApart(QList<ListedValue>& values)
{
    // TRUE beside a date leaves it a date, a 5 makes it a text.
    return setApart(values, &ListedValue::isDate,
        [](const ListedValue& entry) { return entry.value.isNumber() && !entry.isDate() && entry.type != TYPE_BOOLEAN; });
}

// A 0 may be a time as well, and so may the result of =8/24 or =-1/48.
static bool isNoTime(const ListedValue& entry)
{
    if (entry.type != TYPE_NUMBER && entry.type != TYPE_CURRENCY)
        return false;
    const double number = entry.value.toNumber();
    // A 0.5 typed into a cell is no time, but 0.5 from a cell with a formula may be one. An amount
    // of 0.5 is never taken for a time.
    const bool isPartOfDay = std::abs(number) < 1 && entry.type == TYPE_NUMBER;
    return number != 0 && !(isPartOfDay && !TableCellModel::getCellFormula(entry.cell).isEmpty());
}

// Only within a range: what a formula names by itself may be a time, as in MAX(A1,B1) and MIN(A1,8/24).
static void setTimesApart(QList<ListedValue>& range)
{
    setApart(range, [](const ListedValue& entry) { return entry.type == TYPE_TIME; }, isNoTime);
}

Value ListedValue::valueOrTime() const
{
    // The list may hold the time as a text by now, so the cell is asked again. A text whose cell
    // holds no time comes back as it is.
    const OperandValue stored = value.isText() ? valueOf(cell) : OperandValue();
    return stored.type == TYPE_TIME ? stored.value : value;
}

QList<ListedValue> valuesIn(const XmlList& range)
{
    QList<ListedValue> values;
    values.reserve(range.size());
    // One entry for each cell, in order and with the blank ones, because valuesOfRange() knows by
    // the count that a range has been read.
    for (const Xml& cell : range)
        values.append({ valueOf(cell), cell });
    setDatesApart(values);
    setTimesApart(values);
    return values;
}

const QList<ListedValue>& FormulaCall::valuesOfRange(int index)
{
    _lists.resize(_operands.size());
    QList<ListedValue>& values = _lists[size_t(index)];
    // The operand must be a range; std::get throws for an array or a single cell.
    const XmlList& range = *std::get<const XmlList*>(operand(index));
    if (values.size() == range.size())
        return values;
    values = valuesIn(range);
    takeRemarksAsTexts(values);
    return values;
}

void FormulaCall::takeRemarksAsTexts(QList<ListedValue>& range) const
{
    // The second test accepts whatever it gets, so a remark becomes a text even with no number
    // beside it.
    setApart(range, [this](const ListedValue& entry) { return isRemark(entry.cell, entry); }, [](const ListedValue&) { return true; });
}

QList<ListedValue> FormulaCall::valuesOf(int index, Errors errors)
{
    const Operand& operand = this->operand(index);
    QList<ListedValue> values;
    if (const auto array = std::get_if<const Array*>(&operand)) {
        for (const Value& entry : **array)
            values.append({ valueOf(entry) });
    } else if (isList(index)) {
        values = valuesOfRange(index);
    } else {
        // A single operand makes a list of one. Only a value written in the formula counts as
        // constant, not the entries of an array or the result of an inner call.
        values.append({ value(index), isReference(index) ? std::get<Xml>(operand) : Xml(), std::holds_alternative<Value>(operand) });
    }
    if (errors == Errors::AreResults)
        std::for_each(values.cbegin(), values.cend(), [this](const ListedValue& entry) { noticed(entry.value); });
    return values;
}

QList<ListedValue> FormulaCall::values(Errors errors)
{
    QList<ListedValue> values;
    // Each range has been set apart within itself by now. The test after the loop covers all
    // operands together, and finds the date in A1 beside the number in B1.
    for (int i = 0; i < count(); ++i)
        values += valuesOf(i, errors);
    if (setDatesApart(values))
        takeVagueDatesAsTexts(); // so the score "3-1" beside a number doesn't make the result a date
    return values;
}

void FormulaCall::takeVagueDatesAsTexts(VagueDates vagueDates)
{
    if (std::exchange(_vagueDates, vagueDates) == vagueDates)
        return;
    // What was read before would otherwise stay a date, since value() doesn't read twice. There is
    // no way back: a remark that became a text stays one, even if AreDates is set later.
    for (int i = 0; i < _values.size(); ++i) {
        if (isRemark(operand(i), _values[i]))
            _values[i] = { writtenText(operand(i)) };
    }
    for (QList<ListedValue>& range : _lists)
        takeRemarksAsTexts(range);
}

QList<double> FormulaCall::numbers()
{
    QList<double> numbers;
    for (const ListedValue& entry : values()) {
        // TRUE in a cell or an array counts as 1, TRUE written as an argument doesn't.
        const bool counts = entry.value.isNumber() || (entry.value.isFlag() && !entry.isConstant);
        if (counts && !isErrorValue(entry.value))
            numbers.append(entry.value.toNumber());
    }
    return numbers;
}

// Results

Value FormulaCall::passOn(const Formula& formula, int first)
{
    // The inner call has readings and a rule for vague dates of its own. If first lies beyond the
    // last operand, it gets none. The formula must have an exec, which IF has not.
    FormulaCall call(_formulaCell, _operands.subspan(size_t(std::min(first, count()))));
    const Value value = formula.exec(call);
    _total = call.total();
    // fail() keeps an error that this call noticed earlier.
    return call.error().isEmpty() ? value : fail(call.error());
}

Value FormulaCall::give(const Total& total)
{
    _total = total;
    return total.value();
}

const Value& FormulaCall::noticed(const Value& value)
{
    // The first error wins, so the order in which an implementation reads its operands decides
    // which one is shown.
    if (_error.isEmpty() && isErrorValue(value))
        _error = value.toText();
    return value;
}

Value FormulaCall::fail(const QString& error)
{
    if (_error.isEmpty())
        _error = error;
    // The empty value is only there to be returned; Evaluation::call() looks at the error first.
    return {};
}

} // namespace rillex::grid
