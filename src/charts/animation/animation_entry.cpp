/*
 * Reads an animation from XML and puts a display object where that animation begins. read() finds
 * the kind and direction by the type's name and gives missing numbers their defaults.
 * applyStartState() then notes the object's present state as the end of the tween before changing
 * it, so the object must already be in its final place, and a second call would take the start
 * state for the end.
 */
#include "charts/animation/animation_entry.h"

#include "runtime/display/clip.h"

namespace rillex::charts {

namespace {

using Kind = AnimationEntry::Kind;

struct Movement {
    QStringView name;
    Kind kind;
    QPointF origin {};
};

// An origin points to where the part starts, against the direction in the name: moveLtoR has { -1,
// 0 }, so with a movePix of 30 a part at x 100 starts at 70 and runs back to 100.
constexpr Movement movements[] {
    { u"", Kind::Default },
    { u"default", Kind::Default },
    { u"moveLtoR", Kind::Move, { -1, 0 } },
    { u"moveRtoL", Kind::Move, { 1, 0 } },
    { u"moveTtoB", Kind::Move, { 0, -1 } },
    { u"moveBtoT", Kind::Move, { 0, 1 } },
    { u"moveAlongLtoR", Kind::MoveAlong, { -1, 0 } },
    { u"moveAlongRtoL", Kind::MoveAlong, { 1, 0 } },
    { u"moveAlongTtoB", Kind::MoveAlong, { 0, -1 } },
    { u"moveAlongBtoT", Kind::MoveAlong, { 0, 1 } },
    { u"zoomIn", Kind::ZoomIn },
    { u"zoomOut", Kind::ZoomOut },
};

Movement movementNamed(const QString& name)
{
    for (const Movement& movement : movements) {
        if (movement.name == name)
            return movement;
    }
    // Any name outside the table, "fadeIn" among them, is a fade; an empty one is found above as
    // Default.
    return { {}, Kind::Fade };
}

// What is no finite number counts as absent.
std::optional<double> numberOf(const Xml& entry, const QString& attribute)
{
    const double number = entry.number(attribute, notANumber);
    return std::isfinite(number) ? std::optional(number) : std::nullopt;
}

void zoom(DisplayObject& target, TweenParameters& parameters, double scale, double direction, bool shifts)
{
    parameters.setEnd(u"scaleX"_s, target.scaleX());
    parameters.setEnd(u"scaleY"_s, target.scaleY());
    if (shifts) {
        parameters.setEnd(u"x"_s, target.x());
        parameters.setEnd(u"y"_s, target.y());
        // Half of the lost size is added to the position, which keeps the centre still. From scale
        // 1, a part 80 wide at x 100 with a scale of 0.5 and direction 1 moves by 80 * 0.25 to 120
        // and spans 120 to 160. Direction -1 puts it at 80 instead.
        const double part = direction * (1 - scale) / 2;
        target.move(target.x() + target.width() * part, target.y() + target.height() * part);
    }
    // Comes last, because the shift above needs the width and height from before the scaling.
    target.setScale(scale);
}

} // namespace

std::optional<AnimationEntry> AnimationEntry::main(const Xml& definition, const QString& node)
{
    return read(definition.child(node).child(u"animation"_s));
}

std::optional<AnimationEntry> AnimationEntry::pre(const Xml& definition, const QString& node)
{
    return read(definition.child(node).child(u"preAnimation"_s));
}

std::optional<AnimationEntry> AnimationEntry::read(const Xml& entry)
{
    if (!entry)
        return {};
    AnimationEntry result;
    result.animationType = entry.attribute(u"animationType"_s);
    const Movement movement = movementNamed(result.animationType);
    result.kind = movement.kind;
    result.origin = movement.origin;
    result.ease = ease::named(entry.attribute(u"ease"_s));
    result.duration = std::max(0.0, numberOf(entry, u"duration"_s).value_or(0));
    // Stays empty when absent, so that a caller can tell no delay from a delay of 0.
    result.delay = numberOf(entry, u"delay"_s);
    result.indivitualDelay = numberOf(entry, u"indivitualDelay"_s).value_or(0);
    result.alpha = numberOf(entry, u"alpha"_s);
    result.movePix = numberOf(entry, u"movePix"_s).value_or(0);
    result.scale = numberOf(entry, u"scale"_s).value_or(0);
    result.minPercentage = numberOf(entry, u"minPercentage"_s).value_or(result.minPercentage);
    result.numCounter = entry.flag(u"numCounter"_s);
    return result;
}

void AnimationEntry::applyStartState(DisplayObject& target, TweenParameters& parameters, const Context& context) const
{
    parameters.setEnd(u"alpha"_s, target.alpha());
    // Without an alpha the part starts invisible, whatever its kind, so moves and zooms fade in as
    // well.
    target.setAlpha(alpha.value_or(0));

    const double sign = context.isInverse ? -1 : 1;
    switch (kind) {
    case Kind::Move:
        return shift(target, parameters, sign * movePix);
    case Kind::MoveAlong:
        shift(target, parameters, sign * context.travel);
        // Replaces only the start; shift() has already noted the end. With y 40 and a travel of
        // 100, the part starts at 100 rather than at 140, and still ends at 40.
        if (context.isReverseChart && origin.y() > 0)
            target.setY(sign * context.travel);
        return;
    case Kind::ZoomIn:
    case Kind::ZoomOut:
        return zoom(target, parameters, scale, kind == Kind::ZoomIn ? 1 : -1, context.shiftsClips || !as<Clip>(&target));
    case Kind::Default:
    case Kind::Fade:
        return;
    }
}

void AnimationEntry::shift(DisplayObject& target, TweenParameters& parameters, double distance) const
{
    // Moves along one axis only, x before y. An origin of 0, 0 takes the second branch, which
    // notes y and leaves the part in place.
    if (origin.x() != 0) {
        parameters.setEnd(u"x"_s, target.x());
        target.setX(target.x() + origin.x() * distance);
    } else {
        parameters.setEnd(u"y"_s, target.y());
        target.setY(target.y() + origin.y() * distance);
    }
}

} // namespace rillex::charts
