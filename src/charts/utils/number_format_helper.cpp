/*
 * Turns numbers into chart text, cutting decimals as characters of the written number. One table
 * of denominations serves both directions, from a value to its letter and from a letter to its
 * divider; abbreviated() formats what the division leaves and appends the letter.
 */
#include "charts/utils/number_format_helper.h"

#include "runtime/object/numbers.h"

namespace rillex::charts::NumberFormatHelper {

namespace {

const Denomination denominations[] { { u"B"_s, 1e9 }, { u"M"_s, 1e6 }, { u"K"_s, 1e3 } };

QString grouped(QString digits, int furtherGroups)
{
    // Commas go in from the right, so the positions further left stay valid: in steps of 2,
    // "1234567" becomes "1234,567" and then "12,34,567".
    for (qsizetype comma = digits.size() - 3; comma > 0; comma -= furtherGroups)
        digits.insert(comma, u',');
    return digits;
}

} // namespace

QString format(double value, const QString& pattern, bool grouping, const QString& groupType)
{
    if (!std::isfinite(value) || std::abs(value) < 1e-6)
        return u"0"_s;
    const QString text = toText(std::abs(value));
    const QString sign = value < 0 ? u"-"_s : QString();
    if (text.contains(u'e'))
        return sign + text;

    const QStringList settings = pattern.split(u',');
    const bool groups = settings.size() == 3 ? settings[1] == u"1" : grouping;
    const bool isIndian = (settings.size() == 3 ? settings[2] : groupType) == GROUP_TYPE_INDIAN;
    const QString whole = text.section(u'.', 0, 0);
    const QString decimals = text.section(u'.', 1);
    const qsizetype zeros = std::ranges::find_if(decimals, [](QChar digit) { return digit != u'0'; }) - decimals.begin();
    QString fraction = decimals.left(whole == u"0" ? zeros + 2 : 2); // 0.004 is not 0, nor 0.019 half of it
    // 12.001 is cut to "00", which vanishes here, and the point with it.
    while (fraction.endsWith(u'0'))
        fraction.chop(1);
    return sign + (groups ? grouped(whole, isIndian ? 2 : 3) : whole) + (fraction.isEmpty() ? QString() : u'.' + fraction);
}

Denomination denominationOf(double value)
{
    // The table must run from the largest divider down, or 2e6 would already stop at "K".
    for (const Denomination& denomination : denominations) {
        if (std::abs(value) >= denomination.divider)
            return denomination;
    }
    return {};
}

double dividerOf(const QString& suffix)
{
    for (const Denomination& denomination : denominations) {
        if (denomination.suffix == suffix)
            return denomination.divider;
    }
    return 1;
}

QString abbreviated(double value)
{
    const Denomination denomination = denominationOf(value);
    // 999999 gives "999.99K": as decimals are cut, it cannot turn into "1000K".
    return format(value / denomination.divider) + denomination.suffix;
}

} // namespace rillex::charts::NumberFormatHelper
