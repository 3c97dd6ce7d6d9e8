#pragma once

#include "charts/view/series/base_series.h"

namespace rillex::charts {

// All rows of a chart in one series: an item for the first value of each.
class BaseSingleSeries : public BaseSeries {
public:
    void resize() override;

    QRectF rectViewDimensions;  // its own size
    QRectF rectLabelDimensions; // that of the whole chart

protected:
    void updateData() override;
    ItemData itemDataAt(int position) const override;
    void showPartsOfWhole(); // for a type whose values are percentages: none is above 100
    QRectF roomForTags() const; // of values that stand beside their shapes

    int intPadding = ChartConstants::intSingleSeriesPadding;
};

} // namespace rillex::charts
