#pragma once

#include "charts/model/chart_constants.h"

// How charts write their numbers.
namespace rillex::charts::NumberFormatHelper {

inline const QString GROUP_TYPE_INDIAN = u"1"_s;
inline const QString GROUP_TYPE_US = u"2"_s;

// With two decimals at most, cut and not rounded; a smaller value has its first two digits. The pattern is "any,grouping,kind"; where it
// is none, the last two arguments count.
QString format(
    double value, const QString& pattern = ChartConstants::defaultNumberFormat, bool grouping = false, const QString& groupType = GROUP_TYPE_US);

// A large value is divided and gets a letter: 1500 reads "1.5K".
struct Denomination {
    QString suffix {}; // "", "K", "M" or "B"
    double divider = 1;
};
Denomination denominationOf(double value);
double dividerOf(const QString& suffix);
QString abbreviated(double value); // divided, formatted, and with its letter

} // namespace rillex::charts::NumberFormatHelper
