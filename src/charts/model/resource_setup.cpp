/*
 * Connects the chart model with the engine's own resources. useResourceSet() sets the roots first
 * and then fills the standard menus, the pictures and the font for measuring, while
 * useCorporateSet() adds the second set of menus to the same model. preloadPointClips() works
 * apart from both: it asks the asset manager for one package and passes the answer on to a
 * callback.
 */
#include "charts/model/resource_setup.h"

#include "charts/model/chart_asset_manager.h"
#include "charts/model/chart_model.h"
#include "charts/utils/charts_util.h"
#include "runtime/asset/resource_picture.h"
#include "runtime/asset/resource_set.h"
#include "runtime/object/log.h"
#include "runtime/text/fonts.h"

namespace rillex::charts {

namespace {

const QString chartFolder = u"chartResources/"_s;
const QString corporateFolder = u"chartResources/corporate/"_s;
const QString themesFolder = u"componentThemes/"_s;

QImage readPicture(const QString& name)
{
    return readResourcePicture(chartFolder + name).convertToFormat(QImage::Format_ARGB32_Premultiplied);
}

// Charts measure with it before any document has loaded its fonts.
void addChartFont()
{
    const QString family = u"RobotoCondensed"_s;
    for (const QString& face : { u"Regular"_s, u"Bold"_s, u"Italic"_s, u"BoldItalic"_s }) {
        const QString name = u"fonts/%1/%1-%2.ttf"_s.arg(family, face);
        // A file that can't be read goes on as empty bytes. A face that is refused costs a line in
        // the log, and the loop carries on with the others.
        if (!fonts::add(family, resourceFolderWith(name).read(name).value_or(QByteArray())))
            log(ChartConstants::STR_ERROR_CODE + name);
    }
    fonts::alias(ChartConstants::fontFamily1, fonts::find(family));
}

} // namespace

void useResourceSet()
{
    static bool isDone = false;
    // The flag is raised before the work starts, so a call that comes back here during the setup
    // returns at once.
    if (std::exchange(isDone, true))
        return;
    ChartModel& model = ChartModel::instance();
    model.setChartResourcePath(resourceRoot(chartFolder));
    model.setCorporatePath(resourceRoot(corporateFolder));
    model.setChartThemesPath(resourceRoot(themesFolder));
    model.setDiagramResourcePath(resourceRoot());
    model.setFontPath(resourceRoot(u"fonts"_s));

    for (const QString& menu : ChartsUtil::arrAssets) {
        const bool isShared = menu == u"componentThemesMenu.xml"; // with diagrams, tables and stacks
        // The shared menu has another folder and another name: componentThemes/menu.xml in place
        // of chartResources/componentThemesMenu.xml. It is still stored under the name that the
        // list gives.
        model.storeMenu(menu, AssetSet::Standard, readResourceXml(isShared ? themesFolder + u"menu.xml"_s : chartFolder + menu));
    }
    model.xmlAnimationsPackList = readResourceXml(chartFolder + u"chartAnimationPacks.xml"_s).elements();
    model.xmlChartPlaceholderFrames = readResourceXml(chartFolder + u"chartPlaceholderFrames.xml"_s).elements();
    model.bmpdDefaultImage = readPicture(u"pattern/defaultPicture.png"_s);
    ChartAssetManager::instance().imageStorage.insert(u"highlightStripesPattern"_s, readPicture(u"pattern/highlightStripesPattern.png"_s));
    addChartFont();
}

void preloadPointClips(const Callback<>& loaded)
{
    ChartAssetManager& manager = ChartAssetManager::instance();
    // Serves as nothing but a key by which the listener is found again. The closure holds it, so
    // it lives as long as the registration.
    const auto listener = make<Object>();
    manager.addEventListener(ChartConstants::pointClipPackage, { listener.get(), [listener, loaded](Event&) {
                                                                    // Removing the listener can destroy this closure
                                                                    // together with what it captured, so the callback is
                                                                    // copied out before.
                                                                    const Callback<> tell = loaded;
                                                                    ChartAssetManager::instance().removeEventListenersOf(listener.get());
                                                                    tell();
                                                                } });
    // Asked for after the listener is in place, so that an answer inside the call is heard too.
    manager.getAssetFamily(ChartConstants::pointClipPackage, false);
}

void useCorporateSet()
{
    if (ChartsUtil::corporateAssetLoaded())
        return;
    // Here the menus all lie in one folder under their own names, the themes menu included.
    for (const QString& menu : ChartsUtil::arrAssets)
        ChartModel::instance().storeMenu(menu, AssetSet::Corporate, readResourceXml(corporateFolder + menu));
}

} // namespace rillex::charts
