#pragma once

#include <QRect>

namespace rillex {

// What an application can do with its window, where it has one.
class DesktopWindow {
public:
    virtual ~DesktopWindow() = default;

    virtual void minimize() = 0;
    virtual void maximize() = 0;
    virtual void restore(const QRect& place) = 0;
    virtual QSize screenSize() const = 0;
    virtual void followPointer() = 0; // until its button is released
    virtual void quit() = 0;          // closes it, and ends the application

    inline static DesktopWindow* current = nullptr; // none on a phone, or without a display
};

} // namespace rillex
