/*
 * Brings a motion file into the model's cache and sends an event named after its path. initLoad
 * gives the cache two things, the way to fetch and the listener that dispatches; fetch tries the
 * host's packaged assets before it loads from the resources root.
 */
#include "infographics/loading/zavadov_animation_loader.h"

#include "infographics/model/ui_event.h"
#include "infographics/model/zavadov_constants.h"
#include "infographics/model/zavadov_data_model.h"

namespace rillex::infographics {

class ZavadovAnimationLoader::SingletonLock {};

ZavadovAnimationLoader& ZavadovAnimationLoader::instance()
{
    static const SingletonLock lock;
    // The reference is leaked, so the loader is never destroyed and can still be called while
    // other statics are torn down at exit.
    static ZavadovAnimationLoader* const loader = make<ZavadovAnimationLoader>(&lock).leak();
    return *loader;
}

ZavadovAnimationLoader::ZavadovAnimationLoader(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use ZavadovAnimationLoader._instance"_s);
}

static void fetch(const QString& path, const ResourceCache<Xml>::Loaded& loaded)
{
    // Packaged text is parsed here, and any other packaged value is taken as XML.
    if (const Value packaged = ZavadovDataModel::instance().getExportAssets(path); packaged.toFlag())
        return loaded(packaged.isText() ? tryParseXml(packaged.toText()) : packaged.toXml(), {});
    const QString root = ZavadovConstants::STR_RESOURCES_PATH.get();
    loadResource<Xml>(root, path, [=](const Xml& file, const QString& fault) {
        if (!fault.isEmpty())
            log(u"Veduzod animation xml loading failed..."_s + joinedPath(root, path));
        loaded(file, {}); // every control would ask again at every play
    });
}

void ZavadovAnimationLoader::initLoad(const QString& path)
{
    ZavadovDataModel::instance().arrLoadedAnimation.request(path, [&](const ResourceCache<Xml>::Loaded& loaded) { fetch(path, loaded); },
        { this, [this, path](const Xml&) { dispatch<UIEvent>(path, path); } });
}

} // namespace rillex::infographics
