/*
 * Describes the placeholder in the packs' ring charts and staggers the layers of their pyramids.
 */
#include "charts/types/packs/pack_bases.h"

#include "charts/animation/poses.h"

namespace rillex::charts {

RingChart::Center PackRingChart::center() const
{
    return { PlaceholderIndex::Chart, _voData->hasChartPlaceholder, _voData->chartPlaceholderType, _voData->chartPlaceholder,
        { u"Icon"_s, u"Image"_s } };
}

Moves PackPyramidLayer::moves(const Pace& pace)
{
    constexpr double fadeSeconds = 0.1;
    // Without a series there is neither a row count nor a box to start from.
    if (!series())
        return {};
    const double half = pace.seconds / 2;
    // The highest index goes first: with 3 layers and a pace of 1.2 seconds, layer 2 grows from
    // 0.2 on and layer 0 from 0.6.
    const int rowsFromTop = series()->seriesItemsCount() - _indexSeries;
    return {
        { fading(spChartItem), half > 0 ? fadeSeconds : 0, std::max(0.0, half * (1 - _indexSeries)) },
        { arriving(this, startPoint(series()->rectBounds().size()), 0), half, half / 3 * rowsFromTop },
    };
}

} // namespace rillex::charts
