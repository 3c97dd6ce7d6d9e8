/*
 * Draws a callout's box with an optional arrow towards its target, and slides box, value and label
 * in and out. updateProperties picks the arrow's place from a table by the two side names, and
 * resize then derives the content area and redraws. Each moving part keeps its own offset from its
 * resting place, which drawing and sliding both respect, so a redraw or a reversal midway doesn't
 * displace it. The end of the box's slide signals the end of an animation.
 */
#include "charts/parts/base_simple_callout.h"

#include "charts/model/chart_event_constants.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

// One row of the table in updateProperties, found by both names together. The second name is a
// height for an arrow at the left or right and a horizontal place for one at the top or bottom.
struct BaseSimpleCallout::ArrowPlace {
    QStringView pointerSide;
    QStringView calloutVPos;
    QPointF foot;     // below the tip on the box's outline, in parts of the box
    // From -0.5 to 0.5 the base is centred on the foot. At the left and right ends of a horizontal
    // edge just the inner half is used, so that the base doesn't reach past the box.
    double baseBegin; // along the edge from the foot, in parts of the arrow's width
    double baseEnd;
    // The corner that the arrow's base covers, drawn square so that no gap opens between them;
    // null leaves the corners as they are.
    double CornerRadii::* squared = nullptr;
};

namespace {

constexpr double textPartOfTime = 0.66;
// Together with the label's own time this makes 0.99 of the whole, so the label is in place before
// the box reports the end.
constexpr double labelDelayPartOfTime = 0.33;

// A content height of 50 gives 10, and one of 100 gives the full 20.
double slideDistance(double contentHeight)
{
    constexpr double longest = 20;
    return 0.3 * contentHeight >= longest ? longest : toInteger(0.2 * contentHeight);
}

// The side is where the callout stands, so for "top" the target is below, at a positive y. Another
// name gives a null point, which updateContentSize takes as having no place.
QPointF directionOfTarget(QStringView pointerSide)
{
    static constexpr std::pair<QStringView, QPointF> directions[] { { u"left", { -1, 0 } }, { u"right", { 1, 0 } }, { u"top", { 0, 1 } },
        { u"bottom", { 0, -1 } } };
    for (const auto& [side, direction] : directions) {
        if (side == pointerSide)
            return direction;
    }
    return {};
}

} // namespace

BaseSimpleCallout::BaseSimpleCallout()
{
    setName(u"BaseSimpleCallout"_s);
}

void BaseSimpleCallout::createChildren()
{
    _shape = addChildAt(make<Sprite>(), 0);
    // The flag may have been set before the shape existed, when setIdentityShape could only store
    // it.
    _shape->setVisible(_identityShape);
    _box.object = _shape.get();
}

void BaseSimpleCallout::setCornerRadius(double diameter)
{
    // Halved as a floating-point number, so a diameter of 15 keeps its radius of 7.5.
    _radii = CornerRadii::all(toInteger(diameter) / 2.0);
}

void BaseSimpleCallout::setIdentityShape(bool shows)
{
    _identityShape = shows;
    if (_shape)
        _shape->setVisible(shows);
}

void BaseSimpleCallout::arrow(bool shows, int width, int height)
{
    _arrow = shows;
    // Without an arrow its size is 0, so the content area needs no separate case.
    _arrowWidth = shows ? width : 0;
    _arrowHeight = shows ? height : 0;
}

void BaseSimpleCallout::updateProperties(const CalloutPlace& place)
{
    // Static, because _arrowPlace keeps pointing into the table after the call.
    static constexpr ArrowPlace places[] {
        { u"left", u"top", { 0, 0 }, -0.5, 0.5 },
        { u"left", u"middle", { 0, 0.5 }, -0.5, 0.5 },
        { u"left", u"bottom", { 0, 1 }, -0.5, 0.5 },
        { u"right", u"top", { 1, 0 }, -0.5, 0.5 },
        { u"right", u"middle", { 1, 0.5 }, -0.5, 0.5 },
        { u"right", u"bottom", { 1, 1 }, -0.5, 0.5 },
        { u"bottom", u"left", { 0, 0 }, 0, 0.5, &CornerRadii::topLeft },
        { u"bottom", u"center", { 0.5, 0 }, -0.5, 0.5 },
        { u"bottom", u"right", { 1, 0 }, -0.5, 0, &CornerRadii::topRight },
        { u"top", u"left", { 0, 1 }, 0, 0.5, &CornerRadii::bottomLeft },
        { u"top", u"center", { 0.5, 1 }, -0.5, 0.5 },
        { u"top", u"right", { 1, 1 }, -0.5, 0, &CornerRadii::bottomRight },
    };
    _place = place;
    for (const ArrowPlace& candidate : places) {
        if (candidate.pointerSide == place.pointerSide && candidate.calloutVPos == place.calloutVPos)
            _arrowPlace = &candidate;
    }
}

void BaseSimpleCallout::adopt(Slider& slider, DisplayObject* text)
{
    // Only a different text starts with an offset of zero; the same one may be in the middle of a
    // slide, and its offset is still needed to bring it back.
    if (slider.object != text)
        slider = { text };
    if (text && text->parent() != this)
        addChild(text);
}

