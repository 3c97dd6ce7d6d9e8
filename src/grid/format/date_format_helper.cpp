#include "grid/format/date_format_helper.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_mask.h"
#include "grid/format/date_parser.h"
#include "grid/format/date_scanner.h"
#include "grid/format/excel_type_converter.h"
#include "grid/format/value_tests.h"
#include "runtime/time/clock.h"

namespace rillex::grid {

static double serialOf(const QString& value)
{
    if (value.trimmed().isEmpty())
        return notANumber;
    if (isNumberValue(value))
        return toNumber(value);
    const auto parsed = DateParser::parseDate(value);
    return parsed ? parsed->serial : notANumber;
}

// Where the clocks jump over a moment, the one that they jump to.
static QDateTime localMoment(const QDate& day, const QTime& time)
{
    const QDateTime moment(day, time);
    return moment.isValid() ? moment : QDateTime(day, time.addSecs(3600));
}

FormattedDate DateFormatHelper::read(const QString& mask, const QString& value)
{
    FormattedDate result { serialOf(value), value, {} };
    if (mask.isEmpty() || std::isnan(result.numericValue) || std::abs(result.numericValue) > ExcelTypeConverter::lastSerial)
        return result;

    const double days = std::trunc(result.numericValue);
    const QDate day = ExcelTypeConverter::dayOfSerial(int(days));
    const TimeOfDay clock = getSerialTimeInTermsofHMS(result.numericValue - days);
    const QTime time(clock.hours, clock.minutes, clock.seconds);
    result.date = localMoment(day, time);
    result.displayValue = formatDate(QDateTime(day, time, Qt::UTC), mask);
    return result;
}

QString DateFormatHelper::withYear(const QString& text)
{
    const auto parsed = isNumberValue(text) ? std::nullopt : DateParser::parseDate(text);
    const bool isComplete = !parsed || parsed->serial < 1 || (parsed->mask.contains(u'Y') && parsed->mask.contains(u'M'));
    if (isComplete)
        return text;
    const bool hasTime = parsed->serial != std::trunc(parsed->serial);
    return format(DataTypeConstants::DEFAULT_DATE_FORMAT + (hasTime ? u" J:NN:SS"_s : QString()), toText(parsed->serial));
}

QDateTime DateFormatHelper::getDateFromNumber(int serial)
{
    return ExcelTypeConverter::dayOfSerial(serial).startOfDay();
}

TimeOfDay DateFormatHelper::getSerialTimeInTermsofHMS(double fraction)
{
    const int seconds = int(roundHalfUp((fraction - std::floor(fraction)) * 86400)) % 86400;
    return { seconds / 3600, seconds / 60 % 60, seconds % 60 };
}

static QString monthNumber(const QString& word, const QString& mask)
{
    if (!mask.contains(u"MMM"))
        return word;
    const QStringList& names = mask.contains(u"MMMM") ? monthNames() : shortMonthNames();
    const qsizetype month = names.indexOf(word.toLower());
    return month < 0 ? QString() : QString::number(month + 1).rightJustified(2, u'0');
}

static int yearNumber(const QString& word, const QString& mask)
{
    const int year = toInteger(word);
    if (mask.contains(u"YYYY") || year > 99)
        return year;
    return year + (year < 30 ? 2000 : 1900);
}

QString DateFormatHelper::convertMMMDateformatToStandard(const QString& date, const QString& mask)
{
    const QStringList words = getDateTokens(date);
    const QStringList fields = getDateTokens(mask);
    QString month;
    QString day;
    int year = Clock::today().date().year();
    for (qsizetype i = 0; i < std::min(words.size(), fields.size()); ++i) {
        if (fields.at(i).contains(u'M'))
            month = monthNumber(words.at(i), fields.at(i));
        else if (fields.at(i).contains(u'D'))
            day = QString::number(toInteger(words.at(i)));
        else if (fields.at(i).contains(u'Y'))
            year = yearNumber(words.at(i), fields.at(i));
    }
    return u"%1/%2/%3"_s.arg(month, day).arg(year);
}

} // namespace rillex::grid
