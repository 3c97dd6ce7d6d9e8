/*
 * Builds a chart's series from its data and finds out when they are drawn. updateDisplay() takes
 * the data, disposes of the old series, makes new ones through chartItemInstance() and ends in
 * resize(). As series report back, drawCompleted() looks at them together and answers for the
 * chart as a whole. Style and item steps read _voData and _voThemes, so these are set first.
 */
#include "charts/view/core/base_chart.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/base_chart_container.h"
#include "charts/view/series/base_single_series.h"

namespace rillex::charts {

using namespace ChartEventConstants;

BaseChart::BaseChart() = default;
BaseChart::~BaseChart() = default;

void BaseChart::createChildren()
{
    addEventListener(EVENT_SERIES_DRAW_COMPLETED, { this, &BaseChart::drawCompleted });
}

BaseChartContainer* BaseChart::chartContainer() const
{
    return ancestor<BaseChartContainer>();
}

const VOChartLayout& BaseChart::layout() const
{
    return layoutOf(_voData);
}

bool BaseChart::isSingleSeriesChart() const
{
    return as<BaseSingleSeries>(arrItems.value(0));
}

void BaseChart::updateDisplay(VOChartData* data)
{
    _voData = data;
    // A plain pointer into the data, which _voData keeps alive: the two have to change together.
    _voThemes = data ? &data->voThemes : nullptr;
    _intSeriesLength = data ? data->intSeriesLength : 0;
    gridMaxLimitValue.reset();
    _numMaxSeriesValue = data ? data->maxValue() : 0;
    if (!data)
        return createItemsBegin();
    updateStyles();
    createItems();
    addBaseLine();
}

void BaseChart::updateStyles()
{
    _fontSizeAxisTitle = _voThemes->fontSizeAxisTitle();
    getDenominationsSuffix();
}

void BaseChart::createItems()
{
    createItemsBegin();
    // What the type is made of shows only once the first series is in the list: with 4 rows, a
    // single series ends the loop after one, added as row -1, while others become rows 0 to 3.
    for (int row = 0; row < _intSeriesLength && !isSingleSeriesChart(); ++row) {
        const Ref<BaseSeries> series = chartItemInstance();
        if (!series)
            return;
        addSeries(series, as<BaseSingleSeries>(series) ? -1 : row);
    }
    createItemsComplete();
}

void BaseChart::createItemsBegin()
{
    _numItemMultiplyFactor = 1;
    for (Ref<BaseSeries>& series : std::exchange(arrItems, {}))
        dispose(series);
}

BaseSeries* BaseChart::addSeries(const Ref<BaseSeries>& series, int row)
{
    arrItems.append(series);
    series->setIsEditable(_isEditable);
    series->textureChartID = _textureChartID;
    series->updateDisplay(_voData, row);
    addChildAt(series, _grid ? 1 : 0)->initiator();
    return series;
}

void BaseChart::createItemsComplete()
{
    createAxisTitles();
    resize();
}

bool BaseChart::drawCompletedValidation() const
{
    // True for a chart without series.
    return std::ranges::all_of(arrItems, &BaseSeries::drawn);
}

void BaseChart::drawCompleted()
{
    if (_isLayingOut || !initialized || !drawCompletedValidation())
        return;
    _drawn = true;
    if (_phase == Phase::Idle)
        dispatch<TavroEvent>(EVENT_CHART_DRAW_COMPLETED);
}

void BaseChart::removeAllItems()
{
    // Idle comes first, so that hideItemComplete() and animateItemComplete() ignore reports that
    // arrive during the teardown.
    _phase = Phase::Idle;
    _entrance.cancel();
    stopTweens(this);
    removeEventListenersOf(this);
    dispose(_highlights);
    clearAnalyticLine();
    createItemsBegin();
    CustomSprite::removeAllItems();
    textXAxisTitle = textYAxisTitle = nullptr;
    _grid = nullptr;
    _chartStyle = nullptr;
    _voData = nullptr;
    _voThemes = nullptr;
}

} // namespace rillex::charts
