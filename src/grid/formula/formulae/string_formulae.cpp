/*
 * Cuts, searches, joins and rewrites texts, and writes numbers and dates as texts. Operands are
 * mostly taken from the end of the call, with defaults for the optional ones. Functions that can
 * make a text much longer work out its size first and fail beyond longestText, before the memory
 * is taken. The grouped and padded form of a number is built from its plain text by withDecimals
 * and withGroups.
 */
#include "grid/format/formatted_value.h"
#include "grid/format/formula_util.h"
#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"

#include <QRegularExpression>

namespace rillex::grid {

using namespace FormulaConstants;

// Pieces

namespace {

// What LEFT and RIGHT take: a text, and how much of it.
struct Piece {
    QString text;
    double count = 1;

    explicit Piece(FormulaCall& call)
    {
        // LEFT("abc") leaves the count at 1 and gives "a". With any count of operands but two, the
        // last one is the text.
        const bool hasCount = call.count() == 2;
        const int place = hasCount ? 0 : call.last();
        text = call.text(place);
        if (hasCount)
            count = call.number(1);
        if (call.isList(place) || count < 0)
            call.fail(ERR_VALUE);
        // Runs after a failure too, as the constructor can't return a Value. It keeps the count
        // between 0 and the text's size, which the slicing relies on: 10 letters of "abc" are 3.
        count = std::clamp(count, 0.0, double(text.size()));
    }
};

} // namespace

static Value left(FormulaCall& call)
{
    const Piece piece(call);
    return piece.text.left(qsizetype(piece.count));
}

static Value right(FormulaCall& call)
{
    const Piece piece(call);
    // For 2 letters of "abcde" the slice begins at 3. sliced needs a position within the text,
    // which the clamped count ensures.
    return piece.text.sliced(qsizetype(double(piece.text.size()) - piece.count));
}

static Value find(FormulaCall& call)
{
    if (call.count() < 2 || call.count() > 3)
        return 0;
    const QString searched = call.text(0);
    const QString text = call.text(1);
    const double start = call.count() == 3 ? call.number(2) : 1;
    // A start is checked only if it is given. Zero and a place behind the last letter are errors,
    // while a negative start searches from the beginning.
    if (call.count() == 3 && (start == 0 || start > double(text.size())))
        return call.fail(ERR_VALUE);
    // Places count from 1 in formulas and from 0 in QString. Looking for "b" in "abcb" from 3
    // starts at index 2, finds index 3 and returns 4. Case matters.
    const qsizetype found = text.indexOf(searched, qsizetype(std::max(start - 1, 0.0)));
    return found < 0 ? call.fail(ERR_VALUE) : Value(found + 1);
}

// Changed texts

Value concatenate(FormulaCall& call)
{
    QString text;
    for (int i = 0; i < call.count(); ++i) {
        const QString next = call.text(i);
        // Checked before appending, so the text never grows beyond the limit.
        if (text.size() + next.size() > longestText)
            return call.fail(ERR_VALUE);
        text += next;
    }
    return text;
}

static Value repeat(FormulaCall& call)
{
    const QString text = call.text(call.last() - 1);
    const double times = call.whole(call.last());
    // The size is worked out in doubles, where a huge count can't overflow as it would in whole
    // numbers.
    if (call.isList(call.last() - 1) || times < 0 || times * double(text.size()) > double(longestText))
        return call.fail(ERR_VALUE);
    // An empty text passes the limit with any count, even one too large for qsizetype, so it is
    // returned before the cast.
    return text.isEmpty() ? text : text.repeated(qsizetype(times));
}

// Occurrences may overlap: the second "aa" in "aaa" begins at its second letter.
static Value substituteOne(FormulaCall& call, QString text, const QString& old, const QString& replacement)
{
    const double instance = call.number(3);
    // Each occurrence begins at another letter, so there can't be more of them than the text has
    // letters.
    if (instance <= 0 || instance > double(text.size()))
        return call.fail(ERR_VALUE);
    qsizetype found = -1;
    for (double i = 0; i < instance; ++i) {
        found = text.indexOf(old, found + 1);
        if (found < 0)
            return text;
    }
    // A fraction such as 2.5 matches no occurrence, so the text stays as it is.
    return std::trunc(instance) == instance ? text.replace(found, old.size(), replacement) : text;
}

static Value substitute(FormulaCall& call)
{
    const QString text = call.text(0);
    const QString old = call.text(1);
    const QString replacement = call.text(2);
    // An empty text would be found between all letters, so nothing is replaced. substituteOne
    // relies on this too.
    if (old.isEmpty())
        return text;
    if (call.count() > 3)
        return substituteOne(call, text, old, replacement);
    const QStringList pieces = text.split(old);
    // Each gap between pieces is one occurrence: "a-b-c" with "--" for "-" has two, so the size is
    // 5 + 2 * 1 = 7.
    const qsizetype size = text.size() + (pieces.size() - 1) * (replacement.size() - old.size());
    return size > longestText ? call.fail(ERR_VALUE) : Value(pieces.join(replacement));
}

static Value trim(FormulaCall& call)
{
    // With Unicode properties on, no-break spaces count as white space as well, and each run
    // becomes one plain space.
    static const QRegularExpression spaces(u"\\s+"_s, QRegularExpression::UseUnicodePropertiesOption);
    return call.text(call.last()).replace(spaces, u" "_s);
}

// Numbers as texts

static QString withDecimals(QString number, int decimals)
{
    const qsizetype point = number.indexOf(u'.');
    if (decimals <= 0)
        return number;
    if (point < 0)
        return number + u'.' + QString(decimals, u'0');
    // Pads up to the wanted length and cuts nothing: "3.5" with 2 decimals becomes "3.50". The
    // number has to be rounded before.
    return number.leftJustified(point + 1 + decimals, u'0');
}

static QString withGroups(QString number)
{
    const qsizetype point = number.indexOf(u'.');
    const qsizetype firstDigit = number.startsWith(u'-') ? 1 : 0;
    // Going from right to left keeps the places still to come valid: "1234567.5" gets commas at 4
    // and then at 1. Stopping at the first digit avoids "-,123".
    for (qsizetype comma = (point < 0 ? number.size() : point) - 3; comma > firstDigit; comma -= 3)
        number.insert(comma, u',');
    return number;
}

static Value fixed(FormulaCall& call)
{
    constexpr double mostDecimals = 127;
    int place = call.last();
    // place moves to the left with each optional operand read, so these three lines must stay in
    // this order: flag, decimals, number.
    const bool isUngrouped = call.count() == 3 && call.flag(place--);
    const double decimals = call.count() > 1 ? call.whole(place--) : 2;
    const double number = call.number(place);
    if (std::abs(decimals) > mostDecimals)
        return call.fail(ERR_VALUE);

    const double scale = std::pow(10, decimals);
    // Negative decimals round before the point: 1234.5 with -2 becomes 12, then 1200 and "1,200".
    // If scaling overflows, the number is kept unrounded.
    const double scaled = roundHalfUp(withoutNoise(number * scale));
    const QString text = toText(std::isfinite(scaled) ? scaled / scale : number);
    // Zeros and commas would spoil a text with an exponent, so it is returned as it is.
    if (text.contains(u'e') || !std::isfinite(number))
        return text;
    const QString complete = withDecimals(text, int(decimals));
    return isUngrouped ? complete : withGroups(complete);
}

static Value formatted(FormulaCall& call)
{
    const QString value = call.storedText(call.last() - 1);
    QString code = call.text(call.last()).toUpper();
    if (const QString digits = FormulaUtil::getObjectFromString(value).digits; code == u"0" && !digits.isEmpty())
        return toText(roundHalfUp(toNumber(digits)));
    // The code is in capitals by now, so "dddd" is found too. EEEE is the usual pattern for the
    // full name of the day.
    if (const qsizetype dayName = code.indexOf(u"DDDD"_s); dayName >= 0)
        code.replace(dayName, 4, u"EEEE"_s);
    return getFormattedDateValue(value, code);
}

const FormulaList& stringFormulae()
{
    using namespace ResultFormats;
    // LEN counts UTF-16 units, as QString does, so an emoji outside the basic plane counts as 2 or
    // more.
    static const FormulaList formulae {
        { u"len"_s, 1, whole, [](FormulaCall& call) { return Value(call.textInLine(call.last()).size()); } },
        { u"find"_s, 1, whole, find },
        { u"trim"_s, 1, text, trim },
        { u"text"_s, 2, text, formatted },
        { u"rept"_s, 2, text, repeat },
        { u"left"_s, 1, text, left },
        { u"right"_s, 1, text, right },
        { u"fixed"_s, 1, text, fixed },
        { u"lower"_s, 1, text, [](FormulaCall& call) { return Value(call.text(call.last()).toLower()); } },
        { u"substitute"_s, 3, text, substitute },
        { u"concatenate"_s, 2, text, concatenate },
    };
    return formulae;
}

} // namespace rillex::grid
