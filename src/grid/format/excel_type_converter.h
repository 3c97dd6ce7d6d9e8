#pragma once

#include <QDateTime>

namespace rillex::grid {

// Serial numbers of dates and times, as spreadsheets count them: 1 is 1 January 1900, 61 is 1 March 1900 (60 is a 29
// February that the calendar lacks), and the fraction is the time of day. Days are counted by the calendar, so changing
// clocks don't move them.
class ExcelTypeConverter {
public:
    static constexpr int lastSerial = 2958465; // 31 December 9999
    static int serialOfDay(const QDate& date);
    static QDate dayOfSerial(int serial);
    static double serialOfTime(const QTime& time);

    // The serial of a date that was read from a text by a mask: with its time of day where text or mask have one, and
    // nothing but the time where the mask has no date.
    static double dateToExcelDate(const QString& text, const QString& mask, const QDate& date, QTime time);

    // Texts as the plain numbers they stand for: "6:30 PM", "12.50", "1 1/2", "$5", "50%". "" when they don't.
    static QString timeToExcelType(const QString& text, const QString& mask = {});
    static QString numberToExcelType(const QString& text);
    static QString fractionToExcelType(const QString& text);
    static QString currencyToExcelType(const QString& text);
    static QString percentageToExcelType(const QString& text);
};

} // namespace rillex::grid
