#pragma once

#include "charts/types/picture/icon_cells.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"

// Columns and bars that are built of their row's icon or picture, in ranks from the base on. The last rank is cut where the value ends.
namespace rillex::charts {

template <Qt::Orientation axis>
class IconBarItem : public PictureItem<BandItem<axis>> {
public:
    void changePlaceholderIcon(const QString& path) override;
    void changePlaceholderImage(const PlaceholderDescription& picture) override;

protected:
    void createChildren() override;
    void drawChartItem() override;
    bool drawsLater() const override { return _cells->isWaiting(); }
    void showEntrance() override;
    double entranceLength() const override { return this->_clock.delay + std::max(_ranks - 1, 0) * rankSeconds(); }

private:
    double rankSeconds() const { return this->_clock.duration / std::max(_ranks, 1); }
    IconLook look() const;

    Ref<IconCells> _cells;
    int iconSet = 1; // in a rank
    int _ranks = 0;
};

using BarVerticalIconSeriesItemTavro = IconBarItem<Qt::Vertical>;
using BarVerticalIconSeriesTavro = BandSeriesOf<BarVerticalIconSeriesItemTavro, BaseColumnSeriesTavro, 60, 94>;
using BarVerticalIconChartTavro = ChartOf<BarVerticalIconSeriesTavro, BaseColumnChartTavro>;

using BarHorizontalIconSeriesItemTavro = IconBarItem<Qt::Horizontal>;
using BarHorizontalIconSeriesTavro = BandSeriesOf<BarHorizontalIconSeriesItemTavro, BaseBarSeriesTavro, 66, 94>;
using BarHorizontalIconChartTavro = ChartOf<BarHorizontalIconSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts
