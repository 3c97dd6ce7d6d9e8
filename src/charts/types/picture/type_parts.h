#pragma once

#include "charts/families/bar/base_bar_chart.h"
#include "charts/families/bar/base_column_chart.h"
#include "charts/types/assembly.h"

// Most picture types differ from their family only in their item. These make the series and the view around it.
namespace rillex::charts {

// For a type that exists upright and lying
template <Qt::Orientation axis>
using BandItem = std::conditional_t<axis == Qt::Vertical, BaseColumnSeriesItemTavro, BaseBarSeriesItemTavro>;
template <Qt::Orientation axis>
using BandSeries = std::conditional_t<axis == Qt::Vertical, BaseColumnSeriesTavro, BaseBarSeriesTavro>;

// Its items take that many percent of it, and with many rows up to the second number.
template <typename Item, std::derived_from<BaseBandSeries> Family, int percent, int mostPercent>
class BandSeriesOf : public SeriesOf<Item, Family> {
public:
    BandSeriesOf()
    {
        this->percentageItemSize = percent / 100.0;
        this->maxPercentageItemSize = mostPercent / 100.0;
    }
};

// Columns that stay slim in a wide slot, with smaller values.
template <typename Item, int percent = 100, int mostPercent = 100>
class SlimColumnSeriesOf : public BandSeriesOf<Item, BaseColumnSeriesTavro, percent, mostPercent> {
public:
    SlimColumnSeriesOf()
    {
        this->numReduce = 0.75;
        this->_boolLimitItemSize = true;
    }
};

// For pictures that show their share of the maximum and have no break: under a limit cut, texts and grid keep to that scale too.
template <std::derived_from<BaseBandSeries> Series>
class OnEvenScale : public Series {
protected:
    void drawGridArea() override
    {
        if (this->_voData->limitCut)
            this->setGridMaxLimitValue(this->_numMaxSeriesValue);
        Series::drawGridArea();
    }

    void placeItems() override
    {
        const double factor = this->factorOfRange();
        for (const Ref<BaseSeriesItem>& item : QList(this->arrItems))
            this->placeItem(*item, Series::wholePixels(item->numValue() * factor), factor);
    }
};

// All rows in one series, which enter one after another.
template <typename Series>
class SequenceChartOf : public ChartOf<Series> {
public:
    SequenceChartOf() { this->showOrder.sequence = true; }
};

// A chart whose own icon is its picture.
template <typename Chart>
class WithChartIcon : public Chart {
protected:
    void changeChartPlaceholderIcon(const QString&) override { this->resize(); }
};

} // namespace rillex::charts
