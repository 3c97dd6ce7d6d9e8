#pragma once

#include "runtime/object/numbers.h"

#include <optional>

namespace rillex::grid {

// What a typed text says.
struct TypedText {
    QString type; // number, date, boolean or text; "" when it is nothing that formulas know
    double number = notANumber; // also the serial of a date or a time, and 1 or 0 for true or false
    QString format; // how it is written
};

class FormulaUtil {
public:
    // Numbers also with groups, "1,234.50", and in percent; dates and times as DateParser knows them.
    static TypedText getObjectFromString(const QString& text);
    static std::optional<double> getOnlyValueFromObject(const QString& text); // of numbers, dates and times

    // A format code with as many decimals as a number's text has, at most 11: "2.5" and "" give ".0".
    static QString appendZero(const QString& number, const QString& code);

    static QString isDateTimeValue(const QString& text); // "date", "time" for a time of day alone, or ""

    // As catalogues show names: punctuation counts as upper case, digits and blanks don't.
    static bool isFirstCharacterUpperCase(const QString& text);
    static QString capitalizeFirstLetter(const QString& text);
};

} // namespace rillex::grid
