#pragma once

#include <QString>

namespace rillex::charts {

// What the catalogue says of one type of chart. A plain value: a copy is its clone.
class VOChartProperties {
public:
    const QString& chartID() const { return _chartID; }
    void setChartID(const QString& id); // fills all below from the catalogue; an unknown id changes nothing else
    QString animationPack; // set it before the id: it enters the class path
    QString chartFieldName; // the chart's own name in the chart list

    QString chartName; // for people
    QString chartClassPath;
    QString type; // the family: "column"
    int areaPercentage = 0;

    bool isSingleSeriesChart = false;
    bool isHalfCircle = false; // wider than high
    bool isPercentageChart = false;
    bool isNegativeChart = false;
    bool areaFillChart = false;
    bool hasCombination = false;
    bool hasComparison = false;
    bool hasBaseLine = false;
    bool hasGrid = false;
    bool hasAxis = false;
    bool hasAxisLines = false;
    bool hasLegend = false;
    bool hasInsideLegend = false;
    bool defaultLegend = false;
    bool InnerValue = false;
    bool valueDisplayFormat = false;
    bool hasPlaceholders = false;
    bool hasPlaceholderFrame = false;
    bool hasIdentityPlaceholder = false;
    bool hasHeader = false;
    bool hasMerged = false;
    bool hasDash = false;
    bool hasInnerRadius = false;
    bool hasIconCount = false;
    bool isFirstRowLowest = false; // and so in a legend beside it
    bool showsWhole = false;       // behind each value

private:
    QString _chartID;
};

} // namespace rillex::charts
