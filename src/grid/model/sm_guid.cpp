/*
 * Makes identifiers by hashing the clock in milliseconds, a random number and a running counter,
 * so that calls within one millisecond still hash different input.
 */
#include "grid/model/sm_guid.h"

#include "runtime/object/random.h"
#include "runtime/storage/crypto.h"

#include <QDateTime>

namespace rillex::grid {

QString SMGUID::create()
{
    static quint64 counter = 0;
    const std::array seed { double(QDateTime::currentMSecsSinceEpoch()), randomNumber(), double(++counter) };
    const QString text = QLatin1StringView(reinterpret_cast<const char*>(seed.data()), sizeof seed);
    return u"sguid_"_s + sha1(text).left(26);
}

} // namespace rillex::grid
