/*
 * Keeps the value text and the placeholder of a chart item in step with data and theme.
 * createValueLabel() and createPlaceHolder() work as switches: with their option on they make the
 * part if needed and refresh it, with it off they remove it. Format and content of the value are
 * renewed by separate methods, so a new size or colour doesn't rebuild the text. Both parts choose
 * between the same two colours, innerColor() and outerColor().
 */
#include "charts/utils/number_format_helper.h"
#include "charts/view/core/base_chart.h"
#include "charts/view/series/base_series.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

using namespace ChartConstants;

quint32 BaseSeriesItem::innerColor() const
{
    // The inner colour can differ from item to item, while the outer one depends on the series
    // alone. Both are 0, black, without data.
    return _voData ? _voData->innerValueColor(_indexSeries, _index) : 0;
}

quint32 BaseSeriesItem::outerColor() const
{
    return _voData ? _voData->outerValueColor(_indexSeries) : 0;
}

void BaseSeriesItem::createValueLabel()
{
    if (!_showValue || !_voData)
        return removeValueLabel();
    // What is set in this block is read from the data once, when the field is made. The lines
    // after it run on every call.
    if (!textValue) {
        textValue = addInitiated(
            ChartsUtil::createSpriteTextField({}, _fontSizeValueLabel, _voThemes->fontFamilyValueLabels, _fontColorValueLabel, _autoSizeValueLabel));
        textValue->metadata(STR_VALUE, _indexSeries, _index, _voData->isCombinationChart || _voData->isComparisonChart, !_voData->isComparisonChart);
        textValue->setAppBaseName(_voData->slideViewChart, _voData->chartSwitchData);
        textValue->allowNegativeValue = _voData->isComparisonChart ? _voData->isSecondAcrossZero : _voData->voProperties.isNegativeChart;
    }
    if (_indexSeries >= 0)
        _voData->addSerialValueTxtFld(textValue, _indexSeries);
    const VOHighlight& highlight = _voThemes->voHighlight;
    textValue->highlightTxtColor = _boolValueInset ? highlight.highlightValueOuterColor : highlight.highlightValueInnerColor;
    textValue->highlightBgColor = highlight.highlightItemColor;
    updateValueFormat();
    updateValueDisplay();
}

void BaseSeriesItem::removeValueLabel()
{
    dispose(textValue);
}

void BaseSeriesItem::raiseValue()
{
    // The corner is worked out while the field is still a child of the item; after addChild() the
    // same x and y would count from the series' origin. textValue must exist.
    const QPointF corner = mapTo(series(), { textValue->x(), textValue->y() });
    series()->addChild(textValue)->move(corner.x(), corner.y());
}

void BaseSeriesItem::resizeValueLabel()
{
    // Takes back a value that raiseValue() gave to the series, so that it is placed in the item's
    // coordinates again.
    if (textValue && textValue->parent() == series())
        addChild(textValue);
    if (textValue) // a single digit can lie, and a turned 8 would read as no number at all
        textValue->setUpright(chart() && chart()->areValuesUpright() && textValue->text().size() > 1);
    updateValueFormat();
    updateValueDisplay();
}

void BaseSeriesItem::updateValueFormat()
{
    if (_indexSeries < 0 || !_voThemes)
        return;
    _fontSizeValueLabel = _voThemes->fontSizeChartItemValues();
    const bool isOnOutline = blnOuterLine && !layout().calloutOption; // a callout is filled also there
    // A value in a callout or inside the shape takes the inner colour, any other the outer one. An
    // inset value on an item drawn as an outline also takes the outer colour, because there is no
    // fill behind it.
    _fontColorValueLabel = (layout().valueInCallout || _boolValueInset) && !isOnOutline ? innerColor() : outerColor();
    if (!textValue)
        return;
    if (textValue->align() != _autoSizeValueLabel)
        textValue->setAlign(_autoSizeValueLabel);
    textValue->setTextFormat(_fontSizeValueLabel, _fontColorValueLabel, _voThemes->fontFamilyValueLabels, _voThemes->styleValueLabels);
}

