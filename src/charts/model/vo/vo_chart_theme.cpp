/*
 * Scales preset font sizes by the application's factor, returns part of a theme to its presets,
 * and derives a value's divider from the letter kept for its series and item.
 */
#include "charts/model/vo/vo_chart_theme.h"

#include "charts/model/chart_model.h"
#include "charts/utils/number_format_helper.h"

namespace rillex::charts {

namespace {

int scaled(int size)
{
    return toInteger(size * ChartModel::instance().appScaleFactor());
}

} // namespace

// The factor is read at construction, and resetThemeData() leaves both of these sizes alone.
VOChartTheme::VOChartTheme() : fixedFontSizeAxisTitle(scaled(14)), _fixedFontSizeSource(scaled(12)) {}

void VOChartTheme::setThemeName(const QString& name)
{
    _themeName = name.isEmpty() ? ChartConstants::defaultThemeName : name;
}

double VOChartTheme::itemValuesDivider(int series, int item) const
{
    return NumberFormatHelper::dividerOf(labelItemValuesDenominationsSuffix(series, item));
}

// Fixed sizes and their flags, titles and most colours survive a reset.
void VOChartTheme::resetThemeData()
{
    _themeName = ChartConstants::defaultThemeName;
    intPlaceHolderSize = 0;
    _denominations.clear();
    fontColorAxisTitle = fontColorLegends = 0;
    fontColorValueLabels.clear();
    fontFamilyCommon = fontFamilyHighlightLabel = fontFamilyAxisLabels = fontFamilyValueLabels = ChartConstants::fontFamily1;
    _fontSizeAxisTitle = scaled(18);
    _fontSizeAxisLabels = scaled(14);
    _fontSizeChartItemValues = scaled(16);
}

VOChartTheme VOChartTheme::clone() const
{
    VOChartTheme copy = *this;
    // Letters belong to the values one view shows, so the copy waits for its own.
    copy._denominations.clear();
    return copy;
}

} // namespace rillex::charts
