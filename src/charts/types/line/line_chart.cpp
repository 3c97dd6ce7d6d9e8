/*
 * Draws the straight segment between a row's point and the next, as far as an animated part from 0
 * to 1 has come, and carries the header along on its tip. Two virtual methods supply the segment
 * and the stroke, so the dashed kind replaces just these and shares the animation.
 */
#include "charts/types/line/line_chart.h"

#include "charts/animation/tween_parameters.h"

namespace rillex::charts {

void LineSeriesItemTavro::drawChartItem()
{
    if (!spChartItem)
        return;
    spChartItem->graphics().clear();
    // A part of 0 must stop here: further down the header would be moved to this row and made
    // visible, though the row is still hidden.
    if (!isValidValue() || !isValidNextValue() || isLastSeries || _numPointInterpolateValue == 0)
        return;
    const QLineF whole = drawnSegment();
    const QPointF tip = whole.pointAt(_numPointInterpolateValue);
    drawPiece(spChartItem->graphics(), { whole.p1(), tip });

    if (DisplayObject* head = header()) {
        ptAnimPos = getTopLayerPosition(tip);
        head->move(ptAnimPos.x(), ptAnimPos.y());
        // The whole segment gives the angle, so the head keeps its direction however short the
        // piece is.
        head->setRotation(ChartsUtil::getAngleFromTwoPoints(whole.p1(), whole.p2()));
        head->setAlpha(1);
    }
}

void LineSeriesItemTavro::drawPiece(Graphics& graphics, const QLineF& piece) const
{
    graphics.setLine({ .width = double(intLineThickness),
        .paint = SolidPaint { _color },
        .pixelSnapping = true,
        .scaling = LineStyle::Scaling::Horizontal,
        .caps = LineStyle::Caps::Square });
    graphics.moveTo(piece.x1(), piece.y1());
    graphics.lineTo(piece.x2(), piece.y2());
}

void LineSeriesItemTavro::putInto(State state)
{
    const double part = state == State::Hidden ? 0 : 1;
    setNumPointInterpolateValue(part);
    // With a header the row's own dot is left alone.
    if (DisplayObject* mark = header() ? header() : mcDotArrow.get())
        mark->setAlpha(part);
}

void LineSeriesItemTavro::enter(double seconds, const TweenParameters& parameters)
{
    if (DisplayObject* head = header(); head && isFirstSeries && isLastSeries) // there is no segment to bring it
        head->setAlpha(1);
    if (Clip* dot = mcPointObject()) {
        dot->setAlpha(1);
        if (unitOfTime() > 0)
            playUpArrowAnim();
    }
    awaitCallout();
    showValueCallout(0.4 * seconds);
    tween(this, seconds, { { u"numPointInterpolateValue"_s, 1 } }, awaited({ .delay = parameters.delay, .ease = parameters.ease }));
}

QLineF DashLineSeriesItemTavro::drawnSegment() const
{
    const QLineF whole = segment();
    // A width of 200 gives a gap of 20 pixels, which on a segment 250 long is 0.08, so the line
    // runs from 0.08 to 0.92. A width of 100 is raised to 15 pixels.
    const double gap = boolHeader ? 0 : std::clamp(toInteger(width() * 0.1), 15, 25) / whole.length();
    return { whole.pointAt(gap), whole.pointAt(1 - gap) };
}

void DashLineSeriesItemTavro::drawPiece(Graphics& graphics, const QLineF& piece) const
{
    constexpr int intLength = 8, intGap = 8;
    // Caps would lengthen each dash at both ends and eat into the gaps.
    graphics.setLine({ .width = double(intLineThickness),
        .paint = SolidPaint { _color },
        .pixelSnapping = true,
        .scaling = LineStyle::Scaling::Horizontal, // with the slide, as its dashes do
        .caps = LineStyle::Caps::None });
    ChartsUtil::drawDashedLine(
        graphics, toInteger(piece.x1()), toInteger(piece.y1()), toInteger(piece.x2()), toInteger(piece.y2()), intLength, intGap);
}

} // namespace rillex::charts
