/*
 * Keeps what all charts share: the scale, the chart types, menus, pictures and the list of paths
 * to export. Questions about assets, fonts, colours and slides go to functions that the host may
 * set, with a neutral answer when it has not. Fonts load one after another: loadFonts() fills a
 * queue, loadNextFont() starts a package, fontLoaded() takes it in and goes back to
 * loadNextFont(), which announces the end once the queue is empty.
 */
#include "charts/model/chart_model.h"

#include "charts/model/chart_constants.h"
#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/asset/resource_set.h"
#include "runtime/object/log.h"
#include "runtime/text/fonts.h"

namespace rillex::charts {

namespace {

const QString chartFont = u"RobotoCondensed"_s;

// The regular face is required in every case, the others only when the faces ask for them: with
// just isBold set, "_FontRegular" and "_FontBold" are looked up.
bool hasAllFaces(const ArtworkLibrary& package, const QString& name, const FontFaces& faces)
{
    const auto has = [&](bool isWanted, const QString& face) { return !isWanted || package.hasFont(name, face); };
    return has(true, u"_FontRegular"_s) && has(faces.isBold, u"_FontBold"_s) && has(faces.isItalic, u"_FontItalic"_s)
        && has(faces.isBoldItalic, u"_FontBoldItalic"_s);
}

} // namespace

class ChartModel::SingletonLock {};

ChartModel& ChartModel::instance()
{
    static const SingletonLock lock;
    static auto* const model = new ChartModel(&lock); // stays until the very end: charts must not outlive it
    return *model;
}

ChartModel::ChartModel(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use ChartModel.instance"_s);
    // Runs while instance() is still initialising its static, so nothing reached from here may
    // call instance().
    initCharts();
}

void ChartModel::initCharts(double scaleFactor)
{
    setAppScaleFactor(scaleFactor);
    xmlChartTypes = getXML(u"chartResources/chartTypes.xml"_s).child(u"chartTypes"_s).elements();
    arrExportPathList = { { .name = chartFont, .type = u"Font"_s } };
    arrLoadedAssetList.clear();
    arrChartThemes.clear();
}

Xml ChartModel::getXML(const QString& path)
{
    return readResourceXml(path);
}

Xml ChartModel::chartType(const QString& id) const
{
    return ChartsUtil::findEntry(xmlChartTypes, XMLConstants::attrId, id, Qt::CaseInsensitive);
}

void ChartModel::setAppScaleFactor(double factor)
{
    if (factor == _appScaleFactor)
        return;
    _appScaleFactor = factor;
    ChartConstants::updateScaleFactor(factor);
}

void ChartModel::updateScreenResolution(const ScreenCapabilities& screen, double dpi)
{
    const auto runs = [&](QStringView system) { return screen.os.contains(system, Qt::CaseInsensitive); };
    const double side = std::max(screen.screenResolutionX, screen.screenResolutionY);
    // Compares the diagonal in pixels with six inches' worth of dots. A screen of 1280 x 800 at
    // 160 dpi has about 1509 against 960 and is large; on Android its factor becomes 1280 / 1024 =
    // 1.25.
    const bool isLarge = std::hypot(screen.screenResolutionX, screen.screenResolutionY) > 6 * screen.screenDPI;
    isIOS = runs(u"ipad") || runs(u"iphone");
    isDesktop = runs(u"mac") || runs(u"win");
    // The first match decides. A small Android screen or an iPad with a side of at most 999 falls
    // through to the last branch, where the dpi argument counts: at 300 dpi and a side of 1280 the
    // factor is 0.5 + 1.25 = 1.75.
    if (isDesktop)
        setAppScaleFactor(1);
    else if ((runs(u"ipad") && side > 999) || ((runs(u"android") || runs(u"linux")) && isLarge))
        setAppScaleFactor(side / 1024);
    else if (runs(u"iphone"))
        setAppScaleFactor(side > 480 ? 1.5 : 0.75);
    else
        setAppScaleFactor(dpi <= 170 ? 0.75 : dpi <= 255 ? 1.2 : 0.5 + side / 1024);
}

// Without a host function the empty value makes ChartAssetManager go on to load the package
// itself.
Value ChartModel::getExportAssets(const QString& key, const QString& kind) const
{
    return fnGetExportAssets ? fnGetExportAssets(key, kind) : Value();
}

std::optional<FontFaces> ChartModel::getFont(const QString& name) const
{
    return fnGetFont ? fnGetFont(name) : std::nullopt;
}

// White stands in when there is no name or no host function.
quint32 ChartModel::getColorValue(const QString& name) const
{
    return fnGetColor && !name.isEmpty() ? fnGetColor(name) : 0xffffff;
}

Ref<Object> ChartModel::getSlideById(const QString& slideId) const
{
    return fnGetSlideById ? fnGetSlideById(slideId) : nullptr;
}

void ChartModel::addToOnBoardingCache(const QString& key, const Value& object) const
{
    if (fnAddToOnboradingCache)
        fnAddToOnboradingCache(key, object);
}

void ChartModel::storeMenu(const QString& fileName, AssetSet set, const Xml& root)
{
    // In the order of ChartsUtil::arrAssets
    const std::array<XmlList*, 2> menus[] {
        { &xmlMcAssets, &xmlCorporateMcAssets },
        { &xmlStyleThemesMenu, &xmlCorporateStyleThemesMenu },
        { &xmlChartThemesMenu, &xmlCorporateChartThemesMenu },
        { &xmlChartGlusterList, &xmlCorporateChartGlusterList },
        { &xmlChartAnimationList, &xmlCorporateChartAnimationList },
        { &xmlLayoutList, &xmlCorporateLayoutList },
        { &xmlChartList, &xmlCorporateChartList },
        { &xmlChartDisplayList, &xmlCorporateChartDisplayList },
    };
    // The comparison picks 1 for the corporate list and 0 for the other. Names outside arrAssets
    // are ignored; a new entry there needs a row at the same index here.
    if (const qsizetype index = ChartsUtil::arrAssets.indexOf(fileName); index >= 0)
        *menus[index][set == AssetSet::Corporate] = root.elements();
}

Xml ChartModel::xmlDefaultFontProperty() const
{
    Xml properties = Xml::element(u"textProperties"_s);
    properties.setAttribute(XMLConstants::attrName, u"chartDefultFont"_s);
    properties.setAttribute(u"displayName"_s, u"chartDefultFont"_s);
    for (const QString& role : { XMLConstants::nodeTitleText, XMLConstants::nodeSubtitleText, u"graphicsBody"_s, u"graphicsSecondaryBody"_s,
             u"graphicsPlaceholderText"_s, u"graphicsHighlight"_s })
        properties.append(role).setAttribute(XMLConstants::attrFontFamily, chartFont);
    properties.child(u"graphicsBody"_s).setAttribute(u"fontStyle"_s, u"bold"_s);
    // childAt(0) is the title only because the loop above appends that role first.
    if (const Xml title = xmlFontProperty.child(XMLConstants::nodeTitleText))
        properties.childAt(0).replaceWith(title.copy());
    return properties;
}

void ChartModel::loadFonts(const QList<ChartFont>& fonts)
{
    for (const ChartFont& font : fonts) {
        if (!_awaitedFamilies.contains(font.fFileName))
            _awaitedFamilies.append(font.fFileName);
    }
    // Only the first request starts the queue. Later ones, made while a package loads, just add
    // their families and raise the count.
    if (++_fontRequests == 1)
        loadNextFont();
}

void ChartModel::loadChartAssets()
{
    dispatch<TavroEvent>(ChartEventConstants::EVENT_CHART_ASSET_LOAD_COMPLTE);
}

void ChartModel::storeChartImage(const QString& path, const QImage& picture)
{
    // The first picture stored for a path stays; later ones are dropped.
    if (!arrChartAllImage.contains(path))
        arrChartAllImage.insert(path, picture);
}

// Overwrites the caller's string, so the next call passes the host function its own last result.
const QString& ChartModel::resolved(QString& root)
{
    if (fnGetDynamicPath)
        root = fnGetDynamicPath(root);
    return root;
}

// All listeners hear each event: told earlier, a chart whose fonts still wait their turn would go on without them.
void ChartModel::loadNextFont()
{
    // The family stays at the head while its package loads, and fontLoaded() removes it. Families
    // already registered or absent from arrAllFonts are skipped.
    for (; !_awaitedFamilies.isEmpty(); _awaitedFamilies.removeFirst()) {
        const QString family = _awaitedFamilies.constFirst();
        if (!fonts::isRegistered(family) && arrAllFonts.contains(family))
            return loadLibrary(_fontPath, arrAllFonts.value(family).data + u".swf"_s, { this, &ChartModel::fontLoaded });
    }
    // The table has to be filled again before the next loadFonts(), or its families are skipped as
    // unknown.
    arrAllFonts.clear();
    // The count is zeroed before the events go out, so a listener that calls loadFonts() starts a
    // new round. While that round is pending, this one sends no more.
    for (int requests = std::exchange(_fontRequests, 0); requests > 0 && _fontRequests == 0; --requests)
        dispatch<TavroEvent>(ChartEventConstants::EVENT_FONT_LOAD_COMPLETE);
}

// A package registers its faces as it loads, under its own name.
void ChartModel::fontLoaded(const LoadedLibrary& package)
{
    const QString family = _awaitedFamilies.takeFirst();
    const QString name = arrAllFonts.value(family).data;
    // A failure is only logged and the queue moves on, so one missing package does not hold back
    // the final event.
    if (!package.library)
        log(ChartConstants::STR_ERROR_CODE + name);
    else if (!hasAllFaces(*package.library, name, getFont(name).value_or(FontFaces())))
        log(u"Exception Registering Font!"_s + name);
    // Charts ask by family, but the faces are registered under the package's name. The alias joins
    // the two, unless the family is registered by now.
    if (!fonts::isRegistered(family) && fonts::isRegistered(name))
        fonts::alias(family, fonts::find(name));
    loadNextFont();
}

} // namespace rillex::charts
