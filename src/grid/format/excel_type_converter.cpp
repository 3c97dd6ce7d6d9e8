/*
 * Converts between calendar and serial numbers, and turns typed texts into the plain numbers they
 * stand for. The day functions count from 31 December 1899 and make room for serial 60;
 * dateToExcelDate adds the time of day as a fraction. The text functions either rely on
 * FormulaUtil or split the text themselves.
 */
#include "grid/format/excel_type_converter.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/formula_util.h"

namespace rillex::grid {

static constexpr double millisecondsPerDay = 86'400'000;
static constexpr int missingLeapDay = 60; // 29 February 1900

int ExcelTypeConverter::serialOfDay(const QDate& date)
{
    const int days = int(QDate(1899, 12, 31).daysTo(date));
    // 1 March 1900 is 60 days after the start and gets 61; 28 February keeps 59.
    return days < missingLeapDay ? days : days + 1;
}

QDate ExcelTypeConverter::dayOfSerial(int serial)
{
    // 60 and 61 both give 1 March 1900, so 60 doesn't come back from serialOfDay.
    return QDate(1899, 12, 31).addDays(serial <= missingLeapDay ? serial : serial - 1);
}

double ExcelTypeConverter::serialOfTime(const QTime& time)
{
    return time.msecsSinceStartOfDay() / millisecondsPerDay;
}

static int hourOfDay(int hour, bool isMorning)
{
    // 12 am is hour 0 and 12 pm is hour 12.
    if (isMorning)
        return hour == 12 ? 0 : hour;
    return hour < 12 ? hour + 12 : hour;
}

double ExcelTypeConverter::dateToExcelDate(const QString& text, const QString& mask, const QDate& date, QTime time)
{
    if (!text.contains(u':') && !mask.contains(u':'))
        return serialOfDay(date);

    const bool isMorning = text.contains(u"am", Qt::CaseInsensitive);
    if (isMorning || text.contains(u"pm", Qt::CaseInsensitive))
        time.setHMS(hourOfDay(time.hour(), isMorning), time.minute(), time.second());

    // An M counts as a month, so minutes must be N in the mask. "10:30 pm" by "L:NN A" has no date
    // and gives 22.5 / 24 = 0.9375.
    const bool hasDate = std::any_of(mask.begin(), mask.end(), [](QChar c) { return u"DMY"_s.contains(c.toUpper()); });
    return serialOfTime(time) + (hasDate ? serialOfDay(date) : 0);
}

QString ExcelTypeConverter::timeToExcelType(const QString& text, const QString& mask)
{
    const QStringList words = text.split(u' ', Qt::SkipEmptyParts);
    QStringList fields = words.value(0).split(u':');
    // This mask has no hours, so a 0 takes their place and the text starts with minutes.
    if (mask == u"NN:SS.0")
        fields.prepend(u"0"_s);

    int hour = toInteger(fields.value(0));
    if (words.size() == 2)
        hour = hourOfDay(hour, words.at(1).compare(u"pm", Qt::CaseInsensitive) != 0);
    const QTime time(hour, toInteger(fields.value(1)), toInteger(fields.value(2)));
    return time.isValid() && !words.isEmpty() ? toText(serialOfTime(time)) : QString();
}

QString ExcelTypeConverter::numberToExcelType(const QString& text)
{
    const TypedText typed = FormulaUtil::getObjectFromString(text);
    QString number = typed.type == DataTypeConstants::TYPE_NUMBER ? typed.digits : QString();
    if (!number.contains(u'.'))
        return number;
    // Zeros go only behind a point: "12.50" gives "12.5" and "5.00" gives "5", but "100" was
    // returned above with its zeros.
    while (number.endsWith(u'0'))
        number.chop(1);
    return number.endsWith(u'.') ? number.chopped(1) : number;
}

QString ExcelTypeConverter::fractionToExcelType(const QString& text)
{
    const QString whole = text.section(u' ', 0, 0);
    const QString numerator = text.section(u' ', 1).section(u'/', 0, 0);
    const QString denominator = text.section(u'/', 1);
    // "1 1/2" is 1 + 1 / 2 = 1.5; a division by 0 isn't finite and gives an empty text.
    const double value = toNumber(whole) + toNumber(numerator) / toNumber(denominator);
    return std::isfinite(value) && !numerator.trimmed().isEmpty() ? toText(value) : QString();
}

QString ExcelTypeConverter::currencyToExcelType(const QString& text)
{
    return FormulaUtil::getObjectFromString(text).digits;
}

QString ExcelTypeConverter::percentageToExcelType(const QString& text)
{
    const TypedText typed = FormulaUtil::getObjectFromString(text);
    return typed.type == DataTypeConstants::TYPE_NUMBER && typed.digits.isEmpty() ? toText(typed.number) : QString();
}

} // namespace rillex::grid
