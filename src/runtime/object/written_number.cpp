/*
 * Finds the number in a text that a person has written and tells which mark parts its decimals.
 * One pattern splits the text into minus, prefix, number and suffix; then the marks between groups
 * are dropped, the decimals get a point, and brackets or a minus on either side of the prefix
 * become one leading minus. The functions on decimal marks look at the text on their own, because
 * a single mark before three digits can be read in two ways.
 */
#include "runtime/object/written_number.h"

#include "runtime/object/numbers.h"

#include <QRegularExpression>

namespace rillex {

static QRegularExpression numberPattern()
{
    // All groups must repeat the first mark, and the decimals need another one: "1,234,567.89".
    const QString spacedGroups = uR"([1-9]\d{0,2}(?<mark>[, '\x{2019}\x{a0}\x{2009}\x{202f}])\d{3}(?:\k<mark>\d{3})*(?:(?!\k<mark>)[.,]\d+)?)"_s;
    // Needs decimals behind a comma or at least two groups, as in "1.234,5" and "1.234.567".
    // "1.234" alone falls through to the digits and stays a fraction.
    const QString pointedGroups = uR"((?!\d+(?:\.[12]\d\d){3}(?!\.))[1-9]\d{0,2}(?:\.\d{3})+(?:,\d+|(?<=\.\d{3}\.\d{3})))"_s; // no network address
    // Pairs of digits before the last three: "12,34,567".
    const QString indianGroups = uR"([1-9]\d?(?:,\d\d)+,\d{3}(?:\.\d+)?)"_s;
    const QString digits = uR"(\d+(?:[.,]\d+)?|(?<!\p{L})[.,]\d+)"_s;
    const QString minus = uR"([-\x{2212}\x{2013}]?)"_s;
    // The prefix takes no digits and as little as it can, which leaves a minus behind the currency
    // sign to innerMinus and the point of ".5" to the number. The number may not break off before
    // further digits, so "1.2.3" does not match at all.
    const QString all = uR"(^(?<minus>%1)(?<prefix>\D*?)(?<innerMinus>%1)(?:(?<groups>%2|%3|%4)|(?<digits>%5))(?![.,']?\d)(?<suffix>.*)$)"_s;
    return QRegularExpression(all.arg(minus, spacedGroups, pointedGroups, indianGroups, digits), QRegularExpression::DotMatchesEverythingOption);
}

// The last mark is that of the decimals where it is another one than the first.
static QString withoutGroups(const QString& number)
{
    // Needs a text with at least one mark, or the iterators below would be read at their end. The
    // pattern's groups always have one.
    const auto isMark = [](QChar c) { return c < u'0' || c > u'9'; };
    const auto last = std::find_if(number.crbegin(), number.crend(), isMark);
    const bool hasDecimals = *last != *std::find_if(number.cbegin(), number.cend(), isMark);
    // Counts the digits behind the last mark: 1 in "1,234.5", where the digits "12345" then split
    // into "1234" and "5".
    const qsizetype decimals = hasDecimals ? last - number.crbegin() : 0;
    const QString whole = QString(number).removeIf(isMark).chopped(decimals);
    return hasDecimals ? whole + u'.' + number.last(decimals) : whole;
}

static bool isSign(const QString& text) // of a currency, or the one for percent
{
    return text.isEmpty() || (text.size() == 1 && !text.front().isLetterOrNumber());
}

// Around the number, the brackets may hold one more character in front and one sign behind: "($5)"
// and "(5%)" pass, "(5 apples)" does not.
static bool isBracketed(const QString& prefix, const QString& suffix)
{
    return prefix.contains(u'(') && QString(prefix).remove(u'(').trimmed().size() <= 1 && suffix.endsWith(u')')
        && isSign(suffix.chopped(1).trimmed());
}

WrittenNumber readWrittenNumber(const QString& text)
{
    static const QRegularExpression pattern = numberPattern();
    if (text.trimmed().isEmpty())
        return {};
    // What toNumber() can read already is kept as it was written, without the pattern.
    if (!std::isnan(toNumber(text)))
        return { text.trimmed() };
    const QRegularExpressionMatch match = pattern.match(text.trimmed());
    const bool hasTwoMinuses = match.capturedLength(u"minus"_s) > 0 && match.capturedLength(u"innerMinus"_s) > 0;
    if (!match.hasMatch() || hasTwoMinuses)
        return { {}, text };

    WrittenNumber result;
    result.hasGroups = match.hasCaptured(u"groups"_s);
    result.number = result.hasGroups ? withoutGroups(match.captured(u"groups"_s)) : match.captured(u"digits"_s).replace(u',', u'.');
    result.prefix = match.captured(u"prefix"_s);
    result.suffix = match.captured(u"suffix"_s);
    // At most one of them has a length here, since two were turned away above.
    bool isNegative = match.capturedLength(u"minus"_s) + match.capturedLength(u"innerMinus"_s) > 0;
    if (isBracketed(result.prefix, result.suffix)) {
        result.prefix = result.prefix.remove(u'(').trimmed();
        result.suffix.chop(1);
        // Set rather than flipped, so "(-5)" is -5 as well.
        isNegative = true;
    }
    // Whichever dash was typed, the number gets the plain one.
    if (isNegative)
        result.number.prepend(u'-');
    return result;
}

DecimalMark decimalMarkOf(const QString& text)
{
    static const QRegularExpression marked(uR"(^(?:.*\D)?(\d+)([.,])(\d+))"_s, QRegularExpression::DotMatchesEverythingOption); // the last one
    const QRegularExpressionMatch last = marked.match(text);
    if (!last.hasMatch())
        return DecimalMark::None;
    const QChar mark = last.capturedView(2).front();
    // Looks before the digits that the last mark follows. The same mark there means that it parts
    // thousands.
    const qsizetype before = text.first(last.capturedStart(1)).count(mark);
    const bool isOfThousands = before > 0; // "1.234.567"
    // "1.250" passes; "0.250", "1250.500" and "1.25" do not, so their mark must be that of the
    // decimals.
    const bool maySetThousandsApart = last.capturedLength(3) == 3 && last.capturedLength(1) <= 3 && last.capturedView(1).front() != u'0';
    const bool isAlone = !text.first(last.capturedStart(1)).contains(mark == u'.' ? u',' : u'.');
    if (!isOfThousands && isAlone && maySetThousandsApart)
        return DecimalMark::Either;
    // A mark of thousands leaves the decimals to the other one: "1.234.567" gives Comma, "1,234.5"
    // gives Point.
    return (mark == u',') != isOfThousands ? DecimalMark::Comma : DecimalMark::Point;
}

bool tellsOfDecimalCommas(const QString& text)
{
    const DecimalMark mark = decimalMarkOf(text);
    // A lone comma as in "1,250" stays undecided and gives false. Only a lone point goes on to the
    // currency test.
    if (mark != DecimalMark::Either || !text.contains(u'.'))
        return mark == DecimalMark::Comma;
    const QString behind = readWrittenNumber(text).suffix.trimmed();
    return !behind.isEmpty() && behind.front().category() == QChar::Symbol_Currency;
}

bool mayBeList(const QString& text)
{
    constexpr int longestList = 30; // of which it names two
    static const QRegularExpression pair(uR"(^([1-9]\d?),([1-9]\d?)$)"_s);
    const QRegularExpressionMatch match = pair.match(text.trimmed());
    const int first = match.capturedView(1).toInt(), second = match.capturedView(2).toInt();
    // The numbers must rise: "1,2" may be a list, "3,2" may not. Without a match both are 0, and
    // the answer is false.
    return first < second && second <= longestList;
}

QString withOtherMarks(QString text)
{
    // One pass for both marks; replacing one after the other would leave them all alike.
    for (QChar& sign : text) {
        if (sign == u'.' || sign == u',')
            sign = sign == u'.' ? u',' : u'.';
    }
    return text;
}

} // namespace rillex
