#include "charts/types/picture/currency_item.h"

#include "charts/families/anchored_callout.h"
#include "charts/types/picture/drawing.h"
#include "charts/types/shapes/painting.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int pointerStep = 10;
constexpr double laneStep = 6;
constexpr int lastBlinkFrame = 17;
constexpr double regrowth = 0.08; // of the note's scale, whatever that is

} // namespace

void CurrencyPercentageSeriesItemTavro::createChildren()
{
    BaseSeriesItem::createChildren();
    spDivider = addChildAt(make<Sprite>(), 1);
    connector = addChildAt(make<MultiPointConnector>(), 1);
    connector->initiator();
    addMcChartItem();
    if (mcChartItem)
        mcChartItem->setMask(spChartItem);

    mcSquareDot = textValue ? chartClipNamed(_voData, u"mcSquareBlink"_s) : nullptr;
    if (!mcSquareDot)
        return;
    addChild(mcSquareDot)->setColorTransform(ColorTransform::solid(_color));
    mcSquareDot->goToAndStop(lastBlinkFrame);
}

QRectF CurrencyPercentageSeriesItemTavro::stripArea() const
{
    const QPointF corner = noteCenter() + QPointF(strip.offset - strip.note.width() / 2.0, -strip.note.height() / 2.0);
    return { std::trunc(corner.x()), std::trunc(corner.y()), strip.width, double(strip.note.height()) };
}

void CurrencyPercentageSeriesItemTavro::drawChartItem()
{
    fillRectangle(*spChartItem, stripArea());
    if (mcChartItem) {
        const QSizeF designed = mcChartItem->bounds().size();
        _noteScale = { ratioOf(strip.printWidth, designed.width()), ratioOf(strip.note.height(), designed.height()) };
        mcChartItem->move(noteCenter().x() - (strip.note.width() - strip.printWidth) / 2, noteCenter().y());
        mcChartItem->setScaleX(_noteScale.x());
        mcChartItem->setScaleY(_noteScale.y());
    }
}

QPointF CurrencyPercentageSeriesItemTavro::pointerEnd() const
{
    const double middle = noteCenter().y();
    const double y = isAbove() ? rectTextBoundary.top() + stripArea().top() / 2 + 2 * pointerStep : 2 * middle - (middle / 4 + 3 * pointerStep);
    return { std::trunc(rectTextBoundary.center().x()), std::trunc(y) };
}

void CurrencyPercentageSeriesItemTavro::drawPointLine()
{
    const QRectF area = stripArea();
    const QPointF start(std::trunc(area.center().x()), isAbove() ? area.top() : std::trunc(noteCenter().y() + area.height() / 2));
    const double usualBend = isAbove() ? std::trunc(0.75 * start.y() + pointerStep) : start.y() + pointerStep;
    const double bend = usualBend + strip.lane * (isAbove() ? std::min(laneStep, (start.y() - usualBend) / 3) : laneStep);
    QPointF end = pointerEnd();
    if (isAbove() && _label.element()) // a name on two lines is longer
        end.setY(std::max(end.y(), std::min(_label.element()->rectBounds().bottom(), bend)));
    connector->setData({ .color = _voThemes->fontColorLegends, .points = { start, { start.x(), bend }, { end.x(), bend }, end } });
    if (!mcSquareDot)
        return;
    mcSquareDot->move(end.x(), end.y());
    mcSquareDot->setScale(_noteScale.y());
}

// Above the texts where there is room, else below them. The item is a square as high as the chart, and ends the room on the right.
CalloutPlace CurrencyPercentageSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    const CustomSprite* value = _value.element();
    const QRectF anchor = value ? value->rectBounds() | _label.element()->rectBounds() : QRectF(strip.frameX + strip.note.width(), 0, 0, height());
    const double center = (value ? value->rectBounds() : anchor).center().x();
    return calloutPlaceOver(*this, anchor, center, { calloutWidth, calloutHeight }, value ? 1 : 0.5);
}

// --- Entrance, in units of the chart's time: the note fades in and splits, then each row's pointer is drawn and its texts come.

void CurrencyPercentageSeriesItemTavro::prepareEntrance()
{
    if (mcChartItem)
        mcChartItem->setFilters({});
    connector->hideAnimation(0);
    _isPointerShown = false;
    rewindClock();
}

double CurrencyPercentageSeriesItemTavro::pointerStart() const
{
    return (2.1 + 0.15 * _indexSeries) * numMaxTweenDuration();
}

// The square blinks only where nothing else moves.
double CurrencyPercentageSeriesItemTavro::textsStart() const
{
    const double unit = numMaxTweenDuration();
    return pointerStart() + 0.5 * unit + (unit == 0 && mcSquareDot ? EntranceClock::secondsOf(1, lastBlinkFrame) : 0);
}

double CurrencyPercentageSeriesItemTavro::entranceLength() const
{
    return textValue ? textsStart() + 0.75 * numMaxTweenDuration() : 1.5 * numMaxTweenDuration();
}

void CurrencyPercentageSeriesItemTavro::showEntrance()
{
    static const Ease splitting = ease::named(u"Back.easeInOut"_s);
    const double unit = numMaxTweenDuration();
    const auto fade = [&](double start) { return _clock.partOf(start, 0.5 * unit, ease::quadOut); };

    setAlpha(fade(0));
    setX(strip.split * (1 - _clock.partOf(0.5 * unit, unit, splitting)));
    if (mcChartItem) {
        mcChartItem->setScaleX(_noteScale.x() - regrowth * (1 - fade(0)));
        mcChartItem->setScaleY(_noteScale.y() - regrowth * (1 - fade(0)));
    }

    const bool haveTextsBegun = _clock.hasReached(textsStart());
    if (_clock.hasReached(pointerStart()) && !std::exchange(_isPointerShown, true))
        connector->showAnimation(haveTextsBegun ? 0 : 0.5 * unit);
    if (mcSquareDot)
        mcSquareDot->goToAndStop(unit == 0 ? _clock.frameOf(0, 1, lastBlinkFrame) : haveTextsBegun ? lastBlinkFrame : 1);

    // The text that is nearer to the note comes first.
    const double first = fade(textsStart()), second = fade(textsStart() + 0.25 * unit);
    spDivider->setAlpha(first);
    for (Caption* caption : { &_value, &_label }) {
        if (CustomSprite* element = caption->element())
            caption->sliding.show(element, { 0, element->height() / (isAbove() ? 2 : -2) }, (caption == &_label) == isAbove() ? first : second);
    }
}

} // namespace rillex::charts
