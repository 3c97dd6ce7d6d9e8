#pragma once

#include "charts/types/clip/clip_fill.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"

// Columns, bars and gauges: a clip over the whole range, filled up to the value.
namespace rillex::charts {

// The fill rises as any column does. Beside that the clip may have an entrance, from frame 2 to the end of the asset's "initFrame".
template <Qt::Orientation axis>
class FillScaleItem : public PictureItem<BandItem<axis>> {
public:
    DisplayObject* chartBackground() const override { return _fill.background(); }
    void resetBg() override { this->rewindClock(); }
    void playBackgroundItemAnimation(double, const TweenParameters& parameters) override { this->playItemAnimation(0, parameters); }

protected:
    void updateDrawArea() override;
    void drawChartItem() override;
    void prepareEntrance() override { AnimationManager::prepare(*this); }
    void showEntrance() override;
    double entranceLength() const override;

private:
    int endFrame() const { return this->mcChartItem ? std::min(this->intInitAnimEndFrame, this->mcChartItem->totalFrames()) : 0; }

    ClipFill _fill;
};

using BarVerticalFillScaleSeriesItemTavro = FillScaleItem<Qt::Vertical>;
using BarVerticalFillScaleSeriesTavro = BandSeriesOf<BarVerticalFillScaleSeriesItemTavro, BaseColumnSeriesTavro, 60, 78>;
using BarVerticalFillScaleChartTavro = ChartOf<BarVerticalFillScaleSeriesTavro, BaseColumnChartTavro>;

using BarHorizontalFillScaleSeriesItemTavro = FillScaleItem<Qt::Horizontal>;
using BarHorizontalFillScaleSeriesTavro = BandSeriesOf<BarHorizontalFillScaleSeriesItemTavro, BaseBarSeriesTavro, 66, 94>;
using BarHorizontalFillScaleChartTavro = ChartOf<BarHorizontalFillScaleSeriesTavro, BaseBarChartTavro>;

using GaugeLinearComparisonSeriesItemTavro = FillScaleItem<Qt::Vertical>;
using GaugeLinearComparisonSeriesTavro = OnEvenScale<SlimColumnSeriesOf<GaugeLinearComparisonSeriesItemTavro>>;
using GaugeLinearComparisonChartTavro = WithoutPlaceholders<ChartOf<GaugeLinearComparisonSeriesTavro, BaseColumnChartTavro>>;

} // namespace rillex::charts
