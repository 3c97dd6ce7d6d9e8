#pragma once

#include "runtime/display/shape.h"
#include "runtime/display/sprite.h"
#include "runtime/time/timer.h"
#include "viewer/controls/looks.h"

namespace rillex::viewer {

// A thin row of buttons and the slide's number at the foot of the stage. It shows while the pointer moves, or rests on it.
class ControlBar : public Sprite {
public:
    enum class Action { First, Back, On, Last, AutoPlay, FullScreen };

    ControlBar();

    // From left to right
    void addButton(Action action, const Callback<>& clicked);
    void addNumber();

    void setState(int number, int count, bool isAutoPlaying);
    void fitInto(QSizeF room);
    double heightIn(QSizeF room) const; // with its margins
    void wake();

private:
    double takeRoom(double width); // answers where it begins
    void fadeOut();

    double _width = 0;
    double _numberMiddle = 0;
    TextField* _number = nullptr;
    Shape* _autoPlaySign = nullptr;
    Timer _awake;
    bool _isUnderPointer = false;
};

} // namespace rillex::viewer
