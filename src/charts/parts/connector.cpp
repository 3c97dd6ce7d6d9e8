/*
 * Keeps a line as a list of segments, each with the fraction of it that shows. setData() builds
 * the list from the points, the animations move the fractions towards 0 or 1, and both paths end
 * in draw(), which strokes the segments again. trace() holds the line style and the dashes for
 * draw() and drawLine() alike.
 */
#include "charts/parts/connector.h"

#include "charts/model/chart_event_constants.h"
#include "runtime/object/numbers.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

void Connector::setData(const ConnectorData& data)
{
    _data = data;
    // A thickness of 3 gives dashes of 3 with a step of 9 from one to the next.
    if (data.style == u"dot") {
        _dashLength = data.thickness;
        _spaceLength = 2 * data.thickness;
    }
    QList<QPointF> points = data.points;
    // Where both ends are at the same height the bends are dropped: (0,5), (10,20), (30,5) becomes
    // one segment from (0,5) to (30,5).
    if (points.size() > 2 && points.first().y() == points.last().y())
        points = { points.first(), points.last() };
    _segments.clear();
    for (qsizetype i = 1; i < points.size(); ++i)
        _segments.append({ { points[i - 1], points[i] }, _shown });
    draw();
}

void Connector::hideAnimation(double seconds)
{
    animate(0, seconds, ChartEventConstants::EVENT_CONNECTOR_HIDE_ANIMATION_COMPLETE);
}

void Connector::showAnimation(double seconds)
{
    animate(1, seconds, ChartEventConstants::EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE);
}

// Each segment takes its share of the whole length as its share of the time.
void Connector::animate(double shown, double seconds, const QString& event)
{
    const Callback<> tell = _endSignal.begin(*this, event);
    _shown = shown;
    // The copy holds the fractions at the start, so an animation that interrupts another goes on
    // from what is visible then.
    const auto step = [this, shown, before = _segments](double time) {
        double total = 0;
        for (const Segment& segment : std::as_const(_segments))
            total += toInteger(segment.line.length());
        double way = time * total;
        for (qsizetype i = 0; i < _segments.size(); ++i) {
            const int length = toInteger(_segments[i].line.length());
            // With lengths 30 and 10 at time 0.5, way is 20: the first segment is eased at 20/30,
            // the second gets -10 and stays at its start. A length of 0 meets one of the first two
            // cases and is never a divisor.
            const double part = time >= 1 || way >= length ? 1 : way <= 0 ? 0 : ease::quadOut(way / length);
            _segments[i].shown = std::lerp(before.value(i).shown, shown, part);
            way -= length;
        }
        draw();
    };
    // The time stays linear here because each segment is eased by itself in step.
    tweenSteps(this, u"shown"_s, seconds, { this, step }, { .ease = ease::linear, .onComplete = tell, .onLost = tell });
}

void Connector::draw()
{
    graphics().redraw([this](Graphics& graphics) {
        for (const Segment& segment : std::as_const(_segments))
            trace(graphics, segment.line, segment.shown * segment.line.length());
    });
}

void Connector::drawLine(Graphics& graphics, QPointF from, QPointF to) const
{
    const QLineF line(from, to);
    trace(graphics, line, line.length());
}

void Connector::trace(Graphics& graphics, const QLineF& line, double length) const
{
    constexpr double longest = 100'000; // far beyond any slide; it bounds the number of dashes
    // Written this way the test also stops a NaN, and pointAt() below never gets a division by a
    // zero length.
    if (!(length > 0))
        return;
    graphics.setLine({
        .width = double(std::max(0, _data.thickness)),
        .paint = SolidPaint { _data.color },
        .pixelSnapping = true,
        .scaling = LineStyle::Scaling::Horizontal,
        .caps = LineStyle::Caps::Square,
    });
    const bool isBroken = (_data.style == u"dash" || _data.style == u"dot") && _dashLength > 0 && _spaceLength > 0 && length < longest;
    const double dash = isBroken ? _dashLength : length;
    // A length of 12 with dashes and spaces of 5 gives 0 to 5 and 10 to 12. A solid line is one
    // dash of the whole length and returns after it.
    for (double begin = 0; begin < length; begin += dash + _spaceLength) {
        const QPointF from = line.pointAt(begin / line.length());
        const QPointF to = line.pointAt(std::min(begin + dash, length) / line.length());
        graphics.moveTo(from.x(), from.y());
        graphics.lineTo(to.x(), to.y());
        if (!isBroken)
            return;
    }
}

} // namespace rillex::charts
