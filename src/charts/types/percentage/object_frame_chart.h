#pragma once

#include "charts/types/percentage/object_family.h"

// A percentage as a frame of a clip, which plays up to it. Reversed artwork runs from its last frame down.
namespace rillex::charts {

class FrameItem : public ObjectItem {
public:
    FrameItem() { blnSelectRestrict = true; }
    DisplayObject* chartGraphics() const override { return mcChartItem; }

protected:
    void showFrame(int valueFrame); // of the row's clip, as if the artwork were not reversed
    Move playing(Clip* clip, const Pace& pace) const;

    int _frame = 1; // at rest
};

// The first frame stands for nothing, and the last for 100.
class RealSingleObjectSeriesItemTavro : public FrameItem {
protected:
    void drawChartItem() override;
    Moves moves(const Pace& pace) override;
};

using RealSingleObjectSeriesTavro = SeriesOf<RealSingleObjectSeriesItemTavro, ObjectSeries>;
using RealSingleObjectChartTavro = ChartOf<RealSingleObjectSeriesTavro, ObjectChart>;

// Two clips on one frame: the object, and the pie, which is pushed towards the part that the value leaves free.
class Pie3DItem : public FrameItem {
public:
    Clip* objectClip() const { return mcObj; }

protected:
    struct Look {
        int objectInset; // of their widths
        int pieInset;
        double pieAlpha;
        double push; // a share of the radius
        bool isPieBehind;
    };
    virtual Look look() const = 0;
    int uncoveredAngle() const { return 360 - toInteger(_numAngle); }

    void drawChartItem() override;
    Moves moves(const Pace& pace) override;

private:
    Ref<Clip> mcObj;
};

class Pie3DSeries : public ObjectSeries {
protected:
    int startAngle() const override { return 270; }
};

class RealObjectPercentage3DPieSeriesItemTavro : public Pie3DItem {
protected:
    Look look() const override { return { 0, 25, 0.6, 0.05, false }; }
};

using RealObjectPercentage3DPieSeriesTavro = SeriesOf<RealObjectPercentage3DPieSeriesItemTavro, Pie3DSeries>;
using RealObjectPercentage3DPieChartTavro = ChartOf<RealObjectPercentage3DPieSeriesTavro, ObjectChart>;

class RealViewPercentage3DPieSeriesItemTavro : public Pie3DItem {
protected:
    Look look() const override { return { 20, 20, 1, _frame == 0 ? 0 : 0.1, uncoveredAngle() < 145 }; }
};

using RealViewPercentage3DPieSeriesTavro = SeriesOf<RealViewPercentage3DPieSeriesItemTavro, Pie3DSeries>;
using RealViewPercentage3DPieChartTavro = ChartOf<RealViewPercentage3DPieSeriesTavro, ObjectChart>;

} // namespace rillex::charts
