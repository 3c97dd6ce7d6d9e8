#pragma once

#include <QString>

namespace rillex {

inline const QString numberMarks = u" .,'"_s; // that people type between the digits of a number

// The first number in a text that a person has typed or pasted, and what stands around it: "$1,200.50 net".
struct WrittenNumber {
    QString number; // as toNumber() reads it; "" when there is none, and the whole text is the prefix then
    QString prefix {};
    QString suffix {};
    bool hasGroups = false;

    bool isWhole() const { return !number.isEmpty() && prefix.isEmpty() && suffix.isEmpty(); } // nothing but a number
};

// Thousands may be set apart by commas, points, spaces or apostrophes, and decimals by a point or a comma. One mark alone is
// read as in "1,234" and "1.234": a comma sets thousands apart where it can, and a point never does. A minus may stand on either
// side of a currency sign, and accounts put a negative amount in brackets.
WrittenNumber readWrittenNumber(const QString& text);

// What parts the decimals of the number in a text. Either: "1.250" and "1,250" have one mark, which can mean both.
enum class DecimalMark { None, Point, Comma, Either };
DecimalMark decimalMarkOf(const QString& text);
// Whether a text tells that decimals are parted by commas: "310,5" does, and "1.250 €", for those who write the currency behind.
bool tellsOfDecimalCommas(const QString& text);
// "1,2" may name two things instead, such as the tasks that another one follows.
bool mayBeList(const QString& text);
QString withOtherMarks(QString text); // "1,250.5" for "1.250,5", and the other way round

} // namespace rillex
