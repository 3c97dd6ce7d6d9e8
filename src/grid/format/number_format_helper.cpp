/*
 * Formats a number by working on its text, so that the digits stay as they were written and are
 * cut rather than rounded. The value is first stripped of signs, blanks and groups, then split at
 * its point, grouped and joined again. A double comes in only where the text has an exponent or
 * another odd form, or is so long that it may hold noise.
 */
#include "grid/format/number_format_helper.h"

#include "grid/format/value_tests.h"

namespace rillex::grid {

namespace {

struct NumberFormat {
    bool decimals = false;
    bool groups = false;
    qsizetype groupSize = 3; // of the groups beyond the last, which has three digits

    explicit NumberFormat(const QString& code)
    {
        // A code without exactly three fields keeps the defaults, which show neither groups nor
        // added decimals.
        const QStringList fields = code.split(u',');
        if (fields.size() != 3)
            return;
        decimals = fields.at(0) == u"1";
        groups = fields.at(1) == u"1";
        groupSize = fields.at(2) == u"1" ? 2 : 3;
    }
};

} // namespace

static bool hasOnlyDigits(QStringView text)
{
    // The empty text passes too, and format() then returns nothing for it.
    return std::all_of(text.begin(), text.end(), [](QChar c) { return isDigit(c) || c == u'.'; });
}

// Digits with at most one point: what follows a second one is dropped.
static QString cleaned(const QString& value)
{
    QString text = value;
    // The minus goes as well; format() takes the sign from the value itself.
    text.removeIf([](QChar c) { return c == u' ' || c == u',' || c == u'-' || c == u'+'; });
    const qsizetype point = text.indexOf(u'.');
    const qsizetype secondPoint = point < 0 ? -1 : text.indexOf(u'.', point + 1);
    return secondPoint < 0 ? text : text.left(secondPoint);
}

static QString grouped(const QString& digits, qsizetype groupSize)
{
    QString result;
    for (qsizetype i = 0; i < digits.size(); ++i) {
        // With groups of two, "100000" gets a comma where 2 and where 0 digits are left before the
        // last group: "1,00,000".
        const qsizetype left = digits.size() - i - 3; // before the last group
        if (i > 0 && left >= 0 && left % groupSize == 0)
            result += u',';
        result += digits.at(i);
    }
    return result;
}

QString NumberFormatHelper::format(const QString& value, const QString& code)
{
    QString digits = cleaned(value);
    if (!hasOnlyDigits(digits)) { // with an exponent, hexadecimal, or no number at all
        const double number = toNumber(value);
        // What can't be read, or is too large, is shown just as it came.
        if (std::isnan(number) || std::abs(number) >= 1e21)
            return value;
        digits = number != 0 && std::abs(number) < 1e-6 ? u"0.00"_s : toText(std::abs(number));
    }
    if (digits.isEmpty())
        return {};

    constexpr qsizetype longestExact = 16; // with its point; a longer one may hold noise: "0.30000000000000004"
    // Long whole numbers are left alone, since a trip through a double could change their last
    // digits.
    if (digits.size() > longestExact && digits.indexOf(u'.') < longestExact - 1 && digits.contains(u'.') && toNumber(digits) >= 1e-6)
        digits = toText(withoutNoise(toNumber(digits)));

    const NumberFormat format(code);
    QString whole = digits.section(u'.', 0, 0);
    QString fraction = digits.section(u'.', 1).left(2);
    bool hasPoint = digits.contains(u'.');
    if (format.groups && whole.size() > 3) {
        whole = grouped(whole, format.groupSize);
        // A point with nothing behind it is dropped: "1234." becomes "1,234", or "1,234.00" when
        // the code asks for decimals.
        hasPoint = !fraction.isEmpty();
    }
    if (format.decimals && !hasPoint) {
        hasPoint = true;
        fraction = u"00"_s;
    }
    const QString sign = value.startsWith(u'-') ? u"-"_s : QString();
    // With "1,1,2" the value "-1234.567" has become "1,234" and "56" by now, and gives
    // "-1,234.56".
    return sign + whole + (hasPoint ? u'.' + fraction : QString());
}

} // namespace rillex::grid
