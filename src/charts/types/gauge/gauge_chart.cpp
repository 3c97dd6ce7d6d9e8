/*
 * Lays the rows out as slices of a half ring, with their values on them. placeItems() sets centre,
 * radius and start angle before it fits the values and places the slices; an item then builds its
 * shape from its angles in band().
 */
#include "charts/types/gauge/gauge_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

namespace {

constexpr double holeShare = 0.4, valueShare = 0.8; // of the radius
constexpr double delayPerRow = 0.2;

} // namespace

QPainterPath GaugeSeriesItemTavro::band(int gap) const
{
    return ringOutline(centerPoint(), holeShare * intRadius, intRadius, _numStartAngle, _numEndAngle, gap);
}

// A sliver at either end has its value below the gauge.
void GaugeSeriesItemTavro::resizeValueLabel()
{
    Slice::resizeValueLabel();
    if (!textValue)
        return;
    const QSize size = QSize(textValue->textWidth(), textValue->textHeight()).grownBy({ intPad2, intPad2, intPad2, intPad2 });
    const QPointF anchor = pointOnCircle(centerPoint(), valueShare * intRadius, bisector());
    // Text of height 20 on an anchor at y = 300 spans 300 to 320 when it hangs, and 290 to 310
    // otherwise.
    const bool hangs = _numEndAngle - _numStartAngle < 1 && (qFuzzyCompare(_numStartAngle, 180) || qFuzzyCompare(_numEndAngle, 360));
    textValue->place(QRect(QPoint(toInteger(anchor.x() - size.width() / 2.0), toInteger(anchor.y() - (hangs ? 0 : size.height() / 2.0))), size));
}

// A value beside its slice doesn't grow with it.
Moves GaugeSeriesItemTavro::moves(const Pace&)
{
    const double unit = numMaxTweenDuration(), delay = delayPerRow * unit * _indexSeries;
    const Ease ease = ease::named(u"Sine.easeOut"_s);
    Moves all { slidingLegend(*this, delayPerRow), { arriving(this, rectBounds().center(), 0), unit, delay, ease } };
    if (textValue && textValue->parent() != this)
        all.append({ fading(textValue), unit, delay, ease });
    return all;
}

void GaugeSeriesTavro::placeItems()
{
    // The centre lies at three quarters of the height: 400 by 300 gives (200, 225), and a radius
    // of 200 less the padding.
    const QPoint center(toInteger(width() / 2), toInteger(height() / 4 * 3));
    pntCenterChart = center;
    intRadius = std::min(center.x(), center.y()) - 3 * intPadding;
    intStartAngle = intSemiMaxAngle;
    fitValuesAcross();
    placeSlices(intSemiMaxAngle);
}

} // namespace rillex::charts
