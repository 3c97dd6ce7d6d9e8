/*
 * Reads the times of usage samples and picks or adds up samples. wallClock parses the text once
 * for both sampleTime, which makes a moment of it, and samplesBetween, which compares date and
 * time as plain values.
 */
#include "app/screens/usage/usage_samples.h"

#include <cstdio>
#include <optional>

namespace rillex::app {

// What a clock on the wall shows. A community's meters have tens of thousands of samples, and comparing moments would
// look up the time zone for each.
using WallClock = std::pair<QDate, QTime>;

static std::optional<WallClock> wallClock(const Value& sample)
{
    const QByteArray text = sample[u"lastpingedon"_s].toText().toLatin1();
    int year, month, day, hour, minute, second;
    int end = 0;
    // %n stores how many characters were read and doesn't count as a field, so six is a full
    // match.
    if (std::sscanf(text, "%d-%d-%d %d:%d:%d%n", &year, &month, &day, &hour, &minute, &second, &end) != 6)
        return {};
    double fraction = 0; // of the second, which some databases write
    if (end != text.size()) {
        bool isNumber = false;
        fraction = text.sliced(end).toDouble(&isNumber);
        // What follows the seconds must be a fraction with its point: ".5" gives 500 milliseconds,
        // while " 7" is a number too but is refused.
        if (!isNumber || text.at(end) != '.')
            return {};
    }
    const WallClock clock { QDate(year, month, day), QTime(hour, minute, second, toInteger(fraction * 1000)) };
    return clock.first.isValid() && clock.second.isValid() ? std::optional(clock) : std::nullopt;
}

QDateTime sampleTime(const Value& sample)
{
    const auto clock = wallClock(sample);
    return clock ? QDateTime(clock->first, clock->second, Qt::UTC) : QDateTime();
}

Ref<List> samplesBetween(const Value& samples, const QDateTime& from, const QDateTime& to)
{
    const WallClock first { from.date(), from.time() };
    const WallClock last { to.date(), to.time() };
    const auto found = make<List>();
    for (qsizetype i = 0; i < samples.size(); ++i) {
        const Value sample = samples.at(i);
        const auto clock = wallClock(sample);
        // Dates are compared first, then times. Both ends are left out: from 09:00:00 on, a sample
        // of 09:00:00 is skipped and one of 09:00:01 is kept.
        if (clock && first < *clock && *clock < last)
            found->append(sample);
    }
    return found;
}

double totalUsage(const Value& samples)
{
    Total total;
    for (qsizetype i = 0; i < samples.size(); ++i) {
        const Value level = samples.at(i)[u"currentlevel"_s];
        if (!level.isNone())
            total += level.toNumber();
    }
    // Only the sum is cut to whole litres: 1.6 and 2.6 give 4, not 3. A sum that isn't finite
    // counts as 0.
    return std::isfinite(total.value()) ? std::trunc(total.value()) : 0;
}

} // namespace rillex::app
