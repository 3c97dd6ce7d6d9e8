/*
 * Draws an element's picture, or a snapshot of its artwork, between a tilted quadrilateral and its
 * plain box, and animates the way between them. showDistortion() sets up what is drawn and starts
 * on the tilted surface. Reveal and hide move _unfolded between 0 and 1 tick by tick, and
 * drawDistorted() blends the corners accordingly. One timer serves both the delay and the ticks,
 * so stopping it ends either.
 */
#include "diagrams/elements/draw_distort_shape.h"

#include "diagrams/data/items.h"
#include "diagrams/elements/distortion.h"

namespace rillex::diagrams {

static constexpr double tickMilliseconds = 20;

static const std::array<QString, 4> cornerAttributes { u"startLeft"_s, u"startRight"_s, u"endRight"_s, u"endLeft"_s };

static int ticksOf(double duration)
{
    constexpr double mostTicks = 3000;
    // 500 ms make 25 ticks. A duration of zero or less falls back to 100 ticks, which is two
    // seconds.
    return duration > 0 ? int(std::clamp(roundHalfUp(duration / tickMilliseconds), 1.0, mostTicks)) : 100;
}

DrawDistortShape::DrawDistortShape() : _mcObject(make<FadeGroup>()) {}

DrawDistortShape::~DrawDistortShape() = default;

bool DrawDistortShape::isDistorted() const
{
    return std::none_of(
        cornerAttributes.cbegin(), cornerAttributes.cend(), [this](const QString& corner) { return data().attribute(corner).isEmpty(); });
}

DisplayObject* DrawDistortShape::snapshot() const
{
    return _snapshot;
}

void DrawDistortShape::showDistortion(DisplayObject* content)
{
    if (!isDistorted())
        return;
    _unfolded = 0;
    if (!_imageSprite) {
        removeChild(_snapshot);
        _snapshot = addChild(make<DistortObject>(content ? content : _mcObject.get(), QSizeF(width(), height())));
    }
    drawDistorted();
}

Quad DrawDistortShape::tiltedCorners() const
{
    const QPointF origin(data().number(PROP_X), data().number(PROP_Y));
    Quad corners;
    // A corner is stored as a rectangle of which the top left point counts; subtracting the item's
    // place turns it into the element's own coordinates. An unreadable corner counts as (0, 0)
    // before that.
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] = rectangleOf(data().attribute(cornerAttributes[i])).value_or(QRectF()).topLeft() - origin;
    return corners;
}

void DrawDistortShape::drawDistorted()
{
    const Quad tilted = tiltedCorners();
    Quad corners { QPointF(), QPointF(width(), 0), QPointF(width(), height()), QPointF(0, height()) };
    // A corner tilted to (20, 10) whose box corner is (0, 0) is at (15, 7.5) when a quarter is
    // unfolded.
    for (size_t i = 0; i < corners.size(); ++i)
        corners[i] = tilted[i] + (corners[i] - tilted[i]) * _unfolded;

    if (_imageSprite && !distortedBmpd.isNull()) {
        const DistortImage distorter { { data().number(PROP_W, width()), data().number(PROP_H, height()) }, 3, 3 };
        _imageSprite->graphics().clear();
        distorter.setTransform(_imageSprite->graphics(), distortedBmpd, distortedBmpd.width() / width(), corners);
    } else if (_snapshot) {
        _snapshot->setTransform(corners);
    }
}

// --- The reveal

void DrawDistortShape::showImageAnimation(double delay, double duration)
{
    _duration = duration;
    _unfolded = 0;
    _revealStep = 1.0 / ticksOf(duration);
    startTravel(delay, _revealStep);
}

void DrawDistortShape::hideImageAnimation(double delay, double duration)
{
    // _unfolded is not reset, so hiding starts from wherever the reveal has got to.
    _duration = duration;
    startTravel(delay, -_revealStep);
}

void DrawDistortShape::hideImageAnimationAfterDelay()
{
    hideImageAnimation(0, _duration);
}

void DrawDistortShape::finishImageAnimation()
{
    _travel.stop();
    if (_ticksLeft > 0)
        travel(_ticksLeft);
}

void DrawDistortShape::startTravel(double delay, double step)
{
    _step = step;
    // Set before the delay, so that finishImageAnimation() also works while it is still waiting.
    _ticksLeft = ticksOf(_duration);
    const Callback<> tick(this, [this] {
        travel(1);
        if (_ticksLeft == 0)
            dispatch(EVENT_END_IMAGE_ANIMATION);
    });
    const Callback<> begin(this, [this, tick] { _travel.start(tickMilliseconds, tick, _ticksLeft); });
    if (delay > 0)
        _travel.start(delay, begin);
    else
        begin();
}

void DrawDistortShape::travel(int ticks)
{
    _ticksLeft -= ticks;
    _unfolded = std::clamp(_unfolded + ticks * _step, 0.0, 1.0);
    // The ticks count down for flat elements too, so that the end is still told.
    if (isDistorted())
        drawDistorted();
}

} // namespace rillex::diagrams
