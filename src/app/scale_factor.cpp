/*
 * Chooses the factor by the system first and by the screen's density last; the order counts,
 * because a large Android or Linux screen must be taken for a tablet before its density is looked
 * at.
 */
#include "app/scale_factor.h"

#include "runtime/display/device.h"

#include <cmath>

namespace rillex::app {

double scaleFactorFor(const Device& device)
{
    constexpr double designSize = 1024; // the long side of the screen that views are designed for
    const auto systemNames = [&device](const QString& word) { return device.system.contains(word, Qt::CaseInsensitive); };

    const int longSide = std::max(device.screen.width(), device.screen.height());
    const double inches = std::hypot(device.screen.width(), device.screen.height()) / device.dpi;
    const bool isTablet = inches > 6 && (systemNames(u"android"_s) || systemNames(u"linux"_s));

    if (systemNames(u"mac"_s) || systemNames(u"win"_s))
        return 1;
    if ((systemNames(u"ipad"_s) && longSide > 999) || isTablet)
        return longSide / designSize;
    if (systemNames(u"iphone"_s))
        return longSide > 480 ? 1.5 : 0.75;
    if (device.dpi <= 170)
        return 0.75;
    // At 200 dpi this is 1.2; at 320 dpi with a long side of 1280 it is 0.5 + 1.25 = 1.75.
    return device.dpi <= 255 ? 1.2 : 0.5 + longSide / designSize;
}

} // namespace rillex::app
