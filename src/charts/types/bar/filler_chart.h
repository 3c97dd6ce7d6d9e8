#pragma once

#include "charts/types/assembly.h"
#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/bar_vertical_chart.h"
#include "charts/types/bar/tracked_item.h"

// Plain columns and bars that fill a part of their tracks. As an outline the column outlines its track, and the bar its value.
namespace rillex::charts {

class FillerVerticalSeriesItemTavro : public TrackedItem<BaseColumnSeriesItemTavro> {
public:
    Sprite* chartHighlightGraphics(const QImage& pattern) override;

protected:
    void drawTrack(Graphics& graphics, double part) const override;
    void drawChartItem() override;
};

class FillerHorizontalSeriesItemTavro : public TrackedItem<BarHorizontalSeriesItemTavro> {
public:
    Sprite* chartHighlightGraphics(const QImage& pattern) override;

protected:
    void drawTrack(Graphics& graphics, double part) const override;
};

using FillerVerticalSeriesTavro = SeriesOf<FillerVerticalSeriesItemTavro, BarVerticalSeriesTavro>;
using FillerHorizontalSeriesTavro = SeriesOf<FillerHorizontalSeriesItemTavro, BarHorizontalSeriesTavro>;
using FillerVerticalChartTavro = ChartOf<FillerVerticalSeriesTavro, BaseColumnChartTavro>;
using FillerHorizontalChartTavro = ChartOf<FillerHorizontalSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts
