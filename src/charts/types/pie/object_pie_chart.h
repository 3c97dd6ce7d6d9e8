#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"
#include "charts/types/pie/slice.h"

// Two pies with artwork: one whose slices are cut out of pictures, and one that lies over a picture and lets it show through.
namespace rillex::charts {

// Its drawing is the mask of its picture. Without a picture nothing shows.
class ObjectSlice : public FullSlice {
public:
    QPointF movePoints() const; // its apex, a little out of the centre

protected:
    QPainterPath outline() const override;
    ShapeLook look() const override { return { _color }; }
    void drawChartItem() override;
    void zoom(double scale, QPointF corner) override;
    void fade(double alpha) override;

    int _startGap = 0; // degrees left free along its first edge

private:
    std::optional<QRectF> _pictureBox; // as designed
    double _pictureScale = 1; // at rest
};

class RealObjectPieSeriesItemTavro : public Choreographed<ObjectSlice> {
protected:
    Moves moves(const Pace& pace) override
    {
        return { { [this](double part) { grow(part); }, pace.seconds, pace.delay, pace.ease } };
    }
};

using RealObjectPieSeriesTavro = SeriesOf<RealObjectPieSeriesItemTavro, SliceSeries>;
using RealObjectPieChartTavro = ChartOf<RealObjectPieSeriesTavro>;

class OverlaySlice : public FullSlice {
public:
    bool liesOnPicture() const override { return true; }

protected:
    ShapeLook look() const override { return { .color = _color, .alpha = 0.75 }; }
    Move revealingObject() const; // the first slice does that for all
};

class OverlayChart : public BaseChart {
public:
    Clip* mcRealWorldObj() const { return _object; }
    void removeAllItems() override;

protected:
    void createItemsComplete() override;
    void drawBG() override;

private:
    Ref<Clip> _object;
};

class RealObjectOverlayPieSeriesItemTavro : public Choreographed<OverlaySlice> {
protected:
    Moves moves(const Pace& pace) override;
};

using RealObjectOverlayPieSeriesTavro = SeriesOf<RealObjectOverlayPieSeriesItemTavro, SliceSeries>;
using RealObjectOverlayPieChartTavro = ChartOf<RealObjectOverlayPieSeriesTavro, OverlayChart>;

} // namespace rillex::charts
