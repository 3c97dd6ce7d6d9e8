/*
 * Reads typed text as a date or time and returns its serial together with a mask that describes
 * how it was written. parseDate lowers the case and settles the order, then a DateReader cuts the
 * text at separators and offers each word to its fields in turn. Fields and mask grow together;
 * when all words are taken, isOtherwiseMeant turns down fractions, lists and ranges, and
 * isComplete checks the calendar and settles the mask. A reader keeps its state, so each attempt
 * needs a new one.
 */
#include "grid/format/date_parser.h"

#include "grid/format/date_mask.h"
#include "grid/format/excel_type_converter.h"
#include "grid/format/value_tests.h"
#include "runtime/time/clock.h"

#include <QRegularExpression>

namespace rillex::grid {

namespace {

// Reads one text word by word. Each word goes to the first field that takes it, and the mask grows with what was taken.
class DateReader {
public:
    explicit DateReader(DateOrder order) : _order(order) {}
    std::optional<ParsedDate> read(const QString& text);

private:
    bool readWords(const QString& text);
    bool takeDateWord(const QString& word);
    bool takeTimeWord(const QString& word);
    bool takeMonth(const QString& word);
    bool takeMonthName(const QString& word);
    bool takeDay(const QString& word);
    bool takeYear(const QString& word);
    bool takeWeekDay(const QString& word);
    bool takeHalfOfDay(const QString& word);
    bool takeHour(const QString& word);
    bool takeMinute(const QString& word);
    bool takeSecond(const QString& word);

    bool isComplete();
    bool isOtherwiseMeant() const;
    QDate date() const;
    QTime time() const;