// --- Drawing

void BaseSimpleCallout::resize()
{
    CustomSprite::resize();
    updateContentSize();
    drawBg();
}

void BaseSimpleCallout::updateContentSize()
{
    if (towardsTarget().isNull())
        return;
    // A callout below its target has the arrow on top, which pushes the content down: padding of 4
    // and an arrow of 8 begin it at 12.
    const int top = _padVertical + (_place.pointerSide == ChartConstants::positionBottom ? _arrowHeight : 0);
    _contentArea = QRectF(_padHorizantal, top, width() - 2 * _padHorizantal, height() - 2 * _padVertical);
}

void BaseSimpleCallout::drawBg()
{
    if (!_shape)
        return;
    Graphics& surface = _shape->graphics();
    surface.clear();
    surface.beginFill(_color);
    // A copy, so that squaring a corner for this arrow doesn't change the radii for the next
    // drawing.
    CornerRadii radii = _radii;
    if (_arrow && _arrowPlace) {
        drawArrow(surface);
        if (_arrowPlace->squared)
            radii.*_arrowPlace->squared = 0;
    }
    if (_shapeType == u"rectangel")
        surface.drawRect(0, 0, width(), height());
    else
        surface.drawRoundRect(0, 0, width(), height(), radii);
    surface.endFill();
}

// An arrow on top has room above the box.
void BaseSimpleCallout::drawArrow(Graphics& graphics)
{
    // For "bottom" and "center", a box of 100 by 40 and an arrow of 10 by 8, the base runs from 45
    // to 55 at y 0 and the tip is at (50, -8). Moving the shape down by 8 then brings the tip to
    // the callout's upper edge. A given target has that shift subtracted beforehand, so the tip
    // still meets it.
    const QPointF outward = directionOfTarget(_arrowPlace->pointerSide);
    const QPointF along(std::abs(outward.y()), std::abs(outward.x()));
    const QPointF foot(_arrowPlace->foot.x() * width(), _arrowPlace->foot.y() * height());
    const QPointF begin = foot + along * _arrowPlace->baseBegin * _arrowWidth;
    const QPointF room(0, outward.y() < 0 ? _arrowHeight : 0);
    const QPointF tip = _target ? *_target - room : foot + outward * _arrowHeight;
    const QPointF end = foot + along * _arrowPlace->baseEnd * _arrowWidth;
    graphics.moveTo(begin.x(), begin.y());
    graphics.lineTo(tip.x(), tip.y());
    graphics.lineTo(end.x(), end.y());
    placeShape(room);
}

// Adds the box's present offset, so that drawing during a slide doesn't throw it back.
void BaseSimpleCallout::placeShape(QPointF position)
{
    if (_shape)
        _shape->move(position.x() + _box.offset.x(), position.y() + _box.offset.y());
}

// --- Animation

QPointF BaseSimpleCallout::towardsTarget() const
{
    return directionOfTarget(_place.pointerSide);
}

void BaseSimpleCallout::hideAnimation(double seconds)
{
    const Callback<> ended = _endSignal.begin(*this, ChartEventConstants::EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE);
    // Without a content area there is no distance to slide, but the end is still signalled for
    // those who wait.
    if (!_contentArea)
        return ended();
    // The box moves towards the target and the texts away from it. For "top" and a content height
    // of 50, the box goes 10 down and the texts 10 up.
    const QPointF way = towardsTarget() * slideDistance(_contentArea->height());
    slide(_value, -way, 0, textPartOfTime * seconds);
    slide(_label, -way, 0, textPartOfTime * seconds);
    slide(_box, way, 0, seconds, 0, ended);
}

void BaseSimpleCallout::showAnimation(double seconds)
{
    const Callback<> ended = _endSignal.begin(*this, ChartEventConstants::EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE);
    slide(_value, {}, 1, textPartOfTime * seconds);
    slide(_label, {}, 1, textPartOfTime * seconds, labelDelayPartOfTime * seconds);
    slide(_box, {}, 1, seconds, 0, ended);
}

// It moves the part by steps, so that the part's owner may move it as well, and any order of hides and shows ends in its place.
void BaseSimpleCallout::slide(Slider& slider, QPointF offset, double alpha, double seconds, double delay, const Callback<>& ended)
{
    DisplayObject* object = slider.object.get();
    if (!object)
        return ended();
    const auto step = [&slider, object, from = slider.offset, offset, fromAlpha = object->alpha(), alpha](double part) {
        const QPointF now = from + (offset - from) * part;
        // Moves by the difference from the previous step only: on a way of 10, the parts 0.3 and
        // 0.5 move it by 3 and then by 2.
        const QPointF way = now - std::exchange(slider.offset, now);
        object->move(object->x() + way.x(), object->y() + way.y());
        object->setAlpha(std::lerp(fromAlpha, alpha, part));
    };
    stopTweens(object, u"slide"_s);
    // The callback runs on loss too, so whoever waits for the end is told even if the slide
    // doesn't finish.
    tweenSteps(object, u"slide"_s, seconds, { this, step }, { .delay = delay, .onComplete = ended, .onLost = ended });
}

} // namespace rillex::charts
