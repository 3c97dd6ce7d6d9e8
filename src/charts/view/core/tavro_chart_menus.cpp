/*
 * Works out which layout maps, styles, themes and sibling charts a chart can be switched to, from
 * the model's standard and corporate XML menus and from the chart's own data. readDisplayEntry
 * comes first, since it fills the layout map ids that chooseLayoutMap, layoutMapOfStyle and the
 * layout lists read. chooseLayoutMap then settles the style and writes a layout map it had to
 * derive back into the data. The list methods change nothing and answer from that stored state.
 */
#include "charts/model/chart_model.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/xml/author_log.h"

namespace rillex::charts {

using ChartsUtil::findDescendant;
using ChartsUtil::findEntry;
using ChartsUtil::listIn;

namespace {

XmlList entriesWith(const XmlList& menu, const QString& attribute, const QString& value)
{
    XmlList entries;
    std::ranges::copy_if(menu, std::back_inserter(entries), [&](const Xml& entry) { return entry.attribute(attribute) == value; });
    return entries;
}

QStringList stylesOf(const Xml& layoutMap)
{
    return listIn(layoutMap, u"defaultStyle"_s) + listIn(layoutMap, u"stylesList"_s);
}

} // namespace

// A corporate entry hides the standard one with the same value. Without corporate assets the
// corporate list is not searched, and the empty Xml sends the lookup on to the standard list.
Xml TavroChart::menuEntry(const XmlList& standard, const XmlList& corporate, const QString& attribute, const QString& value) const
{
    const Xml own = hasCorporateAssets ? findDescendant(corporate, attribute, value) : Xml();
    return own ? own : findDescendant(standard, attribute, value);
}

// A chart that is not displayed under its own name is laid out like the first of its type that is.
void TavroChart::readDisplayEntry()
{
    const ChartModel& model = ChartModel::instance();
    Xml entry = _switchData.chartName.isEmpty()
        ? Xml()
        : menuEntry(model.xmlChartDisplayList, model.xmlCorporateChartDisplayList, u"name"_s, _switchData.chartName);
    // Read before the search for a relative, so the assets come from the chart's own entry and not
    // from a borrowed one.
    _assetIds = listIn(entry, u"assetList"_s);
    XmlList relatives = entriesWith(hasCorporateAssets ? model.xmlCorporateChartList : XmlList(), u"className"_s, _switchData.baseChartName);
    if (!entry && relatives.isEmpty())
        relatives = entriesWith(model.xmlChartList, u"className"_s, _switchData.baseChartName);
    // Stops at the first relative that has a display entry: with relatives A and B of which only B
    // is listed, the chart takes the layouts of B.
    for (qsizetype i = 0; !entry && i < relatives.size(); ++i)
        entry = findDescendant(model.xmlChartDisplayList, u"name"_s, relatives[i].attribute(u"name"_s));

    _layoutMapIds = listIn(entry, u"layoutList"_s);
    _additionalLayoutMapIds = listIn(entry, u"additionalLayoutList"_s);
    _categoryList = entry.parent().elements();
}

// The data's own counts only together with a style. The next drawing finds one, so the choice is stored.
Xml TavroChart::chooseLayoutMap()
{
    const QString written = _dataProvider.attribute(u"layoutMap"_s);
    // Worded before the branches below, because one of them clears _styleName and the reason could
    // no longer be told.
    const QString fault = _styleName.isEmpty() ? u"the layoutMap \"%1\" counts only beside a style"_s : u"this chart has no layoutMap \"%1\""_s;
    // With a multi-series item the written id is ignored, so the map is derived from the style.
    QString id = _switchData.hasMultiSeriesItem ? QString() : written;
    if (_styleName.isEmpty() || id.isEmpty()) {
        id = _styleName.isEmpty() ? _layoutMapIds.value(0) : layoutMapOfStyle();
        // With a style and a known id neither branch runs and the data stays as it is. Take the
        // maps m1 and m2: without a style m1 is stored, while a style beside "m9" ends with m1,
        // the style cleared and the attribute emptied.
        _dataProvider.setAttribute(u"layoutMap"_s, id);
    } else if (!_layoutMapIds.contains(id) && !_additionalLayoutMapIds.contains(id)) {
        id = _layoutMapIds.value(0);
        _styleName.clear();
        // Emptied rather than set to the fallback, so a later call that finds a style derives the
        // map from it through layoutMapOfStyle.
        _dataProvider.setAttribute(u"layoutMap"_s, QString());
    }
    if (!_switchData.hasMultiSeriesItem)
        tellOfOtherChoice(fault, written, id);
    const Xml entry = layoutMapEntry(id);
    _defaultStyles = listIn(entry, u"defaultStyle"_s);
    _specialStyles = listIn(entry, u"stylesList"_s);
    // A style outside the list gives way to the first one, or to an empty name if the list has
    // none.
    if (const QStringList styles = chartStyleList(); !styles.contains(_styleName)) {
        tellOfOtherChoice(u"this chart has no style \"%1\""_s, _styleName, styles.value(0));
        _styleName = styles.value(0);
    }
    return entry;
}

// Under a mood or after an edit, the data's choices were made for another type.
bool TavroChart::isAsWritten() const
{
    return !_isEdited && !_moodAssetList;
}

void TavroChart::tellOfOtherChoice(const QString& fault, const QString& written, const QString& taken) const
{
    // Filling in what the author left empty is no replacement and stays silent; "m9" turned into
    // "m1" is reported.
    if (isAsWritten() && !written.isEmpty() && written != taken)
        tellAuthorOfReplacement(_dataProvider, fault.arg(written), taken);
}

Xml TavroChart::layoutMapEntry(const QString& id) const
{
    const ChartModel& model = ChartModel::instance();
    return id.isEmpty() ? Xml() : menuEntry(model.xmlChartGlusterList, model.xmlCorporateChartGlusterList, u"id"_s, id);
}

QString TavroChart::layoutMapOfStyle() const
{
    // The ordinary maps are tried before the additional ones and the first match wins. It must
    // both list the style and be offered to this chart; if none does, the first ordinary map is
    // taken.
    for (const QString& id : _layoutMapIds + _additionalLayoutMapIds) {
        if (const Xml entry = layoutMapEntry(id);
            stylesOf(entry).contains(_styleName) && ChartsUtil::isOfferedTo(_switchData, entry, hasCorporateAssets))
            return id;
    }
    return _layoutMapIds.value(0);
}

// For a designed background that the chart stands on
QStringList TavroChart::themesOfStyle() const
{
    const ChartModel& model = ChartModel::instance();
    const bool isDesigned = _isUniqueStyle && !_styleName.isEmpty();
    // The empty list is the sign for offeredThemes to go on to the document's groups.
    return isDesigned ? listIn(menuEntry(model.xmlStyleThemesMenu, model.xmlCorporateStyleThemesMenu, u"id"_s, _styleName), u"themeList"_s)
                      : QStringList();
}

// On the slide's own ground the document's groups count; those of a single colour only where each row has one value.
QStringList TavroChart::offeredThemes() const
{
    const ChartModel& model = ChartModel::instance();
    if (const QStringList own = themesOfStyle(); !own.isEmpty())
        return own;

    // Where this holds, names that begin with "sng" are left out: of "sng1" and "mix" only "mix"
    // is offered. The standard menu comes before the corporate one, and inside each the order of
    // _themeGroups decides.
    const bool needsColors = _switchData.isSingleSeries || _switchData.hasMultiSeriesItem;
    QStringList names;
    for (const XmlList& menu : { model.xmlChartThemesMenu, hasCorporateAssets ? model.xmlCorporateChartThemesMenu : XmlList() }) {
        for (const QString& group : _themeGroups) {
            for (const Xml& theme : entriesWith(menu, u"group"_s, group)) {
                if (const QString name = theme.attribute(u"name"_s); !needsColors || !name.startsWith(u"sng"))
                    names.append(name);
            }
        }
    }
    return names;
}

QStringList TavroChart::chartThemeList() const
{
    return _voData->voMcAssetsProperties.colorApply == u"none" ? QStringList() : _themes;
}

bool TavroChart::offersLayouts() const
{
    // Combined and compared charts, and those with any count of series items but one, get empty
    // layout lists.
    return _voData->combinationChart.isEmpty() && _voData->comparisonChart.isEmpty() && _voData->intSeriesItemsLength == 1;
}

XmlList TavroChart::chartLayoutList() const
{
    XmlList entries;
    for (const QString& id : offersLayouts() ? _layoutMapIds + _additionalLayoutMapIds : QStringList())
        entries.append(layoutMapEntry(id));
    // An id without a menu entry leaves an empty Xml in the list, which callers would otherwise
    // get as a layout.
    entries.removeAll(Xml());
    return entries;
}

XmlList TavroChart::chartAdditionalLayoutList() const
{
    XmlList entries;
    for (const QString& id : offersLayouts() ? _additionalLayoutMapIds : QStringList())
        entries.append(findEntry(ChartModel::instance().xmlChartGlusterList, u"id"_s, id));
    entries.removeAll(Xml());
    return entries;
}

XmlList TavroChart::chartCategoryList() const
{
    return _switchData.hasMultiSeriesItem ? ChartsUtil::getMultiSeriesChartList(_categoryList, hasCorporateAssets) : _categoryList;
}

} // namespace rillex::charts
