#pragma once

#include "charts/types/percentage/object_family.h"

// A percentage as a sector of a picture: pulled out of the rest, or alone.
namespace rillex::charts {

// Two copies of the picture, each masked by its sector.
class RealObjectPercentagePieSeriesItemTavro : public ObjectItem {
public:
    QPointF movePoints(double distance) const; // along the middle of the piece

protected:
    void createChildren() override;
    void drawChartItem() override;
    Moves moves(const Pace& pace) override;

private:
    void addMcObject();
    void cutAt(double angle); // at the start angle nothing of either shows
    void pullOut(DisplayObject& part, double distance) const;

    Ref<Clip> mcObj;         // the rest
    Ref<Sprite> spBackShape; // and its mask
};

class RealObjectPercentagePieSeriesTavro : public SeriesOf<RealObjectPercentagePieSeriesItemTavro, ObjectSeries> {
protected:
    double radiusShare() const override { return 0.5; }
};

using RealObjectPercentagePieChartTavro = ChartOf<RealObjectPercentagePieSeriesTavro, ObjectChart>;

// The picture is as wide as the sector's radius. Without one, an entrance shows the bare sector.
class RealObjectSinglePieSeriesItemTavro : public ObjectItem {
protected:
    void drawChartItem() override;
    Lead lead() const override { return Lead::ItemAlone; }
    Moves moves(const Pace&) override;

private:
    void drawSector(double endAngle);
};

using RealObjectSinglePieSeriesTavro = SeriesOf<RealObjectSinglePieSeriesItemTavro, ObjectSeries>;
using RealObjectSinglePieChartTavro = ChartOf<RealObjectSinglePieSeriesTavro, ObjectChart>;

} // namespace rillex::charts
