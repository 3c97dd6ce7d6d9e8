/*
 * Finds out which catalogue entry a chart's data means and what that chart can do, and answers
 * questions about menus and styles from it. getChartMetadata is the centre: it turns a stored
 * name, a mood's choice or a catalogue id into one entry, reads the abilities from the entry's
 * type, and writes the outcome back into the data. isUniqueStyleChart builds on it and so changes
 * the data as well. The catalogues come from the shared ChartModel and must be loaded before. The
 * small finders further down return an empty Xml when nothing matches.
 */
#include "charts/utils/charts_util.h"

#include "charts/model/chart_model.h"
#include "charts/model/vo/vo_chart_layout.h"
#include "charts/model/xml_constants.h"
#include "runtime/object/random.h"

namespace rillex::charts::ChartsUtil {

using namespace XMLConstants;

namespace {

const QString plainColumns = u"barSimpleRectangle"_s;
const QString backToBack = u"backToBack"_s; // the asset of the bars that may have a twin to the left
const QString attrComparisonChart = u"comparisonChart"_s;
const QString attrComparisonType = u"comparisonType"_s;

// Stored documents still name charts that have been retired.
QString currentNameOf(const QString& name)
{
    // Built at the first call and kept. Each ending is glued to the stem, so "overlay" with
    // "ShrimpPizza" leads from overlayShrimpPizza to overlayChickenPizza.
    static const QHash<QString, QString> successors = [] {
        QHash<QString, QString> table;
        const auto retire = [&](const QString& stem, const QString& endings, const QString& successor) {
            for (const QString& ending : endings.split(u','))
                table.insert(stem + ending, successor);
        };
        const QString pizzas = u"TomatoCheesePizza,CheesePaprika,PannerCheesePizza,ItalianPizza,ChillyCheesePizza,VegToperPizza,SausagePizza,"
                               "MargheritaPizza,ShrimpPizza"_s;
        // Split at the commas, this gives an empty name, a blank and the word "null": data that
        // names no chart gets plain columns.
        retire({}, u", ,null"_s, plainColumns);
        retire({}, u"doughnutIconChart"_s, u"doughnutChart"_s);
        retire({}, u"columnAnimatedPlane"_s, u"columnPositionAnimatedPlane"_s);
        retire(u"objectComparisonCoin"_s, u"USD,SGD,SEK,RUB,GBP,CNY"_s, u"objectComparisonCoinINR"_s);
        retire(u"objectComparisonMultiple"_s, u"Nose"_s, u"objectComparisonMultipleHourGlass"_s);
        retire(u"objectComparisonMultiple"_s, u"BrandyGlass"_s, u"objectComparisonMultipleMilk"_s);
        retire(u"objectComparisonMultiple"_s, u"Pear,Grapes"_s, u"objectComparisonMultipleApple"_s);
        retire(u"single"_s, u"Muskmelon,KiwiFruit"_s, u"singleOrange"_s);
        retire(u"singlePie"_s, pizzas, u"singlePieChickenPizza"_s);
        retire(u"overlay"_s, pizzas, u"overlayChickenPizza"_s);
        return table;
    }();
    // Looked up once, not followed further, so a successor must itself be a current name. A name
    // that is not in the table comes back unchanged.
    return successors.value(name, name);
}

const XmlList& chartList(bool corporate)
{
    const ChartModel& model = ChartModel::instance();
    return corporate ? model.xmlCorporateChartList : model.xmlChartList;
}

// A former attribute that holds something overwrites the current one; an empty one changes
// nothing, which makes repeated calls harmless.
void renameAttribute(Xml element, const QString& former, const QString& current)
{
    if (element.attribute(former).isEmpty())
        return;
    element.setAttribute(current, element.attribute(former));
    element.removeAttribute(former);
}

// Several entries may share a type, and only the asset tells them apart.
Xml listEntryOfType(const XmlList& list, const QString& id, const QString& asset)
{
    const auto found
        = std::ranges::find_if(list, [&](const Xml& entry) { return entry.attribute(attrClassName) == id && entry.attribute(attrAsset) == asset; });
    return found == list.end() ? Xml() : *found;
}

bool isBackToBack(const Xml& charts)
{
    return charts.attribute(attrComparisonType) == u"type2" && !charts.attribute(attrComparisonChart).isEmpty();
}

void dropSecondChartsNotOffered(Xml charts, const ChartMetadata& metadata)
{
    if (!metadata.hasCombination)
        charts.setAttribute(u"combinationChart"_s, QString());
    // Back to back needs the bars' own asset, so it is dropped elsewhere even if the type offers
    // comparisons. Type and chart are cleared together, as isBackToBack looks at both.
    if (!metadata.hasComparison || (isBackToBack(charts) && metadata.chartAsset != backToBack)) {
        charts.setAttribute(attrComparisonType, QString());
        charts.setAttribute(attrComparisonChart, QString());
    }
}

} // namespace

bool corporateAssetLoaded()
{
    const ChartModel& model = ChartModel::instance();
    return isValidXML(model.xmlCorporateChartDisplayList) && isValidXML(model.xmlCorporateChartList);
}

ChartMetadata getChartMetadata(Xml charts, bool corporate, const XmlList& moodAssetList)
{
    // This has to come before the rest, so that data with the former names is read like current
    // data.
    renameAttribute(charts, u"chartIcon"_s, u"chartPlaceholder"_s);
    renameAttribute(charts, u"chartIconType"_s, u"chartPlaceholderType"_s);

    const ChartModel& model = ChartModel::instance();
    const XmlList& list = chartList(corporate);
    const QString storedName = charts.attribute(attrChartName);
    const QString family = model.chartType(findEntry(list, attrName, storedName, Qt::CaseInsensitive).attribute(attrClassName)).attribute(attrType);
    // A mood has one element per family, and the family is known only through the stored chart. If
    // it has none for this family, the chart keeps its own name.
    const Xml mood = findElement(moodAssetList, family);
    const QString name = currentNameOf(mood ? listIn(mood, u"assetName"_s).value(0) : storedName);

    // A catalogue id names the entry of its type that has the chart's asset; an entry that is named like an id is meant itself.
    Xml entry = model.chartType(name) ? listEntryOfType(list, name, mood ? QString() : charts.attribute(attrAsset)) : Xml();
    if (!entry)
        entry = findEntry(list, attrName, name);
    // Only bars can stand back to back, whatever the data names.
    if (const Xml bars = findEntry(list, attrAsset, backToBack); bars && isBackToBack(charts) && entry.attribute(attrName) == plainColumns)
        entry = bars;
    // This also covers an entry that had the back to back asset from the start: its twin becomes
    // the inverse bar too, whatever was stored.
    if (isBackToBack(charts) && entry.attribute(attrAsset) == backToBack)
        charts.setAttribute(attrComparisonChart, u"barHorizontalInverseChart"_s);
    const Xml type = model.chartType(entry.attribute(attrClassName));
    // Several values per row need both a type that takes more than one and a comma in at least one
    // row. "5,7" in a single row is enough, even if the others hold one number.
    const ChartMetadata metadata {
        .chartName = entry.attribute(attrName),
        .chartAsset = entry.attribute(attrAsset),
        .baseChartName = entry.attribute(attrClassName),
        .hasComparison = type.flag(u"hasComparison"_s),
        .hasCombination = type.flag(u"hasCombination"_s),
        .isSingleSeries = type.flag(attrSingleSeriesChart),
        .hasMultiSeriesItem = type.integer(attrMaxAllowedSeriesItems) > 1
            && std::ranges::any_of(charts.elements(), [](const Xml& row) { return row.attribute(attrValue).contains(u','); }),
        .moodLayout = listIn(mood, attrLayout).value(0),
        .moodAnimationCategory = listIn(mood, nodeAnimation).value(0),
    };
    // A mood's chart is used without being stored, so the data goes on naming its own. Otherwise a
    // catalogue id is written back as it stands, and the asset beside it picks out the entry at
    // the next lookup.
    if (!mood) {
        charts.setAttribute(attrChartName, name);
        charts.setAttribute(attrAsset, metadata.chartAsset);
    }
    // Only now is the asset settled, on which keeping the comparison depends.
    dropSecondChartsNotOffered(charts, metadata);
    return metadata;
}

XmlList getMultiSeriesChartList(const XmlList& entries, bool corporate)
{
    XmlList kept = entries;
    // Removes from the copy, so the caller's menu keeps its entries. The limit is compared as text
    // and must be exactly 4; a type that takes more is left out too.
    kept.removeIf([&](const Xml& entry) {
        const QString id = findEntry(chartList(corporate), attrName, entry.attribute(attrName)).attribute(attrClassName);
        return ChartModel::instance().chartType(id).attribute(attrMaxAllowedSeriesItems) != u"4";
    });
    return kept;
}

// A legend names the rows. Where each has several values, the colours tell these apart, and nothing names them.
bool isOfferedTo(const ChartMetadata& chart, const Xml& layoutMap, bool corporate)
{
    if (!chart.hasMultiSeriesItem)
        return true;
    VOChartLayout layout;
    layout.hasCorporateAssets = corporate;
    layout.setLayout(layoutMap.attribute(u"layoutName"_s));
    return !layout.legendsOption;
}

// It foresees the chart's own choice: the map that the data names, else the first that has its style.
bool isUniqueStyleChart(const Xml& chartData, bool corporate)
{
    const ChartModel& model = ChartModel::instance();
    // With corporate assets their own list is asked first, and the standard one steps in where it
    // has no match.
    const auto find = [&](const XmlList& standard, const XmlList& own, const QString& attribute, const QString& value) {
        const Xml found = corporate ? findDescendant(own, attribute, value) : Xml();
        return found ? found : findDescendant(standard, attribute, value);
    };
    const Xml charts = chartData.elements().value(0);
    // This mends the element in place, so chartData changes although it is passed as const.
    const ChartMetadata metadata = getChartMetadata(charts, corporate);
    const Xml entry = find(model.xmlChartDisplayList, model.xmlCorporateChartDisplayList, attrName, metadata.chartName);
    const QString style = charts.attribute(u"style"_s);
    // A map stored in the data is disregarded once the rows hold several values.
    const QString named = metadata.hasMultiSeriesItem ? QString() : charts.attribute(u"layoutMap"_s);
    const auto mapOf = [&](const QString& id) { return find(model.xmlChartGlusterList, model.xmlCorporateChartGlusterList, attrId, id); };
    const auto defaultsOf = [&](const QString& id) { return listIn(mapOf(id), u"defaultStyle"_s); };
    const auto specialsOf = [&](const QString& id) { return listIn(mapOf(id), u"stylesList"_s); };

    const QStringList ids = listIn(entry, u"layoutList"_s) + listIn(entry, u"additionalLayoutList"_s);
    for (const QString& id : ids) {
        // The first suitable map decides, and the regular list comes before the additional one.
        // With "a,b" as defaults and "c" as a special style, "c" is unique and "b" is not; a style
        // in both lists counts as a default.
        if ((named.isEmpty() || id == named) && (defaultsOf(id) + specialsOf(id)).contains(style) && isOfferedTo(metadata, mapOf(id), corporate))
            return !defaultsOf(id).contains(style);
    }
    // No map has the style. The named one is used if the chart lists it and a style was given,
    // else the first; its first style is special only when it has no defaults at all.
    const QString used = !style.isEmpty() && ids.contains(named) ? named : ids.value(0); // with its first style
    return defaultsOf(used).isEmpty() && !specialsOf(used).isEmpty();
}

Xml formatChartData(Xml charts)
{
    // The first pass finds the longest row, not counting empty values at its end; the second
    // brings the rows to that length. "3,4,," and "5" give a width of 2 and become "3,4" and
    // "5,0". The width is at least 1, so a row without values gets "0".
    qsizetype width = 1;
    for (const Xml& row : charts.elements()) {
        QStringList values = listIn(row, attrValue);
        while (!values.isEmpty() && values.constLast().isEmpty())
            values.removeLast();
        width = std::max(width, values.size());
    }
    for (Xml& row : charts.elements()) {
        QStringList values = listIn(row, attrValue);
        values.resize(width);
        // In Qt a null string equals an empty one, so this fills both the places added by resize
        // and gaps inside a row: "3,,4" becomes "3,0,4".
        std::ranges::replace(values, QString(), u"0"_s);
        row.setAttribute(attrValue, values.join(u','));
    }
    return charts;
}

bool isValideChartChange(const QString& currentLayout, const QString& newLayout)
{
    // Just this one change is refused; the way back from lineStandard is open.
    return currentLayout != u"dashLineStandard" || newLayout != u"lineStandard";
}

Xml findEntry(const XmlList& menu, const QString& attribute, const QString& value, Qt::CaseSensitivity sensitivity)
{
    // The attribute must be present, or a search for an empty value would hit entries that lack
    // it.
    const auto found = std::ranges::find_if(
        menu, [&](const Xml& entry) { return entry.hasAttribute(attribute) && entry.attribute(attribute).compare(value, sensitivity) == 0; });
    return found == menu.end() ? Xml() : *found;
}

Xml findDescendant(const XmlList& menu, const QString& attribute, const QString& value)
{
    // What lies below the groups is searched first, so a match there wins over a group that has
    // the value itself.
    for (const Xml& group : menu) {
        if (const Xml found = group.descendantWith(attribute, value))
            return found;
    }
    return findEntry(menu, attribute, value);
}

Xml findElement(const XmlList& menu, const QString& elementName)
{
    const auto found = std::ranges::find(menu, elementName, &Xml::localName);
    return found == menu.end() ? Xml() : *found;
}

QStringList listIn(const Xml& element, const QString& attribute)
{
    const QString text = element.attribute(attribute);
    // Splitting an empty string would give a list with one empty item, not an empty list. Empty
    // items between commas are kept, so positions hold.
    return text.isEmpty() ? QStringList() : text.split(u',');
}

QList<double> numbersIn(const Xml& element, const QString& attribute)
{
    QList<double> numbers;
    for (const QString& text : listIn(element, attribute))
        numbers.append(numberOrZero(text));
    return numbers;
}

double numberOrZero(const QString& text)
{
    constexpr double largest = 1e300; // beyond it, a sum or a raised maximum would be infinite
    const double number = toNumber(text);
    // Written so that NaN, which fails every comparison, also ends as 0.
    return std::abs(number) <= largest ? number : 0;
}

bool isValidXML(const Xml& node)
{
    return node.isElement() || !node.text().isEmpty();
}

bool isValidXML(const XmlList& nodes)
{
    // One valid node is enough, and an empty list is not valid.
    return std::ranges::any_of(nodes, [](const Xml& node) { return isValidXML(node); });
}

int getFactorIndex(int index, int length)
{
    // Index 7 in a list of 5 gives 2. An empty list gives 0 instead of a division by zero, and
    // cyclic then returns its substitute.
    return index < 0 || length <= 0 ? 0 : index % length;
}

int getRandom(int lowest, int highest)
{
    // The 1.0 makes the highest value reachable and moves the sum to floating point, where the
    // distance between the bounds cannot overflow. From 3 to 5, a draw of 0.99 gives floor(2.97) +
    // 3 = 5.
    return toInteger(std::floor(randomNumber() * (1.0 + highest - lowest))) + lowest;
}

} // namespace rillex::charts::ChartsUtil
