#pragma once

#include "runtime/time/motion.h"

#include <QPointF>

namespace rillex::custom {

// Lets a position glide on after a finger has let go of it. It slows down until it rests; where it would pass an end, it
// runs a little over that end and settles back onto it.
//
//     _throw->target = this;
//     _throw->y = { u"scrollY"_s, velocity, scrollY(), 0, maxScrollY() };
//     if (_throw->setup())
//         _throw->play();
class ThrowEffect : public Motion {
public:
    struct Direction {
        QString propertyName; // of the target; empty where it doesn't move in this direction
        // Pixels per millisecond. The content follows the finger: a positive velocity lowers the position.
        double startingVelocity = 0;
        double startingPosition = 0;
        double minPosition = 0;
        double maxPosition = 0;
    };
    Direction x;
    Direction y;
    double decelerationFactor = notANumber; // what a millisecond leaves of the speed
    // Where it is set, it can move the places at which the throw comes to rest.
    using Filter = std::function<double(double position, const QString& propertyName)>;
    Filter finalPositionFilterFunction;

    bool setup(); // false when there is nothing to animate
    QPointF finalPosition() const { return _finalPosition; } // of the last setup; 0 where nothing moves

private:
    int calculateThrowEffectTime() const;

    QPointF _finalPosition;
};

} // namespace rillex::custom
