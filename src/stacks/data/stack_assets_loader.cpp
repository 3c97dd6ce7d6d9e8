/*
 * Fetches the XML, artwork and pictures of a design through the model's caches. Each load function
 * gives its cache a name and a way to load, which asks the host's export first and goes to a file
 * or library under a root path if that has nothing. prepareDesign() stands before
 * initLoadStackData(): it may have to load the corporate menu first, and goes on when that is
 * complete.
 */
#include "stacks/data/stack_assets_loader.h"

#include "diagrams/loading/corporate_asset_loader.h"
#include "runtime/asset/trusted_library.h"
#include "runtime/object/boxed.h"

namespace rillex::stacks {

QString StackAssetsLoader::rootOf(Assets assets) const
{
    return (assets == Assets::Corporate ? _model.STR_CORPORATE_PATH : _model.STR_RESOURCES_PATH).get();
}

QString StackAssetsLoader::exportKey(const QString& path) const
{
    return u'/' + _model.family.resources + u'/' + path;
}

void StackAssetsLoader::loadXml(
    ResourceCache<Xml>& cache, const QString& name, const QString& key, const QString& root, const QString& path, const Callback<const Xml&>& loaded)
{
    // Refers to the arguments of this call, so it can only be run while request() lasts. What has
    // to wait for an answer is done, which is handed on.
    const auto load = [&](const ResourceCache<Xml>::Loaded& done) {
        const Value exported = _model.getExportAssets(key);
        // The host may give an XML object or its text. If neither yields an element, the file is
        // loaded as if nothing had been exported.
        if (const Xml xml = exported.toXml() ? exported.toXml() : tryParseXml(exported.toText()))
            return done(xml, {});
        loadResource<Xml>(root, path, done);
    };
    cache.request(name, load, loaded);
}

void StackAssetsLoader::initLoadStackData(const QString& designName, Assets assets, const Callback<const Xml&>& loaded)
{
    const QString path = u"xml/"_s + designName + u".xml"_s;
    loadXml(_model.designs, designName, exportKey(path), rootOf(assets), path, loaded);
}

void StackAssetsLoader::loadTheme(const QString& name, const Callback<const Xml&>& loaded)
{
    // A theme's key is its path alone, without the family's resources folder that exportKey() puts
    // before it.
    const QString path = _model.themePath(name);
    loadXml(_model.themes, name, u'/' + path, _model.STR_THEMES_PATH.get(), path, loaded);
}

void StackAssetsLoader::initLoadSWF(const QString& fileName, Assets assets, const Callback<const Ref<ArtworkLibrary>&>& loaded)
{
    const auto load = [&](const ResourceCache<Ref<ArtworkLibrary>>::Loaded& done) {
        if (const Ref<ArtworkLibrary> exported = _model.getExportAssets(exportKey(fileName), u"swf"_s).as<ArtworkLibrary>())
            return done(exported, {});
        // Holds done by value, since the library may arrive after this call has returned.
        const Callback<const LoadedLibrary&> pass = [done](const LoadedLibrary& result) { done(result.library, result.fault); };
        // The trusted library is named without its last suffix: "a.b.swf" is asked for as "a.b".
        const QString root = rootOf(assets);
        if (locateAsset(root, fileName).address.isEmpty()) // a folder of this machine needs no signature
            loadLibrary(root, fileName, pass);
        else
            loadTrustedLibrary(root, fileName.contains(u'.') ? fileName.section(u'.', 0, -2) : fileName, pass);
    };
    _model.arrLoadedSWF.request(fileName, load, loaded);
}

void StackAssetsLoader::loadPicture(const Xml& entry, const Callback<const QImage&>& loaded)
{
    // An entry's own picture and a placeholder have different roots and different caches, so the
    // same path in both can't be mixed up.
    const bool isOwn = !entry.attribute(PROP_IMAGE_PATH).isEmpty();
    const QString path = entry.attribute(isOwn ? PROP_IMAGE_PATH : u"placeHolderPath"_s);
    if (path.isEmpty())
        return loaded(_model.bmpdDefaultImage);

    const auto load = [&](const ResourceCache<QImage>::Loaded& done) {
        // The export is also told the type, which is what follows the first dot: "png" for
        // "photos/one.png".
        const QString key = isOwn ? path : exportKey(path);
        if (const auto exported = unboxed<QImage>(_model.getExportAssets(key, key.section(u'.', 1, 1))); !exported.isNull())
            return done(exported, {});
        loadResource<QImage>((isOwn ? _model.STR_APP_URL : _model.STR_RESOURCES_PATH).get(), path, done);
    };
    (isOwn ? _model.arrAllImages : _model.placeholderPictures).request(path, load, loaded);
}

void StackAssetsLoader::prepareDesign(const QString& designName, Assets assets, const Callback<const Xml&>& loaded)
{
    _model.hasCorporateAsset = assets == Assets::Corporate;
    // The menu is waited for only if the design is corporate, no menu is there yet and the design
    // isn't in the cache.
    if (assets == Assets::Standard || _model.corporateMenu || _model.designs.has(designName))
        return initLoadStackData(designName, assets, loaded);

    const auto menus = make<diagrams::CorporateAssetLoader>();
    // The answer may come when this loader is gone, so the listener copies the arguments and makes
    // a new loader on the model, which has to outlive the request.
    menus->addEventListener(
        Event::Complete, [=, model = &_model](Event&) { StackAssetsLoader(*model).initLoadStackData(designName, assets, loaded); });
    menus->initLoading({ _model.family.menuFile });
}

} // namespace rillex::stacks
