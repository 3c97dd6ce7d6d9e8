#pragma once

#include <QString>

namespace rillex::grid {

// A value as any format shows it: a number code, a currency sign or a date mask. Other formats leave it as it is.
QString getFormattedDateValue(const QString& value, const QString& format);

bool isNumberCode(const QString& format); // such as "0,1,2"

// As cells show them; "0" where there is nothing to show.
QString numberText(const QString& value, const QString& code);
QString currencyText(const QString& sign, const QString& amount); // "$ 1,234.00", rounded to cents

} // namespace rillex::grid
