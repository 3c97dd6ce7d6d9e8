#pragma once

#include "runtime/object/value.h"

#include <optional>

namespace rillex::app {

// What a tank holds, in litres as it was registered. The numbers are free of binary noise, so that cutting them loses no digit.
struct TankCapacity {
    double max = 0;
    double current = 0; // below 0 or above the most where the reading lies outside the tank
    std::optional<double> percentage {}; // of a device that has a height and a volume
    bool isMeasured = true; // else nobody knows what it holds: there is no reading, or no size

    int percent() const { return toInteger(percentage.value_or(0)); }
};

// From a sensor's reading to litres: the sensor hangs above the water and measures down to it, so 0 is a full tank.
class DeviceMeasuringUtils {
public:
    static TankCapacity getTankCapacity(const Value& dimensions, int level); // { height, volume }
    static TankCapacity getTankCapacity(const Value& device); // a record of the service
};

} // namespace rillex::app
