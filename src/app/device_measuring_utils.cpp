/*
 * Turns the distance between sensor and water into litres and percent; a record of the service is
 * unpacked first, with its size read from the JSON text in "DIM".
 */
#include "app/device_measuring_utils.h"

#include "runtime/object/json.h"

namespace rillex::app {

TankCapacity DeviceMeasuringUtils::getTankCapacity(const Value& dimensions, int level)
{
    const double height = dimensions[u"height"_s].toNumber();
    const double volume = dimensions[u"volume"_s].toNumber();
    if (!std::isfinite(height) || !std::isfinite(volume) || height == 0 || volume == 0)
        return {};
    // With height 200, volume 1000 and level 50 the part is 0.75, so 750 litres and 75 percent;
    // level 250 gives -0.25.
    const double part = (height - level) / height;
    return { volume, withoutNoise(part * volume), withoutNoise(part * 100) };
}

TankCapacity DeviceMeasuringUtils::getTankCapacity(const Value& device)
{
    const Value dimensions = parseJson(device[u"DIM"_s].toText()).value_or(Value());
    const Value level = device[u"currentlevel"_s];
    TankCapacity tank = getTankCapacity(dimensions, level.toInteger());
    const bool hasSize = !dimensions[u"height"_s].isNone() && !dimensions[u"volume"_s].isNone();
    tank.isMeasured = hasSize && !level.toText().trimmed().isEmpty() && std::isfinite(level.toNumber());
    return tank;
}

} // namespace rillex::app
