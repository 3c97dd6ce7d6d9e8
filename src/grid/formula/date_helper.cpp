/*
 * Leads texts, days and the clock to and from serials, in which whole numbers count days and the
 * fraction is the time of day.
 */
#include "grid/formula/date_helper.h"

#include "grid/format/excel_type_converter.h"
#include "grid/format/formula_util.h"
#include "runtime/time/clock.h"

namespace rillex::grid {

std::optional<double> DateHelper::serialDateOrTime(const QString& text)
{
    const double serial = FormulaUtil::getObjectFromString(text).number;
    // A text without a number has NaN here, which fails the comparison and so gives nothing.
    return serial >= 0 && std::isfinite(serial) ? std::optional(serial) : std::nullopt;
}

QDate DateHelper::dayOf(double serial)
{
    // The limit comes first because a double beyond the range of int must not be converted. NaN
    // fails it too and gives an invalid day.
    return std::abs(serial) < ExcelTypeConverter::lastSerial + 1 ? ExcelTypeConverter::dayOfSerial(int(std::floor(serial))) : QDate();
}

double DateHelper::todaysDate()
{
    const QDateTime now = Clock::today();
    return ExcelTypeConverter::serialOfDay(now.date()) + ExcelTypeConverter::serialOfTime(now.time());
}

} // namespace rillex::grid
