/*
 * Builds an identifier from a hash over the clock, the device's properties, a random number and a
 * running count.
 */
#include "custom/model/guid.h"

#include "runtime/display/device.h"
#include "runtime/object/numbers.h"
#include "runtime/object/random.h"
#include "runtime/storage/crypto.h"

#include <QDateTime>

namespace rillex::custom {

QString GUID::create()
{
    // Grows with each call, so two seeds taken in the same millisecond still differ.
    static double counter = 0;
    const Device& device = Device::current();
    const QString seed = toText(double(QDateTime::currentMSecsSinceEpoch()))
        + u"%1 %2x%3 %4"_s.arg(device.system).arg(device.screen.width()).arg(device.screen.height()).arg(device.dpi)
        + toText(randomNumber() * std::numeric_limits<double>::max()) + toText(counter++);
    return u"_QTMR_"_s + sha1(seed).left(26);
}

} // namespace rillex::custom
