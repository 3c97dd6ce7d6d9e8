#pragma once

#include "charts/families/pie/base_pie_series_item.h"
#include "charts/view/series/base_single_series.h"

namespace rillex::charts {

// The series of pies, rings and their kin: a slice for each row. Angles are degrees, clockwise from the right.
//
// Its resize() finds the circle and fits the fonts. A type then hands out the angles, with placeSlices() or one by one.
class BasePieSeriesTavro : public BaseSingleSeries {
public:
    void resize() override;

protected:
    void updateData() override;
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BasePieSeriesItemTavro>(); }

    virtual void calculateLayoutData(); // with connectors, gives each slice its box; it comes before their angles
    void placeSlices(int sweep = intMaxAngle); // the boxes, and each slice its share of the sweep; the last ends exactly
    void placeSlice(BaseSeriesItem& slice, double startAngle, double endAngle);
    void moveCalloutsApart(); // around the pie, once all are placed
    virtual QRectF sliceArea() const { return rectViewDimensions; } // the centre counts from its corner
    virtual int roomAboveCenter() const { return toInteger(rectViewDimensions.height() / 2); }
    BasePieSeriesItemTavro* sliceAt(int row) const { return as<BasePieSeriesItemTavro>(arrItems.value(row).get()); }

    int intStartAngle = 0;
    int intRadius = 0;
    QPointF pntCenterChart;
    int _sweep = 0; // of all slices together, once placeSlices() has placed them

private:
    // Near the middles of their slices, which may be turned. Also tells the area that is still covered.
    QList<CalloutStand> calloutsApart(const QList<BasePieSeriesItemTavro*>& slices, double& common, int turn = 0) const;
    static QList<CalloutStand> calloutsOnOval(const QList<BasePieSeriesItemTavro*>& slices, double height, int turn);
};

} // namespace rillex::charts
