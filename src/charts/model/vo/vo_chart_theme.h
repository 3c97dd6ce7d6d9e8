#pragma once

#include "charts/model/chart_constants.h"
#include "charts/model/font_style.h"
#include "charts/model/vo/vo_color.h"
#include "charts/model/vo/vo_highlight.h"

namespace rillex::charts {

// The colours, fonts and texts of one chart: from its theme, the document's text properties and its own data.
class VOChartTheme {
public:
    VOChartTheme();

    const QString& themeName() const { return _themeName; }
    void setThemeName(const QString& name); // none is "Sandy"

    // Views write the size that they have fitted. Where the user has fixed one, that is what they read back.
    int fontSizeAxisTitle() const { return blnAxisTitleFixedFontSize ? fixedFontSizeAxisTitle : _fontSizeAxisTitle; }
    int fontSizeAxisLabels() const { return blnAxisLabelFixedFontSize ? fixedFontSizeAxisLabels : _fontSizeAxisLabels; }
    int fontSizeChartItemValues() const { return blnValueFixedFontSize ? fixedFontSizeChartItemValues : _fontSizeChartItemValues; }
    int fontSizePlaceholder() const { return blnItemPlaceholderFixedFontSize ? fixedFontSizePlaceholder : _fontSizePlaceholder; }
    int fontSizeChartPlaceholder() const { return blnChartPlaceholderFixedFontSize ? fixedFontSizeChartPlaceholder : _fontSizeChartPlaceholder; }
    int fixedFontSizeSource() const { return blnSourceFixedFontSize ? _fixedFontSizeSource : 12; }
    void setFontSizeAxisTitle(int size) { _fontSizeAxisTitle = size; }
    void setFontSizeAxisLabels(int size) { _fontSizeAxisLabels = size; }
    void setFontSizeChartItemValues(int size) { _fontSizeChartItemValues = size; }
    void setFontSizePlaceholder(int size) { _fontSizePlaceholder = size; }
    void setFontSizeChartPlaceholder(int size) { _fontSizeChartPlaceholder = size; }
    void setFixedFontSizeSource(int size) { _fixedFontSizeSource = size; }
    bool blnAxisTitleFixedFontSize = false;
    bool blnAxisLabelFixedFontSize = false;
    bool blnValueFixedFontSize = false;
    bool blnItemPlaceholderFixedFontSize = false;
    bool blnChartPlaceholderFixedFontSize = false;
    bool blnSourceFixedFontSize = false;
    int fixedFontSizeAxisTitle = 0;
    int fixedFontSizeAxisLabels = 0;
    int fixedFontSizeChartItemValues = 0;
    int fixedFontSizePlaceholder = 0;
    int fixedFontSizeChartPlaceholder = 0;
    int fontSizeItemPlaceholder = 0; // as the user chose it last

    // Fonts
    QString fontFamilyCommon = ChartConstants::fontFamily1;
    QString fontFamilyHighlightLabel = ChartConstants::fontFamily1;
    QString fontFamilyAxisLabels = ChartConstants::fontFamily1;
    QString fontFamilyValueLabels = ChartConstants::fontFamily1;
    FontStyle styleCommonLabels, styleHighlightLabels, styleAxisLabels, styleValueLabels;

    // Colours. The lists go by row: pick from them with ChartsUtil::cyclic().
    quint32 fontColorLegends = 0; // also of labels and placeholder texts
    quint32 fontColorAxisTitle = 0;
    quint32 fontColorItemHighlight = 0;
    quint32 gridColor = 0;
    quint32 sourceTextColor = 0;
    QList<quint32> fontColorValueLabels;
    QList<quint32> innerColorValueLabels;
    QList<quint32> outerColorValueLabels;
    quint32 valueLabelCalloutBgColor = 0;
    quint32 valueLabelStrockColor = 0;
    double valueLabelCalloutBgAlpha = 0;
    VOColor voColor;
    VOHighlight voHighlight;
    void storeBGColor(const Xml& background) { voColor.setDataProvider(background); }
    void storeHighlightProperty(const Xml& theme) { voHighlight.setDataProvider(theme); }

    // Texts
    QString xAxisTitle, yAxisTitle;
    QString labelItemValuesPrefix, labelItemValuesSuffix;
    bool isSingleSeriesChart = false; // the type draws all rows as one series
    bool isSingleDataSeries = false; // every row holds one value
    bool labelTextMultiLine = false;
    int intPlaceHolderSize = 0;

    // The letter behind each value, "", "K", "M" or "B", and what the value is divided by for it. The chart's view sets them.
    QString labelItemValuesDenominationsSuffix(int series, int item) const { return _denominations.value({ series, item }); }
    double itemValuesDivider(int series, int item) const;
    void setlabelItemValuesDenominationsSuffix(int series, int item, const QString& suffix) { _denominations.insert({ series, item }, suffix); }
    void clearLabelItemValuesDenominationsSuffix() { _denominations.clear(); }

    void resetThemeData();
    VOChartTheme clone() const; // without the letters

private:
    QString _themeName = ChartConstants::defaultThemeName;
    int _fontSizeAxisTitle = 22;
    int _fontSizeAxisLabels = 20;
    int _fontSizeChartItemValues = 20;
    int _fontSizePlaceholder = 0;
    int _fontSizeChartPlaceholder = 0;
    int _fixedFontSizeSource = 0;
    QHash<std::pair<int, int>, QString> _denominations;
};

} // namespace rillex::charts
