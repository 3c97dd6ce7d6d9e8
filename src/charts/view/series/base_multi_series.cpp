/*
 * Picks one row out of the chart's data and turns it into item data and an axis label.
 * updateData() has to run first, since itemDataAt() and createAxisLabel() read the values and the
 * name it stores. The label is formatted, sized and then positioned, again on each resize().
 */
#include "charts/view/series/base_multi_series.h"

#include <numeric>

namespace rillex::charts {

using namespace ChartConstants;

void BaseMultiSeries::updateData()
{
    BaseSeries::updateData();
    const QList<QList<double>>& rows = _voData->seriesValues;
    const bool holdsSeveral = _voData->intSeriesItemsLength > 1;
    if (holdsSeveral)
        percentageItemSize = 0.8;

    const QList<double> firsts = firstValues();
    const bool isRow = _index >= 0 && _index < rows.size();
    // With rows {3}, {5}, {7}, index 1 gives {5}, with {3} before and {7} after. An index outside
    // the rows gives {3, 5, 7} for single data and nothing for multi-series data.
    _dataValues = isRow ? rows[_index] : _isMultiSeriesData ? QList<double>() : firsts;
    _dataValuesPrevious = isRow ? rows.value(_index - 1) : QList<double>();
    _dataValuesNext = isRow ? rows.value(_index + 1) : QList<double>();
    _numTotalSeriesValue = holdsSeveral ? 0 : std::reduce(firsts.cbegin(), firsts.cend());
    _seriesName = _seriesNames.value(_index);
    isFirstSeries = _index == 0;
    isLastSeries = _index == rows.size() - 1;
}

// With several values a row, it is their place that has a colour.
ItemData BaseMultiSeries::itemDataAt(int position) const
{
    // QList::value() gives 0 beyond the end, so in the last row nextValue is 0.
    return { .index = position,
        .indexSeries = _index,
        .value = _dataValues.value(position),
        .color = ChartsUtil::cyclic(_seriesColors, _isMultiSeriesData ? position : _index, 0xffffffu),
        .nextValue = _dataValuesNext.value(position),
        .iconPath = iconPathOf(_index) };
}

ItemData BaseMultiSeries::unwrappedItemDataAt(int position) const
{
    // The qualified call skips virtual dispatch, so an override of itemDataAt() can build on this
    // method without calling itself endlessly. With three colours, place 3 turns black; with an
    // empty list the colour stays as it came.
    ItemData item = BaseMultiSeries::itemDataAt(position);
    if (const int place = _isMultiSeriesData ? position : _index; place >= _seriesColors.size() && !_seriesColors.isEmpty())
        item.color = 0;
    return item;
}

void BaseMultiSeries::createAxisLabel()
{
    if (!_voData || !_showLabel || _voData->hasCombinationChart)
        return removeLabel();
    if (!textLabel) {
        textLabel = ChartsUtil::createSpriteTextField(
            _seriesName, _voTheme->fontSizeAxisLabels(), _voTheme->fontFamilyAxisLabels, _voTheme->fontColorLegends, _autoSizeAxisLabel);
        textLabel->metadata(STR_NAME, _index, 0, false, !_voData->isComparisonChart);
        textLabel->setPrompt(STR_LABEL_DEFULT_TXT);
        textLabel->setItemValue(_seriesName);
        textLabel->setAppBaseName(_voData->slideViewChart, _voData->chartSwitchData);
        textLabel->setWordWrap(true);
        textLabel->setMultiLine(true);
        addInitiated(textLabel);
    }
    updateLabelFormat();
    _voData->addSerialLabelTxtFld(textLabel, _index);
}

void BaseMultiSeries::updateLabelFormat()
{
    if (!textLabel)
        return;
    // placeLabelBelow() may have left a rotated label aligned right; this puts the configured
    // alignment back.
    if (textLabel->align() != _autoSizeAxisLabel)
        textLabel->setAlign(_autoSizeAxisLabel);
    textLabel->setRotation(layout().axisLabelRotation ? -90 : 0);
    textLabel->setTextFormat(_voTheme->fontSizeAxisLabels(), _voTheme->fontColorLegends, _voTheme->fontFamilyAxisLabels, _voTheme->styleAxisLabels);
}

void BaseMultiSeries::setLabelSize(int width, int height)
{
    intLabelW = width;
    intLabelH = height;
    resizeLabel();
}

void BaseMultiSeries::resizeLabel()
{
    if (!textLabel || !isValidLabelSize())
        return;
    // The format has to come before the position: positionAxisLabel() may change the alignment,
    // which updateLabelFormat() would undo.
    updateLabelFormat();
    textLabel->setSize(intLabelW, intLabelH);
    positionAxisLabel();
}

// A rotated one reads upward from its origin.
void BaseMultiSeries::placeLabelBelow()
{
    if (!textLabel)
        return;
    // In a series of 200 x 150, a label of 80 x 20 goes to (60, 130).
    if (textLabel->rotation() == 0)
        return textLabel->move(toInteger((width() - textLabel->width()) / 2), toInteger(height() - textLabel->height()));
    // Turned by -90 degrees, the label's height lies across the series: with a height of 20 in the
    // same series it goes to (90, 150). Aligned right, its text ends at the top.
    textLabel->move(toInteger((width() - textLabel->height()) / 2), toInteger(height()));
    textLabel->setAlign(positionRight);
}

// The label keeps the colour that its place has given it.
void BaseMultiSeries::applyLabelFontSize(int size)
{
    // The base writes the size into the theme, from which the line below reads it back.
    BaseSeries::applyLabelFontSize(size);
    if (textLabel)
        textLabel->setTextFormat(_voTheme->fontSizeAxisLabels(), textLabel->fontColor(), _voTheme->fontFamilyAxisLabels, _voTheme->styleAxisLabels);
}

void BaseMultiSeries::resize()
{
    BaseSeries::resize();
    resizeLabel();
}

} // namespace rillex::charts
