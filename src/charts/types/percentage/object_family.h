#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"

// What the types share that show one percentage on the picture of an object.
namespace rillex::charts {

class ObjectItem : public Choreographed<BaseSeriesItem> {
public:
    QPointF highlightTxtPoint() const; // on the stage

protected:
    static constexpr int rimInset = 20;
    bool countsLegend() const override { return true; }
};

// Every item gets the angles of the first row.
class ObjectSeries : public BaseSingleSeries {
public:
    void resize() override;

    int intRadius = 0;
    QPointF pntCenterChart;

protected:
    void updateData() override;
    Stacking itemStacking() const override { return Stacking::Behind; }
    virtual double radiusShare() const { return 1; } // of the shorter side
    virtual int startAngle() const { return layout().startAngle; }
};

// The artwork may have an overlay, which lies above the series.
class ObjectChart : public BaseChart {
public:
    void removeAllItems() override;

protected:
    void createItemsComplete() override;
    void drawBG() override;

private:
    Ref<Clip> shTopLayer;
};

} // namespace rillex::charts
