#pragma once

#include "charts/types/picture/icon_cells.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/type_parts.h"

// Columns and bars that all hold the same round number of the chart's icon: faded along the whole range, and in colour up to the value.
namespace rillex::charts {

// The cells of an icon of that size, one behind the other in a slot. There are five, or a multiple of ten.
BarIconSizing fitIconCells(Qt::Orientation axis, QSize icon, int thickness, int length);

template <Qt::Orientation axis>
class IconPercentageBarItem : public PictureItem<BandItem<axis>> {
protected:
    void createChildren() override;
    void drawChartItem() override;
    bool drawsLater() const override { return _cells->isWaiting(); }
    void showEntrance() override;
    double entranceLength() const override { return revealStart() + 2 * this->numMaxTweenDuration(); }

private:
    double revealStart() const { return this->_clock.delay + this->_clock.duration / 2; }
    QPointF placeOf(int index) const;

    Ref<IconCells> _cells, _bgCells;
    QSizeF _cellSize;
};

template <Qt::Orientation axis>
class IconPercentageBarSeries : public BandSeriesOf<IconPercentageBarItem<axis>, BandSeries<axis>, axis == Qt::Vertical ? 60 : 66, 94> {
public:
    void resize() override;

protected:
    void setElementSize() override;
    void drawGridArea() override;
    int intPlaceHolderSize() const override { return std::min(toInteger(_thickness * (isUpright ? 0.5 : 0.6)), 70); }

private:
    static constexpr bool isUpright = axis == Qt::Vertical;

    void sizeLabel();
    void sizeValue();
    void sizeOwnPlaceholder();
    int sizeRow(const QString& position);
    void leaveAcross(int room);
    void reserve(const QString& vPosition, const QString& hPosition, QSize box);

    QSize _icon;
    int _thickness = 0, _length = 0; // of an item
    int _start = 0, _side = 0;       // where the first lies, along the values and across them
};

using BarVerticalIconPercentageSeriesItemTavro = IconPercentageBarItem<Qt::Vertical>;
using BarVerticalIconPercentageSeriesTavro = OnEvenScale<IconPercentageBarSeries<Qt::Vertical>>;
using BarVerticalIconPercentageChartTavro = WithChartIcon<ChartOf<BarVerticalIconPercentageSeriesTavro, BaseColumnChartTavro>>;

using BarHorizontalIconPercentageSeriesItemTavro = IconPercentageBarItem<Qt::Horizontal>;
using BarHorizontalIconPercentageSeriesTavro = OnEvenScale<IconPercentageBarSeries<Qt::Horizontal>>;
using BarHorizontalIconPercentageChartTavro = WithChartIcon<ChartOf<BarHorizontalIconPercentageSeriesTavro, BaseBarChartTavro>>;

} // namespace rillex::charts
