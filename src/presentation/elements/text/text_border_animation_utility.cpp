/*
 * Lets one border stroke enter. It puts the stroke into a starting state chosen by its animation
 * type, then tweens it to the place in its record at full size and opacity. Strokes of the
 * internal type play their own clip instead. Both ways end in complete(), whose event makes the
 * border go on to its next stroke.
 */
#include "presentation/elements/text/text_border_animation_utility.h"

#include "presentation/elements/text/text_border_sprite.h"
#include "presentation/model/jq_events_constants.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

namespace {

constexpr double moveDistance = 20;

// Where a stroke comes from.
struct Start {
    double x;
    double y;
    // The defaults equal the end state, so a type names only what it changes.
    double alpha = 1;
    double scaleX = 1;
    double scaleY = 1;
};

Start startOf(const TextBorderSprite& stroke, double groupWidth)
{
    const double x = stroke.data().xPos;
    const double y = stroke.data().yPos;
    // With y at 100 and a height of 4, moveBottom comes down from 80, and growTop starts at 104
    // and rises while it grows, so its lower edge stays put.
    const QHash<QString, Start> starts {
        { u"moveBottom"_s, { .x = x, .y = y - moveDistance, .alpha = 0 } },
        { u"moveTop"_s, { .x = x, .y = y + moveDistance, .alpha = 0 } },
        { u"moveRight"_s, { .x = 0, .y = y, .alpha = 0 } },
        { u"moveLeft"_s, { .x = groupWidth, .y = y, .alpha = 0 } },
        { u"growBottom"_s, { .x = x, .y = y, .scaleY = 0 } },
        { u"growTop"_s, { .x = x, .y = y + stroke.height(), .scaleY = 0 } },
        { u"growRight"_s, { .x = x, .y = y, .scaleX = 0 } },
        { u"growLeft"_s, { .x = x + stroke.width(), .y = y, .scaleX = 0 } },
    };
    // An unknown type starts where it ends, in full view.
    return starts.value(stroke.data().animationType, { .x = x, .y = y });
}

Ease easeOf(const QString& name)
{
    if (name.isEmpty())
        return {};
    const Ease known = ease::find(name);
    return known ? known : ease::slowMotion(0.5, 0.8);
}

} // namespace

void TextBorderAnimationUtility::animate(TextBorderSprite& stroke, double groupWidth, bool animated)
{
    const TextBorderVO& record = stroke.data();
    // This delay is in milliseconds, so 0.5 becomes 500; the tween below takes seconds.
    if (record.animationType == u"internal")
        return _delay.start(record.animationDelay * 1000, { &stroke, [this, &stroke] { playClip(stroke); } });

    // Read before the scale changes, because the growing types need the stroke's full width and
    // height.
    const Start start = startOf(stroke, groupWidth);
    stroke.move(start.x, start.y);
    stroke.setAlpha(start.alpha);
    stroke.setScaleX(start.scaleX);
    stroke.setScaleY(start.scaleY);
    // Without animation the duration is 0, but the delay still holds.
    tween(&stroke, animated ? record.animationDuration : 0,
        { { u"alpha"_s, 1 }, { u"scaleX"_s, 1 }, { u"scaleY"_s, 1 }, { u"x"_s, record.xPos }, { u"y"_s, record.yPos } },
        { .delay = record.animationDelay,
            .ease = easeOf(record.easer),
            .onStart = { this, [this] { dispatch(JQEventsConstants::EVENT_ANIMATION_START); } },
            .onComplete = { this, &TextBorderAnimationUtility::complete } });
}

void TextBorderAnimationUtility::playClip(TextBorderSprite& stroke)
{
    // The border hid its strokes before playing, and no tween brings this one back.
    stroke.setAlpha(1);
    Clip* clip = stroke.clip();
    // With no clip to wait for, it completes at once, so the strokes after it still get their
    // turn.
    if (!clip)
        return complete();
    clip->goToAndStop(2);
    clip->playTo(clip->totalFrames(), { .onArrival = { this, &TextBorderAnimationUtility::complete } });
}

void TextBorderAnimationUtility::complete()
{
    dispatch(Event::Complete);
}

} // namespace rillex::presentation
