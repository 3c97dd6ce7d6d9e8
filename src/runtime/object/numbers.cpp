/*
 * Converts between texts, numbers and colours, and adds up numbers without gathering binary noise.
 * A text is tried as plain digits first, then as hexadecimal, Infinity and decimal; what fits none
 * becomes not-a-number instead of an error. Colours use the same parsing and then toInteger(),
 * which turns not-a-number into 0. Total keeps what rounding lost beside its sum and joins the two
 * only in value().
 */
#include "runtime/object/numbers.h"

#include <charconv>
#include <cmath>
#include <optional>

namespace rillex {

static double parseHexadecimal(QStringView digits)
{
    // A plus sign behind "0x" is refused here, since toULongLong() would accept it.
    bool valid = !digits.isEmpty() && digits.front().isLetterOrNumber();
    const qulonglong number = valid ? digits.toULongLong(&valid, 16) : 0;
    return valid ? static_cast<double>(number) : notANumber;
}

static bool isDecimal(QStringView text)
{
    for (const QChar c : text) {
        const char16_t unit = c.unicode();
        const bool allowed = (unit >= '0' && unit <= '9') || unit == '.' || unit == '+' || unit == '-' || unit == 'e' || unit == 'E';
        if (!allowed)
            return false;
    }
    return true;
}

// The common case, without the care that all others need; nothing for any other text.
static std::optional<double> parseDigits(QStringView text)
{
    // Whole numbers of up to 15 digits are exact in a double.
    constexpr qsizetype exactDigits = 15;
    if (text.size() > exactDigits)
        return std::nullopt;
    qint64 number = 0;
    for (const QChar c : text) {
        if (c < u'0' || c > u'9')
            return std::nullopt;
        number = number * 10 + (c.unicode() - '0');
    }
    return static_cast<double>(number);
}

double toNumber(QStringView text)
{
    if (const auto number = parseDigits(text)) // "" is 0
        return *number;
    text = text.trimmed();
    if (text.isEmpty())
        return 0;

    const bool negative = text.startsWith(u'-');
    const QStringView unsignedText = negative || text.startsWith(u'+') ? text.sliced(1) : text;
    if (unsignedText.startsWith(u"0x", Qt::CaseInsensitive)) {
        const double number = parseHexadecimal(unsignedText.sliced(2));
        return negative ? -number : number;
    }
    if (unsignedText == u"Infinity")
        return negative ? -std::numeric_limits<double>::infinity() : std::numeric_limits<double>::infinity();
    if (!isDecimal(text))
        return notANumber;

    bool valid = false;
    const double number = text.toDouble(&valid);
    // An overflow such as "1e999" isn't valid to Qt but comes back infinite, and is kept so.
    return valid || std::isinf(number) ? number : notANumber;
}

QString toText(double number)
{
    if (std::isnan(number))
        return u"NaN"_s;
    if (std::isinf(number))
        return number > 0 ? u"Infinity"_s : u"-Infinity"_s;
    if (number == 0)
        return u"0"_s;

    const double magnitude = std::abs(number);
    char buffer[64];
    constexpr double largestExact = 9007199254740992; // among whole numbers
    if (magnitude >= 1e-6 && magnitude <= largestExact) {
        const auto end = std::to_chars(buffer, std::end(buffer), number, std::chars_format::fixed).ptr;
        return QString::fromLatin1(buffer, end - buffer);
    }
    const auto end = std::to_chars(buffer, std::end(buffer), number, std::chars_format::scientific).ptr;
    QString text = QString::fromLatin1(buffer, end - buffer);
    const qsizetype exponent = text.indexOf(u'e') + 2; // behind "e+" or "e-"
    if (magnitude > 1 && magnitude < 1e21) { // zeros stand for the digits that it does not hold
        // For 2e+20 the size is 20 + 1, so "2" is filled with zeros to 21 characters; a minus sign
        // takes one more.
        const qsizetype size = text.sliced(exponent).toInt() + (number < 0 ? 2 : 1);
        return text.first(exponent - 2).remove(u'.').leftJustified(size, u'0');
    }
    // to_chars() writes at least two digits of exponent: "1e-07" becomes "1e-7".
    if (text.at(exponent) == u'0')
        text.remove(exponent, 1);
    return text;
}

int toInteger(double number)
{
    if (std::abs(number) < 2147483648.0)
        return static_cast<int>(number);
    if (!std::isfinite(number))
        return 0;
    // Keeps the low 32 bits, so 4294967295 gives -1. A direct cast to int would be undefined for
    // numbers out of its range.
    const double wrapped = std::fmod(std::trunc(number), 4294967296.0);
    return static_cast<int>(static_cast<quint32>(static_cast<qint64>(wrapped)));
}

double withoutNoise(double number)
{
    // Whole and infinite numbers equal their truncation and pass unchanged.
    return number == std::trunc(number) || std::isnan(number) ? number : QString::number(number, 'g', 15).toDouble();
}

Total::Total(const QList<double>& numbers)
{
    for (const double number : numbers)
        *this += number;
}

Total& Total::operator+=(double number)
{
    const double sum = _sum + number;
    // What rounding dropped from the smaller of the two: for 1e16 + 1 the sum stays 1e16 and the
    // rest gains the 1.
    _rest += std::abs(_sum) >= std::abs(number) ? _sum - sum + number : number - sum + _sum;
    _sum = sum;
    _largest = std::max({ _largest, std::abs(number), std::abs(sum) });
    return *this;
}

Total& Total::operator+=(const Total& other)
{
    *this += other._sum;
    _rest += other._rest;
    _largest = std::max(_largest, other._largest);
    return *this;
}

Total Total::operator-() const
{
    Total negative = *this;
    // The largest is a magnitude, so it stays as it is.
    negative._sum = -_sum;
    negative._rest = -_rest;
    return negative;
}

double Total::value() const
{
    const double sum = _sum + _rest;
    if (!std::isfinite(sum)) // beyond all numbers there is no rest
        return _sum;
    if (sum == std::trunc(sum))
        return sum;
    constexpr int goodDigits = 15;
    // For 10.1 - 10 the largest is 10.1, which leaves 13 decimals and makes 0.0999999999999996
    // into 0.1. The largest isn't 0 here, because a sum of 0 has already returned as whole.
    const int decimals = goodDigits - 1 - int(std::floor(std::log10(_largest)));
    return QString::number(sum, 'f', std::max(decimals, 0)).toDouble();
}

double roundHalfUp(double number)
{
    const double whole = std::floor(number);
    // Adding 0.5 before the floor would lift 0.49999999999999994 to 1. For -2.5 the floor is -3
    // and the fraction 0.5, so the result is -2.
    return number - whole >= 0.5 ? whole + 1 : whole;
}

quint32 toColor(QStringView text)
{
    text = text.trimmed();
    const double number = text.startsWith(u'#') ? parseHexadecimal(text.sliced(1)) : toNumber(text);
    return static_cast<quint32>(toInteger(number));
}

quint32 colorBetween(quint32 from, quint32 to, double percent)
{
    const double part = std::isnan(percent) ? 0 : std::clamp(percent, 0.0, 100.0);
    quint32 color = 0;
    for (const int shift : { 16, 8, 0 }) {
        const double start = from >> shift & 0xff;
        // Negative where the channel falls. From 0 to 255 at 50 percent gives 127.5, which is cut
        // to 127.
        const double step = ((to >> shift & 0xff) - start) / 100;
        color |= quint32(start + part * step) << shift;
    }
    return color;
}

} // namespace rillex
