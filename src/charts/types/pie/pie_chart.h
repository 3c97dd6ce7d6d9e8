#pragma once

#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// The pie, and the comparison pie, whose first row lies on top and whose slices all keep the full radius.
namespace rillex::charts {

using PieSeriesItemTavro = Growing<Slice>;
using PieSeriesTavro = SeriesOf<PieSeriesItemTavro, SliceSeries>;
using PieChartTavro = ChartOf<PieSeriesTavro>;

using PieComparisonSeriesItemTavro = Growing<FullSlice>;

class PieComparisonSeriesTavro : public SeriesOf<PieComparisonSeriesItemTavro, SliceSeries> {
protected:
    ItemData itemDataAt(int row) const override { return withoutRepeatedColor(SliceSeries::itemDataAt(row)); }
    Stacking itemStacking() const override { return Stacking::Behind; }
};

using PieComparisonChartTavro = ChartOf<PieComparisonSeriesTavro>;

} // namespace rillex::charts
