/*
 * Draws upright waterfall blocks and puts their values on, beside or above them. The series
 * reserves the area, and the item takes its block from position and size, both multiplied by the
 * animation's part. Layout places the value first and then refreshes its colour through
 * updateValueFormat.
 */
#include "charts/types/stack/waterfall_chart.h"

namespace rillex::charts {

// --- Item

void WaterfallSeriesItemTavro::setNumAnimationPosition(double part)
{
    // Stored before drawing, because shapeArea reads it.
    _numAnimationPosition = part;
    drawChartItem();
}

void WaterfallSeriesItemTavro::updateValueFormat()
{
    BaseColumnSeriesItemTavro::updateValueFormat();
    // The outer colour also serves a value inside a block that is only an outline, since there is
    // no fill behind it.
    if (textValue)
        textValue->recolor(holdsValue() && !blnOuterLine ? innerColor() : outerColor());
}

Sprite* WaterfallSeriesItemTavro::chartHighlightGraphics(const QImage& pattern)
{
    return drawStripes(shapeOutline(), pattern, Stripes::AlsoOnOutline);
}

CalloutPlace WaterfallSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    // Without a value the callout goes by the block's top edge, given as a box of no height.
    return calloutBeside(textValue ? textValue->rectBounds() : QRectF(0, intSeriesItemPosition, width(), 0), { calloutWidth, calloutHeight });
}

QRectF WaterfallSeriesItemTavro::shapeArea() const
{
    // At a part of 0.5, a block at 40 with a height of 20 is drawn at 20 with a height of 10, so
    // it moves down from the top while it grows.
    return { 0, std::trunc(intSeriesItemPosition * _numAnimationPosition), width(), intSeriesItemSize * _numAnimationPosition };
}

// Values that are not inset stand in a row above the plot.
void WaterfallSeriesItemTavro::resizeLayout()
{
    alignElements(BaseColumnSeriesItemTavro::shapeArea());
    if (!textValue)
        return;
    // A block at 50 that is 10 high can't hold a value 20 high, so the value goes right above it,
    // at 30.
    textValue->setY(_boolValueInset ? valueBeginOf(intSeriesItemPosition, intSeriesItemSize, textValue->height()) : -textValue->height());
    textValue->showBgShape = holdsValue();
    textValue->highlightTxtColor = _voThemes->voHighlight.highlightValueInnerColor;
    updateValueFormat();
}

// --- Series

void WaterfallSeriesTavro::setElementSize()
{
    constexpr int intSeriesHeight = 20;
    intItemW = toInteger(width() * percentageItemSize);
    intItemX = toInteger((width() - intItemW) / 2);
    // Keeps the row free in which resizeLayout puts values that are not inset, at a negative y.
    // The height below subtracts it, so it must be known first.
    intItemY = _showValue && !layout().valueInset ? intTopPad + intSeriesHeight + intTextVPad : 0;
    intItemH = toInteger(height()) - labelBand() - (layout().showAxisLine() ? 2 : 0) - intItemY;
}

void WaterfallSeriesTavro::fitValueFont()
{
    calculateChartItemValuesFontSize(
        intItemW - chart()->betweenValues, std::min(2 * ChartConstants::intDefaultItemValueLabelH, toInteger(0.3 * intItemH)), smallestValue());
}

} // namespace rillex::charts
