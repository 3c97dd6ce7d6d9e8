/*
 * Writes a date and time by a mask and supplies the lower-case English names that words are looked
 * up in. formatDate walks through the mask by runs of equal letters; field() turns a run into
 * text, and isMinutes first decides whether an M means minutes, from the field before and the one
 * after. Names come from the C locale, so the user's language changes nothing.
 */
#include "grid/format/date_mask.h"

#include <QLocale>

namespace rillex::grid {

using Names = QString (QLocale::*)(int, QLocale::FormatType) const;

static QStringList lowerCaseNames(int count, Names names, QLocale::FormatType format)
{
    QStringList result;
    for (int number = 1; number <= count; ++number)
        result.append((QLocale::c().*names)(number, format).toLower());
    return result;
}

const QStringList& monthNames()
{
    static const QStringList names = lowerCaseNames(12, &QLocale::monthName, QLocale::LongFormat);
    return names;
}

const QStringList& shortMonthNames()
{
    static const QStringList names = lowerCaseNames(12, &QLocale::monthName, QLocale::ShortFormat);
    return names;
}

const QStringList& weekDayNames()
{
    static const QStringList names = lowerCaseNames(7, &QLocale::dayName, QLocale::LongFormat);
    return names;
}

const QStringList& shortWeekDayNames()
{
    static const QStringList names = lowerCaseNames(7, &QLocale::dayName, QLocale::ShortFormat);
    return names;
}

static QString number(int value, qsizetype digits)
{
    // Padding never cuts: 5 gives "5" by "D" and "05" by "DD", while 12 by "D" stays "12".
    return QString::number(value).rightJustified(std::min(digits, qsizetype(2)), u'0');
}

static QLocale::FormatType nameFormat(qsizetype letters)
{
    return letters > 3 ? QLocale::LongFormat : QLocale::ShortFormat;
}

// What a run of one letter shows; nothing when the letter stands for itself.
static std::optional<QString> field(QChar letter, qsizetype count, const QDateTime& moment)
{
    const QDate date = moment.date();
    const int hour = moment.time().hour();
    switch (letter.unicode()) {
    case 'Y':
        // One or two letters give two digits, so 1905 is "05"; three or more give the whole year.
        return count > 2 ? QString::number(date.year()).rightJustified(4, u'0') : number(date.year() % 100, 2);
    case 'M':
        return count > 2 ? QLocale::c().monthName(date.month(), nameFormat(count)) : number(date.month(), count);
    case 'D':
        return number(date.day(), count);
    case 'E':
        return QLocale::c().dayName(date.dayOfWeek(), nameFormat(count));
    case 'J':
        return number(hour, count);
    case 'H':
        // H and L have no zero: midnight is 24 by H and 12 by L.
        return number(hour == 0 ? 24 : hour, count);
    case 'K':
        return number(hour % 12, count);
    case 'L':
        return number(hour % 12 == 0 ? 12 : hour % 12, count);
    case 'N':
        return number(moment.time().minute(), count);
    case 'S':
        return number(moment.time().second(), count);
    case 'A':
        return hour < 12 ? u"AM"_s : u"PM"_s;
    default:
        return std::nullopt;
    }
}

static bool isField(QChar letter)
{
    return u"YMDEJHKLNSA"_s.contains(letter);
}

// "H:MM" and "MM:SS" mean minutes, as spreadsheets write them.
static bool isMinutes(QStringView run, QChar fieldBefore, QStringView rest)
{
    // The next field is found past separators: in "MM:SS" it is S, so minutes; in "MM/YYYY" it is
    // Y, so a month. Longer runs of M are names in any place.
    const auto next = std::find_if(rest.begin(), rest.end(), isField);
    const bool isBesideTime = u"JHKL"_s.contains(fieldBefore) || (next != rest.end() && *next == u'S');
    return run.front() == u'M' && run.size() <= 2 && isBesideTime;
}

QString formatDate(const QDateTime& date, const QString& mask)
{
    if (!date.isValid())
        return {};

    QString result;
    QChar fieldBefore;
    for (qsizetype start = 0; start < mask.size();) {
        const QChar letter = mask.at(start);
        qsizetype end = start + 1;
        while (end < mask.size() && mask.at(end) == letter)
            ++end;
        const QStringView run = QStringView(mask).sliced(start, end - start);
        const QChar meant = isMinutes(run, fieldBefore, QStringView(mask).sliced(end)) ? u'N' : letter;
        // A character without a field, such as a separator, is copied with its whole run.
        result += field(meant, run.size(), date).value_or(run.toString());
        // Separators don't count as the field before; otherwise the colon in "J:MM" would hide the
        // hour and MM would show the month.
        if (isField(letter))
            fieldBefore = letter;
        start = end;
    }
    return result;
}

} // namespace rillex::grid