void BaseSeriesItem::updateValueDisplay()
{
    if (!textValue)
        return;
    // Without a theme there is no prefix, suffix or abbreviation, just the rounded number.
    if (!_voThemes)
        return textValue->setText(toText(roundHalfUp(_numValue)));
    textValue->prefix = _voThemes->labelItemValuesPrefix;
    textValue->suffix = _voThemes->labelItemValuesSuffix;
    textValue->valueDenominationSuffix = NumberFormatHelper::denominationOf(_numValue).suffix;
    textValue->setText(textValue->prefix + NumberFormatHelper::abbreviated(_numValue) + textValue->suffix);
    // The shown text is shortened, so the field gets the full number separately.
    textValue->setItemValue(toText(_numValue));
}

void BaseSeriesItem::changeValueTextFormat(const QString& ground)
{
    if (!textValue || !_voThemes || (ground != STR_INNER && ground != STR_OUTER))
        return;
    // The colour member isn't touched, so the next updateValueFormat() brings back the item's
    // regular colour.
    textValue->setTextFormat(_voThemes->fontSizeChartItemValues(), ground == STR_INNER ? innerColor() : outerColor(),
        _voThemes->fontFamilyValueLabels, _voThemes->styleValueLabels);
}

void BaseSeriesItem::updateValueProperties(int width, int height)
{
    if (_voThemes) {
        // Serves as the starting colour of a new field. For a series index of 0 or more,
        // updateValueFormat() replaces it with the inner or outer colour.
        _fontColorValueLabel = ChartsUtil::cyclic(_voThemes->fontColorValueLabels, _indexSeries);
        _fontSizeValueLabel = _voThemes->fontSizeChartItemValues();
    }
    intItemValueW = width;
    intItemValueH = height;
}

void BaseSeriesItem::applyValueFontSize(int size)
{
    if (!_voThemes)
        return;
    // The size is written to the theme object, not to the item, so whoever reads the same object
    // gets it too. Only this item's text is renewed here.
    _voThemes->blnValueFixedFontSize = true;
    _voThemes->fixedFontSizeChartItemValues = size;
    updateValueFormat();
}

void BaseSeriesItem::setPlaceholderProperty(QSize size)
{
    intPlaceholderW = size.width();
    intPlaceholderH = size.height();
}

void BaseSeriesItem::createPlaceHolder()
{
    if (!_showPlaceHolders || !_voData)
        return removePlaceHolder();
    if (!_placeholder) {
        _placeholder = make<PlaceHolder>();
        _placeholder->setAllowList({ u"Icon"_s, u"Image"_s });
        addInitiated(_placeholder)->setType(_voData->seriesPlaceholdersType.value(_indexSeries));
        _placeholder->setImageClip(_voData->seriesPlaceholdersImageClip.value(_indexSeries));
        // A series without an entry gets -1 as its scale type, not 0, which would be a valid
        // index.
        _placeholder->setImageScaleType(_voData->seriesPlaceholdersScaleIndex.value(_indexSeries, -1));
    }
    _placeholder->setVoData(_voData);
    displayPlaceholder();
}

void BaseSeriesItem::displayPlaceholder()
{
    // Only an inset placeholder is tinted; an empty optional passes no colour. On an outline the
    // outer colour is used, as for the value. Callers check first that _placeholder exists.
    const auto tint = _boolPlaceholderInset ? std::optional(blnOuterLine ? outerColor() : innerColor()) : std::nullopt;
    _placeholder->updateDisplay(_indexSeries, {}, _iconPath, tint);
}

void BaseSeriesItem::removePlaceHolder()
{
    dispose(_placeholder);
}

void BaseSeriesItem::changePlaceholderFormat(const QString& ground)
{
    if (_placeholder && (ground == STR_INNER || ground == STR_OUTER))
        _placeholder->setColor(ground == STR_INNER ? innerColor() : outerColor());
}

void BaseSeriesItem::changePlaceholderIcon(const QString& path)
{
    // Kept even without a placeholder, so that one created later shows this icon.
    _iconPath = path;
    if (!_placeholder)
        return;
    _placeholder->setType(STR_ICON);
    displayPlaceholder();
}

void BaseSeriesItem::changePlaceholderImage(const PlaceholderDescription& picture)
{
    if (!_placeholder)
        return;
    // The picture's name takes the place of the icon path, since displayPlaceholder() passes this
    // one member for both kinds.
    _iconPath = picture.name;
    _placeholder->setType(STR_IMAGE);
    _placeholder->setImageClip(picture.imageClip);
    _placeholder->setImageScaleType(picture.scaleTypeIndex);
    displayPlaceholder();
}

} // namespace rillex::charts
