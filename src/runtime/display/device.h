#pragma once

#include <QSize>
#include <QString>

namespace rillex {

// What the application is told about the machine it runs on.
struct Device {
    QString system = u"Linux"_s; // the operating system's description
    QSize screen { 1024, 768 };  // pixels
    double dpi = 160;

    // Lengths that fingers know, given as they are at 160 dots per inch.
    double pixels(double length) const { return length * dpi / 160; }

    bool isIOS() const { return system.startsWith(u"ios"_s, Qt::CaseInsensitive); }

    // As the window system tells. Where windows do not fill the screen, the window is the device's screen.
    static Device ofThisMachine();

    static const Device& current();
    static void setCurrent(const Device& device);
};

} // namespace rillex
