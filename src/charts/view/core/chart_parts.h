#pragma once

#include "charts/model/vo/vo_chart_data.h"
#include "charts/view/controls/custom_sprite.h"
#include "charts/view/core/highlight_step.h"

// What the views know of the parts around them. Each is made by its name in declarations.h, added to its owner and initiated
// before it gets its data.
namespace rillex::charts {

class BaseSeries;
using SeriesList = QList<Ref<BaseSeries>>;

// Grid lines, their values and the axes: the lowest child of a chart view. A size or resize() draws it.
class ChartGrid : public CustomSprite {
public:
    virtual void setVoData(VOChartData* data) = 0;
    virtual void setAxisLinePos(QPointF onStage) = 0; // where the axis of a chart across zero lies; it draws anew

    QRectF gridPlot; // in its own coordinates
    int vBaseGap = 0, hBaseGap = 0; // left empty at the base
    bool isInverseChart = false;
    std::optional<double> maxLimitValue; // that its steps span, in place of the data's range
};

// The container's legend.
class ChartLegend : public CustomSprite {
public:
    inline static const QString CHANGED = u"LegendSeriesChanged"_s; // after each of its layouts; bubbles

    virtual void updateDisplay(VOChartData* data) = 0;
    virtual int fitWidth() const = 0; // that its entries take
    virtual int comfortableHeight(QSizeF chart) = 0; // for its rows above or below the graphic, before each layout
    virtual void applyLabelFontSize(int size) = 0;
    virtual void applyValueFontSize(int size) = 0;
};

// A base line or a trend line: the topmost child of a chart view, at the corner of its grid. Each step ends with one of the view's
// three reports: highlightSequenceAnimationCompleted(), allHighlightAnimationCompleted(), allBackwardAnimationCompleted().
class AnalyticLine : public CustomSprite {
public:
    virtual void updateData(VOChartData* data, const SeriesList& series) = 0;
    virtual void setTrend(const std::optional<QLineF>& /*onStage*/) {} // before each view area; none where the trend has no place
    virtual void setViewArea(const QRectF& area) = 0;

    virtual int currentSequenceIndex() const = 0; // -1 before the first step
    virtual int sequenceLength() const = 0;       // 0: it has no place, and is left out with its steps
    virtual void sequenceAnimation(int direction, const HighlightJump& jump) = 0;
    virtual void resetAnimationValue() = 0;        // to before the first step
    virtual void resetReverseAnimationValue() = 0; // to behind the last
};

// The highlights of a chart view. Its steps end like those of an AnalyticLine; removeAllItems() clears what shows, and it goes on.
class ChartHighlights : public CustomSprite {
public:
    virtual void setViewArea(const QRectF& area) = 0;
    virtual void updatedData(const SeriesList& series, VOChartData* data) = 0;
    virtual void setHighlightViewMode(bool isStatic) = 0;

    virtual int currentSequenceIndex() const = 0; // -1 before the first step
    virtual void highlightSequenceAnimation(int direction, const HighlightJump& jump) = 0;
    virtual void resetValues() = 0;                // to before the first step
    virtual void resetBackwardHighlightData() = 0; // to behind the last

    virtual void activateHighlightView() = 0; // shows all at once; ends with EVENT_CHART_HIGHLIGHT_VIEW_COMPLETE, bubbling
    virtual void resetHighlightMode() = 0;    // takes that back
};

} // namespace rillex::charts
