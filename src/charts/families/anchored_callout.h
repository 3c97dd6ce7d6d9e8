#pragma once

#include "charts/utils/charts_util.h"

namespace rillex::charts {

class BaseSeriesItem;

// Where a highlight's callout stands on the stage: centred above a point of the item, unless it would come near an edge of the chart.
CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, QPointF anchor, QSize callout);
CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, const QRectF& box, QSize callout);     // without room above the box, below it
CalloutPlace calloutPlaceBeside(const BaseSeriesItem& item, const QRectF& box, QSize callout); // without room on its right, on its left

QSize calloutRoomOf(const BaseSeriesItem& item, int margin = 30); // nearly the whole chart

// For a value that stands on its item: while it is highlighted it gets a ground of its own.
void giveValueHighlightGround(const BaseSeriesItem& item);

} // namespace rillex::charts
