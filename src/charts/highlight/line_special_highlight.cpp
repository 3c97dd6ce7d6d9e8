/*
 * Raises the points of a short story one after another and leaves them raised while the run lasts.
 * show() and hide() both compare the rows due at the current step, from rowsOfStep(), with
 * _raisedRows: one raises what is due and not yet up, the other returns what is up and no longer
 * due. This way stepping forward or back touches just the points that change.
 */
#include "charts/highlight/line_special_highlight.h"

#include "charts/highlight/text_callout.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

void LineSpecialHighlight::show()
{
    for (const int index : rowsOfStep()) {
        if (_raisedRows.contains(index))
            continue;
        _raisedRows.append(index);
        raisePoint(index, 0.5 * _duration, 0.05 * _duration);
    }
}

void LineSpecialHighlight::hide()
{
    // True once the run has passed its closing step; then the first item of each row shows its
    // text value again.
    const bool isOver = currentSequenceIndex() >= sequenceLength();
    for (int index = 0; isOver && index < rowCount(); ++index) {
        if (BaseSeriesItem* point = itemsOf(index).value(0))
            point->showTextValue();
    }
    if (isOver && _highlightViewMode)
        return;
    // Loops over a copy, because the body removes entries from _raisedRows.
    for (const int index : QList(_raisedRows)) {
        if (rowsOfStep().contains(index))
            continue;
        _raisedRows.removeOne(index);
        returnPoint(index, 0.2 * _duration, 0.2 * _duration, isRunEnding() ? Collapse::Skipped : Collapse::Played);
    }
}

void LineSpecialHighlight::restore()
{
    PointHighlight::restore();
    _raisedRows.clear();
}

Ref<TavroChartCallout> LineSpecialHighlight::createCallout()
{
    const int step = currentSequenceIndex();
    if (step >= pointCount()) {
        const Ref<TextCallout> caption = addCaption(_voData->highlightText.value(0));
        caption->stepAside();
        return caption;
    }

    const QString& value = step == 0 ? _voData->pntOneTextOne : _voData->pntTwoTextOne;
    const QString& label = step == 0 ? _voData->pntOneTextTwo : _voData->pntTwoTextTwo;
    const auto callout = make<TextCallout>();
    // A lone text takes the label's place, so the value is set only when both texts exist.
    callout->labelText = label.isEmpty() ? value : label;
    if (!label.isEmpty() && !value.isEmpty())
        callout->valueText = value;
    callout->setVisible(!callout->labelText.isEmpty());
    addInitiated(callout)->updateProperties(_voData, itemsOf(rowOfStep(step)).value(0));
    return callout;
}

QList<int> LineSpecialHighlight::rowsOfStep() const
{
    QList<int> rows;
    for (int step = 0; !isRunEnding() && step <= currentSequenceIndex() && step < pointCount(); ++step)
        rows.append(rowOfStep(step));
    return rows;
}

} // namespace rillex::charts
