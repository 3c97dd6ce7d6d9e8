#pragma once

#include <QString>

namespace rillex::grid {

// A value as any format shows it: a number code, a currency sign or a date mask. Other formats leave it as it is.
QString getFormattedDateValue(const QString& value, const QString& format);

// "$ 1,234.00"
QString currencyText(const QString& sign, const QString& amount);

} // namespace rillex::grid
