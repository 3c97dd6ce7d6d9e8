/*
 * Describes the machine: its system as text, its screen in pixels and its density. ofThisMachine()
 * asks Qt anew at each call, and without a primary screen answers the defaults of Device.
 * Separately, one static Device backs current(); setCurrent() replaces its value, so references
 * from current() see the new one.
 */
#include "runtime/display/device.h"

#include <QGuiApplication>
#include <QScreen>
#include <QStyleHints>
#include <QSysInfo>

namespace rillex {

// The application tells devices apart by words in this text: "linux", "android", "iphone", "ipad", "mac", "win".
static QString systemText(const QScreen& screen)
{
    const QString name = QSysInfo::prettyProductName();
    if (QSysInfo::productType() == u"ios") {
        constexpr int narrowestTablet = 700; // points
        const bool isTablet = std::min(screen.size().width(), screen.size().height()) >= narrowestTablet;
        // isIOS() looks at the start of the text, so the word for the device goes to its end.
        return name + (isTablet ? u" iPad"_s : u" iPhone"_s);
    }
    if (QSysInfo::kernelType() == u"linux" && !name.contains(u"linux"_s, Qt::CaseInsensitive))
        return u"Linux "_s + name;
    return name;
}

Device Device::ofThisMachine()
{
    const QScreen* screen = QGuiApplication::primaryScreen();
    if (!screen)
        return {};
    Device device;
    device.system = systemText(*screen);
    const double ratio = screen->devicePixelRatio();
    if (QGuiApplication::styleHints()->showIsFullScreen() || QGuiApplication::styleHints()->showIsMaximized()) {
        device.screen = (QSizeF(screen->size()) * ratio).toSize();
        if (const double dpi = screen->physicalDotsPerInch() * ratio; std::isfinite(dpi) && dpi > 0)
            device.dpi = dpi;
    } else {
        // With 1280x720 points available and a ratio of 2, the default 1024x768 is cut to
        // 1024x720, which makes 2048x1440 pixels at 320 dpi.
        device.screen = (QSizeF(device.screen.boundedTo(screen->availableSize())) * ratio).toSize();
        device.dpi *= ratio;
    }
    return device;
}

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
