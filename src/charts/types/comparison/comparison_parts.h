#pragma once

#include "charts/families/real_object/base_real_object_column_chart.h"
#include "charts/types/picture/drawing.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"

// What the types share that compare their rows by one picture each.
namespace rillex::charts {

class ComparisonItem : public PictureItem<BaseRealObjectColumnSeriesItemTavro> {
protected:
    double share() const { return _voData ? std::max(ratioOf(_numValue, _voData->maxValue()), 0.0) : 0; } // of the chart's maximum
};

// Its cells are squares, a little smaller than there is room for.
class SquareCellSeries : public BaseRealObjectColumnSeriesTavro {
protected:
    void setAssetBasedSize() override { intItemW = intItemH = std::max(std::min(intItemW, intItemH) - intPad, 0); }

    const int intPad = scaled(10);
};

} // namespace rillex::charts
