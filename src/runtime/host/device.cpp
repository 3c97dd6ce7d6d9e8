/*
 * Holds the one current Device; setCurrent assigns into it, so references from current() stay
 * valid.
 */
#include "runtime/host/device.h"

namespace rillex {

static Device& currentDevice()
{
    static Device device;
    return device;
}

const Device& Device::current()
{
    return currentDevice();
}

void Device::setCurrent(const Device& device)
{
    currentDevice() = device;
}

} // namespace rillex
