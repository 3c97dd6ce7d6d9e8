#pragma once

namespace rillex::charts {

// Which parts of a chart enter, and how many there are of them. The items always do.
struct VOAnimation {
    bool showAxisTitle = false;
    bool showAxisLine = false;
    bool showGridLine = false;
    bool showGridValue = false;
    bool showItemBG = false;
    bool showValue = false;
    bool showLabel = false;
    bool showPlaceholder = false;
    bool showLegend = false; // without it the next three don't count
    bool showLegendValue = false;
    bool showLegendLabel = false;
    bool showLegendIdentity = false;
    int gridLineLength = 0;
    int gridValueLength = 0;
    int itemLength = 0;
};

} // namespace rillex::charts
