/*
 * Takes a chart from its <charts> element to a new container. setDataProvider() clears the former
 * view, applyChartStyle() finds type and layout and starts the style, and resolveTheme() settles
 * the theme, which waits until applyDocTheme() has been called. themeLoaded() goes on to
 * readData() once the style is there too, and buildView() follows when fonts and artwork have
 * arrived. Choices such as style and theme are written back into the element, so that loading it
 * again starts from them. A new choice enters at its own stage and cancels the waits behind it.
 */
#include "charts/model/chart_asset_manager.h"
#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/model/xml_constants.h"
#include "charts/model/xml_loader.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/object/log.h"
#include "runtime/xml/author_log.h"

// One load: the type, the layout map and the style, the theme, the data, its fonts and artwork, the view. What is at hand is
// answered inside the call, so that all of it may be over when setDataProvider() returns.
namespace rillex::charts {

using namespace ChartEventConstants;

namespace {

const QString fallbackTheme = u"mnoHighlightWhitebgTurquoise"_s;

// Why the chart shows no line of that kind across its rows
QString faultOfAnalyticLine(const VOChartData& data, const QString& kind)
{
    // Charts with a combination or comparison take no line at all, so they get the general message
    // whichever kind was asked for.
    const bool takesLines = data.voProperties.hasBaseLine && !data.hasCombinationChart && !data.hasComparisonChart;
    if (takesLines && kind == u"trendLine")
        return u"the analyticLine \"%1\" needs rows of one value"_s;
    if (takesLines && kind == u"baseLine")
        return u"there is no such row for the analyticLine \"%1\""_s;
    return u"this chart has no analyticLine \"%1\""_s;
}

} // namespace

void TavroChart::setDataProvider(const Xml& charts)
{
    // Clearing and loading can call listeners that let go of the chart; the reference keeps it
    // until the method returns.
    const Ref<TavroChart> alive = this;
    // An invalid element becomes an empty one: the former view is still taken down, and no load
    // starts.
    _dataProvider = ChartsUtil::isValidXML(charts) ? charts : Xml();
    _isPlayWanted = false;
    cancelLoad();
    releaseView();
    if (!_dataProvider)
        return;
    _themeName = _dataProvider.attribute(u"theme"_s);
    applyChartStyle(_dataProvider.attribute(u"style"_s));
}

void TavroChart::cancelLoad()
{
    if (_style)
        _style->removeEventListenersOf(this);
    // With the loader forgotten, a late theme no longer matches it and is dropped in loadTheme()'s
    // listener.
    _isStyleLoading = false;
    _themeLoader = nullptr;
    cancelWaits();
}

void TavroChart::cancelWaits()
{
    // Fonts and artwork come through shared objects, so this chart's listeners must go from both,
    // or an answer to an earlier load would count for the next.
    _resources.cancel();
    ChartModel::instance().removeEventListenersOf(this);
    ChartAssetManager::instance().removeEventListenersOf(this);
}

void TavroChart::reloadWith(const QString& attribute, const QString& value)
{
    // The element itself is changed and then read again from the start, so the choice also holds
    // for later reloads.
    _dataProvider.setAttribute(attribute, value);
    _isEdited = true;
    forceDraw();
}

void TavroChart::applyLayoutMap(const QString& id)
{
    reloadWith(u"layoutMap"_s, id);
}

void TavroChart::applyAppearance(const QString& appearance)
{
    reloadWith(u"appearance"_s, appearance);
}

void TavroChart::changeChart(const ChartChange& change)
{
    // An absent option leaves its attribute as it was, while an empty one is written. The chart
    // name goes last, since reloadWith() starts the load and all attributes have to be there by
    // then.
    if (change.comparisonChart) {
        _dataProvider.setAttribute(u"comparisonChart"_s, *change.comparisonChart);
        _dataProvider.setAttribute(u"comparisonType"_s, change.comparisonType);
    }
    if (change.combinationChart)
        _dataProvider.setAttribute(u"combinationChart"_s, *change.combinationChart);
    reloadWith(u"chartName"_s, change.chartName);
}

void TavroChart::setMcObjectName(const QString& assetType)
{
    if (assetType.isEmpty())
        return;
    _mcObjectName = assetType;
    // Before there is a container the name is just kept; afterwards it is written and the chart
    // loads again.
    if (_container)
        reloadWith(u"mcAssetType"_s, assetType);
}

bool TavroChart::applyMoods(const XmlList& moodAssetList)
{
    // The new list is stored before the comparison, so that the reload below already works with
    // it. Equal moods still reload a chart that has not been reported.
    const XmlList former = std::exchange(_moodAssetList, moodAssetList).value_or(XmlList());
    if (_isReported && former == moodAssetList)
        return false;
    forceDraw();
    return true;
}

void TavroChart::removeMoods()
{
    _moodAssetList.reset();
    forceDraw();
}

void TavroChart::applyChartStyle(const QString& styleName)
{
    // Without data the name is merely stored, and setDataProvider() later replaces it with the
    // element's own.
    _styleName = styleName;
    if (!_dataProvider)
        return;
    cancelLoad();
    _switchData = ChartsUtil::getChartMetadata(_dataProvider, hasCorporateAssets, _moodAssetList.value_or(XmlList()));
    if (_switchData.baseChartName.isEmpty())
        tellAuthorOfReplacement(_dataProvider, u"there is no chart \"%1\""_s.arg(_dataProvider.attribute(u"chartName"_s)), {});
    // Starts from blank properties, so that no trait of the former type is carried over.
    _properties = {};
    _properties.setChartID(_switchData.baseChartName);

    readDisplayEntry();
    const Xml layoutMap = chooseLayoutMap();
    _animationName = layoutMap.attribute(u"animation"_s);
    _isUniqueStyle = !_defaultStyles.contains(_styleName);
    // forceDraw() reads the style from this attribute, so writing it back keeps the choice through
    // the next reload.
    _dataProvider.setAttribute(u"style"_s, _styleName);
    createStyle(layoutMap.attribute(u"layoutName"_s));
}

void TavroChart::createStyle(const QString& layoutName)
{
    const Xml& data = _dataProvider;
    const Ref<VOChartStyle> style = _style = make<VOChartStyle>();
    style->hasCorporateAssets = hasCorporateAssets;
    style->hasPlaceholder = data.flag(u"placeholder"_s);
    if (style->hasPlaceholder) {
        const int size = data.integer(u"placeholderSize"_s);
        style->placeholderAlignment = data.attribute(u"placeholderAlignment"_s);
        // A size of 0 stands for the default of 30 per cent; 45 stays 45.
        style->placeholderSizePercentage = size == 0 ? defaultPlaceholderSize : size;
    }
    style->setLayoutName(layoutName);
    style->isUniqueStyle = _isUniqueStyle;
    style->isSingleSeriesChart = _properties.isSingleSeriesChart;
    style->isHalfCircle = _properties.isHalfCircle;
    style->setHasLegendsProperty(_properties.hasLegend);
    style->areaFillChart = _properties.areaFillChart;
    style->areaPercentage = _properties.areaPercentage;
    style->updatedChartSize(toInteger(unscaledWidth), toInteger(unscaledHeight));

    style->overWriteInnerRadius = data.attribute(u"offset"_s);
    style->overWriteShowGridValue = data.attribute(u"gridValue"_s);
    style->overWriteShowGridLine = data.attribute(u"gridLine"_s);
    style->overWriteShowAxisLine = data.attribute(u"axisLine"_s);
    style->overWriteShowAxisTitle = data.attribute(u"showAxisTitle"_s);
    style->overWriteShowGrid = data.attribute(u"showGrid"_s);
    style->overWriteShowSource = u"false"_s;
    const bool isCombined = _properties.hasCombination && !data.attribute(u"combinationChart"_s).isEmpty();
    // Values show unless the format is "none" or a second chart is combined with this one: an
    // allowed, non-empty combinationChart hides them even without "none".
    style->setOverWriteShowValue(data.attribute(u"valueShowFormat"_s) != u"none" && !isCombined);

    // Flag and listener are set before setStyle(), which may complete inside the call; set
    // afterwards, the flag would stay on and hold up themeLoaded(). A style from the default list
    // is passed as an empty name.
    _isStyleLoading = true;
    style->addEventListener(EVENT_STYLE_XML_LOAD_COMPLETE, { this, &TavroChart::styleLoaded });
    style->setStyle(_isUniqueStyle ? _styleName : QString());
}

void TavroChart::styleLoaded()
{
    _style->removeEventListenersOf(this);
    _isStyleLoading = false;
    // Kept as the style gives it, because buildContainer() hands the same layout on for the
    // container to fit.
    _layout = _style->voLayout;
    resolveTheme();
}

void TavroChart::applyDocTheme(const QString& name, const QString& groups, const Xml& textProperties, const Xml& textFilters)
{
    _docThemeName = name;
    _themeGroups = groups.split(u',');
    _docTextProperties = textProperties;
    _docTextFilters = textFilters;
    _hasDocTheme = true;
    // Without data the values wait for the first load. With data, the document's theme replaces
    // the chart's own, and the load goes on from the theme.
    if (!_dataProvider)
        return;
    _themeName = name;
    resolveTheme();
}

void TavroChart::resolveTheme()
{
    // The word "null" counts as no theme, like an empty attribute.
    if (_themeName.isEmpty() || _themeName == u"null")
        _themeName = _docThemeName;
    _themes = offeredThemes();
    // A theme that is not on offer gives way to the first that is; with nothing on offer the name
    // stays. The author is told just when neither menu knows the name, so a theme that exists but
    // does not suit this style is replaced without a message.
    if (!_themes.contains(_themeName) && !_themes.isEmpty()) {
        if (const ChartModel& model = ChartModel::instance();
            !menuEntry(model.xmlChartThemesMenu, model.xmlCorporateChartThemesMenu, u"name"_s, _themeName))
            tellAuthorOfReplacement(_dataProvider, u"there is no chart theme \"%1\""_s.arg(_themeName), _themes.first());
        _themeName = _themes.first();
    }
    // Before applyDocTheme() the load rests here; that method calls this one again.
    if (_hasDocTheme)
        applyStyleTheme(_themeName);
}

void TavroChart::applyStyleTheme(const QString& themeName)
{
    _themeName = themeName;
    _dataProvider.setAttribute(u"theme"_s, themeName);
    // Drops fonts and artwork still awaited for the former theme, as their arrival would build the
    // view with it.
    cancelWaits();
    loadTheme(themeName);
}

void TavroChart::loadTheme(const QString& name)
{
    ChartModel& model = ChartModel::instance();
    const QString path = menuEntry(model.xmlChartThemesMenu, model.xmlCorporateChartThemesMenu, u"name"_s, name).attribute(u"xml"_s);
    // No path means an unknown theme: themeLoaded() gets nothing and turns to the fallback.
    if (path.isEmpty()) {
        log(ChartConstants::STR_ERROR_CODE + u"[COMPONENT THEME LOCAL PATH]chart theme loading failed... "_s + name);
        return themeLoaded(name, {});
    }
    // Exported assets go before themes loaded earlier, and both before a file. Either answers at
    // once, without a loader.
    if (const Xml held = model.getExportAssets(path).toXml())
        return themeLoaded(name, held);
    if (const Xml known = model.arrChartThemes.value(name))
        return themeLoaded(name, known);

    const auto loader = make<XMLLoader>();
    _themeLoader = loader;
    loader->identityName = u"theme"_s;
    loader->assetName = path;
    loader->rootPath = model.chartThemesPath();
    loader->addEventListener(XMLLoader::XML_LOAD_COMPLETE, { this, [this, name](Event& event) {
                                                                // Another load may have replaced the loader
                                                                // meanwhile; just the current one's answer counts.
                                                                if (_themeLoader == event.target())
                                                                    themeLoaded(name, static_cast<DataEvent&>(event).data.toXml());
                                                            } });
    loader->loadAsset(loader->rootPath + path);
}

void TavroChart::themeLoaded(const QString& name, const Xml& theme)
{
    _themeLoader = nullptr;
    // The fallback is tried once: should it fail as well, its own name ends the detour and an
    // empty <theme> element is used. The chart's theme attribute keeps the name first asked for.
    if (!theme && name != fallbackTheme)
        return loadTheme(fallbackTheme);
    if (theme)
        ChartModel::instance().arrChartThemes.insert(name, theme);
    _theme = theme ? theme : Xml::element(u"theme"_s);

    const Ref<TavroChart> alive = this;
    dispatch<TavroEvent>(EVENT_NEW_THEME_LOADED, record({ { u"themeName"_s, name }, { u"themeData"_s, _theme } }));
    // Tested after the event, since its listeners may have cleared the data or begun another style
    // or theme. A theme that arrives before the style stops here, and styleLoaded() takes it up
    // again.
    if (_dataProvider && _style && !_isStyleLoading && !_themeLoader)
        readData();
}

void TavroChart::readData()
{
    ChartModel& model = ChartModel::instance();
    model.xmlFontProperty = _docTextProperties;
    model.xmlFontFilter = _docTextFilters;
    _voData->chartSwitchData = _switchData;
    _voData->voProperties = _properties;
    _voData->hasCorporateAssets = hasCorporateAssets;
    _voData->xmlChartTheme = _theme;
    // The host's ground colours count just where the style brings no themes of its own.
    _voData->ground = themesOfStyle().isEmpty() ? _ground : QList<quint32>();
    // What the author wrote is held before the data object reads the element, then compared with
    // what it settled on.
    const QString appearance = _dataProvider.attribute(u"appearance"_s);
    const QString writtenHighlight = _dataProvider.attribute(XMLConstants::attrHighlightType);
    const QString writtenLine = _dataProvider.flag(XMLConstants::attrBaseLine) ? u"baseLine"_s : _dataProvider.attribute(u"analyticLine"_s);
    const qsizetype rows = _dataProvider.elements().size();
    _voData->setDataProvider(_dataProvider);
    tellOfOtherChoice(u"this chart has no appearance \"%1\""_s, appearance, _voData->appearanceType);
    tellOfOtherChoice(
        u"this chart has no highlighType \"%1\""_s, writtenHighlight, _voData->highlightItems.isEmpty() ? QString() : _voData->highlightType());
    tellOfOtherChoice(faultOfAnalyticLine(*_voData, writtenLine), writtenLine, _voData->showBaseLine ? _voData->analyticLineType : QString());
    // With 12 rows and room for 10, the author reads "this chart shows 10 of its 12 rows". Nothing
    // is said when no row shows.
    if (const int shown = _voData->intSeriesLength; isAsWritten() && shown > 0 && rows > shown)
        tellAuthor(_dataProvider, u"this chart shows %1 of its %2 rows"_s.arg(shown).arg(rows));
    applyTiming();
    _voData->setAnimation(_animationName);

    cancelWaits();
    // Each part is taken before its request goes out, so that an answer inside the call still
    // counts. close() comes last, when all parts are handed out; without an artwork package the
    // fonts are the sole part.
    _resources.begin({ this, &TavroChart::buildView });
    model.addEventListener(EVENT_FONT_LOAD_COMPLETE, { this, [part = _resources.part()](Event&) { part(); } });
    model.loadFonts(_voData->arrFont);
    if (const QString package = _voData->voMcAssetsProperties.assetSource; !package.isEmpty()) {
        // The package name is also the name of the event that tells of its arrival.
        ChartAssetManager::instance().addEventListener(package, { this, [part = _resources.part()](Event&) { part(); } });
        ChartAssetManager::instance().getAssetFamily(package, _voData->voMcAssetsProperties.isCorporateAsset);
    }
    _resources.close();
}

void TavroChart::buildView()
{
    cancelWaits();
    // A change of theme alone gets here with the former container still in place.
    releaseView();
    // Gives the style its own layout back before the data works on it, then keeps the result for
    // buildContainer(). Otherwise what the last container fitted would be carried into this one.
    _style->voLayout = _layout;
    _voData->storeStylesData(_style);
    _layout = _style->voLayout;
    // The style's final answers are written back, so the element tells what is really shown.
    // Charts without axes get no axis title attribute.
    if (_properties.hasAxis)
        _dataProvider.setAttribute(u"showAxisTitle"_s, _style->showAxisTitle());
    _dataProvider.setAttribute(u"showSource"_s, _style->showSource());
    // Opening with the highlights shown needs the mode, at least one item and no highlight type;
    // with a type set, the chart opens without that view.
    _opensInHighlightView = _voData->highlightViewMode && !_voData->highlightItems.isEmpty() && _voData->highlightType().isEmpty();
    buildContainer();
}

} // namespace rillex::charts
