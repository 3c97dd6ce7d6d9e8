#pragma once

#include <QList>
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

// Adds up numbers that people write as decimals, and gives what they get on paper: 10.1 - 10 is 0.1. A difference has fewer good
// digits than what it came from, so the noise is cut at the 15th digit of the largest number on the way, and only once, at the
// end: three thirds are whole again.
class Total {
public:
    Total() = default;
    Total(std::initializer_list<double> numbers) : Total(QList<double>(numbers)) {}
    explicit Total(const QList<double>& numbers);

    Total& operator+=(double number);
    Total& operator+=(const Total& other);
    Total operator-() const;
    double value() const;

private:
    double _sum = 0;
    double _rest = 0; // what the sum had no digits for
    double _largest = 0;
};

// 24-bit colour from a text such as "0xff543e", "#ff543e" or a decimal number.
quint32 toColor(QStringView text);

// The colour at a percentage of the way from one to another.
quint32 colorBetween(quint32 from, quint32 to, double percent);

} // namespace rillex