    const DateOrder _order;
    std::optional<int> _day;
    std::optional<int> _month;
    std::optional<int> _year;
    std::optional<int> _hour;
    std::optional<int> _minute;
    std::optional<int> _second;
    bool _hasWeekDay = false;
    bool _isMonthNamed = false;
    bool _isLastWord = false;
    // What was taken, with its separators; the later checks read the form of the text from it.
    QString _mask;
};

} // namespace

DateOrder orderOf(const QString& mask)
{
    const qsizetype day = mask.indexOf(u'D');
    return day >= 0 && day < mask.indexOf(u'M') ? DateOrder::DayFirst : DateOrder::MonthFirst;
}

bool ParsedDate::isTime() const
{
    // Minutes are N in these masks, so an M is a month here.
    return std::none_of(mask.begin(), mask.end(), [](QChar c) { return u"DMY"_s.contains(c); });
}

bool ParsedDate::isWhole() const
{
    // A day may be missing: it is then the first of the month, which doesn't depend on today.
    return mask.contains(u'Y') && mask.contains(u'M');
}

static bool isSeparator(QChar c)
{
    return u"-/,: "_s.contains(c);
}

static bool isAllowed(QChar c)
{
    // These letters cover the English month and weekday names, am and pm; k, q, x and z are in
    // none of them.
    return isSeparator(c) || isDigit(c) || u"abcdefghijlmnoprstuvwy"_s.contains(c);
}

static int numberOf(const QString& word) // -1 for anything but digits
{
    const bool isNumber = !word.isEmpty() && std::all_of(word.begin(), word.end(), isDigit);
    return isNumber && word.size() <= 9 ? word.toInt() : -1;
}

static bool isHalfOfDay(const QString& word)
{
    return word == u"am" || word == u"pm";
}

std::optional<ParsedDate> DateReader::read(const QString& text)
{
    const bool hasWords = !text.isEmpty() && !isSeparator(text.back()) && std::all_of(text.begin(), text.end(), isAllowed) && readWords(text);
    // Asked before isComplete, which may rewrite the mask: "3/14" is "M/DD" here but "D-MMM"
    // afterwards, and would then look day first. isOtherwiseMeant needs the mask as written too,
    // so it also comes earlier.
    const bool isSwapped = _order == DateOrder::MonthFirst && !_isMonthNamed && orderOf(_mask) == DateOrder::DayFirst;
    if (!hasWords || isOtherwiseMeant() || !isComplete())
        return std::nullopt;
    return ParsedDate { _mask, ExcelTypeConverter::dateToExcelDate(text, _mask, date(), time()), isSwapped };
}

bool DateReader::readWords(const QString& text)
{
    const auto names = [&](const QString& half) { return text.indexOf(half) > 0; };
    // In "10 am" no colon marks the hour, so am or pm anywhere but at the start makes each word a
    // time word.
    const bool isTimeOnly = !text.contains(u':') && (names(u"am"_s) || names(u"pm"_s));

    for (qsizetype start = 0; start < text.size();) {
        qsizetype end = start;
        while (end < text.size() && !isSeparator(text.at(end)))
            ++end;
        const QChar before = start > 0 ? text.at(start - 1) : QChar();
        const QChar after = end < text.size() ? text.at(end) : QChar();

        const QString word = text.mid(start, end - start);
        _isLastWord = after.isNull();
        // With a colon in the text, a word is time only beside it; the "pm" of "10:30 pm" isn't,
        // which is why takeDateWord accepts it as well.
        const bool isTime = isTimeOnly || before == u':' || after == u':';
        if (word.isEmpty() || !(isTime ? takeTimeWord(word) : takeDateWord(word)))
            return false;

        if (!after.isNull())
            _mask += after;
        start = end + 1;
        // The space of ", " would otherwise make an empty word, which is refused; only the comma
        // gets into the mask.
        while (after == u',' && start < text.size() && text.at(start) == u' ')
            ++start;
    }
    return true;
}

bool DateReader::takeDateWord(const QString& word)
{
    // After a year the month comes next in either order: "2013/3/4" is 4 March.
    const bool isDayFirst = _order == DateOrder::DayFirst && !_year;
    // The sequence decides: month first, "3/4/2013" is 4 March, but the 14 of "14/3/2013" is no
    // month and falls to takeDay.
    return (isDayFirst && takeDay(word)) || takeMonth(word) || takeDay(word) || takeYear(word) || takeWeekDay(word) || takeHalfOfDay(word);
}

bool DateReader::takeTimeWord(const QString& word)
{
    return takeHour(word) || takeMinute(word) || takeSecond(word) || takeHalfOfDay(word);
}

bool DateReader::takeMonth(const QString& word)
{
    const int number = numberOf(word);
    if (number < 0)
        return takeMonthName(word);
    if (_month || number < 1 || number > 12 || word.size() > 2)
        return false;
    _month = number;
    _mask += word.size() == 2 ? u"MM"_s : u"M"_s;
    return true;
}

bool DateReader::takeMonthName(const QString& word)
{
    const qsizetype full = monthNames().indexOf(word);
    const qsizetype month = full >= 0 ? full : shortMonthNames().indexOf(word);
    if (month < 0 || _isMonthNamed || (_month && _day))
        return false;

    if (_month) { // "5 mar": what looked like a month was the day
        _day = _month;
        _mask = *_day > 9 ? u"DD-MMM"_s : u"D-MMM"_s;
    } else {
        _mask += full >= 0 ? u"MMMM"_s : u"MMM"_s;
    }
    _month = int(month) + 1;
    _isMonthNamed = true;
    return true;
}

bool DateReader::takeDay(const QString& word)
{
    const int number = numberOf(word);
    // This is 28 or 29: 365 - 337 = 28, so in such a year "feb 29" is February 2029. In "feb 29
    // 2028" the number isn't the last word and stays a day.
    const int lastOfFebruary = Clock::today().date().daysInYear() - 337; // the days of the other months
    const bool isYearOfFebruary = _mask == u"MMM " && _month == 2 && number > lastOfFebruary && _isLastWord; // "Feb 30" is February 2030
    if (_day || number < 1 || number > 31 || word.size() > 2 || isYearOfFebruary)
        return false;
    _day = number;
    _mask += word.size() == 2 ? u"DD"_s : u"D"_s;
    return true;
}

bool DateReader::takeYear(const QString& word)
{
    const int number = numberOf(word);
    // A short number can't open a date as a year, except "00"; four digits count from 1000.
    const bool isYear = word == u"00" || (word.size() == 4 ? number > 999 : number > 0 && word.size() <= 2 && !_mask.isEmpty());
    if (_year || !isYear)
        return false;
    _year = number;
    _mask += word.size() == 4 ? u"YYYY"_s : u"YY"_s;
    return true;
}

bool DateReader::takeWeekDay(const QString& word)
{
    const bool isFull = weekDayNames().contains(word);
    if (_hasWeekDay || !(isFull || shortWeekDayNames().contains(word)))
        return false;
    _hasWeekDay = true;
    _mask += isFull ? u"EEEE"_s : u"EEE"_s;
    return true;
}

bool DateReader::takeHalfOfDay(const QString& word)
{
    if (_mask.isEmpty() || !isHalfOfDay(word))
        return false;
    _mask += u'A';
    return true;
}

bool DateReader::takeHour(const QString& word)
{
    const int number = numberOf(word);
    if (_hour || number < 0 || number > 24)
        return false;
    _hour = number;
    // Hours up to 12 get L, even without am or pm; 24 is allowed, and time() turns it into 0.
    _mask += number > 12 ? u'H' : u'L';
    return true;
}

bool DateReader::takeMinute(const QString& word)
{
    const int number = numberOf(word);
    if (_minute || number >= 60)
        return false;
    if (number < 0) { // "10 am" has no minutes, but is a time all the same
        // Both isOtherwiseMeant and dateToExcelDate look for a colon in the mask; the word itself
        // is left to takeHalfOfDay.
        _mask += _mask.isEmpty() ? QString() : u":NN"_s;
        return false;
    }
    _minute = number;
    _mask += u"NN"_s;
    return true;
}

bool DateReader::takeSecond(const QString& word)
{
    const int number = numberOf(word);
    if (_second || number < 0 || number >= 60)
        return false;
    _second = number;
    _mask += word.size() == 2 ? u"SS"_s : u"S"_s;
    return true;
}

static int fullYear(int year)
{
    if (year > 99)
        return year;
    // 30 gives 2030 and 31 gives 1931.
    return year + (year <= 30 ? 2000 : 1900);
}

// "2026/27", "1,2,3", "12 34" and "1 1/2", "Oct 12-14", "9:00-12" and "10-12 am"
bool DateReader::isOtherwiseMeant() const
{
    // Both patterns match two-digit years only, so "oct 12-2014" and "3 14 2013" stay dates.
    static const QRegularExpression range(u"D[-/]YY(?!Y)"_s);
    static const QRegularExpression spaced(u"[MD] .*\\bYY\\b"_s);
    if (_day && _year && !_month)
        return true;
    if (_mask.contains(u',') && !_isMonthNamed && !_hasWeekDay)
        return true;
    if (!_isMonthNamed && spaced.match(_mask).hasMatch())
        return true;
    if (_isMonthNamed && _mask.contains(u' ') && range.match(_mask).hasMatch())
        return true;
    return _mask.contains(u"NN-"_s) || (_hour && !_mask.contains(u':'));
}

// Whether the fields make a date. The mask gets the form in which such dates are shown.
bool DateReader::isComplete()
{
    static const QStringList tooLittle { u"EEEE"_s, u"EEE"_s, u"MMM"_s, u"MMMM"_s, u"M D"_s, u"MM DD"_s, u"D M"_s, u"DD MM"_s, u"EEE MM"_s,
        u"EEE M"_s, u"EEEE MM"_s, u"EEEE M"_s, u"M EEE"_s, u"MM EEE"_s };
    static const QHash<QString, QString> shownAs { { u"MM/D"_s, u"D-MMM"_s }, { u"MM/DD"_s, u"D-MMM"_s }, { u"M/D"_s, u"D-MMM"_s },
        { u"M/DD"_s, u"D-MMM"_s }, { u"MM-D"_s, u"D-MMM"_s }, { u"MM-DD"_s, u"D-MMM"_s }, { u"M-D"_s, u"D-MMM"_s }, { u"M-DD"_s, u"D-MMM"_s },
        { u"MM/YY"_s, u"MMM-YY"_s }, { u"M/YY"_s, u"MMM-YY"_s }, { u"D-MMM/YYYY"_s, u"D-MMM-YYYY"_s } };

    // Done before date() is asked, so that the day is checked in the full year: "29-feb-00" is a
    // day of 2000.
    if (_year)
        _year = fullYear(*_year);
    // Without a year, a comma in the mask refuses the text, as in "march, 14".
    if (_year ? *_year < 1000 : _mask.contains(u','))
        return false;
    if (_day && !date().isValid())
        return false;
    if (tooLittle.contains(_mask.trimmed()))
        return false;
    // Month and day in numbers are shown with a named month, "3/14" by "D-MMM"; masks that aren't
    // in the table stay as they are.
    _mask = shownAs.value(_mask, _mask);
    return true;
}

QDate DateReader::date() const
{
    const QDate today = Clock::today().date();
    return QDate(_year.value_or(today.year()), _month.value_or(today.month()), _day.value_or(1));
}

QTime DateReader::time() const
{
    // am and pm aren't applied here; dateToExcelDate takes them from the text.
    return QTime(_hour.value_or(0) % 24, _minute.value_or(0), _second.value_or(0));
}

std::optional<ParsedDate> DateParser::parseDate(const QString& text, DateOrder order)
{
    static const QRegularExpression dotted(uR"(^(\d\d?)\. ?(\d\d?)\. ?(\d{4}|\d\d)(?= |$))"_s);
    QString plain = text.trimmed().toLower();
    if (plain.contains(u'.')) {
        if (!dotted.match(plain).hasMatch())
            return std::nullopt;
        // A dot is no separator to the reader, so it works on slashes and the mask gets its dots
        // back afterwards.
        auto date = DateReader(DateOrder::DayFirst).read(plain.replace(dotted, u"\\1/\\2/\\3"_s));
        if (date)
            date->mask.replace(u'/', u'.');
        return date;
    }
    const auto date = DateReader(order).read(plain);
    // Day first, "3/14/2013" finds no month in 14 and fails at 2013; the second reader, month
    // first, takes it.
    return date || order == DateOrder::MonthFirst ? date : DateReader(DateOrder::MonthFirst).read(plain);
}

} // namespace rillex::grid
