/*
 * Trims and replaces text, takes paths apart, words the server's times as "2 hrs ago" and looks
 * for mail addresses. Times are parsed by momentOf(), with calculateMonth() and calculateTime()
 * for the parts, and worded by relativeTo(). dateOfGMTTime() hands out the UTC fields as if they
 * were local, and formatDate() reads them back as UTC, so these two must be changed together.
 * Nothing here keeps state that changes between calls.
 */
#include "suite/model/string_utils.h"

#include "runtime/object/numbers.h"
#include "runtime/time/clock.h"

#include <QRegularExpression>

namespace rillex::suite {

const QStringList StringUtils::monthArray { u"January"_s, u"February"_s, u"March"_s, u"April"_s, u"May"_s, u"June"_s, u"July"_s, u"August"_s,
    u"September"_s, u"October"_s, u"November"_s, u"December"_s };

QString StringUtils::trim(const QString& text, const QString& character)
{
    return ltrim(rtrim(text, character), character);
}

QString StringUtils::ltrim(const QString& text, const QString& character)
{
    const auto start = std::find_if(text.cbegin(), text.cend(), [&](QChar c) { return character != c; });
    // When the whole text consists of the character, start is its end and the result is empty.
    return text.sliced(start - text.cbegin());
}

QString StringUtils::rtrim(const QString& text, const QString& character)
{
    // The search runs backwards, so the distance from crbegin() is the number of characters to
    // chop.
    const auto end = std::find_if(text.crbegin(), text.crend(), [&](QChar c) { return character != c; });
    return text.chopped(end - text.crbegin());
}

QString StringUtils::shrinkSequencesOf(const QString& text, const QString& character)
{
    QString result = text;
    // Both tests are needed: without the second, other doubled characters would shrink too, such
    // as the "l" in "all".
    const auto isRepeated = [&](QChar a, QChar b) { return a == b && character == a; };
    result.truncate(std::unique(result.begin(), result.end(), isRepeated) - result.begin());
    return result;
}

QString StringUtils::replace(const QString& text, const QString& searched, const QString& replacement)
{
    // Qt would insert the replacement around each character if the searched text were empty.
    return searched.isEmpty() ? text : QString(text).replace(searched, replacement);
}

QString StringUtils::replaceAll(const QString& text, const QString& searched, const QString& replacement)
{
    // A replacement that contains the searched text would bring it back each time, so a single
    // pass has to do.
    if (searched.isEmpty() || replacement.contains(searched))
        return replace(text, searched, replacement);

    // With a shorter replacement this comes to an end by itself. With any other nobody can tell beforehand: it may insert
    // so many characters.
    const bool ends = replacement.size() < searched.size();
    // Counts down the characters inserted by a replacement that is not shorter. Once it is used
    // up, the work is dropped and the original text gets a single pass.
    qsizetype insertable = 1'000'000;
    QString done;
    QString ahead = text; // backwards: its end comes next
    std::reverse(ahead.begin(), ahead.end());
    while (!ahead.isEmpty()) {
        done += ahead.back();
        ahead.chop(1);
        if (!done.endsWith(searched))
            continue;
        insertable -= replacement.size();
        if (!ends && insertable < 0)
            return replace(text, searched, replacement);
        done.chop(searched.size());
        // The replacement goes back in front of what is still to be read, so it can complete an
        // occurrence with the end of done. Removing "ab" from "aabb" leaves "a" in done after the
        // first hit; the last "b" then makes another "ab", and the result is empty.
        std::copy(replacement.crbegin(), replacement.crend(), std::back_inserter(ahead));
    }
    return done;
}

QString StringUtils::getFileName(const QString& path)
{
    // "./docs/plan.txt" gives "plan.txt" here and "docs" in getFolderName(). A name without "/"
    // comes back whole from both.
    return remove(path, u"./"_s).section(u'/', -1);
}

QString StringUtils::getFolderName(const QString& path)
{
    return remove(path, u"./"_s).section(u'/', 0, 0);
}

// The moment that a time of the server means.
static std::optional<QDateTime> momentOf(const QString& time)
{
    // The year can't start with 0, since QDate has no year 0. The last group is optional; without
    // it the hour is taken as it stands.
    static const QRegularExpression form(uR"(^([^-\s,/]+)[-\s,/]+(\d{1,4})[-\s,/]+([1-9]\d{0,3})\s+(\d{1,4})[:\s/]+(\d{1,4})(?:[:\s/]+(\w+))?)"_s);
    const QRegularExpressionMatch parts = form.match(time);
    if (!parts.hasMatch())
        return std::nullopt;
    const auto number = [&parts](int part) { return toInteger(parts.capturedView(part)); };
    const int hour = StringUtils::calculateTime(parts.captured(6).toUpper(), number(4));
    // Whatever is out of range carries over into the next unit.
    const QDate day = QDate(number(3), 1, 1).addMonths(StringUtils::calculateMonth(parts.captured(1))).addDays(number(2) - 1);
    // "January 5, 2017 09:07 PM" has hour 21, so 75600 + 420 = 76020 seconds are added to the
    // start of that day. "February 31, 2017" counts 30 days on from February 1 and becomes March
    // 3.
    return QDateTime(day, QTime(0, 0), Qt::UTC).addSecs(hour * 3600 + number(5) * 60);
}

static QString relativeTo(const QDateTime& moment)
{
    static const struct {
        double below; // seconds
        double unit;
        QString one;
        QString many;
    } units[] {
        { 60, 1, u"second"_s, u"seconds"_s },
        { 3600, 60, u"min"_s, u"mins"_s },
        { 86400, 3600, u"hr"_s, u"hrs"_s },
        { std::numeric_limits<double>::infinity(), 86400, u"day"_s, u"days"_s },
    };
    const double past = double(moment.msecsTo(Clock::today())) / 1000;
    const double seconds = std::abs(past);
    if (seconds < 10)
        return u"Now"_s;
    // The unit is chosen before rounding: 7000 seconds are 1.94 hours and give "2 hrs ago", but
    // 3590 seconds are still below an hour and give "60 mins ago". A future moment gets no "ago".
    const auto unit = std::find_if(std::begin(units), std::end(units), [seconds](const auto& each) { return seconds < each.below; });
    const double count = roundHalfUp(seconds / unit->unit);
    return toText(count) + u' ' + (count > 1 ? unit->many : unit->one) + (past > 0 ? u" ago"_s : QString());
}

QString StringUtils::formatGMTTime(const QString& time)
{
    const auto moment = momentOf(time);
    return moment ? relativeTo(*moment) : QString();
}

std::optional<QDateTime> StringUtils::dateOfGMTTime(const QString& time)
{
    const auto moment = momentOf(time);
    return moment ? std::optional(QDateTime(moment->date(), moment->time())) : std::nullopt;
}

QString StringUtils::formatDate(const QDateTime& date)
{
    return relativeTo(QDateTime(date.date(), date.time(), Qt::UTC));
}

int StringUtils::calculateMonth(const QString& name)
{
    // The first month that contains the name wins, with upper and lower case told apart: "Ma" is
    // March, 2, and "May" is 4. An empty name is contained in January and gives 0.
    const auto month = std::find_if(monthArray.cbegin(), monthArray.cend(), [&name](const QString& each) { return each.contains(name); });
    return int(month - monthArray.cbegin());
}

int StringUtils::calculateTime(const QString& marker, int hour)
{
    // 12 AM is 0, 12 PM stays 12 and 9 PM is 21. The marker has to be in capitals, which
    // momentOf() sees to.
    if (marker == u"AM"_s)
        return hour == 12 ? 0 : hour;
    return marker == u"PM"_s && hour != 12 ? hour + 12 : hour;
}

bool StringUtils::validateEmailReg(const QString& text)
{
    // Nothing is read twice: the part behind the "@" can't hold another one, and does not give back what it took.
    static const QRegularExpression address(uR"([\w?*.\-]@[\w?*\-]++\.(?:[a-zA-Z?]{2}|\*))"_s);
    // The pattern is not tied to the start or end, so text around an address does not matter.
    // Wildcards count as characters of an address: "*@*.*" passes.
    return address.match(text).hasMatch();
}

} // namespace rillex::suite
