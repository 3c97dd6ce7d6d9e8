/*
 * Computes the arithmetic functions of a formula: rounding, divisors, sums and products. Each
 * function reads its operands from the FormulaCall and returns a Value or an error by call.fail.
 * Where vague dates matter, they are turned to texts before the first operand is read, as that
 * changes what later reads give. mathFormulae joins names to functions, and subtotal goes back
 * through FormulaMap to run another function on its own operands.
 */
#include "grid/format/formula_util.h"
#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"
#include "grid/model/grid_constants.h"
#include "grid/model/node_settings.h"
#include "grid/model/table_cell_model.h"

#include <numbers>
#include <numeric>

namespace rillex::grid {

using namespace DataTypeConstants;
using namespace FormulaConstants;

// One number

static Value logarithm(FormulaCall& call)
{
    const bool hasBase = call.count() == 2;
    // LOG(8, 2) takes 8 to base 2 and gives 3. With any other count than two the last operand is
    // the number and the base is 10, so LOG(1000) is 3.
    const double x = call.number(hasBase ? 0 : call.last());
    const double base = hasBase ? call.number(1) : 10;
    return x < 0 || base < 0 ? call.fail(ERR_NUMBER) : Value(std::log(x) / std::log(base));
}

static Value even(FormulaCall& call)
{
    const double x = call.number(0);
    // Working on the absolute value rounds away from 0: 2.1 becomes 3 and then 4, and -3 becomes
    // -4. Noise has to go before ceil, which would lift a tiny excess over 2 to 3, and so the
    // result to 4.
    const double whole = std::ceil(withoutNoise(std::abs(x)));
    return std::copysign(std::fmod(whole, 2) == 0 ? whole : whole + 1, x);
}

static Value sign(FormulaCall& call)
{
    const double x = call.number(0);
    return x == 0 ? 0 : x > 0 ? 1 : -1;
}

// Steps

static bool haveOppositeSigns(double a, double b)
{
    // Zero has no sign here, so a step of 0 passes and the callers have to deal with it
    // themselves.
    return (a < 0 && b > 0) || (a > 0 && b < 0);
}

static Value floorTo(FormulaCall& call)
{
    const bool hasStep = call.count() == 2;
    const double x = call.number(hasStep ? 0 : call.last());
    if (!hasStep)
        return std::floor(withoutNoise(x));
    const double step = call.number(1);
    if (haveOppositeSigns(x, step))
        return call.fail(ERR_NUMBER);
    // The step is compared with 0 first, because fmod by 0 is NaN. An exact multiple is returned
    // untouched and so escapes the rounding to five decimals.
    if (step == 0 || std::fmod(x, step) == 0)
        return step == 0 ? 0 : x;
    // Both signs agree by now, so the quotient is positive and trunc goes towards 0: 7 by 2 gives
    // 6, -7 by -2 gives -6. In doubles 0.7 / 0.1 is just below 7, which trunc alone would cut to
    // 6.
    const double result = std::trunc(withoutNoise(x / step)) * step;
    // From 1e15 on a double is too coarse for five decimals, so the result stays as it is.
    return std::abs(result) < 1e15 ? QString::number(result, 'f', 5).toDouble() : result; // at most five decimals
}

static Value ceilingTo(FormulaCall& call)
{
    const double x = call.number(0);
    const double step = call.number(1);
    if (haveOppositeSigns(x, step))
        return call.fail(ERR_NUMBER);
    // A step of 0 gives back x, whereas floorTo gives 0. With two negative operands the result
    // moves away from 0: -7 by -2 is 3.5 steps, then 4, so -8. The outer withoutNoise is for the
    // product, as 3 * 0.1 is not quite 0.3.
    return step == 0 || x == 0 ? x : withoutNoise(std::ceil(withoutNoise(x / step)) * step);
}

static Value roundTo(FormulaCall& call)
{
    const double x = call.number(0);
    const double scale = std::pow(10, call.number(1));
    // The sign is set aside so that halves round away from 0 on both sides: -2.5 becomes -3.
    // Negative digits work too: 1234 with -2 is scaled to 12.34, rounded to 12 and divided by
    // 0.01, which gives 1200.
    const double scaled = roundHalfUp(withoutNoise(std::abs(x) * scale));
    if (!std::isfinite(scaled)) // more decimals than the number has
        return x;
    // With very negative digits the scale underflows to 0, and 0 / 0 would be NaN.
    return scale == 0 ? 0 : std::copysign(scaled / scale, x);
}

static Value modulo(FormulaCall& call)
{
    const double x = call.number(0);
    const double divisor = call.number(1);
    if (divisor == 0)
        return call.fail(ERR_DIV_BY_ZERO);
    // Rounding the quotient down gives the result the sign of the divisor: for -7 and 3 it is -3,
    // so -7 + 9 = 2, and for 7 and -3 it is 7 - 9 = -2.
    const double result = Total { x, -divisor * std::floor(withoutNoise(x / divisor)) }.value();
    return std::isnan(result) ? Value(QString()) : Value(result);
}

Value power(FormulaCall& call)
{
    // Counted from the end, so that with more than two operands the last two are used.
    const double base = call.numberInLine(call.last() - 1);
    return std::pow(base, call.numberInLine(call.last()));
}

// Divisors. Numbers count with their whole part.

static constexpr double largestWhole = 9007199254740992; // beyond it not every whole number exists

static QList<qint64> wholeNumbers(FormulaCall& call)
{
    QList<qint64> wholes;
    for (const double number : call.numbers()) {
        // The range is checked before the cast, since casting a double that qint64 can't hold is
        // undefined. A number out of range is left out and the loop goes on, so the list may be
        // shorter than the operands.
        if (number < 0 || number > largestWhole)
            call.fail(ERR_NUMBER);
        else
            wholes.append(qint64(withoutNoise(number)));
    }
    return wholes;
}

static Value greatestCommonDivisor(FormulaCall& call)
{
    const QList<qint64> numbers = wholeNumbers(call);
    // gcd(0, n) is n, which makes 0 the right start: 12 and 18 give 12, then 6. Without numbers
    // the result is 0.
    return std::accumulate(numbers.begin(), numbers.end(), qint64(0), std::gcd<qint64, qint64>);
}

static Value leastCommonMultiple(FormulaCall& call)
{
    const QList<qint64> numbers = wholeNumbers(call);
    double result = numbers.isEmpty() ? 0 : 1;
    for (const qint64 number : numbers) {
        // For 4 and 6 the result goes from 1 to 4, then by 6 / 2 to 12. A number of 0 is caught
        // first, as gcd(0, 0) would be a division by 0, and it keeps the result at 0 from then on.
        result *= number == 0 ? 0 : double(number / std::gcd(qint64(result), number));
        // The product is a double because it could overflow a qint64 before this check. Staying
        // within the limit also keeps the cast in the next round exact.
        if (result > largestWhole)
            return call.fail(ERR_NUMBER);
    }
    return result;
}

// Lists

// Whether somebody has made the cell one for texts, though what it holds would by itself have made it one for numbers.
static bool isMadeText(const ListedValue& entry)
{
    if (getFormatValue(entry.cell, GridConstants::ATTRIBUTE_FORMAT_TYPE) != TYPE_TEXT)
        return false;
    return entry.type == TYPE_BOOLEAN || FormulaUtil::typeSaidBy(TableCellModel::getCellOriginalValue(entry.cell)) != TYPE_TEXT;
}

// What a sum takes from a range or an array.
static std::optional<double> summand(const ListedValue& entry)
{
    return entry.value.isNumber() && !isMadeText(entry) ? std::optional(entry.value.toNumber()) : std::nullopt;
}

static Value sum(FormulaCall& call)
{
    call.takeVagueDatesAsTexts(); // nobody adds up days
    Total total;
    for (int i = call.last(); i >= 0; --i) {
        // A single operand is read by totalInLine, while the entries of a list pass through
        // summand, which skips texts: a range with 1, "x" and 3 adds 4.
        if (!call.isList(i)) {
            total += call.totalInLine(i);
            continue;
        }
        for (const ListedValue& entry : call.valuesOf(i))
            total += summand(entry).value_or(0);
    }
    return call.give(total);
}

static Value product(FormulaCall& call)
{
    call.takeVagueDatesAsTexts();
    QList<double> factors = call.numbers();
    // Only texts that can be read as times are added here. The numbers are in the list already and
    // would otherwise count twice.
    for (const ListedValue& entry : call.values()) {
        if (const Value time = entry.valueOrTime(); entry.value.isText() && time.isNumber()) // hours beside a wage
            factors.append(time.toNumber());
    }
    return std::accumulate(factors.begin(), factors.end(), 1.0, std::multiplies<>());
}

static Value sumOfProducts(FormulaCall& call)
{
    call.takeVagueDatesAsTexts();
    // Without a list in first place all operands are multiplied. The empty case is handled here
    // because product would return 1 for it.
    if (!call.isList(0))
        return call.numbers().isEmpty() ? Value(0) : product(call);
    QList<double> products;
    for (int i = 0; i < call.count(); ++i) {
        if (!call.isList(i))
            continue;
        const QList<ListedValue> factors = call.valuesOf(i);
        // The first list sets the number of places, and each later one must match it. {1,2} and
        // {3,4} turn 1, 1 into 1, 2 and then 3, 8, so 11. An entry without a summand makes its
        // place 0.
        if (i == 0)
            products.fill(1, factors.size());
        if (factors.size() != products.size())
            return call.fail(ERR_VALUE);
        for (qsizetype place = 0; place < factors.size(); ++place)
            products[place] *= summand(factors.at(place)).value_or(0);
    }
    return call.give(Total(products));
}

static Value subtotal(FormulaCall& call)
{
    static const QHash<int, QString> functions {
        { 1, u"average"_s },
        { 2, u"count"_s },
        { 3, u"counta"_s },
        { 4, u"max"_s },
        { 5, u"min"_s },
        { 6, u"product"_s },
        { 7, u"stdev"_s },
        { 9, u"sum"_s },
    };
    const double number = call.number(0);
    // 109 means the same as 9, the sum. A fraction such as 9.5 is refused by the trunc test below,
    // whatever toInteger makes of it.
    const int choice = toInteger(number > 100 ? number - 100 : number);
    const Formula* function = std::trunc(number) == number ? FormulaMap::getFormula(functions.value(choice)) : nullptr;
    return function ? call.passOn(*function, 1) : call.fail(ERR_VALUE);
}

const FormulaList& mathFormulae()
{
    using namespace ResultFormats;
    static const FormulaList formulae {
        { u"int"_s, 1, whole, [](FormulaCall& call) { return Value(std::floor(withoutNoise(call.number(call.last())))); } },
        { u"sin"_s, 1, number, [](FormulaCall& call) { return Value(std::sin(call.number(0))); } },
        { u"tan"_s, 1, number, [](FormulaCall& call) { return Value(std::tan(call.number(0))); } },
        { u"cos"_s, 1, number, [](FormulaCall& call) { return Value(std::cos(call.number(0))); } },
        { u"log"_s, 1, number, logarithm },
        { u"abs"_s, 1, duration, [](FormulaCall& call) { return Value(std::abs(call.number(0))); } },
        { u"exp"_s, 1, number, [](FormulaCall& call) { return Value(std::exp(call.number(call.last()))); } },
        { u"gcd"_s, 1, number, greatestCommonDivisor },
        { u"lcm"_s, 1, number, leastCommonMultiple },
        { u"sign"_s, 1, whole, sign },
        { u"sum"_s, 1, total, sum },
        { u"mod"_s, 2, duration, modulo },
        { u"even"_s, 1, whole, even },
        { u"floor"_s, 1, number, floorTo },
        { u"round"_s, 2, number, roundTo },
        { u"power"_s, 2, total, power },
        { u"ceiling"_s, 2, number, ceilingTo },
        { u"degrees"_s, 1, whole, [](FormulaCall& call) { return Value(call.number(0) / std::numbers::pi * 180); } },
        { u"product"_s, 1, plain, product },
        { u"subtotal"_s, 1, number, subtotal },
        { u"sumproduct"_s, 1, number, sumOfProducts },
    };
    return formulae;
}

} // namespace rillex::grid
