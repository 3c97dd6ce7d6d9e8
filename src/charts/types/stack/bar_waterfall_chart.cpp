/*
 * Lays out the blocks of a sideways cascade and runs their entrance. The series sets the area and
 * the value font; each item draws its block from its position and size, with the length multiplied
 * by _grown. hideItem sets growth and text alpha to 0, and playAnimation takes both to 1 with two
 * tweens, while settleEntrance jumps there at once. _entrance ties these together and is given
 * animationComplete to call.
 */
#include "charts/types/stack/bar_waterfall_chart.h"

#include "runtime/time/timer.h"
#include "runtime/time/tween.h"

namespace rillex::charts {

// --- Item

void BarWaterfallSeriesItemTavro::createChildren()
{
    BaseBarSeriesItemTavro::createChildren();
    addMcChartItem();
}

// The value has a square box, or one as wide as its text.
void BarWaterfallSeriesItemTavro::resizeValueLabel()
{
    BaseSeriesItem::resizeValueLabel();
    if (!textValue)
        return;
    const int length = std::max(intItemValueH, textValue->textWidth() + ChartConstants::int5);
    // A block from 100 with a length of 30 can't hold a value 40 long, so the value goes before
    // it, from 60 to 100. With the block at 10 there is no room before it, and the value begins at
    // its end, at 40.
    textValue->place(QRectF(valueBeginOf(intSeriesItemPosition, intSeriesItemSize, length), (height() - intItemValueH) / 2, length, intItemValueH));
    // The same comparison as in valueBeginOf, so the inner colour goes only to a value that lies
    // on its block.
    textValue->showBgShape = intSeriesItemSize >= length;
    textValue->recolor(textValue->showBgShape ? innerColor() : outerColor());
}

// Artwork covers the whole row, and the block is a window onto it.
void BarWaterfallSeriesItemTavro::drawChartItem()
{
    drawSolidShape();
    if (!mcChartItem || mcChartItem->bounds().isEmpty())
        return;
    mcChartItem->setScaleX(width() / mcChartItem->bounds().width());
    mcChartItem->setScaleY(height() / mcChartItem->bounds().height());
    // This fills the row only with artwork whose origin is at its centre.
    mcChartItem->move(width() / 2, height() / 2);
    mcChartItem->setMask(spChartItem);
}

void BarWaterfallSeriesItemTavro::hideItem()
{
    BaseSeriesItem::hideItem();
    _entrance.cancel();
    // The next playAnimation now takes its full time, and settleEntrance can act again.
    _isSettled = false;
    grow(0);
    showTexts(0);
    hideItemComplete();
}

void BarWaterfallSeriesItemTavro::playAnimation()
{
    // A settled item runs with no duration, and so with no delay either.
    const double seconds = _isSettled ? 0 : numMaxTweenDuration();
    // Rows start half a duration apart: at 1 second, the row with index 2 waits for 1 second.
    const double delay = seconds / 2 * _indexSeries;
    _entrance.begin({ this, &BarWaterfallSeriesItemTavro::animationComplete });
    const Callback<> ended = _entrance.part();
    tweenSteps(this, u"texts"_s, seconds, { this, &BarWaterfallSeriesItemTavro::showTexts }, { .delay = delay });
    // One callback serves both completion and loss, so a growth that is cut off still reports its
    // part of the entrance.
    tweenSteps(this, u"growth"_s, seconds, { this, &BarWaterfallSeriesItemTavro::grow },
        { .delay = delay, .ease = ease::named(u"Back.easeOut"_s), .onComplete = ended, .onLost = ended });
    _entrance.close();
}

void BarWaterfallSeriesItemTavro::settleEntrance()
{
    if (std::exchange(_isSettled, true))
        return;
    // This part is taken before the tweens are stopped, so the entrance still has something to
    // wait for when the growth is lost.
    callLater(0, _entrance.part()); // not from inside a layout
    stopTweens(this);
    grow(1);
    showTexts(1);
}

void BarWaterfallSeriesItemTavro::grow(double part)
{
    // Back.easeOut overshoots, so the part exceeds 1 for a moment and the block is briefly longer
    // than its size.
    _grown = part;
    drawChartItem();
}

// The value rises by half its height.
void BarWaterfallSeriesItemTavro::showTexts(double part)
{
    if (TextFieldSprite* label = chartLabel())
        label->setAlpha(part);
    if (textValue) {
        textValue->setAlpha(part);
        // In a row 40 high, a value 20 high moves from 20 up to 10.
        textValue->setY((height() - textValue->height() * part) / 2);
    }
}

// --- Series

void BarWaterfallSeriesTavro::setElementSize()
{
    intItemX = intLabelW;
    intItemY = 0;
    intItemW = toInteger(width()) - intLabelW;
    intItemH = toInteger(height());
    if (textLabel) {
        setLabelSize(intLabelW, intItemH);
        textLabel->setVAlign(ChartConstants::positionMiddle);
    }
}

// Beside a short block there is room enough.
void BarWaterfallSeriesTavro::fitValueFont()
{
    calculateChartItemValuesFontSize(toInteger(0.16 * intItemW), std::min(2 * ChartConstants::intDefaultItemValueLabelH, toInteger(0.6 * intItemH)));
}

} // namespace rillex::charts
