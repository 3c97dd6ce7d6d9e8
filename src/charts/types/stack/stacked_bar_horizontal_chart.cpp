/*
 * Measures the row of a lying stack and sets its segments end to end. setElementSize shares the
 * row out among bars, label, axis line and room for a value, and calls placeLabelInRow where the
 * label stands above or below the bars. placeItems then turns values into pixels with the factor
 * from StackSeries.
 */
#include "charts/types/stack/stacked_bar_horizontal_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

StackedBarHorizontalSeriesTavro::StackedBarHorizontalSeriesTavro(StackScale scale) : StackSeries(scale)
{
    percentageItemSize = 0.66;
}

// Room for a value stays free beyond the bars, though none is shown.
void StackedBarHorizontalSeriesTavro::setElementSize()
{
    constexpr int intTxtPad = 6;
    const QString& position = layout().strLabelVPosition;
    const bool hasLabelRow = position == positionTop || position == positionBottom;
    const int margin = toInteger((height() - intSeriesSize) / 2);
    calculateChartItemValuesFontSize(toInteger(0.75 * intSeriesSize), toInteger(0.8 * intSeriesSize), smallestReadable, hasLabelRow ? 44 : 55);

    intItemX = (hasLabelRow ? 0 : intLabelW + intTxtPad) + axisBand();
    intItemW = toInteger(width()) - (hasLabelRow ? 0 : intLabelW) - intItemValueLabelW - intTxtPad - axisBand();
    // In a row 60 high with an intSeriesSize of 40, the margin is 10. A label above puts the bars
    // at 20 and one below puts them at 0, both 30 high; without a label row they stand at 10 and
    // are 40 high.
    intItemY = position == positionTop ? 2 * margin : position == positionBottom ? 0 : margin;
    intItemH = hasLabelRow ? intSeriesSize - margin : intSeriesSize;
    intPlaceholderW = intPlaceholderH = intPlaceHolderSize();
    if (hasLabelRow)
        placeLabelInRow();
}

void StackedBarHorizontalSeriesTavro::placeLabelInRow()
{
    if (!textLabel)
        return;
    // Reads the label's side back from intItemY, so setElementSize must have set that and intItemH
    // first.
    const bool isAbove = intItemY > 0;
    const QSize box(intItemW, isAbove ? intItemY : toInteger(height()) - intItemH);
    calculateAlternateAxisLabelsFontSize(box.width(), box.height());
    setLabelSize(box.width(), box.height());
    textLabel->move(intItemX, isAbove ? 0 : intItemH);
    textLabel->setAlign(positionLeft);
    textLabel->setVAlign(isAbove ? positionBottom : positionTop);
}

void StackedBarHorizontalSeriesTavro::placeItems()
{
    setNumItemMultiplyFactor(stackFactor());
    int offset = 0;
    // The loop runs over a copy, so a change to arrItems during placing can't upset it.
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        // A negative value takes no length and doesn't move the next one: at a factor of 0.5, the
        // values 10, -4 and 20 begin at 0, 5 and 5.
        const int length = std::max(0, wholePixels(item->numValue() * _numItemMultiplyFactor));
        item->setSeriesItemSize(offset);
        placeItemAt(*item, length, _numItemMultiplyFactor);
        offset += length;
    }
}

} // namespace rillex::charts
