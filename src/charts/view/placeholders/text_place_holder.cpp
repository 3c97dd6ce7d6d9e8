/*
 * Shows a string in one text field, which drawElement() makes when data is there and reuses
 * afterwards. Each drawing fits the font to the slot, stores the fitted size in the chart's theme
 * and ends in setFontSize().
 */
#include "charts/view/placeholders/text_place_holder.h"

namespace rillex::charts {

using namespace ChartConstants;

void TextPlaceHolder::updateDisplay(int index, const PlaceholderData& data, const QString& text, std::optional<quint32> color)
{
    BasePlaceHolder::updateDisplay(index, data, text, color);
    // Without a field this draws nothing; the first drawElement() makes it.
    if (_text)
        drawElement();
}

void TextPlaceHolder::drawElement()
{
    if (!_voData)
        return;
    VOChartTheme& theme = _voData->voThemes;
    if (!_text) {
        _text = addInitiated(ChartsUtil::createSpriteTextField({}, 23, theme.fontFamilyCommon, theme.fontColorLegends, positionCenter));
        _text->setWordWrap(true);
        _text->setMultiLine(true);
    }
    _text->metadata(STR_PLACEHOLDER, _index, 0, false, false);
    _text->getMetadata()->allowItems = _allowList;
    _text->getMetadata()->graphicType = STR_TEXT;
    _text->setText(_path);
    _text->setItemValue(_path);
    _text->setSize(unscaledWidth, unscaledHeight);

    const int size = ChartsUtil::getFixedTextFontSizeToFit(
        _path, toInteger(unscaledWidth), toInteger(unscaledHeight), theme.fontFamilyCommon, theme.styleCommonLabels, 8, 22, 4)
                         .size;
    // The theme belongs to the chart's data, so the size written here outlives this drawing. The
    // chart's own placeholder has a separate entry.
    if (_index == PlaceholderIndex::Chart)
        theme.setFontSizeChartPlaceholder(size);
    else
        theme.setFontSizePlaceholder(size);
    setFontSize(size);
}

void TextPlaceHolder::setFontSize(int size)
{
    // Changes the field alone and leaves the theme's stored size as it is.
    if (!_text || !_voData)
        return;
    const VOChartTheme& theme = _voData->voThemes;
    _text->setTextFormat(size, theme.fontColorLegends, theme.fontFamilyCommon, theme.styleCommonLabels);
}

} // namespace rillex::charts
