#pragma once

#include "charts/families/bar/base_band_series.h"
#include "charts/view/core/base_chart.h"

// What upright and lying stacks share. A row's values lie end to end, the first at the base. Every item has the whole stack's box,
// and draws only its own segment.
namespace rillex::charts {

enum class StackScale {
    OfChart, // the largest total fills its box
    OfRow,   // every total does
};

template <std::derived_from<BaseBandSeries> Family>
class StackSeries : public Family {
protected:
    explicit StackSeries(StackScale scale) : _scale(scale) {}

    ItemData itemDataAt(int position) const override
    {
        ItemData item = this->unwrappedItemDataAt(position);
        item.iconPath = this->_seriesPlaceholders.value(this->_isMultiSeriesData ? position : this->_index);
        return item;
    }

    void createItems() override { BaseMultiSeries::createItems(); } // no thicker when there are many
    BaseSeries::Stacking itemStacking() const override { return BaseSeries::Stacking::Behind; }

    void drawGridArea() override
    {
        this->setGridMaxLimitValue(_scale == StackScale::OfRow ? 100 : this->_numMaxTotalSeriesValue);
        Family::drawGridArea();
    }

    double stackFactor() const // pixels for each unit of value
    {
        const double total = _scale == StackScale::OfRow ? this->_voData->seriesPosTotalValues.value(this->_index) : this->_numMaxTotalSeriesValue;
        return total > 0 ? std::max(this->itemRange(), 0) / total : 0;
    }

    int axisBand() const { return this->layout().showAxisLine() ? 2 : 0; }

private:
    StackScale _scale;
};

// A stack shows no values.
template <std::derived_from<BaseChart> Family, typename Series, StackScale scale>
class StackChart : public Family {
protected:
    Ref<BaseSeries> chartItemInstance() const override { return make<Series>(scale); }

    void updateStyles() override
    {
        Family::updateStyles();
        if (this->_voData->voStyles)
            this->_voData->voStyles->voLayout.setShowValue(false);
    }
};

} // namespace rillex::charts
