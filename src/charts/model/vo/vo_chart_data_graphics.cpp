// What is highlighted, which artwork draws the chart, and what its placeholders show.
#include "charts/model/vo/vo_chart_data.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

using namespace XMLConstants;
using namespace ChartConstants;
using ChartsUtil::findEntry;

namespace {

// Works out which rows are highlighted, which clips and icons draw the chart, and what its
// placeholders show. It reads the chart's element and the shared ChartModel, and leaves the
// results in the public fields. Three entry points stand apart: setHighlightType() hands over to
// one of three selectors, setChartAsset() matches the chart with its entry in the model, and the
// placeholder readers take the chart's own graphics and then those of one row. They rely on
// chartId, voProperties and the series counts being set already. Some settings that cannot be used
// are corrected in the element too, so data and fields stay in step.
const QString highlightModes = u"com.tavro.charts.view.highlight.highlightType."_s;

// Names the class that highlights single rows. A type that stands in none of the lists, such as
// one of plain bars, gets the strips.
QString rowHighlightOf(const QString& chartId)
{
    static const std::pair<QString, QStringList> modes[] {
        { u"LineHighlight"_s, { u"lineChart"_s, u"dashLineChart"_s, u"areaChart"_s } },
        { u"PieHighlight"_s, { u"realObjectPieChart"_s, u"realObjectOverlayPieChart"_s } },
        { u"MovieClipHighlight"_s, { u"barVerticalFillScaleChart"_s, u"barHorizontalFillScaleChart"_s } },
        { u"SimpleHighlight"_s,
            { u"shapesComparisonChart"_s, u"barVerticalIconPercentageChart"_s, u"barHorizontalIconPercentageChart"_s, u"barHorizontalIconChart"_s,
                u"barVerticalIconChart"_s, u"iconFillChart"_s, u"singleIconFillChart"_s, u"appleComparisonChart"_s, u"objectComparisonChart"_s,
                u"currencyPercentageChart"_s, u"silverCoinVerticalChart"_s, u"currencyPercentageDollarChart"_s, u"barScaleVerticalChart"_s,
                u"barScaleHorizontalChart"_s, u"barVerticalMaskChart"_s, u"gaugeLinearChart"_s, u"gaugeLinearComparisonChart"_s,
                u"barVerticalMovieClipChart"_s, u"barHorizontalMovieClipChart"_s, u"multiShapeComparisonChart"_s, u"realObjectVerticalBarChart"_s } },
    };
    for (const auto& [mode, types] : modes) {
        if (types.contains(chartId))
            return mode;
    }
    return u"StripsHighlight"_s;
}

// Without a way to look, no slide counts as gone: the link would be lost from the document.
bool linksToLostSlide(const QString& caption)
{
    // The id is the part after the first "::", so "slideid::42" asks the model for slide "42".
    const ChartModel& model = ChartModel::instance();
    return model.fnGetSlideById && caption.contains(u"slideid::") && !model.getSlideById(caption.section(u"::"_s, 1, 1));
}

QString iconPath(const QString& name)
{
    return u"/icons/fxg/"_s + name + u".xml"_s;
}

const QString defaultIcon = iconPath(u"FacesUsers30THIcon"_s);

} // namespace

// Starts the steps anew and lets one selector fill them. The choice depends on chartId,
// voProperties and maxAllowedSeries, so these must belong to the current type before the call.
void VOChartData::setHighlightType(const QString& type)
{
    _highlightType = type;
    highlightItems.clear();
    // A chart of one series has no rows to choose between. It ends with no highlightItems, while
    // the texts and highlightPath stay as they were.
    if (maxAllowedSeries <= 1)
        return;
    // A range needs rows joined by a line; points are also possible on the doughnut of icons. A
    // type that does not suit the chart falls through to the rows, where it is cleared.
    const bool isOfPoints = type == attrLineSpecialHighlight || type == attrSinglePointHighlight;
    const bool joinsRows = isLineOrArea() || voProperties.type == u"line"; // also curved, or across zero
    if (type == attrAreaHighlight && joinsRows)
        selectHighlightRange();
    else if (isOfPoints && (joinsRows || chartId == u"doughnutIconChart"))
        selectHighlightPoints();
    else
        selectHighlightRows();
}

