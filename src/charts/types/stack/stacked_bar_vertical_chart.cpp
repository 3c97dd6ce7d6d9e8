/*
 * Measures the column of an upright stack and piles its segments from the bottom up. Heights come
 * from the factor of StackSeries, so setElementSize has to run before placeItems, which starts at
 * intItemH.
 */
#include "charts/types/stack/stacked_bar_vertical_chart.h"

namespace rillex::charts {

StackedBarVerticalSeriesTavro::StackedBarVerticalSeriesTavro(StackScale scale) : StackSeries(scale)
{
    percentageItemSize = 0.65;
}

void StackedBarVerticalSeriesTavro::setElementSize()
{
    const bool hasPlaceholdersAbove = layout().strPlaceHolderVPosition == ChartConstants::positionTop || layout().graphicPlaceholderOuterTop;
    intItemW = intSeriesSize;
    intPlaceholderW = intPlaceholderH = intPlaceHolderSize();
    intItemX = toInteger((width() - intItemW) / 2);
    intItemY = _showPlaceHolders && hasPlaceholdersAbove ? intPlaceholderH : 0;
    intItemH = toInteger(height()) - labelBand() - intItemY - intTextVPad - axisBand();
}

// Each segment is a pixel high at least. Those that find no room lie flat on the top edge.
void StackedBarVerticalSeriesTavro::placeItems()
{
    setNumItemMultiplyFactor(stackFactor());
    int bottom = intItemH;
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        // With y growing downwards, an intItemH of 100 and a factor of 1, the values 30 and 0 get
        // their tops at 70 and 69.
        const int top = bottom - std::max(1, wholePixels(item->numValue() * _numItemMultiplyFactor));
        // Hands the item its bottom and at the same time makes its top the bottom of the next one.
        item->setSeriesItemSize(std::exchange(bottom, top));
        placeItemAt(*item, top, _numItemMultiplyFactor);
    }
}

} // namespace rillex::charts
