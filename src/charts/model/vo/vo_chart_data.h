#pragma once

#include "charts/model/vo/chart_metadata.h"
#include "charts/model/vo/vo_chart_properties.h"
#include "charts/model/vo/vo_chart_style.h"
#include "charts/model/vo/vo_chart_theme.h"
#include "charts/model/vo/vo_mc_assets_properties.h"
#include "runtime/display/display_object.h"

namespace rillex::charts {

class BaseChartContainer;
class TextFieldSprite;

struct AnimationChoice {
    QString name;
    QString displayName;
};

// The size that the items of a chart of icons agree on.
struct BarIconSizing {
    int iconSet = 0; // how many stand across an item
    double iconSize = 0;
    double iconW = 0;
    double iconH = 0;
    int count = 0;
};

// All that VOChartData holds. Lists go by row, in the order in which the rows are shown.
class ChartDataFields {
public:
    // Inputs
    ChartMetadata chartSwitchData;
    bool hasCorporateAssets = false;
    Xml xmlChartTheme; // for the next reading
    QList<quint32> ground; // the slide's colours behind it; none where its style has a ground of its own
    QString slideId;
    bool slideViewChart = false;
    bool isOnLowSlide = false; // which is enlarged on the screen, so that smaller letters can be read

    // The type, its looks and its artwork
    QString chartId;
    VOChartProperties voProperties;
    VOChartTheme voThemes;
    Ref<VOChartStyle> voStyles; // null until storeStylesData()
    VOMcAssetsProperties voMcAssetsProperties;
    QList<ChartFont> arrFont;
    int maxAllowedSeries = 7;
    int minAllowedSeries = 1;
    int maxAllowedSeriesItems = 1;
    QString chartAlignment; // "vertical" or "horizontal"
    bool isReverseChart = false;
    bool axisLabelOutside = false;
    QString appearanceType;
    QStringList appearanceList;
    QString chartAsset;
    bool assetsValied = false; // it is drawn with clips, and the asset menu has them
    QString legendIdentity;
    bool isLineHeader = false;
    bool itemMerged = false;

    // Order
    QString defultSortingType;
    bool defaultSorting = false;
    QString sortingType;
    bool chartOther = false;
    QString otherItemIndex;

    // Rows
    int intSeriesLength = 0;
    int intSeriesItemsLength = 1; // of the longest row
    QStringList seriesNames;
    QList<QList<double>> seriesValues;
    QList<QList<double>> seriesAdditionalValues; // of the second chart
    QList<double> seriesPosTotalValues;
    double maxTotalSeriesValue = 0;
    QList<quint32> seriesColors; // as many as the theme has
    QString valueDisplayFormat;
    QString percentageSuffix;
    int totalIconCount = 0; // of a grid of icons, else 0

    // Scale; see also maxValue() and minValue()
    double origMaxValue = 0, origMinValue = 0; // as they were read
    double maxRange = 0;
    QString maxValueIndex; // "series,item"
    bool hasNegativeValue = false;
    bool limitCut = false; // the largest value is a thousand times the next
    double seriesSecondMaxValue = 0;

    // A second chart. "has" is said of the main record, "is" of its clone.
    QString combinationChart, combinationChartClassPath;
    bool hasCombinationChart = false, isCombinationChart = false;
    QString comparisonChart, comparisonChartClassPath, comparisonChartAlignment, comparisonType;
    bool hasComparisonChart = false, isComparisonChart = false;
    bool isSecondAcrossZero = false; // it can show negative values

    // Base line or trend line, and the intro title
    bool showBaseLine = false;
    QString analyticLineType; // "baseLine" or "trendLine"
    QString analyticLineClass;
    QString baseLineType; // "type 1": at baseLineValue; "type 2": at the row baseLineItem
    double baseLineItem = 0, baseLineValue = 0;
    QString baseLineCaption;
    bool showTitle = false;
    QString titleType; // "begin" or "end"
    QString titleCaption;

    // Highlights
    QList<int> highlightItems; // rows, in the order of the steps
    QStringList highlightText, highlightAsset, highlightAssetType;
    QString highlightPath; // the class of the mode
    bool highlightViewMode = false;
    QString pntOneTextOne, pntOneTextTwo, pntTwoTextOne, pntTwoTextTwo;

    // Placeholders: a type, "icon", "image" or "text", and the path, name or text that goes with it
    QStringList seriesPlaceholders, seriesPlaceholdersType, seriesPlaceholdersImageClip;
    QList<int> seriesPlaceholdersScaleIndex;
    QStringList defaultIconList;
    QString placeholderFrame;
    Xml placeholderFrameData; // its <Graphic>
    bool hasChartPlaceholder = false;
    QString chartPlaceholder, chartPlaceholderType, chartPlaceholderImageClip;
    int chartPlaceholderImageScaleIndex = 0;
    bool hasOuterPlaceholder = false;
    QString outerPlaceholder, outerPlaceholderType, outerPlaceholderAlignment, outerPlaceholderImageClip, outerPlaceholderImageScaleIndex;
    int outerPlaceholderSize = 0;
    bool hasIdentityPlaceholder = false;
    QString identityPlaceholder, identityPlaceholderType, identityPlaceholderImageClip;
    int identityPlaceholderImageScaleIndex = 0;
    int identityPlaceholderFontSize = 0;

    // Animation
    QString animationType; // the group
    QString animationPack;
    QList<AnimationChoice> animationTypeList; // the type's packs
    QList<AnimationChoice> animationVariationList; // the groups
    Xml animationData; // a copy of the chosen entry, with its times scaled