void VOChartData::setChartAsset(const QString& asset, const QString& appearance)
{
    const ChartModel& model = ChartModel::instance();
    // The corporate entry comes first, and the general list steps in when there is none of that
    // name.
    Xml entry = hasCorporateAssets ? findEntry(model.xmlCorporateChartList, attrName, chartSwitchData.chartName, Qt::CaseInsensitive) : Xml();
    if (!entry)
        entry = findEntry(model.xmlChartList, attrName, chartSwitchData.chartName, Qt::CaseInsensitive);
    // An entry without icons leaves the former defaultIconList in place.
    if (const QStringList icons = ChartsUtil::listIn(entry, attrIcons); !icons.isEmpty())
        defaultIconList = icons;

    const QString attrAppearance = u"appearance"_s;
    appearanceList = ChartsUtil::listIn(entry, attrAppearance);
    appearanceType = appearance;
    // An appearance that the entry does not offer, as when the argument is left out, gives way to
    // the first one offered, and the data is told. With no list at all it becomes empty.
    if (!appearanceList.contains(appearance)) {
        appearanceType = appearanceList.value(0);
        _dataProvider.setAttribute(attrAppearance, appearanceType);
    }

    const Xml type = model.chartType(chartId);
    chartAsset = asset;
    legendIdentity = type.attribute(nodeLegendIdentity);
    voMcAssetsProperties.hasCorporateAssets = hasCorporateAssets;
    // The asset menu is consulted just for types drawn with clips, and after it has been told
    // whether corporate assets apply.
    assetsValied = type.flag(attrAsset) && voMcAssetsProperties.setMcAssets(chartId, asset, appearanceType);
}

// One row with an image is enough.
bool VOChartData::isImageFrame() const
{
    return seriesPlaceholdersType.contains(STR_IMAGE) && !placeholderFrame.isEmpty();
}

void VOChartData::selectHighlightRange()
{
    QList<double> rows = ChartsUtil::numbersIn(_dataProvider, attrAreaHighlighItem);
    ChartsUtil::arraySort(rows);
    // The ends of the sorted list bound the range. A single number 3 gives 3 and 3; no numbers
    // give 0 and 0, because QList::value() yields zero outside the list.
    highlightItems = { toInteger(rows.value(0)), toInteger(rows.value(rows.size() - 1)) };
    highlightText = QStringList { _dataProvider.attribute(attrAreaCaption) };
    highlightPath = highlightModes + u"AreaHighlight"_s;
}

void VOChartData::selectHighlightPoints()
{
    const QList<double> rows = ChartsUtil::numbersIn(_dataProvider, attrAreaHighlighItem);
    const int first = toInteger(rows.value(0));
    // A missing second number repeats the first, which makes a single step of it.
    const int second = toInteger(rows.value(1, first));
    highlightItems = { std::min(first, second) };
    if (first != second)
        highlightItems.append(std::max(first, second));

    // The texts travel with their points when the rows are put in order. For "5,2" the items
    // become 2 and 5, so the first point takes its texts from "sndPnt" and the second from
    // "fstPnt".
    const QString one = first <= second ? u"fstPnt"_s : u"sndPnt"_s;
    const QString two = first <= second ? u"sndPnt"_s : u"fstPnt"_s;
    pntOneTextOne = _dataProvider.attribute(one + u"FstTxt"_s);
    pntOneTextTwo = _dataProvider.attribute(one + u"SndTxt"_s);
    if (rows.size() < 2 || first != second) {
        pntTwoTextOne = _dataProvider.attribute(two + u"FstTxt"_s);
        pntTwoTextTwo = _dataProvider.attribute(two + u"SndTxt"_s);
    }
    highlightText = QStringList { _dataProvider.attribute(attrAreaCaption) };
    highlightPath = highlightModes + u"LineSpecialHighlight"_s;
}

// Takes the steps from the flags of the rows themselves, so no type is kept, neither here nor in
// the data. It appends to highlightItems, which setHighlightType() has emptied.
void VOChartData::selectHighlightRows()
{
    _highlightType.clear();
    _dataProvider.setAttribute(attrHighlightType, QString());
    highlightText = highlightAsset = highlightAssetType = {};
    // Rows past intSeriesLength are not shown and cannot be highlighted.
    XmlList rows = _dataProvider.elements().mid(0, intSeriesLength);
    for (int series = 0; series < rows.size(); ++series) {
        Xml& row = rows[series];
        // This comes before the flag is read, so a row whose slide is gone drops out of the steps
        // at once.
        if (linksToLostSlide(row.attribute(attrCaption))) {
            row.setAttribute(attrCaption, QString());
            row.setAttribute(attrHighlight, false);
        }
        if (!row.flag(attrHighlight))
            continue;
        // The four lists grow together: the same index means the same step in each.
        highlightItems.append(series);
        highlightText.append(row.attribute(attrCaption));
        highlightAsset.append(row.attribute(attrHighlightAsset));
        highlightAssetType.append(row.attribute(attrAssetType));
    }
    highlightPath = highlightModes + rowHighlightOf(chartId);
}

