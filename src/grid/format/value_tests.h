#pragma once

#include "runtime/object/numbers.h"

namespace rillex::grid {

inline bool isDigit(QChar c)
{
    return c >= u'0' && c <= u'9';
} // of no other script

// Whether a cell's text counts as a number. Blanks do, as 0; the empty text doesn't.
inline bool isNumberValue(QStringView text)
{
    return !text.isEmpty() && !std::isnan(toNumber(text));
}

inline bool isValidColorValue(QStringView text)
{
    const double color = toNumber(text);
    return !std::isnan(color) && color != -1;
}

int validateOpacity(QStringView text); // 0 to 100; anything else gives 100

// The types that formulas compute with.
bool isFormulaSupportedDataType(const QString& type);

} // namespace rillex::grid
