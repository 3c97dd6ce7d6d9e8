/*
 * Turns the velocity of a release into keyframes, one path for each direction that can move.
 * setup() works out one throw time for both directions and lets a ThrowPath lay each path: a
 * settle when there is no velocity, an overshoot when the content is already outside and still
 * leaving, otherwise a glide. A glide that would pass an end stops its curve there and may go on
 * into an overshoot. The velocity has the sign of the finger, so a positive one lowers the
 * position throughout.
 */
#include "custom/view/scroller/throw_effect.h"

#include "runtime/object/numbers.h"

namespace rillex::custom {

// Milliseconds
static constexpr double THROW_OVERSHOOT_TIME = 200;
static constexpr double THROW_SETTLE_TIME = 600;

// Also ties speed to distance: a power ease-out starts with exponent * way / time, so the way is
// velocity * time / exponent.
static constexpr double THROW_CURVE_EXPONENT = 3;
static constexpr double OVERSHOOT_CURVE_EXPONENT = 2;
static constexpr double settleEaseIn = 0.25;
static constexpr double endSpeed = 0.01; // pixels per millisecond: the throw is spent
// The end of the curve is too slow to watch: a throw that meets no end takes only this part of it.
static constexpr double watchedPart = 0.62;

// The beginning of a power ease-out, stretched so that it covers the whole way.
static Ease partialExponentialCurve(double exponent, double part)
{
    // Divided by what the curve has reached at part, the value is 1 at the end of the time. With
    // exponent 3 and part 0.5 that is 1 - 0.125 = 0.875.
    const double reached = 1 - std::pow(1 - part, exponent);
    return [=](double time) { return (1 - std::pow(1 - time * part, exponent)) / reached; };
}

namespace {

// Lays the keyframes of one direction, one after another.
class ThrowPath {
public:
    ThrowPath(const ThrowEffect::Direction& direction, const ThrowEffect::Filter& filter) : _direction(direction), _filter(filter) {}

    MotionPath make(int throwTime);

private:
    // An end itself counts as inside. nearestEnd() is only meaningful for a position outside: it
    // answers the maximum for one within the range.
    bool isOutside(double position) const { return position < _direction.minPosition || position > _direction.maxPosition; }
    double nearestEnd(double position) const { return position < _direction.minPosition ? _direction.minPosition : _direction.maxPosition; }
    double filtered(double position) const { return _filter ? _filter(position, _direction.propertyName) : position; }
    bool leadsOutward() const;

    void addKeyframe(double milliseconds, double value, const Ease& ease);
    void settle();
    void glide(int throwTime);
    void overshoot(double position, double velocity);

