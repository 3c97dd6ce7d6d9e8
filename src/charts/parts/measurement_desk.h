#pragma once

#include "charts/model/grid_scale.h"
#include "charts/model/vo/vo_chart_data.h"
#include "charts/parts/measurement_line.h"
#include "charts/view/core/chart_parts.h"

namespace rillex::charts {

// The axis lines, grid lines and grid values under a chart's series. Every drawing makes them anew, and leaves them in the chart's
// data for those who animate them.
class MeasurementDesk : public ChartGrid {
public:
    void setVoData(VOChartData* data) override; // what the layout says of the grid is read now, once
    void setAxisLinePos(QPointF onStage) override;

    void resize() override;
    void draw();

private:
    // How many steps fit on either side of the base.
    struct Count {
        double step = 0;
        int positive = 0;
        int negative = 0;
    };
    struct Steps {
        Count lines;
        Count values; // only a checked grid has more lines than values
    };
    struct Label {
        QString text;
        QRectF box;
    };

    bool isUpright() const { return _data->chartAlignment == ChartConstants::alignVertical; }
    bool isLying() const { return _data->chartAlignment == ChartConstants::alignHorizontal; }
    bool isChecked() const { return _layout.gridType == u"checked"; }
    bool countsBothWays() const;
    bool hasNegativeSide() const { return _hasNegativeValue && _zero.has_value(); }
    double baseY() const;
    Steps verticalSteps() const;
    Steps horizontalSteps() const;
    QList<double> heightsOf(const Count& count, bool beginsOnBase) const;

    void drawAxisLines();
    void drawVerticalLines(const Count& count);
    void drawHorizontalLines(const Count& count);
    QList<Label> labelsBelow(const Steps& steps) const;
    double widthOfLongest(const GridScale& scale, int steps) const;
    QList<Label> labelsBeside(const Steps& steps) const;
    QList<Weak<DisplayObject>> addLabels(const QList<Label>& labels, const QString& align, int sizeDrop);
    MeasurementLine::Looks looksOf(const QString& visualType, int thickness, double alpha) const;
    DisplayObject* addLine(Qt::Orientation orientation, const QRectF& place, const MeasurementLine::Looks& looks);

    Ref<VOChartData> _data;
    VOChartLayout _layout;
    bool _hasNegativeValue = false;
    std::optional<QPointF> _zero; // where the value axis is 0, if a series has said so
};

} // namespace rillex::charts
