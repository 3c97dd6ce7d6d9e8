/*
 * Filters samples by their time and adds up their levels, walking each list by index and leaving
 * it unchanged.
 */
#include "app/screens/usage_samples.h"

namespace rillex::app {

QDateTime sampleTime(const Value& sample)
{
    return QDateTime::fromString(sample[u"lastpingedon"_s].toText(), u"yyyy-M-d H:m:s"_s);
}

Ref<List> samplesBetween(const Value& samples, const QDateTime& from, const QDateTime& to)
{
    const auto found = make<List>();
    for (qsizetype i = 0; i < samples.size(); ++i) {
        const QDateTime time = sampleTime(samples.at(i));
        // Both ends are excluded, and a sample whose time can't be parsed is dropped.
        if (time.isValid() && from < time && time < to)
            found->append(samples.at(i));
    }
    return found;
}

int totalUsage(const Value& samples)
{
    double total = 0;
    for (qsizetype i = 0; i < samples.size(); ++i)
        total += samples.at(i)[u"currentlevel"_s].toNumber();
    return toInteger(total);
}

} // namespace rillex::app
