/*
 * Lays out and draws horizontal sliders, whose knob is as high as the item. The series divides its
 * area in setElementSize, setting room aside for labels, values and placeholders, and decides
 * there whether inset values fit on the knobs. Its items keep no geometry: they build a Slider
 * from their current size whenever they draw, highlight or align. In resizeLayout they read the
 * series' decision and put the value on the knob or to its right, and fitValueFont picks its
 * limits by the same flag.
 */
#include "charts/types/bar/slider_horizontal_chart.h"

#include "charts/placement/positions.h"

namespace rillex::charts {

using namespace ChartConstants;

// --- Item

Slider SliderHorizontalSeriesItemTavro::slider() const
{
    const bool isRectangular = _voData && _voData->voProperties.chartFieldName.compare(u"barSlideRoundedRect", Qt::CaseInsensitive) == 0;
    const int radius = toInteger(height() / 2);
    // An item 40 high has its base at (20, 20), a knob radius of 20 and an inner radius of 15.
    // Starting half a height in leaves room for the knob at length 0.
    return { Qt::Horizontal, { height() / 2, height() / 2 }, toInteger(height() * 0.18), radius, 0.75 * radius, !isRectangular };
}

int SliderHorizontalSeriesItemTavro::intDrawWidth() const
{
    // A position beyond the width counts as a full track and a negative one as 0: in an item of
    // 200 by 40, 250 gives 160.
    return std::max(0, intSeriesItemPosition <= width() ? intSeriesItemPosition : trackLength());
}

Sprite* SliderHorizontalSeriesItemTavro::chartHighlightGraphics(const QImage& pattern)
{
    const Slider shape = slider();
    // Slot and knob are united into one path, with the knob at its full radius and not the inner
    // one that mark() measures.
    return drawStripes(shape.slotTo(intDrawWidth()) | shape.knobAt(intDrawWidth(), shape.knobRadius), pattern, Stripes::AlsoOnOutline);
}

QRectF SliderHorizontalSeriesItemTavro::mark() const
{
    return slider().knobAt(intDrawWidth(), slider().innerRadius).boundingRect();
}

void SliderHorizontalSeriesItemTavro::updateDrawArea()
{
    constexpr int mostBeside = 70; // the room that the series keeps
    TrackedItem::updateDrawArea();
    intPlaceholderW = toInteger(height() * 0.7);
    if (!_boolPlaceholderInset)
        intPlaceholderW = std::min(intPlaceholderW, mostBeside);
    // Comes after the cap, so that a round knob's placeholder stays square: an item 120 high asks
    // for 84, and gets 70 by 70 unless the placeholder is inset.
    intPlaceholderH = slider().hasRoundKnob ? intPlaceholderW : toInteger(height() * 0.5);
}

void SliderHorizontalSeriesItemTavro::drawTrack(Graphics& graphics, double part) const
{
    slider().drawTrack(graphics, trackLength() * part, trackColor());
}

void SliderHorizontalSeriesItemTavro::drawChartItem()
{
    if (spChartItem && _voThemes && isValidDrawArea())
        slider().drawValue(spChartItem->graphics(), intDrawWidth(), _color, trackColor());
}

// What is inset lies on the knob, and what is not stands clear of it.
void SliderHorizontalSeriesItemTavro::resizeLayout()
{
    alignElements({ 0, 0, intDrawWidth() + height(), height() });
    const double knob = slider().pointAt(intDrawWidth()).x();
    const auto* sliders = as<SliderHorizontalSeriesTavro>(series());
    // The value was meant for the knob but is too wide for it, so it takes the outer color and
    // loses its background shape.
    if (textValue && _boolValueInset && sliders && !sliders->showsValuesOnKnobs()) {
        textValue->setX(knob + slider().knobRadius + gapBesideKnob);
        textValue->setAlign(positionLeft);
        textValue->recolor(outerColor());
        textValue->showBgShape = false;
    } else if (textValue && _boolValueInset) {
        textValue->setX(knob - textValue->width() / 2);
        textValue->setAlign(positionCenter);
        textValue->recolor(innerColor());
        textValue->showBgShape = true;
        textValue->highlightTxtColor = _voThemes->voHighlight.highlightValueInnerColor;
    }
    if (_placeholder && _boolPlaceholderInset)
        _placeholder->setX(knob - _placeholder->width() / 2);
}

// --- Series

void SliderHorizontalSeriesTavro::setElementSize()
{
    constexpr double thickest = 0.3; // of the width, else a narrow chart would be all knobs
    const VOChartLayout& places = layout();
    // The limit holds for one item and is then multiplied: at a width of 500, three items get 150
    // each, 450 together.
    intSeriesSize = std::min(intSeriesSize, toInteger(thickest * width()) * seriesItemsCount());
    intItemX = 0;
    intItemY = toInteger((height() - intSeriesSize) / 2);
    intItemW = toInteger(width());
    intItemH = intSeriesSize / seriesItemsCount();
    if (_showLabel)
        reserveLabel();
    if (_showValue) {
        intValueW = std::max(30, toInteger(intItemH * 0.6));
        if (isAboveOrBelow(places.strValueVPosition)) {
            intValueW = toInteger(width() * 0.4);
            reserveRow(places.strValueVPosition);
        }
        // Values that aren't inset keep the flag true, and resizeLayout leaves them where
        // alignElements put them. Needs intItemH, from which knobSide() is derived: 60 gives 36.
        _valuesOnKnobs = !places.valueInset || chart()->valueExtent(smallestOnKnob).width() <= knobSide();
        // An extent 50.3 wide is rounded up to 51 and gets the gap of 4 on both sides, 59 in all.
        if (!_valuesOnKnobs)
            intValueW = toInteger(std::ceil(chart()->valueExtent(sizeBesideKnob).width())) + 2 * gapBesideKnob;
        if (!places.valueInset || !_valuesOnKnobs)
            reserveBeside(places.valueInset ? positionRight : places.strValueHPosition, intValueW);
    }
    if (_showPlaceHolders) {
        const QString& position = places.strPlaceHolderVPosition;
        intPlaceholderW = intPlaceholderH = isAboveOrBelow(position) ? reserveRow(position) : intPlaceHolderSize();
        if (!places.graphicPlaceholderInset)
            reserveBeside(places.strPlaceHolderHPosition, intPlaceholderW);
    }
    // itemRange() takes off a whole item height more: 400 wide and 40 high leaves 380 here and a
    // range of 340.
    intItemW = toInteger(intItemW - intItemH / 2.0);
}

void SliderHorizontalSeriesTavro::reserveLabel()
{
    const VOChartLayout& places = layout();
    if (places.labelInset) {
        const QSize box(toInteger(width() * 0.4), toInteger(intSeriesSize * 0.8));
        calculateAlternateAxisLabelsFontSize(box.width(), box.height());
        setLabelSize(box.width(), box.height());
    } else if (isAboveOrBelow(places.strLabelVPosition)) {
        reserveLabelRow();
    } else if (!places.labelItemBaseHPos) {
        reserveBeside(places.strLabelHPosition, intLabelW);
    }
}

void SliderHorizontalSeriesTavro::drawGridArea()
{
    // The grid starts half an item height in, where the knob's center stands at length 0.
    drawChartGridArea(
        QRectF(toStage({ intItemX + intItemH / 2.0, 0 }).x(), baseChartDrawGlobleMove().y(), itemRange(), baseChartDrawSize().height()));
}

void SliderHorizontalSeriesTavro::fitValueFont()
{
    if (_valuesOnKnobs)
        calculateChartItemValuesFontSize(knobSide(), knobSide(), smallestOnKnob);
    else
        calculateChartItemValuesFontSize(intValueW, toInteger(height()), smallestOnKnob, sizeBesideKnob);
}

} // namespace rillex::charts
