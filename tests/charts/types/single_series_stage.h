/*
 * Puts a chart of one series on the stage and steps its entrance by hand. After show(), begin()
 * resets the clock and the count of endings, advanceTo() moves to a time since begin(), and
 * playToEnd() runs until the view reports its end.
 */
#pragma once

#include "charts/chart_stage.h"
#include "charts/parts/legend_series_item.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

// A chart of one series from the real catalogues, whose entrance can be watched part of the way.
class SingleSeriesStage : public ChartStage {
protected:
    void show(const QByteArray& name, const QList<QByteArray>& values, const QByteArray& attributes = {}, QSizeF size = { 800, 500 })
    {
        draw("chartName='" + name + "' " + attributes, rowsOf(values), size);
    }

    // The view alone plays, so that no wait of the chart's own comes first.
    void begin()
    {
        endings = 0;
        _seconds = 0;
        view().addEventListener(ChartEventConstants::EVENT_CHART_ANIMATION_COMPLETE, { _listener = make<Object>(), [this](Event&) { ++endings; } });
        view().playAnimation();
    }
    // The time counts from begin(), not from the last call, and a time already passed does
    // nothing. The small margin keeps the summed hundredths from adding a step too many.
    void advanceTo(double seconds)
    {
        for (; _seconds < seconds - 0.001; _seconds += 0.01)
            headless.advance(10);
    }
    double playToEnd()
    {
        return _seconds += runUntil([this] { return endings > 0; });
    }

    template <typename Item>
    Item& itemAs(int row) const
    {
        return dynamic_cast<Item&>(item(row));
    }
    DisplayObject& drawing(int row) const { return *item(row).chartGraphics(); }
    quint32 color(int row) const { return view().voData()->seriesColors.at(row); }
    QString legendValue() const { return as<LegendSeriesItem>(view().voData()->legendSeries.at(0).get())->itemValue()->textField()->text(); }

    quint32 pixelOf(const DisplayObject& space, QPointF point)
    {
        const QPoint onStage = space.toStage(point).toPoint();
        return headless.pixel(onStage.x(), onStage.y());
    }
    // The angle is in degrees, and a share of 1 is the rim of this row's item.
    quint32 pixelAt(int row, double radiusShare, double angle)
    {
        return pixelOf(item(row), pointOnCircle(item(row).centerPoint(), radiusShare * item(row).radius(), angle));
    }
    quint32 ground() { return headless.pixel(0, 0); }

    int endings = 0; // since begin()

private:
    double _seconds = 0;
    Ref<Object> _listener;
};

} // namespace rillex::charts
