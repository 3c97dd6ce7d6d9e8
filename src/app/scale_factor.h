#pragma once

namespace rillex {
struct Device;
}

namespace rillex::app {

// By how much every design size is enlarged on a device.
double scaleFactorFor(const Device& device);

} // namespace rillex::app
