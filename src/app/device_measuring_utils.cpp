#include "app/device_measuring_utils.h"

#include "runtime/object/json.h"

namespace rillex::app {

TankCapacity DeviceMeasuringUtils::getTankCapacity(const Value& dimensions, int level)
{
    const double height = dimensions[u"height"_s].toNumber();
    const double volume = dimensions[u"volume"_s].toNumber();
    if (!std::isfinite(height) || !std::isfinite(volume) || height == 0 || volume == 0)
        return {};
    const double current = (height - level) / height * volume;
    return { volume, current, current / volume * 100 };
}

TankCapacity DeviceMeasuringUtils::getTankCapacity(const Value& device)
{
    const auto dimensions = parseJson(device[u"DIM"_s].toText());
    return getTankCapacity(dimensions.value_or(Value()), device[u"currentlevel"_s].toInteger());
}

} // namespace rillex::app
