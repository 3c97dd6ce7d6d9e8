#pragma once

#include "charts/model/vo/vo_chart_layout.h"
#include "runtime/event/data_event.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex::charts {

// What a chart's style shares with its clone.
struct ChartStyleSettings {
    bool hasCorporateAssets = false;
    bool isUniqueStyle = false;
    int areaPercentage = 0;
    bool hasPlaceholder = false; // a picture stands beside the graphic
    QString placeholderAlignment = u"left"_s;
    int placeholderSizePercentage = 50;
    QString overWriteShowGridLine, overWriteShowGridValue, overWriteShowAxisLine, overWriteInnerRadius;
    int iconRows = 0, iconColumn = 0; // of a grid of icons: its series tells its items

    // The background's clip
    bool backgroundPlaceholder = false; // the graphic stands inside its "referenceBg"
    bool animation = false; // it enters first, and the chart at chartShowFrame
    int backGroundStartFrame = 0, backGroundEndFrame = 0, chartShowFrame = 0;
    int intermediateStop = -1; // the frame at which it waits for the chart
    int highlightShowStart = 0, highlightShowEnd = 0, highlightHideStart = 0, highlightHideEnd = 0;
};

// What a legend stands on.
struct LegendPanel {
    quint32 color = 0;
    double alpha = 0;
};

// Where a chart's graphic, legend, placeholder and highlights stand. The default style works them out from the chart's size; a
// unique style reads them from its file, which also names a designed background.
class VOChartStyle : public EventDispatcher, public ChartStyleSettings {
public:
    VOChartLayout voLayout;

    // Inputs, before the style is set
    const QString& layoutName() const { return voLayout.layout(); }
    void setLayoutName(const QString& name) { _layoutName = name; } // the layout is read when the style is applied
    bool isSingleSeriesChart = false;
    bool isHalfCircle = false;
    bool areaFillChart = false;
    QString overWriteShowGrid, overWriteShowAxisTitle, overWriteShowSource;
    void setHasLegendsProperty(bool has) { voLayout.overWriteShowLegends = has; }
    void setOverWriteShowValue(bool show) { voLayout.overWriteShowValue = show; }

    // Inputs at any time
    void setHasGridPrpoerty(bool has) { voLayout.hasGridPrpoerty = has; }
    void setHasAxisPrpoerty(bool has) { voLayout.hasAxisPrpoerty = has; }
    void setHasAxisLinePrpoerty(bool has) { voLayout.hasAxisLinePrpoerty = has; }
    bool itemMerged() const { return voLayout.itemMerged; }
    void setItemMerged(bool merged) { voLayout.itemMerged = merged; }
    void setMaxAllowedSeries(int count);
    void updatedChartSize(int width, int height);
    void setLegendHeight(int needed); // above or below the graphic, which has the rest

    // "" is the default style. Tells EVENT_STYLE_XML_LOAD_COMPLETE once, possibly inside the call.
    void setStyle(const QString& name);
    const QString& styleName() const { return _styleName; }

    // Results
    QRectF rectChartViewArea() const { return { QPointF(), _size }; }
    QRectF backgroundContentArea; // of the graphic
    QRectF legendsArea;
    int legendsColumnCount = 0;
    LegendPanel legendPanel;
    std::optional<QRectF> placeholderArea;
    QString chartAlign = u"horizontal"_s; // how graphic and legend share the chart
    const QString labelTextAlign = u"center"_s;
    QPointF viewScale() const; // of a unique style's file, which is written for 1024 by 768, to the chart
    bool showSource() const { return overWriteShowSource == u"true"; }
    bool showAxisTitle() const { return voLayout.showAxisTitle(); }
    bool showGrid() const { return voLayout.showGrid(); }
    void setShowGrid(bool show) { voLayout.setShowGrid(show); }

    QRectF highlightGraphicArea, highlightTxtArea;
    QString highlightTxtAlign = u"left"_s;
    double calloutScale = 1;
    bool highlightBG = false;
    bool highlightPlaceholder = false;

    QString backgroundType; // "swf": a library with frames
    QString backgroundRoot, backgroundPath; // for loadLibrary()
    const QString backgroundPlaceholderName = u"referenceBg"_s;
    bool colorObject = false; // a "colorObj" plays along with the background

    Ref<VOChartStyle> clone() const; // for a second chart: the settings and a clone of the layout, without any results

private:
    bool hasLegend() const { return voLayout.showLegends(); }
    bool hasCallouts() const { return voLayout.calloutOption || voLayout.connectorOption || voLayout.simpleOption; }
    bool isDesigned() const { return isUniqueStyle && _styleXml; } // without its file a unique style is laid out like the default one
    void styleFileLoaded(DataEvent& event);
    void apply();
    void recompute();

    // vo_chart_style_unique.cpp
    void readStyleFile();
    void placeLegendAndCallouts();
    void readHighlight();
    QRectF rectangleIn(const Xml& element, const QString& attribute) const;
    QRectF stretched(const QRectF& area) const;

    // vo_chart_style_areas.cpp
    void computeDefaultAreas();
    QRectF reservePlaceholder();
    double heightOfLegend(double room) const;
    QSizeF roundGraphic(double side, double inset, QSizeF room) const;
    void splitVertically(const QRectF& area);
    void splitHorizontally(const QRectF& area);
    void placeHighlights();

    QString _styleName;
    QString _layoutName;
    Xml _styleXml;
    QString _folder; // below backgroundRoot
    QSize _size { 0, 0 };
    QRectF _available;
    int _maxAllowedSeries = 0;
    int _legendHeight = 0;
};

} // namespace rillex::charts
