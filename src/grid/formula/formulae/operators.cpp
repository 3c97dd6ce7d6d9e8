/*
 * Evaluates the signs of a formula: arithmetic, joining and comparison. Most functions first
 * settle whether a vague date such as "7/8" is a day or a text, and only then read numbers or
 * totals, because the choice changes those reads. The comparisons share one template that picks
 * between numbers and texts, and operatorFormulae ties each sign to its function.
 */
#include "grid/format/formula_util.h"
#include "grid/formula/formula_call.h"
#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"
#include "runtime/object/error.h"

namespace rillex::grid {

// A day is counted from another one, or some days on. Beside any other number "24/7" is a remark.
static void setRemarksApart(FormulaCall& call)
{
    const OperandValue left = call.valueInLine(0);
    const OperandValue right = call.valueInLine(1);
    // A vague right operand stays a date only beside a date: in 5 + "24/7" it becomes a text. If
    // the right one is not vague, only a currency there changes anything, so "7/10" + 1 may still
    // be the next day.
    if (right.isVague ? !left.isDate() : right.type == DataTypeConstants::TYPE_CURRENCY)
        call.takeVagueDatesAsTexts();
}

static Value added(FormulaCall& call)
{
    setRemarksApart(call);
    if (call.valueInLine(0).isDate() && call.valueInLine(1).isDate()) // "2-3" is a remark, but =TODAY()+B1-A1 may add "7/10"
        call.takeVagueDatesAsTexts(FormulaCall::VagueDates::WithDashAreTexts);
    Total total = call.totalInLine(0);
    return call.give(total += call.totalInLine(1));
}

static Value subtracted(FormulaCall& call)
{
    // Two dates stay dates here, even with a dash, because the days between them are a sensible
    // result.
    setRemarksApart(call);
    Total total = call.totalInLine(0);
    return call.give(total += -call.totalInLine(1));
}

static Value multiplied(FormulaCall& call)
{
    call.takeVagueDatesAsTexts(); // "1/2" is no day
    return call.numberInLine(0) * call.numberInLine(1);
}

static Value divide(FormulaCall& call)
{
    call.takeVagueDatesAsTexts();
    const double dividend = call.numberInLine(0);
    // Read after the dividend and tested before dividing, so 0 / 0 is this error too and not NaN.
    const double divisor = call.numberInLine(1);
    return divisor == 0 ? call.fail(FormulaConstants::ERR_DIV_BY_ZERO) : Value(dividend / divisor);
}

// Comparisons

static Value comparable(FormulaCall& call, int index)
{
    if (!call.hasOperandInLine(index))
        throw Error(u"There is nothing to compare"_s);
    const OperandValue read = call.valueInLine(index);
    // 1 - index is the other operand, so this works for exactly two. If both are vague dates, both
    // stay numbers, and equality then sorts out scores by areScores.
    if (read.isVague && !call.valueInLine(1 - index).isDate())
        return call.textInLine(index); // the class "7/8" beside "7a" or 9
    return read.value.isNumber() ? Value(withoutNoise(read.value.toNumber())) : read.value;
}

template <typename Numbers, typename Texts>
static Value compare(FormulaCall& call, Numbers compareNumbers, Texts compareTexts)
{
    // Numbers are compared as such only if both sides are numbers. Otherwise both are taken as
    // texts: 10 < "9a" is true because "1" comes before "9".
    const Value left = comparable(call, 0);
    const Value right = comparable(call, 1);
    const bool result
        = left.isNumber() && right.isNumber() ? compareNumbers(left.toNumber(), right.toNumber()) : compareTexts(left.toText(), right.toText());
    return truth(result);
}

template <typename Order>
static Value compareOrder(FormulaCall& call)
{
    return compare(call, Order(), Order()); // texts by their code units: "B" comes before "a"
}

static bool areScores(FormulaCall& call) // "13-2" and "2-13" are not the same, though both may be 13 February
{
    // One vague value is enough to ask, but both texts must look like vague dates. Otherwise the
    // two are compared as the numbers they were read as.
    const bool isVague = call.valueInLine(0).isVague || call.valueInLine(1).isVague;
    return isVague && FormulaUtil::isVagueDate(call.textInLine(0)) && FormulaUtil::isVagueDate(call.textInLine(1));
}

template <bool equal>
static Value compareEquality(FormulaCall& call)
{
    // Reads the operands anew as texts, since for scores compare hands over only numbers. Case is
    // ignored, so "Yes" = "yes" is true.
    const auto areSameTexts = [&call] { return call.textInLine(0).toLower() == call.textInLine(1).toLower(); };
    return compare(
        call, [&](double left, double right) { return (areScores(call) ? areSameTexts() : left == right) == equal; },
        [&](const QString&, const QString&) { return areSameTexts() == equal; });
}

const FormulaList& operatorFormulae()
{
    using namespace ResultFormats;
    // A sign before a single operand has its own name, "sign -", because "-" already stands for
    // the subtraction of two.
    static const FormulaList formulae {
        { u"+"_s, 2, total, added },
        { u"-"_s, 2, difference, subtracted },
        { u"*"_s, 2, multiple, multiplied },
        { u"/"_s, 2, ratio, divide },
        { u"^"_s, 2, total, power },
        { u"&"_s, 2, text, concatenate },
        { u"%"_s, 1, number, [](FormulaCall& call) { return Value(call.numberInLine(0) / 100); } },
        { u"sign +"_s, 1, number, [](FormulaCall& call) { return Value(call.numberInLine(0)); } },
        { u"sign -"_s, 1, number, [](FormulaCall& call) { return Value(-call.numberInLine(0)); } },
        { u"<"_s, 2, text, compareOrder<std::less<>> },
        { u"<="_s, 2, text, compareOrder<std::less_equal<>> },
        { u">"_s, 2, text, compareOrder<std::greater<>> },
        { u">="_s, 2, text, compareOrder<std::greater_equal<>> },
        { u"="_s, 2, text, compareEquality<true> },
        { u"<>"_s, 2, text, compareEquality<false> },
    };
    return formulae;
}

} // namespace rillex::grid
