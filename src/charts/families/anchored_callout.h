#pragma once

#include "charts/utils/charts_util.h"

namespace rillex::charts {

class BaseSeriesItem;

// Where a highlight's callout stands on the stage: centred above a point of the item, unless it would come near an edge of the chart.
CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, QPointF anchor, QSize callout);
CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, const QRectF& box, QSize callout);     // without room above the box, below it
CalloutPlace calloutPlaceBeside(const BaseSeriesItem& item, const QRectF& box, QSize callout); // without room on its right, on its left
// For an item that lies across the chart: above the box or else below it, centred on an x unless it would pass the item's right end
// or the chart's left edge. Above the box, "reach" is the part of its width that must find room left of that x.
CalloutPlace calloutPlaceOver(const BaseSeriesItem& item, const QRectF& box, double center, QSize callout, double reach = 0.5);

QSize calloutRoomOf(const BaseSeriesItem& item, int margin = 30); // nearly the whole chart

// For a value that stands on its item: while it is highlighted it gets a ground of its own.
void giveValueHighlightGround(const BaseSeriesItem& item);

} // namespace rillex::charts
