/*
 * Draws values over time as a line with axes and, if asked, markers and tips. The setters store
 * and invalidate; updateDisplayList does the work in an order that matters. buildPoints makes the
 * hits, markers and tips, then the plot and the value scale are found, the axes are drawn, and
 * each hit gets its position, from which line, markers and tips are placed. Points, hits and any
 * markers share their indexes. The points must be in order of time, since the first and the last
 * give the span.
 */
#include "runtime/component/line_chart.h"

#include "runtime/display/shape.h"
#include "runtime/display/text_field.h"
#include "runtime/event/input_events.h"

#include <QLocale>

namespace rillex {

// At the standard size of labels
static constexpr double markerSize = 8;
static constexpr double axisHeight = 24;
static constexpr double axisWidth = 48;
static constexpr double topMargin = 28; // for the tips of the highest points
static constexpr double labelSpace = 70;
static constexpr double hour = 3600;

// --- Tips

void ChartTip::createChildren()
{
    Component::createChildren();
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
    _text = addChild(make<TextField>());
    _text->setAutoSize(AutoSize::Left);
    // setHit may have come before the text field existed; the html then waits in _html until here.
    showText();
}

void ChartTip::setHit(const Ref<ChartHit>& hit, const QString& html)
{
    _hit = hit;
    _html = html;
    if (_text)
        showText();
}

void ChartTip::styleChanged(const QString& key)
{
    Component::styleChanged(key);
    if (_text)
        showText();
}

void ChartTip::showText()
{
    TextFormat format = _text->defaultFormat();
    if (const Value color = style(u"color"_s); !color.isNone())
        format.color = static_cast<quint32>(color.toInteger());
    if (const double size = style(u"fontSize"_s).toNumber(); size > 0)
        format.size = size;
    if (const Value align = style(u"textAlign"_s); !align.isNone())
        format.align = rillex::textAlign(align.toText());
    // The format goes first, so that the html is laid out with it.
    _text->setDefaultFormat(format);
    _text->setHtml(_html);
    invalidateSize();
}

void ChartTip::measure()
{
    setMeasuredSize(_text->width() + 4, _text->height() + 2);
}

void ChartTip::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    _text->move(std::floor((width - _text->width()) / 2), std::floor((height - _text->height()) / 2));
    graphics().clear();
    graphics().beginFill(0xffffff, 0.9);
    graphics().drawRoundRect(0, 0, width, height, 2);
    graphics().endFill();
}

// --- The chart

void LineChart::createChildren()
{
    Component::createChildren();
    _axes = addChild(make<Sprite>());
    _line = addChild(make<Sprite>());
    _markerLayer = addChild(make<Sprite>());
    _tipLayer = addChild(make<Sprite>());
}

void LineChart::setPoints(const QList<ChartPoint>& points)
{
    _points = points;
    // NaN and infinity go before anything is computed: one such value would spoil the scale for
    // all points.
    _points.removeIf([](const ChartPoint& point) { return !std::isfinite(point.value); });
    _pointsChanged = true;
    invalidateDisplayList();
}

void LineChart::setSeriesLine(const LineStyle& line)
{
    _seriesLine = line;
    invalidateDisplayList();
}

void LineChart::setLabelSize(double size)
{
    _labelSize = size;
    // createMarker fixes the side of a marker when it is made, so a new label size needs new
    // markers.
    _pointsChanged = true;
    invalidateDisplayList();
}

void LineChart::buildPoints()
{
    // Markers and tips are optional: without a factory for the one or a text for the other, that
    // list stays empty.
    _markerLayer->removeChildren();
    _tipLayer->removeChildren();
    _hits.clear();
    _markers.clear();
    _tips.clear();
    for (const ChartPoint& point : std::as_const(_points)) {
        const auto hit = make<ChartHit>();
        hit->point = point;
        hit->seriesName = _seriesName;
        if (const auto* paint = std::get_if<SolidPaint>(&_seriesLine.paint))
            hit->fill = paint->color;
        _hits.append(hit);
        if (_createMarker)
            _markers.append(_markerLayer->addChild(createMarker(hit)));
        if (_tipText) {
            const auto tip = _createTip ? _createTip() : make<ChartTip>();
            tip->setHit(hit, _tipText(*hit));
            _tips.append(_tipLayer->addChild(tip));
        }
    }
}

Ref<Component> LineChart::createMarker(const Ref<ChartHit>& hit)
{
    const Ref<Component> marker = _createMarker();
    marker->setProperty(u"data"_s, hit);
    marker->setActualSize(inProportion(markerSize), inProportion(markerSize));
    for (const auto& [type, state] :
        { std::pair(PointerEvent::RollOver, ChartItemState::RollOver), std::pair(PointerEvent::RollOut, ChartItemState::None) }) {
        marker->addEventListener(type, { marker.get(), [marker = marker.get(), hit = hit.get(), state](Event&) {
                                            hit->currentState = state;
                                            marker->invalidateDisplayList();
                                        } });
    }
    return marker;
}

// A round step that gives some five labels. A range without values, or with one value, still has a height.
LineChart::Scale LineChart::valueScale(const QList<ChartPoint>& points)
{
    // Both start at 0, so zero is on the scale even if the values lie far from it.
    double least = 0;
    double most = 0;
    for (const ChartPoint& point : points) {
        least = std::min(least, point.value);
        most = std::max(most, point.value);
    }
    if (most - least <= 0)
        most = least + 1;
    // A highest value of 87 gives a rough step of 17.4, which is 1.74 times 10 and becomes 2 times
    // 10: the scale runs from 0 to 100 by 20. From -12 to 30, the rough 8.4 becomes 10 and the
    // scale runs from -20 to 30.
    const double rough = (most - least) / 5;
    const double magnitude = std::pow(10, std::floor(std::log10(rough)));
    const double factor = rough / magnitude;
    const double step = magnitude * (factor <= 1 ? 1 : factor <= 2 ? 2 : factor <= 5 ? 5 : 10);
    return { std::floor(least / step) * step, std::ceil(most / step) * step, step };
}

// Passes through all points and turns only at them, so that it never shows more or less than was measured. Each segment is
// a shape of its own: of a chart that is far wider than its view, only what shows is painted.
void LineChart::drawLine(const QList<QPointF>& points)
{
    // The harmonic mean of the slopes on both sides: 1 and 3 give 1.5. It stays below twice the
    // flatter one, which keeps a segment from overshooting. It is 0 at the ends, at peaks, beside
    // level stretches and where two points share a place in x, which also keeps the divisions away
    // from zero.
    const auto slope = [&points](qsizetype i) {
        if (i <= 0 || i >= points.size() - 1)
            return 0.0;
        const QPointF before = points.at(i) - points.at(i - 1);
        const QPointF after = points.at(i + 1) - points.at(i);
        if (before.x() <= 0 || after.x() <= 0 || before.y() * after.y() <= 0)
            return 0.0;
        const double one = before.y() / before.x();
        const double other = after.y() / after.x();
        return 2 * one * other / (one + other);
    };
    _line->removeChildren();
    for (qsizetype i = 1; i < points.size(); ++i) {
        const QPointF from = points.at(i - 1);
        const QPointF to = points.at(i);
        // Controls at thirds of the width make x advance evenly along the curve. Over a width of
        // 30 with slope 1.5, the first lies 10 across and 15 along y from its point.
        const double third = (to.x() - from.x()) / 3;
        const QPointF control1 = from + QPointF(third, third * slope(i - 1));
        const QPointF control2 = to - QPointF(third, third * slope(i));
        Graphics& graphics = _line->addChild(make<Shape>())->graphics();
        graphics.setLine(_seriesLine);
        graphics.moveTo(from.x(), from.y());
        graphics.cubicCurveTo(control1.x(), control1.y(), control2.x(), control2.y(), to.x(), to.y());
    }
}

void LineChart::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    if (std::exchange(_pointsChanged, false))
        buildPoints();
    const double side = inProportion(axisWidth);
    const double top = inProportion(topMargin);
    // At the standard size, 600 by 300 leaves a plot of 504 by 248. A chart smaller than its
    // margins gets an empty plot, not a negative one.
    _plot = { side, top, std::max(0.0, width - 2 * side), std::max(0.0, height - top - inProportion(axisHeight)) };
    const Scale values = valueScale(_points);
    drawAxes(values);

    const double start = _points.isEmpty() ? 0 : double(_points.first().time.toSecsSinceEpoch());
    const double span = _points.isEmpty() ? 0 : double(_points.last().time.toSecsSinceEpoch()) - start;
    QList<QPointF> places;
    for (qsizetype i = 0; i < _hits.size(); ++i) {
        const ChartPoint& point = _points.at(i);
        const double along = span > 0 ? (double(point.time.toSecsSinceEpoch()) - start) / span : 0;
        const double up = (point.value - values.from) / (values.to - values.from);
        // y grows downwards, so the height is taken off the bottom: 25 on a scale from 0 to 100
        // lies a quarter of the way up.
        _hits.at(i)->position = { _plot.left() + _plot.width() * along, _plot.bottom() - _plot.height() * up };
        places.append(_hits.at(i)->position);
    }
    drawLine(places);
    for (qsizetype i = 0; i < _markers.size(); ++i)
        _markers.at(i)->move(places.at(i).x() - _markers.at(i)->width() / 2, places.at(i).y() - _markers.at(i)->height() / 2);
    positionAllDataTips();
}

// Above its point, in the middle.
void LineChart::positionAllDataTips()
{
    for (const Ref<ChartTip>& tip : std::as_const(_tips)) {
        // The size of the tip is needed in the next lines, not at a later layout pass.
        tip->validateNow();
        const QPointF point = tip->hit()->position;
        // For a point at y 214, a tip 18 high goes to 188 at the standard size and so ends 8 above
        // the point.
        tip->move(std::floor(point.x() - tip->width() / 2), std::floor(point.y() - tip->height() - inProportion(markerSize)));
    }
}

void LineChart::drawAxes(const Scale& values)
{
    _axes->removeChildren();
    Graphics& graphics = _axes->graphics();
    graphics.clear();
    // Added steps gather rounding errors. The extra half step makes sure of the last label, and
    // the rounding below shows 0.3 instead of 0.30000000000000004.
    for (double value = values.from; value <= values.to + values.step / 2; value += values.step) {
        const double y = std::floor(_plot.bottom() - _plot.height() * (value - values.from) / (values.to - values.from)) + 0.5;
        addAxisLabel(toText(std::round(value * 1e6) / 1e6), { _plot.left() - 6, y }, 1);
    }
    graphics.setLine({ .width = 0, .caps = LineStyle::Caps::None });
    graphics.moveTo(_plot.left(), _plot.top());
    graphics.lineTo(_plot.left(), _plot.bottom());
    graphics.lineTo(_plot.right(), _plot.bottom());
    if (_points.isEmpty())
        return;

    // As many whole hours between two labels as the labels need.
    const QDateTime first = _points.first().time;
    const double span = std::max(1.0, double(first.secsTo(_points.last().time)));
    const double mostLabels = std::max(1.0, _plot.width() / inProportion(labelSpace));
    // A plot 504 wide has room for 7.2 labels of 70, so 24 hours need 3.33 hours between labels,
    // rounded up to 4.
    const double hours = std::max(1.0, std::ceil(span / hour / mostLabels));
    for (double seconds = 0; seconds <= span; seconds += hours * hour) {
        const QDateTime time = first.addSecs(qint64(seconds));
        // The date stands on the first label and wherever the day differs from the label before:
        // after 22:00, a label at 02:00 has it.
        const bool newDay = seconds == 0 || time.date() != first.addSecs(qint64(seconds - hours * hour)).date();
        addAxisLabel(QLocale().toString(time, newDay ? u"d MMM hh:mm"_s : u"hh:mm"_s),
            { _plot.left() + _plot.width() * seconds / span, _plot.bottom() + inProportion(axisHeight) / 2 }, 0.5);
    }
}

void LineChart::addAxisLabel(const QString& text, QPointF position, double align)
{
    const auto label = make<TextField>(text);
    label->setFormat({ .size = _labelSize, .color = 0x4b4c4c });
    label->setAutoSize(AutoSize::Left);
    label->setSelectable(false);
    label->setAcceptsPointer(false);
    _axes->addChild(label);
    // align is the share of the label that lies left of the position: 1 ends it there, 0.5 centres
    // it. The width depends on the format and the text, so both are set before it is read.
    label->move(std::floor(position.x() - label->width() * align), std::floor(position.y() - label->height() / 2));
}

} // namespace rillex