    // Must stand before _keyframes, whose first entry reads it. Both references are borrowed from
    // the ThrowEffect, so a path must not outlive the setup() that makes it.
    const ThrowEffect::Direction& _direction;
    const ThrowEffect::Filter& _filter;
    QList<Keyframe> _keyframes { { .time = 0, .value = _direction.startingPosition } };
};

MotionPath ThrowPath::make(int throwTime)
{
    if (_direction.startingVelocity == 0)
        settle();
    else if (leadsOutward())
        overshoot(_direction.startingPosition, _direction.startingVelocity);
    else
        glide(throwTime);
    // The start alone moves nothing; an empty list lets setup() drop this direction.
    return { _direction.propertyName, _keyframes.size() > 1 ? _keyframes : QList<Keyframe>() };
}

bool ThrowPath::leadsOutward() const
{
    const auto& [property, velocity, position, minimum, maximum] = _direction;
    return (position < minimum && velocity > 0) || (position > maximum && velocity < 0);
}

void ThrowPath::addKeyframe(double milliseconds, double value, const Ease& ease)
{
    // The time is given as a length and added to the last keyframe, so the order of the calls is
    // the order of the motion.
    _keyframes.append({ _keyframes.last().time + milliseconds, value, ease });
}

void ThrowPath::settle()
{
    const double start = _direction.startingPosition;
    // The filter is asked even when the start is within the range, so it can still move content
    // that was let go at rest.
    const double rest = filtered(isOutside(start) ? nearestEnd(start) : start);
    if (rest != start)
        addKeyframe(THROW_SETTLE_TIME, rest, ease::powerOut(THROW_CURVE_EXPONENT));
}

void ThrowPath::glide(int throwTime)
{
    const double start = _direction.startingPosition;
    double velocity = _direction.startingVelocity;
    double time = throwTime;
    if (isOutside(start)) { // it comes back at least as fast as a settle
        // The speed with which a settle would start. At -60 with a minimum of 0 it is -60 / 600 *
        // 3 = -0.3; a slower return takes this speed and 600 ms, and -60 + 0.3 / 3 * 600 lands on
        // 0.
        const double settling = (start - nearestEnd(start)) / THROW_SETTLE_TIME * THROW_CURVE_EXPONENT;
        if (std::abs(velocity) < std::abs(settling)) {
            velocity = settling;
            time = THROW_SETTLE_TIME;
        }
    }
    // From 1000, with a velocity of 1 and 2300 ms, the way is 767 pixels and the destination 233.
    // The watched part then takes 1426 ms.
    const double destination = roundHalfUp(start - velocity / THROW_CURVE_EXPONENT * time);
    if (!isOutside(destination)) {
        addKeyframe(watchedPart * time, filtered(destination), partialExponentialCurve(THROW_CURVE_EXPONENT, watchedPart));
        return;
    }

    // The curve would go on beyond the end, with the speed that it has there.
    const double end = nearestEnd(destination);
    // Solves the curve for the moment at which it meets the end. If the end lies 700 pixels into a
    // way of 800, the cube root of 1/8 is 0.5, so half the time is used.
    const double part = 1 - std::cbrt(1 - (end - start) / (destination - start));
    addKeyframe(part * time, end, partialExponentialCurve(THROW_CURVE_EXPONENT, part));
    const double outward = destination < end ? -1 : 1;
    // A destination no more than one pixel beyond the end gives no positive speed, and the throw
    // stops at the end.
    const double speed = THROW_CURVE_EXPONENT * (1 - part) * (1 - part) * (std::abs(destination - end) - 1) / time;
    if (speed > 0)
        overshoot(end + outward, -outward * speed);
}

void ThrowPath::overshoot(double position, double velocity)
{
    // The quadratic ease-out starts with 2 * way / time, hence the half. From -20 with a velocity
    // of 0.5 it runs out to -70, then settles on the minimum.
    addKeyframe(THROW_OVERSHOOT_TIME, roundHalfUp(position - velocity / 2 * THROW_OVERSHOOT_TIME), ease::powerOut(OVERSHOOT_CURVE_EXPONENT));
    addKeyframe(THROW_SETTLE_TIME, filtered(nearestEnd(position)), ease::sine(settleEaseIn));
}

} // namespace

bool ThrowEffect::setup()
{
    ease = ease::powerOut(THROW_CURVE_EXPONENT);
    // An effect is used for many throws, so what the last setup left is cleared first. The
    // duration becomes that of the longer path.
    duration = 0;
    paths.clear();
    const int throwTime = calculateThrowEffectTime();
    const auto finalPositionOf = [&](const Direction& direction) {
        const MotionPath path = direction.propertyName.isEmpty() ? MotionPath() : ThrowPath(direction, finalPositionFilterFunction).make(throwTime);
        if (path.keyframes.isEmpty())
            return 0.0;
        paths += path;
        duration = std::max(duration, path.keyframes.last().time);
        return path.keyframes.last().value;
    };
    _finalPosition.setX(finalPositionOf(x));
    _finalPosition.setY(finalPositionOf(y));
    return !paths.isEmpty();
}

// How long the faster direction takes until it is spent, whether it is animated or not.
int ThrowEffect::calculateThrowEffectTime() const
{
    // Solves velocity * factor^t = endSpeed for t: a velocity of 1 and a factor of 0.998 give 2300
    // ms. A velocity below endSpeed gives a negative time, which the maximum lifts to 0. The
    // factor has no usable default and must be set between 0 and 1 before setup().
    const auto time
        = [this](double velocity) { return velocity == 0 ? 0 : toInteger(std::log(endSpeed / std::abs(velocity)) / std::log(decelerationFactor)); };
    return std::max({ 0, time(x.startingVelocity), time(y.startingVelocity) });
}

} // namespace rillex::custom
