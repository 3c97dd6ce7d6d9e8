#pragma once

#include "charts/families/bar/base_band_series.h"
#include "charts/types/assembly.h"

// What both waterfalls share. Each row is a block that begins where the one before it ended, and together they span the plot.
namespace rillex::charts {

// Where a value begins, along its block: in the middle, or next to a block that is too short for it.
inline double valueBeginOf(double blockBegin, double blockLength, double valueLength)
{
    if (blockLength >= valueLength)
        return std::trunc(blockBegin + (blockLength - valueLength) / 2);
    return blockBegin < valueLength ? blockBegin + blockLength : blockBegin - valueLength;
}

// An item's position is where its block begins, and its size the block's length.
template <std::derived_from<BaseBandSeries> Family>
class CascadeSeries : public Family {
protected:
    void drawGridArea() override {}

    void placeItems() override
    {
        const double total = this->_numTotalSeriesValue;
        const double scale = total > 0 ? std::max(this->itemRange(), 0) / total : 0;
        const QList<double> before = this->firstValues().mid(0, this->_index);
        const int begin = Family::wholePixels(std::reduce(before.cbegin(), before.cend()) * scale);
        for (const Ref<BaseSeriesItem>& item : QList(this->arrItems)) {
            item->setSeriesItemSize(std::max(1, Family::wholePixels(item->numValue() * scale)));
            this->placeItemAt(*item, begin, this->factorOfRange());
        }
    }
};

template <std::derived_from<BaseChart> Family, typename Series>
class CascadeChart : public WithoutPlaceholders<ChartOf<Series, Family>> {
protected:
    bool followsCustomAlign() const override { return false; }
};

} // namespace rillex::charts
