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

// Shows the content of date cells: a plain number is a serial, any other text is read as people write dates. People type dates in
// the order in which a cell shows them, by its mask; documents have the month first.
class DateFormatHelper {
public:
    static QString format(const QString& mask, const QString& value) { return read(mask, value).displayValue; }
    static FormattedDate read(const QString& mask, const QString& value);

    // A typed date as it is stored, and is the same one next year: what it leaves out is taken from today and written down.
    static QString storedDate(const QString& typed, const QString& mask = {});
    static QString typedDate(const QString& stored, const QString& mask); // as people go on typing in it

    // The mask by which a cell shows a date, from the one that DateParser gives with it: days in numbers, and "Jan 2026" without one.
    static QString maskLike(const QString& written);
    static QString withTimeOf(const QString& mask, const QString& other); // shows the time as the other mask does, or none

    static QString elapsedTime(double days); // "40:00", with seconds where there are some

    static QDateTime getDateFromNumber(int serial); // at midnight
    static TimeOfDay getSerialTimeInTermsofHMS(double fraction); // to the nearest second

    // A date written by a mask as month/day/year: "Mar 14, 2013" by "MMM DD, YYYY" gives "03/14/2013".
    static QString convertMMMDateformatToStandard(const QString& date, const QString& mask);
};

} // namespace rillex::grid
