#pragma once

#include <QString>

namespace rillex::charts {

// What the name in a chart's data leads to. For an unknown name all is empty.
struct ChartMetadata {
    QString chartName {}; // in the chart list
    QString chartAsset {};
    QString baseChartName {}; // the id in the catalogue
    bool hasComparison = false;
    bool hasCombination = false;
    bool isSingleSeries = false;
    bool hasMultiSeriesItem = false; // a row holds several values, and the type draws them

    // Only when a mood chose the chart
    QString moodLayout {};
    QString moodAnimationCategory {};
};

} // namespace rillex::charts
