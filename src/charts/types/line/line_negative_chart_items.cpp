/*
 * Gives the items around a zero line their value placing, their selectable dot, their stripes and
 * their entrances. The template adds the shared part to a plain point item or to an area item, and
 * asks the class derived from it for the outline to stripe. Layout puts the value at rest, and the
 * line's entrance places it anew at each step. The template's bodies stand here and not in the
 * header, so both instantiations below are needed for other sources to link.
 */
#include "charts/types/line/line_negative_chart.h"

#include "charts/animation/tween_parameters.h"
#include "charts/view/editing/chart_selector.h"
#include "charts/view/editing/clip_handle.h"
#include "runtime/event/input_events.h"

namespace rillex::charts {

// --- Both

template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::createChildren()
{
    Item::createChildren();
    // The tests run at each event and not when the listener is added, because the dot and the
    // chart's editable state can change. They also allow dotHandle to use the dot without a test
    // of its own.
    const auto onDot = [this](const QString& type, const std::function<void(ChartSelector&)>& act) {
        this->spAnimContainer->addEventListener(type, { this, [this, act](Event&) {
                                                           if (this->mcDotArrow && this->chart() && this->chart()->isEditable())
                                                               act(ChartSelector::instance());
                                                       } });
    };
    onDot(PointerEvent::RollOver, [this](ChartSelector& selector) { selector.setWatchingItem(dotHandle()); });
    onDot(PointerEvent::RollOut, [](ChartSelector& selector) { selector.setWatchingItem(nullptr); });
    onDot(PointerEvent::Click, [this](ChartSelector& selector) { selector.setSelectedItem(dotHandle()); });
}

template <std::derived_from<PointItem> Item>
Ref<Object> AcrossZeroItem<Item>::dotHandle()
{
    // The dot must exist. The handle is made from its present place and size, so it has to be made
    // again when these change.
    const Clip& dot = *this->mcDotArrow;
    return make<ClipHandle>(this, dot.toStage({}), QSizeF(dot.width(), dot.height()));
}

template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::resize()
{
    Item::resize();
    // The handle selected before was made from the former layout, so a fresh one replaces it once
    // the base has resized.
    if (this->selected() && this->mcDotArrow)
        ChartSelector::instance().setSelectedItem(dotHandle());
}

template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::resizeLayout()
{
    // PointItem's version is called for areas too. This passes over the area's own alignment of
    // its texts, and placeValue decides where the value goes.
    PointItem::resizeLayout();
    placeValue();
}

// The series places the label.
template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::updateVOLayoutFrameData()
{
    Item::updateVOLayoutFrameData();
    this->voLayoutFrameData.elementLabel = nullptr;
}

template <std::derived_from<PointItem> Item>
DisplayObject* AcrossZeroItem<Item>::shownValue() const
{
    // Where the value has a background, that is what gets moved and faded.
    return this->spBgTxtValue() ? this->spBgTxtValue() : this->textValue.get();
}

// It is lifted by a part of its height.
template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::placeValue(double lift)
{
    DisplayObject* value = shownValue();
    if (!value)
        return;
    const int gap = this->scaled(8);
    // With a gap of 8, no shift and a value 40 wide and 30 high, a point at (100, 50) puts the
    // corner at (80, 12), or at (80, 58) below zero. A lift of 0.2 raises either by 6.
    const QPointF corner = this->point() + this->ptValueShift + QPointF(-value->width() / 2, this->_numValue < 0 ? gap : -gap - value->height());
    // The value may have another parent than this item, so its corner is converted to that
    // parent's coordinates.
    const QPointF place = this->mapTo(value->parent(), corner - QPointF(0, lift * value->height()));
    value->move(std::trunc(place.x()), place.y());
}

template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::hideTextValue()
{
    if (DisplayObject* value = shownValue())
        tween(value, 0.15, { { u"alpha"_s, 0 } }, { .ease = ease::named(u"Quad.easeIn"_s) });
}

template <std::derived_from<PointItem> Item>
void AcrossZeroItem<Item>::showTextValue()
{
    if (DisplayObject* value = shownValue())
        tween(value, 0.3, { { u"alpha"_s, 1 } }, { .ease = ease::named(u"Sine.easeOut"_s) });
}

template <std::derived_from<PointItem> Item>
Sprite* AcrossZeroItem<Item>::chartHighlightGraphics(const QImage& pattern)
{
    QPainterPath outline;
    outline.addEllipse(this->dot());
    // Line and dot are united into one path, so no edge of the line is outlined inside the dot. In
    // the last row the dot alone remains.
    return this->drawStripes(stripedOutline() | outline, pattern, Item::Stripes::AlsoOnOutline);
}

// Without a value or a segment there is only the point to go by.
template <std::derived_from<PointItem> Item>
CalloutPlace AcrossZeroItem<Item>::getHighlightCalloutPosition(int width, int height) const
{
    if (this->spBgTxtValue() || (!this->textValue && this->isLastSeries))
        return PointItem::getHighlightCalloutPosition(width, height);
    return BaseSeriesItem::getHighlightCalloutPosition(width, height);
}

template class AcrossZeroItem<PointItem>;
template class AcrossZeroItem<AreaSeriesItemTavro>;

// --- Line

QPainterPath LineNegativeSeriesItemTavro::stripedOutline() const
{
    if (isLastSeries || !isValidSize())
        return {};
    const QLineF line = segment();
    // This vector stands at right angles to the line and is half its thickness long. For a segment
    // of (30, 40) and a thickness of 4 it is (-1.6, 1.2), which makes the polygon 4 wide.
    const QPointF across = QPointF(-line.dy(), line.dx()) / line.length() * intLineThickness / 2;
    QPainterPath outline;
    outline.addPolygon(QPolygonF({ line.p1() - across, line.p2() - across, line.p2() + across, line.p1() + across }));
    outline.closeSubpath();
    return outline;
}

void LineNegativeSeriesItemTavro::drawChartItem()
{
    if (!spChartItem)
        return;
    Graphics& graphics = spChartItem->graphics();
    // Clearing comes before the tests, so a hidden row, or one without a segment, keeps no old
    // line.
    graphics.clear();
    if (isLastSeries || !isValidSize() || _numPointInterpolateValue == 0)
        return;
    const QLineF line = segment();
    const QPointF tip = line.pointAt(_numPointInterpolateValue);
    graphics.setLine(
        { .width = double(intLineThickness), .paint = SolidPaint { _color }, .pixelSnapping = true, .scaling = LineStyle::Scaling::Horizontal });
    graphics.moveTo(line.x1(), line.y1());
    graphics.lineTo(tip.x(), tip.y());
}

void LineNegativeSeriesItemTavro::putInto(State state)
{
    setNumPointInterpolateValue(state == State::Hidden ? 0 : 1);
    spAnimContainer->setAlpha(_numPointInterpolateValue);
    // Placing it without a lift brings a value caught in mid-hop back to rest.
    placeValue();
}

// At one speed, whatever the chart's is. The value hops while it appears.
void LineNegativeSeriesItemTavro::enter(double, const TweenParameters&)
{
    const bool plays = unitOfTime() > 0;
    const double delay = plays ? 0.15 : 0, seconds = plays ? 0.6 : 0;
    spAnimContainer->setAlpha(1);
    if (plays)
        playUpArrowAnim();
    showValueCallout(seconds);
    const auto showTexts = [this](double part) {
        // The hop is 0 at both ends, 0.25 at a quarter of the way and 1 in the middle, where the
        // value stands a fifth of its height above its place.
        const double hop = std::pow(1 - std::abs(2 * part - 1), 2);
        setTextsAlpha(part);
        // This follows setTextsAlpha so that the value's own alpha is the one that stays: it rises
        // with the hop, then remains 1 while the value sinks back.
        if (textValue && !_chartCallout)
            textValue->setAlpha(part < 0.5 ? hop : 1);
        placeValue(0.2 * hop);
    };
    // The ease is linear because the hop's formula already shapes the movement.
    tweenSteps(this, u"texts"_s, seconds, { this, showTexts }, awaited({ .delay = delay, .ease = ease::linear }));
    tween(this, seconds, { { u"numPointInterpolateValue"_s, 1 } }, awaited({ .delay = delay, .ease = ease::named(u"Quad.easeInOut"_s) }));
}

// --- Area

void AreaNegativeSeriesItemTavro::drawArea(const QPainterPath& outline)
{
    if (coversOthers())
        return AreaSeriesItemTavro::drawArea(outline);
    // With nothing behind it the area can be opaque. A thin line of the same colour may then
    // overlap the neighbouring row unseen and cover the seam, where the see-through drawing has to
    // clip.
    Graphics& graphics = spChartItem->graphics();
    graphics.setLine(1, _color);
    graphics.beginFill(_color);
    graphics.addPath(outline);
    graphics.endFill();
}

// Its texts appear while its point comes to rest.
void AreaNegativeSeriesItemTavro::enter(double seconds, const TweenParameters&)
{
    const double fading = 0.4 * unitOfTime();
    // With a unit of 1 second and no delay for the row, a point halfway up from the base arrives
    // after 1.5 seconds, so the texts fade in from 1.1 to 1.5.
    tweenSteps(this, u"texts"_s, fading, { this, &AreaNegativeSeriesItemTavro::setTextsAlpha },
        awaited({ .delay = riseOf(_indexSeries, intLineSource) - fading }));
    // The area's own entrance does the rising. It ignores the seconds and takes just the ease from
    // the parameters.
    AcrossZeroItem::enter(seconds, { .ease = ease::named(u"Cubic.easeOut"_s) });
}

} // namespace rillex::charts
