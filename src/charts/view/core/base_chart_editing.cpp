/*
 * Carries edits of the chart into the data and back onto the screen. An inline drag starts in the
 * begin handler, which picks the series, and goes on in doInlineDataEdit, which stores the final
 * value, lays the series out again and refreshes the editor's handles. Placeholder changes reach
 * the items through itemsOfPlaceholder, while two special indexes stand for the chart's own
 * placeholders, kept in _voData. New label and value sizes need a fresh layout; placeholder sizes
 * are just noted in the theme.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/editing/chart_selector.h"

namespace rillex::charts {

void BaseChart::setIsEditable(bool editable)
{
    // With _hasEditOption false, a call with true still leaves the chart and its series
    // uneditable.
    _isEditable = editable && _hasEditOption;
    for (BaseSeries* series : arrItems)
        series->setIsEditable(_isEditable);
    if (_isEditable)
        resizeInlineDataEditor();
}

void BaseChart::setInlineEditor(BaseInlineDataEditor* editor)
{
    _inlineEditor = editor;
    resizeInlineDataEditor();
}

void BaseChart::resizeInlineDataEditor()
{
    // Layouts call this whether or not there is an editor, so a null one is simply passed over.
    if (!_inlineEditor)
        return;
    QList<VOInlineEditor> handles;
    for (const BaseSeries* series : arrItems)
        handles += series->inlineEditorVO();
    _inlineEditor->place(rectVisibleChartArea);
    _inlineEditor->setVoData(handles);
}

void BaseChart::inlineDataEditBeginHandler(VODataChange& change)
{
    // A single series chart ignores the index and takes series 0. Elsewhere a negative index is
    // raised to 0, and one past the end gives null, so the edit is dropped.
    if (const Ref<BaseSeries> series = arrItems.value(isSingleSeriesChart() ? 0 : std::max(change.indexSeries, 0)))
        series->inlineDataEditBeginHandler(change);
}

void BaseChart::doInlineDataEdit(VODataChange& change, Drag drag)
{
    // Handlers of the event sent below may release the chart, and members are still used after it.
    const Ref<BaseChart> alive = this;
    // The value is written at the end of the drag and not on the way, so listeners get one update
    // for each drag.
    if (drag == Drag::Complete && change.numValue && _voData)
        chartUpdateListener(_voData->updateValue(change.indexSeries, change.indexItem, *change.numValue));
    if (arrItems.isEmpty() || (drag == Drag::Complete && change.boolUpdateChartOnComplete))
        return;
    // The maximum comes first because the layout scales the items by it, and the handles last
    // because they are read from the series just laid out.
    _voData->calculateMaxValue();
    resizeDataSeries(Force::Yes);
    resizeInlineDataEditor();
}

void BaseChart::chartUpdateListener(const Xml& changedData)
{
    dispatch<TavroEvent>(
        ChartEventConstants::EVENT_CHART_UPDATED, record({ { u"xmlData"_s, changedData }, { u"type"_s, u"xml" } }), Bubbles::Yes, Cancelable::Yes);
}

QList<BaseSeriesItem*> BaseChart::itemsOfPlaceholder(int index) const
{
    // In a single series chart the index counts items, elsewhere series: 2 means the third item of
    // the only series, or all items of the third series.
    const bool isSingle = _voThemes->isSingleSeriesChart;
    const Ref<BaseSeries> series = arrItems.value(isSingle ? 0 : index);
    QList<BaseSeriesItem*> items;
    for (int position = 0; series && position < series->seriesItemsCount(); ++position) {
        // A single series that shares one placeholder returns all its items, whatever the index.
        if (!isSingle || series->sharesOnePlaceholder() || position == index)
            items.append(series->arrItems[position]);
    }
    return items;
}

void BaseChart::updatePlaceholderIcon(const QString& path, const PlaceholderDescription& choice)
{
    for (BaseSeriesItem* item : itemsOfPlaceholder(choice.seriesIndex))
        item->changePlaceholderIcon(path);
    // The inner assignment stores the path in the data first and then hands the same value on to
    // be shown.
    if (choice.seriesIndex == PlaceholderIndex::Chart)
        changeChartPlaceholderIcon(_voData->chartPlaceholder = path);
    else if (choice.seriesIndex == PlaceholderIndex::Identity)
        changeIdentityPlaceholderIcon(_voData->identityPlaceholder = path);
}

void BaseChart::updatePlaceholderImage(const PlaceholderDescription& choice)
{
    for (BaseSeriesItem* item : itemsOfPlaceholder(choice.seriesIndex))
        item->changePlaceholderImage(choice);
    if (choice.seriesIndex == PlaceholderIndex::Chart) {
        // The data keeps just the name, while the view gets the whole choice.
        _voData->chartPlaceholder = choice.name;
        changeChartPlaceholderImage(choice);
    } else if (choice.seriesIndex == PlaceholderIndex::Identity) {
        _voData->identityPlaceholder = choice.name;
        changeIdentityPlaceholderImage(choice);
    }
}

void BaseChart::updatePlaceholderText(const PlaceholderDescription& choice)
{
    for (BaseSeriesItem* item : itemsOfPlaceholder(choice.seriesIndex))
        item->changePlaceholderText(choice.name);
    if (choice.seriesIndex == PlaceholderIndex::Chart)
        changeChartPlaceholderText(_voData->chartPlaceholder = choice.name);
    else if (choice.seriesIndex == PlaceholderIndex::Identity)
        changeIdentityPlaceholderText(_voData->identityPlaceholder = choice.name);
}

void BaseChart::applyLabelFontSize(int size)
{
    for (BaseSeries* series : arrItems)
        series->applyLabelFontSize(size);
    makeRoomForTexts();
}

void BaseChart::applyValueFontSize(int size)
{
    for (BaseSeries* series : arrItems)
        series->applyValueFontSize(size);
    makeRoomForTexts();
}

// It reports nothing: that would end the edit that is under way.
void BaseChart::makeRoomForTexts()
{
    // This is the layout without the drawCompleted call that resize() makes.
    layOut();
    if (_highlights && _voData->highlightViewMode)
        highlightViewMode();
    // The selector comes last, as the layout may have moved or resized what it frames.
    ChartSelector::instance().updateSelectorSize();
}

void BaseChart::applyPlaceholderFontSize(int size)
{
    // No series is told and no layout is started here; the size waits in the theme until it is
    // read.
    _voThemes->blnItemPlaceholderFixedFontSize = true;
    _voThemes->fixedFontSizePlaceholder = size;
}

void BaseChart::applyChartPlaceholderFontSize(int size)
{
    _voThemes->blnChartPlaceholderFixedFontSize = true;
    _voThemes->fixedFontSizeChartPlaceholder = size;
}

} // namespace rillex::charts
