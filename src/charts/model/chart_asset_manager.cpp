/*
 * Gets a package of chart artwork by name from what is already held, from the host's export assets
 * or from a library file. Both of the latter end in takePackage(), which stores the result. The
 * answer comes as an event whose type is the package's name, so callers listen before they ask.
 */
#include "charts/model/chart_asset_manager.h"

#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "runtime/object/log.h"

namespace rillex::charts {

namespace {

void complain(const QString& text)
{
    log(u"CHART ERROR CODE - EC 01  ::  [$ ChartAssetManager]  ::  "_s + text);
}

} // namespace

class ChartAssetManager::SingletonLock {};

ChartAssetManager& ChartAssetManager::instance()
{
    static const SingletonLock lock;
    static auto* const manager = new ChartAssetManager(&lock);
    return *manager;
}

ChartAssetManager::ChartAssetManager(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton Access. Use ChartAssetManager.instance"_s);
}

void ChartAssetManager::getAssetFamily(const QString& name, bool corporate)
{
    // value() gives null for a missing name as well as for a load under way, so only a finished
    // package passes here.
    if (artwork::has(name) || assetStorage.value(name)) {
        dispatch<TavroEvent>(name);
        return;
    }
    if (assetStorage.contains(name)) // the load that is under way tells all who listen by then
        return;

    ChartModel& model = ChartModel::instance();
    const QString key = u"chartResources/assets/"_s + name;
    if (const Ref<ArtworkLibrary> held = model.getExportAssets(key, u"swf"_s).as<ArtworkLibrary>())
        return takePackage(name, held);
    if (chartResourcePath && chartResourcePath->isEmpty()) {
        complain(u"base url path missing"_s);
        return takePackage(name, nullptr);
    }

    const QString root = corporate && !model.corporatePath().isEmpty() ? model.corporatePath() : model.chartResourcePath();
    const QString path = u"/assets/"_s + name + u".swf"_s;
    // Entered before the load starts, since a load that ends inside the call would have its
    // package overwritten by this null.
    assetStorage.insert(name, nullptr);
    model.arrExportPathList.append({ key, u"ChartAsset"_s, model.chartResourcePath(), root + path });
    loadLibrary(root, path, { this, [this, name](const LoadedLibrary& loaded) {
                                 if (!loaded.library)
                                     complain(u"requested asset name  ::  %1: %2"_s.arg(name, loaded.fault));
                                 takePackage(name, loaded.library);
                             } });
}

void ChartAssetManager::takePackage(const QString& name, const Ref<ArtworkLibrary>& package)
{
    if (package) {
        assetStorage.insert(name, package);
        artwork::addLibrary(package);
    } else {
        // Without an entry, a later request tries the load again.
        assetStorage.remove(name);
    }
    // Success and failure send the same event; a listener tells them apart by looking in
    // assetStorage.
    dispatch<TavroEvent>(name);
}

} // namespace rillex::charts