    // What the views leave here for each other
    Weak<BaseChartContainer> baseChartContainer;
    Weak<TextFieldSprite> xAxisTextField, yAxisTextField;
    QList<Weak<TextFieldSprite>> serialLabelTxtFld, serialValueTxtFld;
    QList<Weak<DisplayObject>> serialCallout;
    QList<Weak<DisplayObject>> highlightTxtFld, highlightBgShape;
    QList<Weak<DisplayObject>> legendSeries;
    QList<Weak<DisplayObject>> arrVGridLine, arrVGridValue, arrHGridLine, arrHGridValue, arrAxisLine;
    Weak<DisplayObject> lineHeader;
    Weak<DisplayObject> chartCommonIconAsset; // the placeholder beside the graphic
    QRectF rectGridText, rectVisibleChartArea;
    int chartLabelW = 0, chartLabelH = 0; // of the largest label
    BarIconSizing objBarIcon;
    QStringList legendNames;
    QList<QList<double>> primaryChartValue;

protected:
    Xml _dataProvider;
    double _maxValue = 0;
    static constexpr double unreadMinimum = 100000000;
    double _minValue = unreadMinimum;
    QString _highlightType = u"area"_s;
    QString _animation;
    QString _uniqueAnimation; // of the pack
    bool _boolAnimation = true;
    double _animationDurationPercentage = 1;
    Xml _valueLabelTheme;
};

// The data of one chart, read from its <charts> element. The chart object owns it, and all its views share it.
class VOChartData : public Object, public ChartDataFields {
public:
    VOChartData();

    // Each setting is a whole reading, which also writes what it normalises into the element.
    const Xml& dataProvider() const { return _dataProvider; }
    void setDataProvider(const Xml& charts);
    enum class Reset { No, Yes }; // Yes: the order is written into the data, which is read again
    void sortChartData(const QString& type, bool other, Reset reset = Reset::No);

    // Scale. Setting either end works out maxRange anew.
    double maxValue() const { return std::max(_maxValue, 0.0); }
    double minValue() const { return _minValue; }
    double largestShown() const; // as it was read, or where the base line lies
    void setMaxValue(double value);
    void setMinValue(double value);
    void getCustomMaxValue(); // raises the maximum to the base line, and as the data's rangeType says
    void calculateMaxValue(); // both ends anew from seriesValues
    bool isMaxValueIndex(int series, int item) const;

    // Where a value stands, as a part of the range. Under a limit cut the values up to the second largest take most of it, and what lies
    // above them shares the rest.
    double partOfRange(double value) const;
    double valueUnderLimitCut(double part) const;

    // Edits
    Xml updateValue(int series, int item, double value) const; // a changed copy of the data; empty when there is no such row
    void updateIconValue(int series, const QString& path); // in the data itself; -1 is the chart's placeholder

    // What a percentage chart shows of a value. In a grid of up to a hundred icons that is their number.
    double percentageOf(double value) const;
    double partOfWhole(double value); // 100 at most; a value that is cut makes "%" the unit of the whole chart

    // Highlights, artwork, placeholders
    const QString& highlightType() const { return _highlightType; }
    void setHighlightType(const QString& type); // selects the steps
    void setChartAsset(const QString& asset, const QString& appearance = {});
    bool isImageFrame() const;
    bool isLineOrArea() const; // the three types that join their rows with a line

    // Theme and style
    void applyTheme();
    quint32 innerValueColor(int series, int item) const; // of a text on an item's shape
    quint32 outerValueColor(int series) const;
    bool isLegibleOnGround(quint32 color) const; // in names, which are large enough for a contrast of 3
    static FontStyle setFontStyle(const QString& style, FontStyle current = {});
    void storeStylesData(const Ref<VOChartStyle>& style);

    // Each of these chooses animationData anew.
    const QString& animation() const { return _animation; }
    bool boolAnimation() const { return _boolAnimation; }
    double animationDurationPercentage() const { return _animationDurationPercentage; }
    void setAnimation(const QString& name);
    void setBoolAnimation(bool animates);
    void setAnimationDurationPercentage(double factor);

    // Series 0 begins a new list.
    void addSerialLabelTxtFld(const Weak<TextFieldSprite>& field, int series);
    void addSerialValueTxtFld(const Weak<TextFieldSprite>& field, int series);
    void addSerialCallout(DisplayObject* callout, int series);
    void addHighlightTxtFld(DisplayObject* field) { highlightTxtFld = { field }; }
    void addHighlightBgShape(DisplayObject* shape) { highlightBgShape = { shape }; }

    Ref<VOChartData> clone() const; // for the second chart

private:
    // vo_chart_data.cpp
    void readLimits(const Xml& type);
    XmlList rowsInIndexOrder() const;
    void clearReading();
    void readOptions(const Xml& type);
    void readPercentage();
    void readSecondChart();
    void readAnalyticLine();

    // vo_chart_data_values.cpp
    void readValues();
    void readRow(Xml row, int series);
    void tellOfUnevenRows() const;
    void raiseMaximum(double value, int series, int item);
    void updateRange();
    void getLimitCutList(const QList<QList<double>>& rows);

    // vo_chart_data_graphics.cpp
    void selectHighlightRange();
    void selectHighlightPoints();
    void selectHighlightRows();
    void readPlaceholders();
    void readSeriesPlaceholder(const Xml& row, int series);

    // vo_chart_data_theme.cpp
    void applyFonts();
    void readTexts();
    void reconcileUnits();
    void readAnimationMenus();
    void chooseAnimation();
};

} // namespace rillex::charts
