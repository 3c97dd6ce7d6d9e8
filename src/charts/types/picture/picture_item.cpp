/*
 * Builds a text field with a row's name in the theme's axis font and legend colour, and enters it
 * in the data under that row.
 */
#include "charts/types/picture/picture_item.h"

namespace rillex::charts {

Ref<TextFieldSprite> makeRowLabel(VOChartData& data, int row)
{
    using namespace ChartConstants;
    const VOChartTheme& theme = data.voThemes;
    // A row without a name gets an empty text.
    const QString name = data.seriesNames.value(row);
    const auto label
        = ChartsUtil::createSpriteTextField(name, theme.fontSizeAxisLabels(), theme.fontFamilyAxisLabels, theme.fontColorLegends, positionCenter);
    label->metadata(STR_NAME, row);
    label->setPrompt(STR_LABEL_DEFULT_TXT);
    label->setItemValue(name);
    label->setAppBaseName(data.slideViewChart, data.chartSwitchData);
    data.addSerialLabelTxtFld(label, row);
    return label;
}

} // namespace rillex::charts
