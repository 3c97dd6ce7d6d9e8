/*
 * Reads and writes the figures of charts: it splits a cell into number and affixes, puts a whole
 * number into one of the listed formats, finds the bounds of a set of rows and writes a date with
 * its time zone. The format table is the shared part: the public list of names is built from it,
 * and createNumberFormat() uses a position in that list as an index into the table.
 */
#include "presentation/themes/jq_utils.h"

#include "runtime/object/written_number.h"

#include <QDateTime>
#include <QLocale>

namespace rillex::presentation {

namespace {

struct NumberFormat {
    QString name;
    QString groupMark {};
    QString decimals {}; // the values are whole numbers
    int laterGroups = 3; // digits in the groups before the last
};

const NumberFormat numberFormats[] = {
    { u"1,000"_s, u","_s },
    { u"1,000.00"_s, u","_s, u".00"_s },
    { u"1,000.0"_s, u","_s, u".0"_s },
    { u"1000"_s },
    { u"1.000"_s, u"."_s },
    { u"1.000,0"_s, u"."_s, u",0"_s },
    { u"1.000,00"_s, u"."_s, u",00"_s },
    { u"1,00,000"_s, u","_s, {}, 2 },
};

QList<double> valuesOf(const Xml& rows)
{
    QList<double> values;
    for (const Xml& row : rows.elements()) {
        // Rows whose value isn't a number are left out, so a NaN can't upset the comparisons for
        // the highest and lowest value.
        if (const double value = toNumber(row.attribute(u"value"_s)); !std::isnan(value))
            values.append(value);
    }
    return values;
}

} // namespace

// Keeps the order of numberFormats, which has to stand above it in this file to be initialised
// first.
const QStringList JQUtils::arrNumberFormat = [] {
    QStringList names;
    for (const NumberFormat& format : numberFormats)
        names.append(format.name);
    return names;
}();

JQUtils::ChartValue JQUtils::getValideChartValue(const QString& cell)
{
    const WrittenNumber written = readWrittenNumber(cell);
    return { written.number, written.prefix, written.suffix };
}

QString JQUtils::createNumberFormat(int value, const QString& prefix, const QString& suffix, const QString& formatName)
{
    QString number = QString::number(value);
    // An empty name means the first format. An unknown one gives -1, and the number then stays
    // without marks and decimals.
    const qsizetype known = formatName.isEmpty() ? 0 : arrNumberFormat.indexOf(formatName);
    if (known >= 0) {
        const NumberFormat& format = numberFormats[known];
        const int firstDigit = value < 0 ? 1 : 0;
        // Marks go in from the right, so places further left stay valid. With laterGroups 2,
        // 1234567 becomes 1234,567 and then 12,34,567. The minus sign isn't a digit: -100 stays
        // free of a mark.
        for (qsizetype place = number.size() - 3; place > firstDigit; place -= format.laterGroups)
            number.insert(place, format.groupMark);
        number += format.decimals;
    }
    return prefix + u' ' + number + u' ' + suffix;
}

double JQUtils::findTheHighestValue(const Xml& rows)
{
    // The added 0 is the result for no rows and for rows that are all negative.
    return std::ranges::max(valuesOf(rows) << 0);
}

double JQUtils::findTheMinValue(const Xml& rows, double highest)
{
    // Without a lower value in the rows, the result is highest + 1.
    return std::ranges::min(valuesOf(rows) << highest + 1);
}

QString JQUtils::getWebFormatDate(const QString& date)
{
    const QStringList parts = date.split(u'-');
    // Counting on from 1 January carries days that a month doesn't have: 2023-02-30 becomes 2
    // March.
    const QDate day = QDate(toInteger(parts.value(0)), 1, 1).addMonths(toInteger(parts.value(1)) - 1).addDays(toInteger(parts.value(2)) - 1);
    if (parts.size() < 3 || !day.isValid())
        return {};
    const QDateTime start = day.startOfDay();
    const int offset = start.offsetFromUtc();
    const QString zone = (offset < 0 ? u"GMT-"_s : u"GMT+"_s) + QTime(0, 0).addSecs(std::abs(offset)).toString(u"hhmm"_s);
    return u"%1 %2 %3"_s.arg(QLocale::c().toString(start, u"ddd MMM d hh:mm:ss"_s), zone).arg(day.year());
}

} // namespace rillex::presentation
