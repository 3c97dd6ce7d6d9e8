/*
 * Builds the items of a series from the chart's data, passes edits on to them and gathers their
 * drawing reports into one. updateDisplay() drops the old items, reads the data, makes items and
 * label, and lays them out last through resize(). Items report to itemDrawn(), which announces the
 * series once none is left undrawn. Requests about grid and fonts go up to the chart view, and
 * have no effect while the series is in no chart.
 */
#include "charts/view/series/base_series.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartEventConstants;

BaseSeries::BaseSeries()
{
    setName(u"baseSeries"_s);
}

void BaseSeries::createChildren()
{
    addEventListener(EVENT_SERIESITEM_DRAW_COMPLETED, { this, &BaseSeries::itemDrawn });
}

BaseChart* BaseSeries::chart() const
{
    return ancestor<BaseChart>();
}

const VOChartLayout& BaseSeries::layout() const
{
    return layoutOf(_voData);
}

void BaseSeries::updateDisplay(VOChartData* data, int index)
{
    // The old items go before the data they were built from is replaced.
    removeSeriesItems();
    _index = index;
    _voData = data;
    _voTheme = data ? &data->voThemes : nullptr;
    // Without data updateData() is skipped, so the values have to be emptied here; createItems()
    // then makes no items.
    _dataValues.clear();
    if (data)
        updateData();
    createItems();
    createAxisLabel();
    resize();
}

// Needs _voData and _voTheme. The values are copies, so a later change in the data shows after the
// next updateDisplay().
void BaseSeries::updateData()
{
    _numMaxSeriesValue = _voData->maxValue();
    _numMinSeriesValue = _voData->minValue();
    _numOrgMaxSeriesValue = _voData->origMaxValue;
    _numOrgMinSeriesValue = _voData->origMinValue;
    _numMaxTotalSeriesValue = _voData->maxTotalSeriesValue;
    _seriesNames = _voData->seriesNames;
    _seriesColors = _voData->seriesColors;
    _seriesPlaceholders = _voData->seriesPlaceholders;
    _isMultiSeriesData = !_voTheme->isSingleDataSeries;
    _showLabel = layout().showLabel;
    _showValue = layout().showValue();
    _showPlaceHolders = layout().showPlaceHolder;
}

QList<double> BaseSeries::firstValues() const
{
    QList<double> values;
    // An empty row counts as 0, which keeps places and rows in step: {3, 4}, {}, {5} give 3, 0, 5.
    for (const QList<double>& row : _voData->seriesValues)
        values.append(row.value(0));
    return values;
}

QString BaseSeries::iconPathOf(int row) const
{
    const QString own = _seriesPlaceholders.value(row);
    // A row without a path of its own borrows that of the row getFactorIndex() names; if there is
    // none either, the result is empty.
    return own.isEmpty() ? _seriesPlaceholders.value(ChartsUtil::getFactorIndex(row, int(_seriesColors.size()))) : own;
}

Ref<BaseSeriesItem> BaseSeries::seriesItemInstance() const
{
    return make<BaseSeriesItem>();
}

void BaseSeries::createItems()
{
    createItemsBegin();
    for (int position = 0; position < _dataValues.size(); ++position)
        addItem(seriesItemInstance(), itemDataAt(position));
}

void BaseSeries::createItemsBegin()
{
    // The label goes with the items; updateDisplay() makes it anew after them.
    removeLabel();
    removeSeriesItems();
}

BaseSeriesItem* BaseSeries::addItem(const Ref<BaseSeriesItem>& item, const ItemData& data)
{
    arrItems.append(item);
    item->setIsEditable(_isEditable);
    item->isFirstSeries = data.indexSeries == 0;
    item->isLastSeries = data.indexSeries == _voData->intSeriesLength - 1;
    if (_voData->assetsValied) {
        const VOMcAssetsProperties& assets = _voData->voMcAssetsProperties;
        item->assetPropertyies(ChartsUtil::cyclic(assets.mcItems, clipIndexOf(data)), assets.colorApply, assets.reverseAnimation);
        item->assetInitAnimationPropertyies(assets.initAnimation, assets.initStartFrame, assets.initEndFrame);
    }
    item->setVoData(_voData);
    // Relayout::No, as the resize() that ends updateDisplay() does the layout for the whole
    // series.
    item->updateDisplay(data, Relayout::No);
    // Behind puts the item at child 0, below its elder siblings. arrItems keeps the order of
    // creation either way, so positions in it don't follow the stacking.
    addChildAt(item, itemStacking() == Stacking::Behind ? 0 : childCount())->initiator();
    return item;
}

void BaseSeries::removeSeriesItems()
{
    // The list is emptied before the first item is disposed of, so code that runs meanwhile finds
    // no half-removed items in it.
    for (Ref<BaseSeriesItem>& item : std::exchange(arrItems, {}))
        dispose(item);
}

void BaseSeries::setIsEditable(bool editable)
{
    _isEditable = editable;
    for (BaseSeriesItem* item : arrItems)
        item->setIsEditable(editable);
}

void BaseSeries::setNumItemMultiplyFactor(double factor)
{
    // Infinity becomes 1 as well, while 0 is kept.
    _numItemMultiplyFactor = std::isfinite(factor) && factor >= 0 ? factor : 1;
}

void BaseSeries::resize()
{
    CustomSprite::resize();
    // A new size asks for a new drawing. With no items or no valid size no report would come, so
    // the flag is left alone.
    if (isValidSize() && hasValidItems())
        _drawn = false;
}

