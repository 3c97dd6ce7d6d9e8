/*
 * Lays out and draws upright sliders, whose knobs may reach past both ends of the item. The series
 * lets the base class size the columns, then shortens them for the knobs and, if inset values
 * don't fit on these, for a row of text above. The items measure positions from the top, turn them
 * into a length from the base for the Slider, and follow the series' decision when they place
 * their values.
 */
#include "charts/types/bar/slider_vertical_chart.h"

namespace rillex::charts {

namespace {

bool hasNarrowKnobs(const VOChartData* data)
{
    return data && data->voProperties.chartFieldName.compare(u"columnSlideRoundedRect", Qt::CaseInsensitive) == 0;
}

} // namespace

// --- Item

Slider SliderVerticalSeriesItemTavro::slider() const
{
    // A width of 50 gives a radius of 20 and an inner radius of 15, so the knob is narrower than
    // the item.
    const int radius = toInteger(width() * 0.4);
    return { Qt::Vertical, { width() / 2, height() }, toInteger(width() * 0.155), radius, std::trunc(0.75 * radius), !hasNarrowKnobs(_voData) };
}

Sprite* SliderVerticalSeriesItemTavro::chartHighlightGraphics(const QImage& pattern)
{
    const Slider shape = slider();
    return drawStripes(shape.slotTo(length()) | shape.knobAt(length(), shape.innerRadius), pattern, Stripes::AlsoOnOutline);
}

QRectF SliderVerticalSeriesItemTavro::mark() const
{
    return slider().knobAt(length(), slider().innerRadius).boundingRect();
}

void SliderVerticalSeriesItemTavro::updateDrawArea()
{
    TrackedItem::updateDrawArea();
    intPlaceholderW = intPlaceholderH = toInteger(width() * 0.42);
}

void SliderVerticalSeriesItemTavro::drawTrack(Graphics& graphics, double part) const
{
    slider().drawTrack(graphics, height() * part, trackColor());
}

void SliderVerticalSeriesItemTavro::trackGrown(const Callback<>& ended)
{
    // Losing the tween reports the end just as completing it does, since the item's
    // animationComplete is held back while the track's entrance is waiting.
    tween(spChartItem, numMaxTweenDuration() > 0 ? 0.5 : 0, { { u"alpha"_s, 1 } }, { .onComplete = ended, .onLost = ended });
}

void SliderVerticalSeriesItemTavro::drawChartItem()
{
    if (spChartItem && _voThemes && isValidDrawArea())
        slider().drawValue(spChartItem->graphics(), length(), _color, trackColor());
}

// What is inset lies on the knob, and what is not stands clear of it.
void SliderVerticalSeriesItemTavro::resizeLayout()
{
    const int knob = intSeriesItemPosition;
    // The second point is the bottom right corner, not a size: the area runs from the knob's upper
    // edge to half a width below the base.
    alignElements({ QPointF(0, knob - slider().knobRadius), QPointF(width(), height() + width() / 2) });
    const auto* sliders = as<SliderVerticalSeriesTavro>(series());
    if (textValue && _boolValueInset && sliders && !sliders->showsValuesOnKnobs()) {
        const QSize text(textValue->textWidth() + 2 * intPad2, textValue->textHeight());
        // The text stands right on top of the knob: with the knob at 100, a radius of 20 and a
        // text 18 high, its top is at 62.
        const QPoint corner(toInteger((width() - text.width()) / 2), knob - slider().knobRadius - text.height());
        textValue->place(QRect(corner, text));
        textValue->recolor(outerColor());
        textValue->showBgShape = false;
    } else if (textValue && _boolValueInset) {
        textValue->setY(toInteger(knob - textValue->height() / 2));
        textValue->recolor(innerColor());
        textValue->showBgShape = true;
    }
    if (_placeholder && _boolPlaceholderInset)
        _placeholder->move(toInteger((width() - _placeholder->width()) / 2), toInteger(knob - _placeholder->height() / 2));
}

std::array<QRectF, 2> SliderVerticalSeriesItemTavro::piecesAroundBreak(int gap) const
{
    std::array<QRectF, 2> pieces = TrackedItem::piecesAroundBreak(gap);
    // At full length or at 0 the knob reaches a radius past the item, and would be cut off without
    // this.
    pieces[0].setTop(-slider().knobRadius);
    pieces[1].setBottom(height() + slider().knobRadius);
    return pieces;
}

// --- Series

SliderVerticalSeriesTavro::SliderVerticalSeriesTavro()
{
    percentageItemSize = 0.6;
    numReduce = 0.75;
}

int SliderVerticalSeriesTavro::knobSide() const
{
    return toInteger((hasNarrowKnobs(_voData) ? 0.45 : 0.56) * intItemW);
}

void SliderVerticalSeriesTavro::setElementSize()
{
    constexpr double thickest = 0.35; // of the height, else a low chart would be all knobs
    intSeriesSize = std::min(intSeriesSize, toInteger(thickest * height()) * placesInGroup());
    // Has to come between the cap and the corrections, which change the sizes it sets. With
    // intItemW 60 and intTopPad 10, an item from 50 to 350 then runs from 70 to 320.
    BaseColumnSeriesTavro::setElementSize();
    intItemY += intItemW / 2 - intTopPad;
    intItemH += intTopPad - intItemW;
    _valuesOnKnobs = !_showValue || !layout().valueInset || chart()->valueExtent(smallestOnKnob).width() <= knobSide();
    if (_valuesOnKnobs)
        return;
    const int room = toInteger(chart()->valueExtent(sizeBesideKnob).height());
    // Only the top moves down, by one line of text, and the base stays where it is.
    intItemY += room;
    intItemH -= room;
}

void SliderVerticalSeriesTavro::fitValueFont()
{
    if (!_showValue || !layout().valueInset)
        BaseColumnSeriesTavro::fitValueFont();
    else if (_valuesOnKnobs)
        calculateChartItemValuesFontSize(knobSide(), intValueH, smallestOnKnob);
    else
        calculateChartItemValuesFontSize(toInteger(width()), intValueH, 4, sizeBesideKnob);
}

} // namespace rillex::charts