void VOChartData::readPlaceholders()
{
    const Xml& data = _dataProvider;
    hasChartPlaceholder = data.flag(u"hasChartPlaceholder"_s);
    chartPlaceholder = data.attribute(u"chartPlaceholder"_s);
    chartPlaceholderType = data.attribute(u"chartPlaceholderType"_s);
    chartPlaceholderImageClip = data.attribute(u"chartPlaceholderImageClip"_s);
    chartPlaceholderImageScaleIndex = data.integer(u"chartPlaceholderImageScaleIndex"_s);
    // The type decides here, not the path: without a type, even a path that is present is replaced
    // by the default icon.
    if (chartPlaceholderType.isEmpty()) {
        chartPlaceholder = defaultIcon;
        chartPlaceholderType = STR_ICON;
    }

    hasOuterPlaceholder = data.flag(u"hasOuterPlaceholder"_s);
    // Without the flag the outer fields keep their former values, so hasOuterPlaceholder must be
    // asked before they are used.
    if (hasOuterPlaceholder) {
        outerPlaceholder = data.attribute(u"outerPlaceholder"_s);
        outerPlaceholderType = data.attribute(u"outerPlaceholderType"_s);
        outerPlaceholderAlignment = data.attribute(u"outerPlaceholderAlignment"_s);
        outerPlaceholderImageClip = data.attribute(u"outerPlaceholderImageClip"_s);
        outerPlaceholderImageScaleIndex = data.attribute(u"outerPlaceholderImageScaleIndex"_s);
        const int size = data.integer(u"outerPlaceholderSize"_s);
        outerPlaceholderSize = size == 0 ? 30 : size;
    }

    // Both the chart type and the data must want it.
    hasIdentityPlaceholder = voProperties.hasIdentityPlaceholder && data.flag(u"hasIdentityPlaceholder"_s);
    if (hasIdentityPlaceholder) {
        identityPlaceholder = data.attribute(u"identityPlaceholder"_s);
        identityPlaceholderType = data.attribute(u"identityPlaceholderType"_s);
        identityPlaceholderImageClip = data.attribute(u"identityPlaceholderImageClip"_s);
        identityPlaceholderImageScaleIndex = data.integer(u"identityPlaceholderImageScaleIndex"_s);
        identityPlaceholderFontSize = data.integer(u"identityPlaceholderFontSize"_s);
        // Unlike the chart's placeholder, this one falls back when its path is empty, whatever its
        // type says.
        if (identityPlaceholder.isEmpty()) {
            identityPlaceholder = defaultIcon;
            identityPlaceholderType = STR_ICON;
        }
    }

    isLineHeader = voProperties.hasHeader && data.flag(u"header"_s);
    itemMerged = voProperties.hasMerged && data.flag(u"itemMerged"_s);

    const XmlList& frames = ChartModel::instance().xmlChartPlaceholderFrames;
    placeholderFrame = voProperties.hasPlaceholderFrame ? data.attribute(u"placeholderFrame"_s) : QString();
    // A chart without a frame of its own, or of a type that has none, takes the name of the
    // model's first frame.
    if (placeholderFrame.isEmpty())
        placeholderFrame = frames.value(0).attribute(attrName);
    // For a name that is not in the list, the graphic read before stays.
    if (const Xml frame = findEntry(frames, attrName, placeholderFrame))
        placeholderFrameData = frame.child(u"Graphic"_s);
}

// Appends one entry to each of four parallel lists, so it must be called once for each row, in
// order, on lists that were emptied before.
void VOChartData::readSeriesPlaceholder(const Xml& row, int series)
{
    const bool hasOnlyIcons = chartId == u"barHorizontalIconPercentageChart";
    const bool sharesIcon = hasOnlyIcons || chartId == u"singleIconFillChart";
    const bool fillsIcon = chartId == u"singleIconFillChart" || chartId == u"iconPercentageChart" || chartId == u"iconFillChart";

    // Where the rows share an icon, its path and type come from the first row; the clip and the
    // scale index below are still the row's own.
    const Xml source = sharesIcon ? _dataProvider.elements().value(0) : row;
    QString path = source.attribute(attrIcon);
    QString type = source.attribute(attrGraphicType);
    if (type.isEmpty())
        type = STR_ICON;
    if (path.isEmpty() && type == STR_ICON)
        path = iconPath(ChartsUtil::cyclic(defaultIconList, sharesIcon ? 0 : series));
    // An image cannot stand in for an icon that is filled in part, so a fixed icon replaces it.
    if (fillsIcon && type == STR_IMAGE) {
        path = iconPath(u"AustraliaFlagRounded"_s);
        type = STR_ICON;
    }
    seriesPlaceholders.append(path);
    seriesPlaceholdersType.append(hasOnlyIcons ? STR_ICON : type);
    seriesPlaceholdersImageClip.append(row.attribute(u"imageClip"_s));
    // -1 tells a row without a scale index from one whose index is 0.
    seriesPlaceholdersScaleIndex.append(row.integer(u"scaleIndex"_s, -1));
}

} // namespace rillex::charts
