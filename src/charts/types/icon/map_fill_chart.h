#pragma once

#include "charts/types/picture/filled_icon.h"
#include "charts/types/picture/legend_counter.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"
#include "charts/view/series/base_single_series.h"

// The chart's icon, filled from the bottom by the first value's percentage. The legend shows the number.
namespace rillex::charts {

// The icon grows and fades in; then the fill rises.
class MapFillSeriesItemTavro : public PictureItem<BaseSeriesItem> {
public:
    void changePlaceholderIcon(const QString&) override { drawChartItem(); } // the data has it already

protected:
    void createChildren() override;
    void drawChartItem() override;
    bool drawsLater() const override { return _icon.isWaiting(); }
    void prepareEntrance() override;
    void showEntrance() override;
    double entranceLength() const override { return _clock.duration + numMaxTweenDuration(); }

private:
    FilledIcon _icon;
    LegendCounter _counter;
    double _fadedAlpha = FilledIcon::fadedAlpha;
};

class MapFillSeriesTavro : public SeriesOf<MapFillSeriesItemTavro, BaseSingleSeries> {
public:
    void resize() override;

protected:
    void updateData() override;
};

using MapFillChartTavro = WithChartIcon<ChartOf<MapFillSeriesTavro>>;

} // namespace rillex::charts
