#include "charts/types/line/area_chart.h"

#include "charts/animation/tween_parameters.h"
#include "charts/types/shapes/painting.h"
#include "charts/types/shapes/value_tags.h"

namespace rillex::charts {

// --- Item

// It keeps further off its point than a line's does.
CalloutPlace AreaSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    constexpr int furtherBelow = 15;
    CalloutPlace place = PointItem::getHighlightCalloutPosition(calloutWidth, calloutHeight);
    if (place.pointerSide == ChartConstants::positionBottom)
        place.y += furtherBelow;
    return place;
}

void AreaSeriesItemTavro::resizeValueLabel()
{
    if (textValue && textValue->parent() == topLayer())
        addChild(textValue);
    PointItem::resizeValueLabel();
}

// The next row's area would cover its end. One that has left its place for one on an area couldn't be read against both grounds.
void AreaSeriesItemTavro::shiftValue(QPointF way)
{
    PointItem::shiftValue(way);
    if (!textValue || _chartCallout)
        return;
    const QPointF corner = textValue->mapTo(topLayer(), {});
    topLayer()->addChild(textValue)->move(corner.x(), corner.y());
    removeTag(*textValue);
    if (way.isNull() || !isOnArea(digitsIn(textValue->textField()->boundsIn(this))))
        return;
    addTag(*textValue, _color);
    textValue->recolor(innerColor());
}

// Its own row's, or that of the row before, which ends at its point.
bool AreaSeriesItemTavro::isOnArea(const QRectF& text) const
{
    for (const int row : { _indexSeries - 1, _indexSeries }) {
        const Ref<BaseSeries> series = chart()->arrItems.value(row);
        for (const BaseSeriesItem* item : series ? series->arrItems : QList<Ref<BaseSeriesItem>>()) {
            const auto* area = as<AreaSeriesItemTavro>(item);
            if (area && area->shapeOutline().translated(area->mapTo(this, {})).intersects(text))
                return true;
        }
    }
    return false;
}

void AreaSeriesItemTavro::updateProperties(Relayout relayout)
{
    PointItem::updateProperties(relayout);
    boolHeader = false;
}

QLineF AreaSeriesItemTavro::topEdge() const
{
    const QLineF rest = segment();
    const auto risen = [this](double y, double part) { return std::max(0.0, std::min(std::trunc(std::lerp(baseLine(), y, part)), height())); };
    return { rest.x1(), risen(rest.y1(), _leftRisen), rest.x2(), risen(rest.y2(), _rightRisen) };
}

QPainterPath AreaSeriesItemTavro::shapeOutline() const
{
    const QLineF top = topEdge();
    QPainterPath outline;
    if (isValidSize() && !isLastSeries) {
        outline.addPolygon(QPolygonF({ { top.x1(), baseLine() }, top.p1(), top.p2(), { top.x2(), baseLine() } }));
        outline.closeSubpath();
    }
    return outline;
}

bool AreaSeriesItemTavro::coversOthers() const
{
    return _voData->intSeriesItemsLength > 1 || _voData->hasCombinationChart || _voData->isCombinationChart;
}

// What lies behind it shows through. Two soft edges would leave a seam between rows: it is drawn too wide, and cut on whole pixels.
void AreaSeriesItemTavro::drawArea(const QPainterPath& outline)
{
    const QLineF top = topEdge();
    const QPointF spare(4, 0), left = top.p1() - spare, right = top.p2() + spare;
    QPainterPath wider;
    wider.addPolygon(QPolygonF({ { left.x(), baseLine() }, left, top.p1(), top.p2(), right, { right.x(), baseLine() } }));
    paintShape(spChartItem->graphics(), wider, { .color = _color, .alpha = coversOthers() ? 0.5 : 0.85 });
    spChartItem->setClipRect(outline.boundingRect());
}

void AreaSeriesItemTavro::drawChartItem()
{
    if (!spChartItem || !_voData)
        return;
    if (mcDotArrow)
        mcDotArrow->move(topEdge().x1(), topEdge().y1());
    spChartItem->graphics().clear();
    if (const QPainterPath outline = shapeOutline(); !outline.isEmpty())
        drawArea(outline);
}

// Its texts stand clear of the dot.
void AreaSeriesItemTavro::resizeLayout()
{
    PointItem::resizeLayout();
    if (mcDotArrow)
        alignElements({ QPointF(0, dot().top()), QPointF(width(), height()) });
}

void AreaSeriesItemTavro::putInto(State state)
{
    _leftRisen = _rightRisen = state == State::Hidden ? 0 : 1;
    spChartItem->setAlpha(_leftRisen);
    spAnimContainer->setAlpha(_leftRisen);
    drawChartItem();
}

// Its right edge rises just as the next row's left edge does, so they stay joined.
void AreaSeriesItemTavro::enter(double, const TweenParameters& parameters)
{
    spChartItem->setAlpha(1);
    spAnimContainer->setAlpha(1);
    if (!isLastSeries)
        raise(u"intAnimDestPos"_s, _rightRisen, _indexSeries + 1, intLineDest, { .ease = parameters.ease });
    awaitCallout();
    raise(u"intAnimSourcePos"_s, _leftRisen, _indexSeries, intLineSource,
        { .ease = parameters.ease, .onComplete = { this, [this] { showValueCallout(0.4 * unitOfTime()); } } });
}

double AreaSeriesItemTavro::riseOf(int row, int position) const
{
    const double share = baseLine() > 0 ? roundHalfUp(100 * std::abs(baseLine() - position) / baseLine()) / 100 : 0;
    return delayOf(row) + unitOfTime() * (1 + share);
}

void AreaSeriesItemTavro::raise(const QString& edge, double& risen, int row, int position, TweenOptions options)
{
    options.delay = delayOf(row);
    const auto step = [this, &risen](double part) {
        risen = part;
        drawChartItem();
    };
    tweenSteps(this, edge, riseOf(row, position) - options.delay, { this, step }, options);
}

// --- Series

AreaSeriesTavro::AreaSeriesTavro()
{
    blnMultiLineAnimation = false;
    _valueShare = 0.42;
    intLineHighlightSpace = 0;
}

} // namespace rillex::charts
