#pragma once

#include "runtime/xml/xml.h"

namespace rillex::charts {

// An entry of the layout list, with a chart's own overrides on top. Its readers ask when they lay out: it tells nobody of changes.
class VOChartLayout {
public:
    bool hasCorporateAssets = false; // set it before the layout
    const QString& layout() const { return _layout; }
    void setLayout(const QString& name); // reads the entry; what it leaves out stays as it is

    // The label, the value and the placeholder of an item. Positions are "top", "middle", "bottom" and "left", "center", "right".
    bool showLabel = false;
    bool showPlaceHolder = false;
    bool showValue() const { return overWriteShowValue && _showValue; }
    void setShowValue(bool show) { _showValue = show; }
    QString strLabelVPosition, strValueVPosition, strPlaceHolderVPosition;
    QString strLabelHPosition, strValueHPosition, strPlaceHolderHPosition;
    int labelPosIndex = 0, valuePosIndex = 0, graphicPlaceholderPosIndex = 0;
    bool labelInset = false, valueInset = false, graphicPlaceholderInset = false;
    bool labelOuterTop = false, valueOuterTop = false, graphicPlaceholderOuterTop = false;
    bool labelItemBaseHPos = false, valueItemBaseHPos = false, grpPlaceholderItemBaseHPos = false;
    bool labelItemBaseVPos = false, valueItemBaseVPos = false, grpPlaceholderItemBaseVPos = false;
    bool labelInCallout = false, valueInCallout = false;
    bool valueAbsoluteMiddle = false;

    // The same for one of the three, for code that treats them alike.
    enum class Element { Label, Value, Placeholder };
    struct Placement {
        bool show = false;
        QString vPosition;
        QString hPosition;
        int posIndex = 0;
        bool inset = false;
        bool outerTop = false;
        bool itemBaseHPos = false;
        bool itemBaseVPos = false;
    };
    Placement placementOf(Element element) const;

    // Items
    double gapPercentage() const { return itemMerged ? 1 : _gapPercentage; } // 1: no gap
    void setGapPercentage(double share) { _gapPercentage = share; }
    double drawOffset() const; // the share of a ring's radius that is its hole
    double itemStepDownValue = 0;
    int startAngle = 0;
    double thickness = 1;
    bool itemMerged = false;
    // Fixed places: entry N - 1 is for a chart of N items, 1 to 7. Without a table for N, its places are empty and its sizes 0.
    bool customAlign = false;
    QList<QList<double>> itemsXList, itemsYList;
    QList<double> itemsMaxWList, itemsMaxHList;

    // Grid and axes. What shows follows from the type's capabilities, the overrides and the entry.
    bool showGrid() const;
    bool showGridLine() const;
    bool showGridValue() const;
    bool showAxisLine() const;
    bool showAxisTitle() const;
    void setShowGrid(bool show) { _showGrid = show; }
    void setShowGridLine(bool show) { _showGridLine = show; }
    void setShowGridValue(bool show) { _showGridValue = show; }
    void setShowAxisLine(bool show) { _showAxisLine = show; }
    void setShowAxisTitle(bool show) { _showAxisTitle = show; }
    QString gridType; // "both", "checked"
    QString gridVisualType, axisVisualType;
    QString axisSide; // "double", "four"
    int gridThickness = 0, axisThickness = 0;
    double gridAlpha = 0.25, axisAlpha = 0;
    int gridVLineCount = 5, gridHLineCount = 5;
    bool axisLabelRotation = false;

    // How labels and values are presented
    bool showLegends() const { return legendsOption && overWriteShowLegends; }
    bool legendsOption = false, simpleOption = false, calloutOption = false, connectorOption = false;
    QString identityShape;
    QString elmentsPosType; // ChartConstants::STR_TYPE_...
    QString legendPosition;
    bool labelCallout = false, valueCallout = false;
    bool calloutType = false, useCalloutArea = false;
    int calloutW = 0, calloutH = 0;
    QString beginHead, endHead, connectorStyle;
    int connectorThickness = 0;

    // What the type can show, and what the chart's data asks for: "true" and "false" force, any other text leaves it to the entry.
    bool hasGridPrpoerty = false, hasAxisPrpoerty = false, hasAxisLinePrpoerty = false;
    QString overWriteShowGrid, overWriteShowGridLine, overWriteShowGridValue, overWriteShowAxisLine, overWriteShowAxisTitle;
    QString overWriteShowSource;
    QString overWriteInnerRadius;
    bool overWriteShowValue = false;
    bool overWriteShowLegends = false;

    VOChartLayout clone() const; // for a second chart: what shows here is its entry, and it has no legend
    void resetThemeData();

private:
    Xml findEntry() const;
    void readElements(const Xml& entry);
    void readItems(const Xml& items);
    void readGrid(const Xml& grid);
    void readOptions(const Xml& entry);

    QString _layout;
    bool _showValue = false;
    bool _showGrid = false;
    bool _showGridLine = false;
    bool _showGridValue = false;
    bool _showAxisLine = false;
    bool _showAxisTitle = false;
    double _gapPercentage = 1;
    double _drawOffset = 0;
};

} // namespace rillex::charts
