#pragma once

#include <QString>
#include <QStringView>

namespace rillex {

inline constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

// Text to number: trimmed, "" is 0, "0x1F" is 31, anything that is no number as a whole is not a number.
double toNumber(QStringView text);

// The shortest text that reads back as the same number; exponents below 1e-6 and from 1e21 on.
QString toText(double number);

// Cut toward zero and wrapped to 32 bits; what is not finite gives 0.
int toInteger(double number);
inline int toInteger(QStringView text)
{
    return toInteger(toNumber(text));
}

// To the nearest whole number, halves upward: 6.5 gives 7, -2.5 gives -2.
double roundHalfUp(double number);

// To 15 significant digits: what lies beyond is the noise of binary fractions, as in 0.7 + 0.1.
double withoutNoise(double number);

// 24-bit colour from a text such as "0xff543e", "#ff543e" or a decimal number.
quint32 toColor(QStringView text);

// The colour at a percentage of the way from one to another.
quint32 colorBetween(quint32 from, quint32 to, double percent);

} // namespace rillex
