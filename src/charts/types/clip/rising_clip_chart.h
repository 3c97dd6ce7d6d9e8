#pragma once

#include "charts/types/picture/type_parts.h"

// A picture that comes out of the base as far as the value says, with its tip at the value's end. What stays behind the base is cut.
namespace rillex::charts {

template <Qt::Orientation axis>
class RisingClipItem : public BandItem<axis> {
public:
    DisplayObject* chartGraphics() const override { return this->mcChartItem; }

protected:
    void createChildren() override;
    void drawChartItem() override;

    // It has its designed size, and is stretched where that is too short. Its origin is the middle of its foot.
    virtual void placeClip(Clip& clip, QSizeF designed);
};

// The picture is fitted into the whole range, whatever the value. Its origin is the middle of its top.
class BarVerticalMaskSeriesItemTavro : public RisingClipItem<Qt::Vertical> {
protected:
    void placeClip(Clip& clip, QSizeF designed) override;
};

using BarVerticalMaskSeriesTavro = BandSeriesOf<BarVerticalMaskSeriesItemTavro, BaseColumnSeriesTavro, 60, 90>;
using BarVerticalMaskChartTavro = ChartOf<BarVerticalMaskSeriesTavro, BaseColumnChartTavro>;

using BarScaleVerticalSeriesItemTavro = RisingClipItem<Qt::Vertical>;
using BarScaleVerticalSeriesTavro = SlimColumnSeriesOf<BarScaleVerticalSeriesItemTavro, 60, 90>;
using BarScaleVerticalChartTavro = ChartOf<BarScaleVerticalSeriesTavro, BaseColumnChartTavro>;

using BarScaleHorizontalSeriesItemTavro = RisingClipItem<Qt::Horizontal>;
using BarScaleHorizontalSeriesTavro = BandSeriesOf<BarScaleHorizontalSeriesItemTavro, BaseBarSeriesTavro, 66, 100>;
using BarScaleHorizontalChartTavro = ChartOf<BarScaleHorizontalSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts
