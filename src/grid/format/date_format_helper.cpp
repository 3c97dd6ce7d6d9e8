/*
 * Turns the content of date cells into shown text and typed dates into stored ones. In read(), the
 * value becomes a serial, the serial a day and a clock time, and formatDate writes both by the
 * mask. storedDate and typedDate are counterparts, one from typing to document and the other back,
 * and both compare a reading in the mask's order with the month-first one. The rest composes
 * masks, splits day fractions and rewrites dates with named months.
 */
#include "grid/format/date_format_helper.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_mask.h"
#include "grid/format/date_parser.h"
#include "grid/format/date_scanner.h"
#include "grid/format/excel_type_converter.h"
#include "grid/format/formula_util.h"
#include "grid/format/value_tests.h"
#include "runtime/time/clock.h"

#include <QRegularExpression>

namespace rillex::grid {

static double serialOf(const QString& value)
{
    const TypedText typed = FormulaUtil::getObjectFromString(value, DataTypeConstants::TYPE_DATE);
    return typed.isMoment() ? typed.number : notANumber;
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
    // The bound also keeps the cast to int below in range.
    if (mask.isEmpty() || std::isnan(result.numericValue) || std::abs(result.numericValue) > ExcelTypeConverter::lastSerial)
        return result;

    const double days = std::trunc(result.numericValue);
    const QDate day = ExcelTypeConverter::dayOfSerial(int(days));
    const TimeOfDay clock = getSerialTimeInTermsofHMS(result.numericValue - days);
    const QTime time(clock.hours, clock.minutes, clock.seconds);
    result.date = localMoment(day, time);
    // Formatted as UTC, which has no clock changes, so that an hour skipped locally is still shown
    // as it is stored; only result.date is moved.
    result.displayValue = formatDate(QDateTime(day, time, Qt::UTC), mask);
    return result;
}

static QString textOfMoment(double serial, const QString& mask)
{
    const bool hasTime = serial != std::trunc(serial);
    return DateFormatHelper::format(hasTime ? mask + u" J:NN:SS"_s : mask, toText(serial));
}

QString DateFormatHelper::storedDate(const QString& typed, const QString& mask)
{
    if (!FormulaUtil::getObjectFromString(typed).isMoment())
        return typed;
    const auto meant = DateParser::parseDate(typed, orderOf(mask));
    const auto stored = DateParser::parseDate(typed);
    // The typed text may stay only if the month-first reading gives the same serial with nothing
    // taken from today. By "DD/MM/YYYY", "3/4/2026" means 3 April but would be read back as 4
    // March, so it is rewritten; so is "3/14", which has no year.
    if (!meant || meant->isTime() || (stored && stored->serial == meant->serial && stored->isWhole() && !stored->isSwapped))
        return typed;
    return textOfMoment(meant->serial, DataTypeConstants::DEFAULT_DATE_FORMAT);
}

QString DateFormatHelper::typedDate(const QString& stored, const QString& mask)
{
    const auto date = isNumberValue(stored) ? std::nullopt : DateParser::parseDate(stored);
    const auto typed = date ? DateParser::parseDate(stored, orderOf(mask)) : std::nullopt;
    // The readings differ only under a day-first mask, hence the fixed order here: a stored
    // "03/04/2026", 4 March, is offered as "04/03/2026".
    return !typed || typed->serial == date->serial ? stored : textOfMoment(date->serial, u"DD/MM/YYYY"_s);
}

static QString dayMaskLike(const QString& written)
{
    if (written.contains(u'.'))
        return DataTypeConstants::DOTTED_DATE_FORMAT;
    return written.contains(u'D') ? DataTypeConstants::DEFAULT_DATE_FORMAT : written;
}

static QString timeMaskLike(const QString& written)
{
    if (!written.contains(u'N'))
        return {};
    const QString seconds = written.contains(u'S') ? u":SS"_s : QString();
    return written.contains(u'A') ? u" L:NN%1 A"_s.arg(seconds) : u" J:NN"_s + seconds;
}

QString DateFormatHelper::maskLike(const QString& written)
{
    return withTimeOf(dayMaskLike(written), written);
}

QString DateFormatHelper::withTimeOf(const QString& mask, const QString& other)
{
    static const QRegularExpression time(u" *[JHKL]+:.*$"_s);
    // The old time goes before the new one is added: "DD/MM/YYYY J:NN" with "L:NN A" gives
    // "DD/MM/YYYY L:NN A".
    return QString(mask).remove(time) + timeMaskLike(other);
}

QString DateFormatHelper::elapsedTime(double days)
{
    // The cap comes before the cast, as a double beyond the range of qint64 can't be converted.
    const qint64 seconds = qint64(std::min(roundHalfUp(std::abs(days) * 86400), 1e15)); // a cell may hold any number
    const auto twoDigits = [](qint64 number) { return QString::number(number).rightJustified(2, u'0'); };
    // A negative time that rounds to 0 seconds loses its sign, so no "-0:00" appears.
    const QString sign = days < 0 && seconds > 0 ? u"-"_s : QString();
    // Hours aren't cut at 24: -1.0625 days are 91800 seconds, "-25:30".
    const QString minutes = sign + QString::number(seconds / 3600) + u':' + twoDigits(seconds / 60 % 60);
    return seconds % 60 == 0 ? minutes : minutes + u':' + twoDigits(seconds % 60);
}

QDateTime DateFormatHelper::getDateFromNumber(int serial)
{
    return ExcelTypeConverter::dayOfSerial(serial).startOfDay();
}

TimeOfDay DateFormatHelper::getSerialTimeInTermsofHMS(double fraction)
{
    // floor brings negative fractions into the day too: -0.25 becomes 0.75, which is 18:00:00.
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
    // 29 gives 2029 and 30 gives 1930.
    return year + (year < 30 ? 2000 : 1900);
}

QString DateFormatHelper::convertMMMDateformatToStandard(const QString& date, const QString& mask)
{
    const QStringList words = getDateTokens(date);
    const QStringList fields = getDateTokens(mask);
    QString month;
    QString day;
    int year = Clock::today().date().year();
    // Words and fields are paired by position, so date and mask must have their parts in the same
    // order; a part without a partner is ignored.
    for (qsizetype i = 0; i < std::min(words.size(), fields.size()); ++i) {
        if (fields.at(i).contains(u'M'))
            month = monthNumber(words.at(i), fields.at(i));
        else if (fields.at(i).contains(u'D'))
            day = QString::number(toInteger(words.at(i)));
        else if (fields.at(i).contains(u'Y'))
            year = yearNumber(words.at(i), fields.at(i));
    }
    // A month or day that wasn't found leaves its place empty: "Mar 2013" by "MMM YYYY" gives
    // "03//2013".
    return u"%1/%2/%3"_s.arg(month, day).arg(year);
}

} // namespace rillex::grid
