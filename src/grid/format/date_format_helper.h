#pragma once

#include "runtime/object/numbers.h"

#include <QDateTime>

namespace rillex::grid {

// The content of a date cell, read. Without a date the display value is the cell's own text.
struct FormattedDate {
    double numericValue = notANumber; // the serial
    QString displayValue;
    QDateTime date;
};

struct TimeOfDay {
    int hours = 0;
    int minutes = 0;
    int seconds = 0;
};

// Shows the content of date cells: a plain number is a serial, any other text is read as people write dates.
class DateFormatHelper {
public:
    static QString format(const QString& mask, const QString& value) { return read(mask, value).displayValue; }
    static FormattedDate read(const QString& mask, const QString& value);

    // A typed date as it stays the same date: what it leaves out was taken from today, and is written down now.
    static QString withYear(const QString& text);

    static QDateTime getDateFromNumber(int serial); // at midnight
    static TimeOfDay getSerialTimeInTermsofHMS(double fraction); // to the nearest second

    // A date written by a mask as month/day/year: "Mar 14, 2013" by "MMM DD, YYYY" gives "03/14/2013".
    static QString convertMMMDateformatToStandard(const QString& date, const QString& mask);
};

} // namespace rillex::grid
