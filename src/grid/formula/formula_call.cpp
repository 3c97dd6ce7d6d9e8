#include "grid/formula/formula_call.h"

#include "grid/formula/formula_util.h"

namespace rillex::grid {

// One operand

const Operand& FormulaCall::operand(int index) const
{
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

// As a number where it says one: constants are typed texts too.
static Value typedValue(const Value& constant)
{
    const auto number = constant.isText() ? FormulaUtil::getOnlyValueFromObject(constant.toText()) : std::nullopt;
    return number ? Value(*number) : constant;
}

Value FormulaCall::read(const Operand& operand, Dates dates)
{
    return noticed(valueOf(operand, dates));
}

double FormulaCall::numberOf(const Operand& operand)
{
    Value value = read(operand, Dates::AsSerials);
    if (std::holds_alternative<Value>(operand))
        value = typedValue(value);
    const bool isNumber = (value.isNumber() || value.isFlag()) && !isErrorValue(value);
    return isNumber ? value.toNumber() : 0;
}

Total FormulaCall::totalInLine(int index)
{
    const auto result = std::get_if<FormulaResult>(&operand(index));
    return result && result->total ? *result->total : Total { numberInLine(index) };
}

QString FormulaCall::text(int index, Errors errors)
{
    const Value value = valueOf(operand(index), Dates::AsWritten);
    return textOf(errors == Errors::AreResults ? noticed(value) : value);
}

bool FormulaCall::flag(int index)
{
    return text(index).compare(u"true", Qt::CaseInsensitive) == 0 || number(index) != 0;
}

// All operands

QList<ListedValue> FormulaCall::valuesOf(int index, Errors errors)
{
    QList<ListedValue> values;
    const Operand& operand = this->operand(index);
    if (const auto constant = std::get_if<Value>(&operand)) {
        values.append({ typedValue(*constant), {}, true });
    } else if (const auto array = std::get_if<const Array*>(&operand)) {
        for (const Value& entry : **array)
            values.append({ typedValue(entry) });
    } else if (const auto range = std::get_if<const XmlList*>(&operand)) {
        values.reserve((*range)->size());
        for (const Xml& cell : **range)
            values.append({ valueOf(cell, Dates::AsWritten), cell });
    } else {
        values.append({ valueOf(operand, Dates::AsWritten), isReference(index) ? std::get<Xml>(operand) : Xml() });
    }
    if (errors == Errors::AreResults)
        std::for_each(values.cbegin(), values.cend(), [this](const ListedValue& entry) { noticed(entry.value); });
    return values;
}

QList<ListedValue> FormulaCall::values(Errors errors)
{
    QList<ListedValue> values;
    for (int i = 0; i < count(); ++i)
        values += valuesOf(i, errors);
    return values;
}

QList<double> FormulaCall::numbers()
{
    QList<double> numbers;
    for (const ListedValue& entry : values()) {
        const bool counts = entry.value.isNumber() || (entry.value.isFlag() && !entry.isConstant);
        if (counts && !isErrorValue(entry.value))
            numbers.append(entry.value.toNumber());
    }
    return numbers;
}

// Results

Value FormulaCall::passOn(const Formula& formula, int first)
{
    FormulaCall call(_formulaCell, _operands.subspan(size_t(std::min(first, count()))));
    const Value value = formula.exec(call);
    _total = call.total();
    return call.error().isEmpty() ? value : fail(call.error());
}

Value FormulaCall::give(const Total& total)
{
    _total = total;
    return total.value();
}

const Value& FormulaCall::noticed(const Value& value)
{
    if (_error.isEmpty() && isErrorValue(value))
        _error = value.toText();
    return value;
}

Value FormulaCall::fail(const QString& error)
{
    if (_error.isEmpty())
        _error = error;
    return {};
}

} // namespace rillex::grid
