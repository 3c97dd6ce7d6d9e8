/*
 * Moves, scales, turns and fades a display object along keys read from XML. play() starts a tween
 * whose steps ask keyAt() for the state at a frame and pass it to show(), which applies it
 * relative to the object's place at rest. That place lives in records shared by all players, so
 * that a motion can follow or replace another without taking a shifted position for the real one.
 */
#include "runtime/display/motion_player.h"

#include "runtime/time/beats.h"
#include "runtime/time/tween.h"

#include <unordered_map>

namespace rillex {

namespace {

constexpr double mostFrames = 3600 * Beats::perSecond;

using Place = std::array<double, 5>;
enum { X, Y, ScaleX, ScaleY, Rotation };

// What motions remember of an object that they have moved.
struct Moved {
    // Tells a living object from a new one that was created at the address of a dead one.
    Weak<DisplayObject> object;
    Place rest {};
    Place shown {};
    Weak<MotionPlayer> player {};
};

Place placeOf(const DisplayObject& object)
{
    return { object.x(), object.y(), object.scaleX(), object.scaleY(), object.rotation() };
}

// With whatever somebody else has changed since as a part of its rest.
Moved& recordOf(DisplayObject& object)
{
    static std::unordered_map<const DisplayObject*, Moved> records;
    const Place now = placeOf(object);
    // Dead records are removed before the insertion, since one under the same address would block
    // it.
    if (const auto found = records.find(&object); found == records.end() || !found->second.object) {
        std::erase_if(records, [](const auto& entry) { return !entry.second.object; });
        records.insert({ &object, { &object, now, now } });
    }
    Moved& moved = records.at(&object);
    for (size_t i = 0; i < now.size(); ++i) {
        // Shown is what a motion set last, so a difference comes from elsewhere. With x at rest
        // 100 and shown at 124, an outside change to 200 makes 200 the new rest; an untouched 124
        // leaves it at 100.
        if (now[i] != moved.shown[i])
            moved.rest[i] = moved.shown[i] = now[i];
    }
    return moved;
}

QPointF turned(QPointF point, const Place& place)
{
    // Where a point of the object lies relative to its origin in the parent. QTransform applies
    // the call made last first: scale, then turn.
    return QTransform().rotate(place[Rotation]).scale(place[ScaleX], place[ScaleY]).map(point);
}

} // namespace

MotionPlayer::MotionPlayer(const Xml& motion, DisplayObject* target)
    : _target(target), _frames(std::clamp(motion.number(u"duration"_s), 0.0, mostFrames))
{
    for (const Xml& key : motion.elements(u"Keyframe"_s)) {
        const auto number = [&](const QString& name, double missing = 0) {
            const double value = key.number(name, missing);
            return std::isfinite(value) ? value : missing;
        };
        // The common scale only stands in for a missing axis: scale 0.8 with scaleY 1 gives 0.8
        // and 1.
        const double scale = number(u"scale"_s, 1);
        _keys.append({ .frame = number(u"index"_s),
            .offset = { number(u"x"_s), number(u"y"_s) },
            .scaleX = number(u"scaleX"_s, scale),
            .scaleY = number(u"scaleY"_s, scale),
            .rotation = number(u"rotation"_s),
            .alpha = number(u"alpha"_s, 1),
            .ease = ease::named(key.attribute(u"ease"_s)) });
    }
    // Keys on the same frame keep the document's order, which makes a jump from the first to the
    // last of them.
    std::stable_sort(_keys.begin(), _keys.end(), [](const Key& one, const Key& other) { return one.frame < other.frame; });
}

void MotionPlayer::play(const Callback<>& ended)
{
    if (DisplayObject* target = _target.get()) {
        if (MotionPlayer* former = std::exchange(recordOf(*target).player, this).get())
            former->stop();
        _middle = target->bounds().center();
    }
    const Ref<MotionPlayer> self = this; // the tween holds it
    show(keyAt(0));
    // The end shows the last key even if it lies beyond the duration.
    const Callback<double> step = [self](double part) { self->show(part < 1 ? self->keyAt(part * self->_frames) : self->keyAt(mostFrames)); };
    tweenSteps(this, u"play"_s, _frames / Beats::perSecond, step, { .ease = ease::linear, .onComplete = ended });
}

bool MotionPlayer::isPlaying() const
{
    return isTweening(this);
}

void MotionPlayer::stop()
{
    stopTweens(this);
}

void MotionPlayer::finish()
{
    // Stopping the tween may release the last reference to this player, and show() still needs it.
    const Ref<MotionPlayer> alive = this;
    if (!isPlaying())
        return;
    stop();
    show(keyAt(mostFrames));
}

void MotionPlayer::reset()
{
    const Ref<MotionPlayer> alive = this;
    stop();
    show({});
}

MotionPlayer::Key MotionPlayer::keyAt(double frame) const
{
    if (_keys.isEmpty())
        return {};
    const auto next = std::find_if(_keys.cbegin(), _keys.cend(), [frame](const Key& key) { return key.frame > frame; });
    if (next == _keys.cbegin())
        return *next;
    const Key& from = *std::prev(next);
    if (next == _keys.cend())
        return from;
    // The divisor is above zero, as next lies after the frame and from does not. Halfway between y
    // 24 and y 0, an even ease gives 12.
    const double part = from.ease((frame - from.frame) / (next->frame - from.frame));
    return { .offset = from.offset + (next->offset - from.offset) * part,
        .scaleX = std::lerp(from.scaleX, next->scaleX, part),
        .scaleY = std::lerp(from.scaleY, next->scaleY, part),
        .rotation = std::lerp(from.rotation, next->rotation, part),
        .alpha = std::lerp(from.alpha, next->alpha, part) };
}

void MotionPlayer::show(const Key& key)
{
    DisplayObject* target = _target.get();
    if (!target)
        return;
    Moved& moved = recordOf(*target);
    const Place& rest = moved.rest;
    const Place place { rest[X], rest[Y], rest[ScaleX] * key.scaleX, rest[ScaleY] * key.scaleY, rest[Rotation] + key.rotation };
    // Moves the origin so that the middle stays put: with the middle at (50, 50), a scale of 0.8
    // brings it to (40, 40), so the origin moves by (10, 10).
    const QPointF shift = key.offset + (turned(_middle, rest) - turned(_middle, place));
    target->setScaleX(place[ScaleX]);
    target->setScaleY(place[ScaleY]);
    target->setRotation(place[Rotation]);
    target->move(rest[X] + shift.x(), rest[Y] + shift.y());
    // An ease may overshoot its range. Alpha has no rest: the key's value replaces whatever the
    // object had.
    target->setAlpha(std::clamp(key.alpha, 0.0, 1.0));
    // Read back rather than taken from the computed values, so that a setter's adjustment is not
    // mistaken for an outside change.
    moved.shown = placeOf(*target);
}

} // namespace rillex