// Items that play don't tell.
bool BaseSeries::drawn() const
{
    return _drawn || !hasValidItems() || !isValidSize() || (boolAnimationPlaying && areItemsDrawn());
}

bool BaseSeries::areItemsDrawn() const
{
    // True for an empty list, which is why itemDrawn() checks for items first.
    return std::ranges::all_of(arrItems, &BaseSeriesItem::drawn);
}

void BaseSeries::itemDrawn()
{
    // With three items the first two reports do nothing and the third completes the series. A
    // further report while all are drawn announces it again.
    if (hasValidItems() && areItemsDrawn())
        drawCompleted();
}

void BaseSeries::drawCompleted()
{
    // The flag is set before the dispatch, so listeners find drawn() true. During an animation the
    // flag is set without an event.
    _drawn = true;
    if (!boolAnimationPlaying)
        dispatch<TavroEvent>(EVENT_SERIES_DRAW_COMPLETED, Value(), Bubbles::Yes, Cancelable::Yes);
}

void BaseSeries::updateItemValueProperties(int width, int height)
{
    intItemValueLabelW = width;
    intItemValueLabelH = height;
    for (BaseSeriesItem* item : arrItems)
        item->updateValueProperties(width, height);
}

Texture3D BaseSeries::textureValues3D() const
{
    const int rows = _voData ? _voData->intSeriesLength : 0;
    // At least 1, so that a lone row 0 counts as left and not as the middle.
    const int half = rows > 1 ? rows / 2 : 1;
    const bool isMiddle = rows % 2 == 1 && _index == half;
    const bool isLeft = _index < half;
    // The rows on the right skip the unused textures. With a maximum of 7, four rows get 1, 2, 6,
    // 7 and five get 1, 2, 4, 6, 7.
    const int spare = ChartModel::instance().maxAllowedSeries - rows;
    return { QString::number(isMiddle ? 4 : isLeft ? _index + 1 : _index + spare + 1), isLeft, isMiddle };
}

void BaseSeries::calculateChartItemValuesFontSize(int width, int height, int minimum, int maximum)
{
    if (BaseChart* view = chart())
        view->calculateChartItemValuesFontSize(width, height, minimum, maximum);
}

void BaseSeries::calculateAlternateAxisLabelsFontSize(int width, int height, int lines)
{
    if (BaseChart* view = chart())
        view->calculateAlternateLabelsFontSize(width, height, lines);
}

void BaseSeries::drawChartGridArea(const QRectF& area, Force force)
{
    if (BaseChart* view = chart())
        view->drawChartGridArea(area, force);
}

void BaseSeries::updateGridEmptySpace(int vGap, int hGap)
{
    if (BaseChart* view = chart())
        view->updateGridEmptySpace(vGap, hGap);
}

void BaseSeries::moveAxisLine(QPointF onStage)
{
    if (BaseChart* view = chart())
        view->moveAxisLine(onStage);
}

void BaseSeries::setGridMaxLimitValue(double value)
{
    if (BaseChart* view = chart())
        view->gridMaxLimitValue = value;
}

QSizeF BaseSeries::baseChartDrawSize() const
{
    // The zeros are spelled out because a default QSizeF is -1 x -1.
    return chart() ? chart()->baseChartDrawSize() : QSizeF(0, 0);
}

QPointF BaseSeries::baseChartDrawGlobleMove() const
{
    return chart() ? chart()->baseChartDrawGlobleMove() : QPointF();
}

void BaseSeries::applyLabelFontSize(int size)
{
    // Items exist only while there is data, so this check also covers _voTheme.
    if (!hasValidItems())
        return;
    // Written to the theme before the items are told, so that they find the new size there. The
    // theme is the data's, so other readers of it see the size too.
    _voTheme->blnAxisLabelFixedFontSize = true;
    _voTheme->fixedFontSizeAxisLabels = size;
    for (BaseSeriesItem* item : arrItems)
        item->applyLabelFontSize(size);
}

void BaseSeries::applyValueFontSize(int size)
{
    for (BaseSeriesItem* item : arrItems)
        item->applyValueFontSize(size);
}

void BaseSeries::changePlaceholderIcon(const QString& path)
{
    for (BaseSeriesItem* item : arrItems)
        item->changePlaceholderIcon(path);
}

void BaseSeries::changePlaceholderImage(const PlaceholderDescription& picture)
{
    for (BaseSeriesItem* item : arrItems)
        item->changePlaceholderImage(picture);
}

void BaseSeries::changePlaceholderText(const QString& text)
{
    for (BaseSeriesItem* item : arrItems)
        item->changePlaceholderText(text);
}

void BaseSeries::clearHighlightAnimation()
{
    for (BaseSeriesItem* item : arrItems)
        item->clearHighlightAnimation();
}

QList<VOInlineEditor> BaseSeries::inlineEditorVO() const
{
    QList<VOInlineEditor> handles;
    // The values are a snapshot in the order of arrItems; later edits of an item don't reach the
    // list.
    for (const BaseSeriesItem* item : arrItems)
        handles.append({ item->index(), item->indexSeries(), item->numValue(), item->inlineEditorBounds() });
    return handles;
}

void BaseSeries::removeAllItems()
{
    boolAnimationPlaying = false;
    // This also drops the listener from createChildren(), so that nothing below can set off
    // itemDrawn().
    removeEventListenersOf(this);
    createItemsBegin();
    CustomSprite::removeAllItems();
    // Data and theme are let go last, after the items and the label that used them. The theme lies
    // inside the data, so both pointers are cleared together.
    _voData = nullptr;
    _voTheme = nullptr;
}

} // namespace rillex::charts
