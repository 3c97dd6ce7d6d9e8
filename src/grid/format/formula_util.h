#pragma once

#include "runtime/object/numbers.h"

#include <optional>

namespace rillex::grid {

// What a text says.
struct TypedText {
    QString type; // number, currency, date, time, boolean or text; "" when it is nothing that formulas know
    double number = notANumber; // also the serial of a date or a time, and 1 or 0 for true or false
    QString format; // how it is written; of an amount its currency
    QString digits {}; // of a number or an amount, with the decimals that it was written with; "" of a percentage

    bool isMoment() const; // a date or a time
};

class FormulaUtil {
public:
    // The one reading of texts, whether they stand in a cell or in a formula, or are typed just now: numbers, also with groups as in
    // "1,234.50", amounts, percentages, and dates and times as DateParser knows them. A plain number in a cell has the cell's type: in
    // a date cell it is a serial.
    static TypedText getObjectFromString(const QString& text, const QString& cellType = {});
    static std::optional<double> getOnlyValueFromObject(const QString& text); // of all but true and false
    // The type that an empty cell gets with a typed text. Most stay texts, and still count as what they say: "19%", "9:30", "(300)", and
    // numbers that somebody might dial or look up, such as "01234".
    static QString typeSaidBy(const QString& text);
    static bool isVagueDate(const QString& text); // "24/7", "3-1" or "1.2.10", which is a date only where one is expected

    // A format code with as many decimals as a number's text has, at most 11: "2.5" and "" give ".0".
    static QString appendZero(const QString& number, const QString& code);

    static QString isDateTimeValue(const QString& text); // "date", "time" for a time of day alone, or ""

    // As catalogues show names: punctuation counts as upper case, digits and blanks don't.
    static bool isFirstCharacterUpperCase(const QString& text);
    static QString capitalizeFirstLetter(const QString& text);
};

} // namespace rillex::grid
