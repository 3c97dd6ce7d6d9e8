#include "charts/types/bar/bar_3d_chart.h"

namespace rillex::charts {

namespace {

constexpr int thickestBox = 80;

} // namespace

// Its boxes take no more of their slots when there are many.
Bar3DVerticalSeriesTavro::Bar3DVerticalSeriesTavro()
{
    percentageItemSize = maxPercentageItemSize = 0.66;
    _boolLimitItemSize = true;
    intMaxSeriesItemSize = scaled(thickestBox);
}

// Else they would touch each other, or the name above the next.
Bar3DHorizontalSeriesTavro::Bar3DHorizontalSeriesTavro()
{
    percentageItemSize = maxPercentageItemSize = 0.84;
    _boolLimitItemSize = true;
    intMaxSeriesItemSize = scaled(thickestBox);
}

} // namespace rillex::charts
