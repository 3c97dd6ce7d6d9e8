/*
 * Sets up the grid, the axis line and the analytic line that go with the series. drawChartGridArea
 * takes the plot's rectangle, keeps it in _gridArea and sizes the grid from it, and the analytic
 * line is then put over the same area. lengthInGrid turns a value into a length along the scale,
 * which trendOnStage uses for the two ends of the trend.
 */
#include "charts/view/core/base_chart.h"
#include "charts/view/core/declarations.h"

namespace rillex::charts {

ChartGrid* BaseChart::ensureGrid()
{
    // The grid is made on first need. Once it exists it is returned even if the layout shows
    // neither grid nor axis line any more.
    if (_grid || !(layout().showGrid() || layout().showAxisLine()))
        return _grid;
    _grid = makeDeclared<ChartGrid>(ChartDeclarations::gridPath);
    if (!_grid)
        return nullptr;
    // Index 0 puts the grid beneath the children that are already there.
    addChildAt(_grid, 0)->initiator();
    _grid->setVoData(_voData);
    _grid->setVisible(!_voData->isCombinationChart); // the first chart's serves both
    return _grid;
}

void BaseChart::drawChartGridArea(const QRectF& area, Force force)
{
    // The area arrives in stage coordinates. Its corner is converted to the chart's own, its size
    // is taken as it is.
    const QRectF own(fromStage(area.topLeft()), area.size());
    if (own == _gridArea && force == Force::No)
        return;
    _gridArea = own;
    if (ChartGrid* grid = ensureGrid()) {
        // Long values may use the strip of a title that doesn't show.
        const double beside = layout().showAxisTitle() ? _gridValueWidth : std::max<double>(_gridValueWidth, own.x());
        const QRectF withValues = isVertical() ? own.adjusted(-beside, 0, 0, 0) : own.adjusted(0, 0, 0, _gridValueHeight);
        grid->isInverseChart = growsLeftward();
        grid->maxLimitValue = gridMaxLimitValue;
        grid->vBaseGap = _vGridGap;
        grid->hBaseGap = _hGridGap;
        // The grid is larger than the plot, to hold its values, so the plot is given relative to
        // the grid's corner. With the plot at x 60 and 40 kept beside it, the grid starts at 20
        // and its plot at 40.
        grid->gridPlot = own.translated(-withValues.topLeft());
        grid->place({ QPointF(withValues.topLeft().toPoint()), withValues.size() }, force);
    }
    if (!_isLayingOut) // a layout does it when all items stand
        resizeBaseLines();
}

void BaseChart::moveAxisLine(QPointF onStage)
{
    if (ChartGrid* grid = ensureGrid())
        grid->setAxisLinePos(onStage);
}

void BaseChart::updateGridEmptySpace(int vGap, int hGap)
{
    if (vGap == _vGridGap && hGap == _hGridGap)
        return;
    _vGridGap = vGap;
    _hGridGap = hGap;
    // Without a grid the gaps wait in the members until drawChartGridArea hands them over.
    if (_grid) {
        _grid->vBaseGap = vGap;
        _grid->hBaseGap = hGap;
        _grid->resize();
    }
    if (_highlights && _voData->highlightViewMode)
        _highlights->activateHighlightView();
}

double BaseChart::lengthInGrid(double value) const
{
    const double room = lengthOfGrid();
    const double gap = isHorizontal() ? _vGridGap : _hGridGap;
    const double range = gridMaxLimitValue.value_or(_voData->maxRange);
    // A limit set for the grid takes precedence over the cut scale of the data.
    const bool isCut = _voData->limitCut && !gridMaxLimitValue;
    // The gap lies before the scale and the rest is shared out by ratio: room 500, gap 20, range
    // 100 and value 50 give 20 + 480 * 0.5 = 260. A range of 0 leaves just the gap.
    return gap + (room - gap) * (isCut ? _voData->partOfRange(value) : range > 0 ? value / range : 0);
}

void BaseChart::addBaseLine()
{
    if (!_voData->showBaseLine || arrItems.isEmpty())
        return;
    if (!_analyticLine) {
        _analyticLine = makeDeclared<AnalyticLine>(_voData->analyticLineClass);
        if (!_analyticLine)
            return;
        addInitiated(_analyticLine);
    }
    _analyticLine->updateData(_voData, arrItems);
    resizeBaseLines();
}

void BaseChart::resizeBaseLines()
{
    // The line and the grid area may come in either order; the call that finds both does the work.
    if (!_analyticLine || !_gridArea)
        return;
    _analyticLine->move(_gridArea->x(), _gridArea->y());
    _analyticLine->setTrend(trendOnStage());
    _analyticLine->setViewArea({ QPointF(), _gridArea->size() });
}

// From the mean of the first half of the rows, over the first item, to that of the second half, over the last.
std::optional<QLineF> BaseChart::trendOnStage() const
{
    const QList<QList<double>>& rows = _voData->seriesValues;
    // With an odd count the middle row belongs to neither half: of 5 rows, 0 and 1 are compared
    // with 3 and 4. A single row makes half 0, so there is no trend.
    const qsizetype half = rows.size() / 2;
    const Ref<BaseSeriesItem> first = arrItems.isEmpty() ? nullptr : arrItems.first()->arrItems.value(0);
    const Ref<BaseSeriesItem> last = arrItems.isEmpty() ? nullptr : arrItems.last()->arrItems.value(0);
    if (half == 0 || !first || !last || !(isVertical() || isHorizontal()))
        return {};

    // std::clamp needs its lower bound not to exceed the upper, so a negative size is raised to 0.
    const QRectF plot(_gridArea->topLeft(), _gridArea->size().expandedTo({ 0, 0 }));
    const auto pointOver = [&](const BaseSeriesItem& item, qsizetype firstRow) {
        double sum = 0;
        // The mean takes the first value of each row, and an empty row counts as 0.
        for (qsizetype row = firstRow; row < firstRow + half; ++row)
            sum += rows[row].value(0);
        const double length = lengthInGrid(sum / half);
        const QPointF middle = item.mapTo(this, { std::trunc(first->width()) / 2, std::trunc(first->height()) / 2 });
        if (isHorizontal())
            return toStage({ std::clamp(growsLeftward() ? plot.right() - length : plot.left() + length, plot.left(), plot.right()), middle.y() });
        return toStage({ middle.x(), std::clamp(plot.bottom() - length, plot.top(), plot.bottom()) });
    };
    return QLineF(pointOver(*first, 0), pointOver(*last, rows.size() - half));
}

} // namespace rillex::charts
