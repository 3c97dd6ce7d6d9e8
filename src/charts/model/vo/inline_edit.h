#pragma once

#include "runtime/object/object.h"

namespace rillex::charts {

// A handle by which a value is dragged.
struct VOInlineEditor {
    int indexItem = -1;
    int indexSeries = 0;
    double numValue = 0;
    QRectF rectDimensions {}; // on the stage
};

// One drag of a handle: the payload of its three events.
struct VODataChange : Object {
    std::optional<QPointF> ptStart; // on the stage
    std::optional<QPointF> ptEnd;
    int indexItem = -1;
    int indexSeries = 0;
    std::optional<double> numValue; // without one the drag writes nothing
    bool boolUpdateChartOnComplete = false; // true: the value is written, but the chart is not laid out again
};

} // namespace rillex::charts
