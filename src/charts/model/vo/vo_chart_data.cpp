/*
 * Reads a chart's XML into the fields that describe the chart. setDataProvider() is the way in: it
 * takes the limits from the catalogue entry of chartSwitchData.baseChartName, which must be set
 * before, puts the rows in order, clears the last reading and then reads options, theme, texts and
 * values in turn. The XML is source and store at once, for the reading writes indexes, row order
 * and dropped options back into it. updateValue() works on a copy instead, and clone() copies the
 * fields without reading again.
 */
#include "charts/model/vo/vo_chart_data.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"
#include "runtime/xml/author_log.h"

namespace rillex::charts {

using namespace XMLConstants;
using ChartsUtil::findEntry;

namespace {

const QString attrOther = u"other"_s;
const QString attrOtherIndex = u"otherIndex"_s;
const QString attrAnalyticLine = u"analyticLine"_s;
const QString attrTitle = u"title"_s;

bool drawsLine(const QString& chartId)
{
    return chartId == u"lineChart" || chartId == u"dashLineChart" || chartId == u"areaChart";
}

// An attribute that is present but empty takes the fallback too.
QString attributeOr(const Xml& element, const QString& name, const QString& ofEmpty)
{
    const QString text = element.attribute(name);
    return text.isEmpty() ? ofEmpty : text;
}

// Xml is a handle, so the change reaches the caller's document although charts comes by value. The
// list still holds the rows once they are taken out, which lets them be appended in their new
// order; a row that is not in the list is gone from the document.
void replaceRows(Xml charts, const XmlList& rows)
{
    if (charts.elements() == rows)
        return;
    charts.removeChildren();
    for (const Xml& row : rows)
        charts.append(row);
}

// Series 0 begins a new set, so entries have to be added from the first series upwards: a second 0
// after 0, 1 and 2 empties the list. A gap is filled with empty entries, so that 3 straight after
// 0 makes a list of four.
template <typename T>
void storeInSeries(QList<Weak<T>>& list, const Weak<T>& entry, int series)
{
    if (series < 0)
        return;
    if (series == 0)
        list.clear();
    if (list.size() <= series)
        list.resize(series + 1);
    list[series] = entry;
}

} // namespace

VOChartData::VOChartData()
{
    // Holds until the first reading, when readLimits() puts the limit of the chart's type in its
    // place.
    maxAllowedSeries = ChartModel::instance().maxAllowedSeries;
    for (const char* country :
        { "Australia", "Canada", "USA", "India", "France", "Switzerland", "Zimbabwe", "Brazil", "Argentina", "Russia", "NewZealand", "Cuba" })
        defaultIconList.append(QString::fromLatin1(country) + u"FlagRounded"_s);
}

void VOChartData::setDataProvider(const Xml& charts)
{
    _dataProvider = charts.isElement() ? charts : Xml();
    const Xml type = ChartModel::instance().chartType(chartSwitchData.baseChartName);
    readLimits(type);
    if (_dataProvider.hasElements()) {
        XmlList rows = _dataProvider.elements();
        for (int position = 0; position < rows.size() && position < maxAllowedSeries; ++position) {
            // Remembers the place of a row before any sorting moves it. An index that is already
            // there is kept.
            if (!rows[position].hasAttribute(attrIndex))
                rows[position].setAttribute(attrIndex, position);
        }
        chartOther = _dataProvider.flag(attrOther);
        otherItemIndex = _dataProvider.attribute(attrOtherIndex);
        sortingType = _dataProvider.attribute(attrSortType, defultSortingType);
        sortChartData(sortingType, chartOther);
    }
    // Comes before the check below, so that a missing document leaves no values of the last one
    // behind, and before readOptions(), whose properties it would wipe.
    clearReading();
    if (!_dataProvider)
        return;
    readOptions(type);
    applyTheme();
    setChartAsset(chartSwitchData.chartAsset, _dataProvider.attribute(u"appearance"_s));
    readPlaceholders();
    readTexts();
    readAnimationMenus();
    readValues();
    setHighlightType(_dataProvider.attribute(attrHighlightType));
    getCustomMaxValue();
}

void VOChartData::sortChartData(const QString& type, bool other, Reset reset)
{
    if (maxAllowedSeries <= 0) // an unknown type keeps its rows
        return;
    // Each sort starts from the index attributes and not from the present order. They are not
    // rewritten here, so a type that is neither "asc" nor "des" brings the author's order back.
    XmlList rows = rowsInIndexOrder();
    const bool sorts = type == u"asc" || type == u"des";
    if (sorts) {
        // A row with several values is ranked by its first one; a row without any counts as 0.
        const auto firstValue = [](const Xml& row) { return ChartsUtil::numbersIn(row, attrValue).value(0); };
        ChartsUtil::arraySort(rows, type == u"asc" ? ChartsUtil::ASCENDING : ChartsUtil::DESCENDING, firstValue);
    }
    if ((other || type == u"oth") && !otherItemIndex.isEmpty()) {
        const qsizetype position = rows.indexOf(findEntry(rows, attrIndex, otherItemIndex));
        // The comparison is negated so that NaN would count as out of range as well. The size is
        // the one after the cut to the type's limit, so an index beyond it switches the setting
        // off in the document.
        if (!(toNumber(otherItemIndex) < double(rows.size()))) {
            _dataProvider.setAttribute(attrOther, QString());
            _dataProvider.setAttribute(attrOtherIndex, QString());
        } else if (sorts && position >= 0) {
            // The chosen row leaves its rank for an end of the list. Ascending values 10, 20, 30
            // with the 10 chosen become 20, 30, 10; in a horizontal chart it goes to the front
            // instead. Without a sort it stays where its index puts it.
            rows.move(position, chartAlignment == ChartConstants::alignHorizontal ? 0 : rows.size() - 1);
        }
    }
    replaceRows(_dataProvider, rows);
    if (reset == Reset::Yes) {
        // Has to be stored first, since the reading that follows sorts again by this attribute.
        _dataProvider.setAttribute(attrSortType, type);
        setDataProvider(Xml(_dataProvider));
    }
}

// Answers with a changed copy of the document and leaves this reading as it is, so the value
// counts once the copy is given to setDataProvider(). The series is the row's present position,
// not its index attribute. An unknown row or a negative item gives an empty Xml.
Xml VOChartData::updateValue(int series, int item, double value) const
{
    const Xml copy = _dataProvider.copy();
    Xml row = copy.elements().value(series);
    if (!row || item < 0)
        return {};
    QStringList values = row.attribute(attrValue).split(u',');
    // Items that are skipped stay empty: writing 8 to item 3 of "3,5" gives "3,5,,8".
    if (values.size() <= item)
        values.resize(item + 1);
    values[item] = toText(value);
    row.setAttribute(attrValue, values.join(u','));
    return copy;
}

// Series -1 stands for the placeholder of the whole chart. This writes to the document alone;
// fields that have been read already don't follow.
void VOChartData::updateIconValue(int series, const QString& path)
{
    if (series == -1)
        _dataProvider.setAttribute(u"chartPlaceholder"_s, path);
    else
        _dataProvider.elements().value(series).setAttribute(attrIcon, path);
}

bool VOChartData::isLineOrArea() const
{
    return drawsLine(chartId);
}

void VOChartData::addSerialLabelTxtFld(const Weak<TextFieldSprite>& field, int series)
{
    storeInSeries(serialLabelTxtFld, field, series);
}

void VOChartData::addSerialValueTxtFld(const Weak<TextFieldSprite>& field, int series)
{
    storeInSeries(serialValueTxtFld, field, series);
}

void VOChartData::addSerialCallout(DisplayObject* callout, int series)
{
    // Held weakly, so this list doesn't keep a callout alive that its chart has dropped.
    storeInSeries(serialCallout, Weak<DisplayObject>(callout), series);
}

Ref<VOChartData> VOChartData::clone() const
{
    const auto copy = make<VOChartData>();
    // Assigns the plain fields in one go through the base class. Themes, styles and the maximum
    // are then copied one by one.
    static_cast<ChartDataFields&>(*copy) = *this;
    copy->voThemes = voThemes.clone();
    copy->voStyles = voStyles ? voStyles->clone() : nullptr;
    copy->setMaxValue(maxValue());
    copy->chooseAnimation();

    // With a second chart the copy is fitted to that one, and a comparison goes before a
    // combination. The path to its animation leads from the class name to the name in the chart
    // list, on to the first entry of its layoutList, and from there to the layout map. This comes
    // after chooseAnimation(), so that it has the last word.
    const QString second = comparisonChart.isEmpty() ? combinationChart : comparisonChart;
    if (second.isEmpty())
        return copy;
    const ChartModel& model = ChartModel::instance();
    const QString name = findEntry(model.xmlChartList, attrClassName, second).attribute(attrName);
    const QString firstMap = ChartsUtil::listIn(ChartsUtil::findDescendant(model.xmlChartDisplayList, attrName, name), u"layoutList"_s).value(0);
    copy->setAnimation(findEntry(model.xmlChartGlusterList, attrId, firstMap).attribute(nodeAnimation));
    if (drawsLine(second)) {
        // A line has one colour for all its points, so the first entry is spread over the list:
        // red, green, blue becomes red, red, red.
        copy->seriesColors.fill(seriesColors.value(0));
        copy->voThemes.innerColorValueLabels.fill(voThemes.innerColorValueLabels.value(0));
    }
    return copy;
}

void VOChartData::readLimits(const Xml& type)
{
    chartAlignment = type.attribute(attrChartAlign);
    maxAllowedSeries = type.integer(attrMaxAllowedSeries);
    minAllowedSeries = type.integer(attrMinAllowedSeries);
    maxAllowedSeriesItems = type.integer(attrMaxAllowedSeriesItems, 1);
    defultSortingType = type.attribute(u"defaultSortType"_s);
    // Only ever raised here: a type without a default order leaves an earlier true in place.
    defaultSorting = defaultSorting || !defultSortingType.isEmpty();
}

// A row without a usable index counts by its position. Rows beyond the type's limit are left out.
XmlList VOChartData::rowsInIndexOrder() const
{
    QList<std::pair<double, Xml>> indexed;
    // The list's size before the append is the row's position. Indexes 5, none and 0 thus become
    // 5, 1 and 0, and the rows come out third, second, first.
    for (const Xml& row : _dataProvider.elements())
        indexed.append({ row.number(attrIndex, double(indexed.size())), row });
    ChartsUtil::arraySort(indexed, ChartsUtil::ASCENDING, &std::pair<double, Xml>::first);
    XmlList rows;
    for (const auto& entry : indexed.mid(0, maxAllowedSeries))
        rows.append(entry.second);
    return rows;
}

// Leaves the document, the limits and the sort settings alone, because setDataProvider() has read
// them by the time it calls this.
void VOChartData::clearReading()
{
    _maxValue = origMaxValue = maxTotalSeriesValue = 0;
    _minValue = unreadMinimum;
    intSeriesLength = 0;
    intSeriesItemsLength = 1;
    limitCut = hasNegativeValue = false;
    seriesNames = seriesPlaceholders = seriesPlaceholdersType = seriesPlaceholdersImageClip = {};
    seriesValues = seriesAdditionalValues = {};
    seriesPosTotalValues.clear();
    seriesColors.clear();
    seriesPlaceholdersScaleIndex.clear();
    serialLabelTxtFld = serialValueTxtFld = {};
    arrFont.clear();
    voProperties = {};
    voMcAssetsProperties = {};
    voThemes = {};
    voThemes.resetThemeData();
}

void VOChartData::readOptions(const Xml& type)
{
    chartId = chartSwitchData.baseChartName;
    animationPack = _dataProvider.attribute(u"animationPack"_s);
    voProperties.animationPack = animationPack;
    // The readers below ask voProperties what the type offers, and clearReading() has just reset
    // it, so the id must be set before them.
    voProperties.setChartID(chartId);
    voProperties.chartFieldName = chartSwitchData.chartName;
    highlightViewMode = _dataProvider.flag(u"defaultHighligh"_s);
    isReverseChart = type.flag(attrReverse);
    axisLabelOutside = type.flag(attrHas3DObjectType);
    valueDisplayFormat = voProperties.valueDisplayFormat ? _dataProvider.attribute(u"valueShowFormat"_s) : QString();
    // The trend line and the colours of lines go by the first row alone.
    const int firstRowItems = int(ChartsUtil::listIn(_dataProvider.elements().value(0), attrValue).size());
    // At least 1, even for a row without values. The row "4,7,9" gives 3, or 2 where the type
    // allows no more.
    intSeriesItemsLength = std::max(1, std::min(firstRowItems, maxAllowedSeriesItems));

    // The order matters: readSecondChart() empties the attributes of the base line, the analytic
    // line and the title, which are read after it. A chart with a second one therefore shows none
    // of them.
    readPercentage();
    readSecondChart();
    readAnalyticLine();
    showTitle = _dataProvider.flag(attrTitle);
    if (showTitle) {
        titleType = attributeOr(_dataProvider, u"titleType"_s, u"begin"_s);
        titleCaption = _dataProvider.attribute(u"titleCaption"_s);
    }
}

void VOChartData::readPercentage()
{
    totalIconCount = 0;
    percentageSuffix = voProperties.isPercentageChart ? u"%"_s : QString();
    if (!voProperties.isPercentageChart)
        return;
    // percentageSuffix already brings the sign, so the author's own is dropped.
    if (_dataProvider.attribute(attrLabelValueSuffix) == u"%")
        _dataProvider.setAttribute(attrLabelValueSuffix, QString());
    if (chartId != u"iconPercentageChart")
        return;
    const QString attrIconCount = u"iconCount"_s;
    QString count = attributeOr(_dataProvider, attrIconCount, u"100"_s);
    // The whole can't be smaller than its part: a count of 10 with a first value of 25 is raised
    // to 25, and the suffix becomes " out of 25". The raised count is also written to the
    // document.
    if (const QString first = _dataProvider.elements().value(0).attribute(attrValue); toInteger(first) > toInteger(count)) {
        partOfWhole(toInteger(first)); // tells the author
        count = first;
    }
    _dataProvider.setAttribute(attrIconCount, count);
    totalIconCount = toInteger(count);
    if (totalIconCount <= 99)
        percentageSuffix = u" out of "_s + count;
}

// Converts only where there are more than 100 icons, and cuts after two decimals without rounding:
// 50 of 120 gives 41.66. Other charts have a count of 0 here, so their values pass unchanged.
double VOChartData::percentageOf(double value) const
{
    return totalIconCount > 100 ? std::trunc(10000 * value / totalIconCount) / 100 : value;
}

void VOChartData::readSecondChart()
{
    // An attribute that the type doesn't offer is emptied in the document before it is read. An id
    // that the catalogue doesn't know is reported to the author, but still returned.
    const auto idIn = [this](const QString& attribute, bool isOffered) {
        if (!isOffered)
            _dataProvider.setAttribute(attribute, QString());
        const QString id = _dataProvider.attribute(attribute);
        if (!id.isEmpty() && !ChartModel::instance().chartType(id))
            tellAuthorOfReplacement(_dataProvider, u"there is no %1 \"%2\""_s.arg(attribute, id), {});
        return id;
    };
    combinationChart = idIn(u"combinationChart"_s, voProperties.hasCombination);
    hasCombinationChart = !combinationChart.isEmpty();
    const Xml combined = ChartModel::instance().chartType(combinationChart);
    const Xml overColumns = ChartModel::instance().chartType(combined.attribute(u"overColumns"_s)); // takes its place: the columns' scale begins at 0
    combinationChartClassPath = (overColumns ? overColumns : combined).attribute(attrClassPath);

    comparisonChart = idIn(u"comparisonChart"_s, voProperties.hasComparison);
    hasComparisonChart = !comparisonChart.isEmpty();
    const Xml compared = ChartModel::instance().chartType(comparisonChart);
    comparisonChartClassPath = compared.attribute(attrClassPath);
    comparisonChartAlignment = compared.attribute(attrChartAlign);
    isSecondAcrossZero = compared.flag(attrNegativeChart);
    comparisonType = hasComparisonChart ? _dataProvider.attribute(u"comparisonType"_s) : QString();

    if (hasCombinationChart || hasComparisonChart) {
        for (const QString& excluded : { attrAnalyticLine, attrBaseLine, attrTitle })
            _dataProvider.setAttribute(excluded, QString());
    }
}

void VOChartData::readAnalyticLine()
{
    showBaseLine = false;
    if (!voProperties.hasBaseLine)
        return;
    const QString lines = u"com.tavro.charts.view.analyticalLine."_s;
    const QString attrBaseLineItem = u"baseLineItem"_s;
    // The baseLine flag wins over analyticLine, so a document with both set gets the base line.
    const QString wanted = _dataProvider.flag(attrBaseLine) ? u"baseLine"_s : _dataProvider.attribute(attrAnalyticLine);
    baseLineCaption = _dataProvider.attribute(u"baseLineCaption"_s);
    // A trend needs one value per row, which is why intSeriesItemsLength must be known by now.
    if (wanted == u"trendLine" && intSeriesItemsLength == 1) {
        showBaseLine = true;
        analyticLineType = wanted;
        analyticLineClass = lines + u"trendLine.TrendLineController"_s;
    }
    if (wanted != u"baseLine")
        return;
    // Type and class are set even if the line turns out not to be shown, so showBaseLine is the
    // one to ask.
    analyticLineType = wanted;
    analyticLineClass = lines + u"baseLine.BaseLineController"_s;
    baseLineType = attributeOr(_dataProvider, u"baseLineType"_s, u"type 1"_s);
    baseLineItem = _dataProvider.number(attrBaseLineItem);
    baseLineValue = _dataProvider.number(u"baseLineValue"_s);
    // Only "type 2" depends on the item: with four rows item 3 is the last that counts, and 4
    // hides the line.
    showBaseLine = baseLineType != u"type 2" || baseLineItem <= double(_dataProvider.elements().size() - 1);
    if (!showBaseLine) {
        // The choice is withdrawn in the document too, so the next reading finds no line to check.
        _dataProvider.setAttribute(attrAnalyticLine, QString());
        _dataProvider.setAttribute(attrBaseLineItem, QString());
        _dataProvider.setAttribute(attrBaseLine, false);
    }
}

} // namespace rillex::charts
