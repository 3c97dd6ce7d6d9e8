#pragma once

#include "charts/types/picture/icon_cells.h"
#include "charts/types/picture/legend_counter.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"
#include "charts/view/series/base_single_series.h"

// A grid of the chart's icon, of which as many as the value says are full and the others faded. The legend shows the number. Of more
// than a hundred, each icon stands for a percent.
namespace rillex::charts {

inline constexpr int mostIcons = 100;

class IconPercentageSeriesItemTavro : public PictureItem<BaseSeriesItem> {
public:
    IconGrid grid; // the series sets it before the size

    void updateValueFormat() override;
    void changePlaceholderIcon(const QString& path) override;
    void changePlaceholderImage(const PlaceholderDescription& picture) override; // it is noted, and the cells keep their icon

protected:
    void createChildren() override;
    void drawChartItem() override;
    bool drawsLater() const override { return _full->isWaiting() || _faded->isWaiting(); }
    void prepareEntrance() override;
    void showEntrance() override;
    double entranceLength() const override;

private:
    int fullCount() const { return std::clamp(toInteger(_voData->percentageOf(_numValue)), 0, std::clamp(_voData->totalIconCount, 0, mostIcons)); }
    QPointF placeOf(int index) const;
    double dimStart() const { return _clock.duration * _full->count() / 100 * 0.1; }
    double fillStart(int index) const;

    Ref<IconCells> _full, _faded;
    LegendCounter _counter;
    QString _changedIcon;
    double _fadedAlpha = 0;
};

class IconPercentageSeriesTavro : public SeriesOf<IconPercentageSeriesItemTavro, BaseSingleSeries> {
public:
    void resize() override;
    bool sharesOnePlaceholder() const override { return true; }
};

using IconPercentageChartTavro = SequenceChartOf<IconPercentageSeriesTavro>;

} // namespace rillex::charts
