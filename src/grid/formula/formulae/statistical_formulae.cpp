/*
 * Sums up lists of values: averages, spread, extremes, rank and counts. The functions on numbers
 * take them from the call and decide themselves what an empty list means. The counts read errors
 * as texts, so that a failed cell is counted or passed over and doesn't spoil the result. COUNTIF
 * first turns its second operand into a Criterion and then tests each entry of the first with it.
 */
#include "grid/format/date_format_helper.h"
#include "grid/format/formula_util.h"
#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"
#include "grid/model/grid_constants.h"
#include "grid/model/node_settings.h"

#include <QRegularExpression>

namespace rillex::grid {

using namespace FormulaConstants;
using Errors = FormulaCall::Errors;

// Of numbers

static double sumOf(const QList<double>& numbers)
{
    return Total(numbers).value();
}

static Value average(FormulaCall& call)
{
    const QList<double> numbers = call.numbers();
    // Without numbers the average would be 0 / 0, so the error is returned before dividing.
    return numbers.isEmpty() ? call.fail(ERR_DIV_BY_ZERO) : Value(sumOf(numbers) / double(numbers.size()));
}

static Value standardDeviation(FormulaCall& call)
{
    QList<double> numbers = call.numbers();
    // The divisor at the end is count - 1, so a single number would divide by 0. No number at all
    // gives a different error.
    if (numbers.size() < 2)
        return call.fail(numbers.isEmpty() ? ERR_NUMBER : ERR_DIV_BY_ZERO);
    const double count = double(numbers.size());
    const double mean = withoutNoise(sumOf(numbers) / count);
    double squares = 0;
    double rest = 0; // what rounding left of the mean
    for (const double number : numbers) {
        squares += (number - mean) * (number - mean);
        rest += number - mean;
    }
    // For 2, 4 and 6 the mean is 4, the squares add up to 8, and the root of 8 / 2 is 2. With an
    // exact mean rest is 0; otherwise its square over count takes out the error that the rounded
    // mean put into squares.
    return std::sqrt((squares - rest * rest / count) / (count - 1));
}

static Value smallest(FormulaCall& call)
{
    const QList<double> numbers = call.numbers();
    // min_element returns the end of an empty list, which must not be read. The answer is then an
    // empty text and no error.
    return numbers.isEmpty() ? Value(QString()) : Value(*std::min_element(numbers.begin(), numbers.end()));
}

static Value largest(FormulaCall& call)
{
    const QList<double> numbers = call.numbers();
    return numbers.isEmpty() ? Value(QString()) : Value(*std::max_element(numbers.begin(), numbers.end()));
}

// Equal numbers share the best rank.
static Value rank(FormulaCall& call)
{
    const double number = withoutNoise(call.number(0));
    const QString order = call.text(2).toLower();
    // TRUE or any number from 1 up ranks the smallest first. A third operand that is neither this
    // nor FALSE or 0, such as 0.5, is an error.
    const bool isAscending = order == u"true" || toNumber(order) >= 1;
    if (call.count() == 3 && !isAscending && order != u"false" && order != u"0")
        return call.fail(ERR_VALUE);

    // When a time is ranked, entries that are texts are read as times too, or they could never
    // equal it.
    const bool isTime = call.value(0).type == DataTypeConstants::TYPE_TIME;
    bool isListed = false;
    int better = 0;
    for (const ListedValue& entry : call.valuesOf(1)) {
        const Value value = isTime ? entry.valueOrTime() : entry.value;
        // NaN is neither equal to, below nor above anything, so a text in the list doesn't move
        // the rank.
        const double other = value.isText() ? notANumber : withoutNoise(value.toNumber());
        isListed |= other == number;
        // The rank is one more than the count of better numbers. In 9, 7, 7, 5 each 7 has one
        // better and ranks 2, while 5 has three and ranks 4.
        better += isAscending ? other < number : other > number;
    }
    return isListed ? Value(better + 1) : call.fail(ERR_NOT_AVAILABLE);
}

// Counts. An error counts as a text.

template <typename Predicate>
static Value countValues(const QList<ListedValue>& values, Predicate matches)
{
    return int(std::count_if(values.begin(), values.end(), matches));
}

static Value countNumbers(FormulaCall& call)
{
    // Logical values count as numbers here, though summand leaves out all that are not numbers.
    return countValues(call.values(Errors::AreTexts), [](const ListedValue& entry) { return entry.value.isNumber() || entry.value.isFlag(); });
}

static Value countFilled(FormulaCall& call)
{
    // An empty text written in the formula counts as filled, but one that comes from a cell
    // doesn't.
    return countValues(call.values(Errors::AreTexts),
        [](const ListedValue& entry) { return !entry.value.isNone() && (entry.isConstant || !entry.value.toText().isEmpty()); });
}

static Value countBlank(FormulaCall& call)
{
    // The exact opposite of the test in countFilled, so both counts together give the number of
    // entries. A change to one needs the same change to the other.
    return countValues(call.values(Errors::AreTexts),
        [](const ListedValue& entry) { return entry.value.isNone() || (!entry.isConstant && entry.value.toText().isEmpty()); });
}

namespace {

// What COUNTIF looks for. The order of the fields matters: typed and number are derived from text
// by default, so text has to be set before them.
struct Criterion {
    QString text;
    QString comparison = u"="_s;
    QString typed = text; // "7/8", which is a date for date cells only
    double number = withoutNoise(FormulaUtil::getOnlyValueFromObject(text).value_or(notANumber));

    bool comparesNumbers() const { return comparison != u"=" && comparison != u"<>"; }
    bool says(const QString& content, Qt::CaseSensitivity letters) const
    {
        return content.compare(text, letters) == 0 || content.compare(typed, letters) == 0;
    }
    bool matches(const Value& value) const
    {
        // A text becomes NaN, which equals no number and is neither below nor above one. So texts
        // never satisfy an order such as "<5".
        const double other = value.isNumber() ? withoutNoise(value.toNumber()) : notANumber;
        if (comparison == u"=")
            return other == number || says(textOf(value), Qt::CaseInsensitive);
        // NaN differs from everything, itself included, so for texts the second half decides. It
        // heeds case: "yes" matches "<>Yes", although it also matches "Yes".
        if (comparison == u"<>")
            return other != number && !says(textOf(value), Qt::CaseSensitive);
        // The sign is read by its parts: "<=" begins with '<' and ends with '=', so it accepts
        // smaller and equal numbers.
        return (other < number && comparison.startsWith(u'<')) || (other > number && comparison.startsWith(u'>'))
            || (other == number && comparison.endsWith(u'='));
    }
};

} // namespace

static double leadingNumber(const QString& text) // of "5kg", 5
{
    // Takes a sign, decimals with or without a digit before the point, and an exponent: ".5 l"
    // gives 0.5 and "1e3x" gives 1000. A text that begins otherwise gives NaN.
    static const QRegularExpression number(u"^\\s*([+-]?(\\d+\\.?\\d*|\\.\\d+)([eE][+-]?\\d+)?)"_s);
    const QRegularExpressionMatch match = number.match(text);
    return match.hasMatch() ? toNumber(match.capturedView(1)) : notANumber;
}

// "<=5" and the like. Without a sign, the whole text is what is looked for. Dates are written as the cells show them.
static Criterion readCriterion(const QString& text, const QString& dateMask)
{
    // The signs of two characters come first. Otherwise "<=5" would be taken for "<" with the text
    // "=5".
    for (const QString& sign : { u"<="_s, u">="_s, u"<>"_s, u"<"_s, u">"_s }) {
        if (!text.startsWith(sign))
            continue;
        Criterion criterion { DateFormatHelper::storedDate(text.sliced(sign.size()), dateMask), sign, text.sliced(sign.size()) };
        // Only an order falls back on the leading number: ">5kg" compares with 5, while "<>5kg"
        // keeps looking at the whole text.
        if (criterion.comparesNumbers() && std::isnan(criterion.number))
            criterion.number = leadingNumber(criterion.text);
        return criterion;
    }
    return { DateFormatHelper::storedDate(text, dateMask), u"="_s, text };
}

static Value countIf(FormulaCall& call)
{
    // Must precede the reading of the values, which depends on it. "<>" is removed so that
    // "<>13-2" is recognised as a score as well.
    if (FormulaUtil::isVagueDate(call.text(1, Errors::AreTexts).remove(u"<>"_s))) // the score "13-2" is none of "2-13"
        call.takeVagueDatesAsTexts();
    const QList<ListedValue> values = call.valuesOf(0, Errors::AreTexts);
    // The first cell with a full date lends its format to read the criterion by. If there is none,
    // the mask stays empty.
    const auto date = std::ranges::find_if(values, [](const ListedValue& entry) { return entry.isDate() && !entry.isVague; });
    const QString dateMask = date == values.end() ? QString() : getFormatValue(date->cell, GridConstants::ATTRIBUTE_FORMAT_VALUE);
    // A sign such as "<=" counts only in what the formula says itself. In a cell it is a part of the text that is looked for.
    const Criterion criterion = call.isReference(1) ? Criterion { call.text(1, Errors::AreTexts, Dates::AsStored) }
                                                    : readCriterion(call.text(1, Errors::AreTexts), dateMask);
    // An order needs a number, so ">abc" is an error and not a count of 0.
    if (criterion.comparesNumbers() && std::isnan(criterion.number))
        return call.fail(ERR_VALUE);
    // A criterion that is a time is compared with what the entries give as times, even those kept
    // as texts.
    const bool isTime = FormulaUtil::getObjectFromString(criterion.text).type == DataTypeConstants::TYPE_TIME;
    return countValues(values, [&](const ListedValue& entry) { return criterion.matches(isTime ? entry.valueOrTime() : entry.value); });
}

const FormulaList& statisticalFormulae()
{
    using namespace ResultFormats;
    static const FormulaList formulae {
        { u"min"_s, 1, extreme, smallest },
        { u"max"_s, 1, extreme, largest },
        { u"rank"_s, 1, plain, rank },
        { u"stdev"_s, 1, plain, standardDeviation },
        { u"average"_s, 1, total, average },
        { u"count"_s, 1, whole, countNumbers },
        { u"counta"_s, 1, whole, countFilled },
        { u"countif"_s, 2, number, countIf },
        { u"countblank"_s, 1, whole, countBlank },
    };
    return formulae;
}

} // namespace rillex::grid
