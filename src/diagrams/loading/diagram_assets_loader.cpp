/*
 * Turns requests for diagram files into loads, each with a cache to fill, a place to load from and
 * a key under which its end is told. The methods differ in these three and in the data of the
 * event. reporter joins them: it marks the key as awaited before the request goes out, so that an
 * answer inside the call is told as well.
 */
#include "diagrams/loading/diagram_assets_loader.h"

#include "diagrams/loading/resources.h"
#include "diagrams/model/ui_event.h"

namespace rillex::diagrams {

// Defined only here, so that other files can't create one and instance() remains the only way to a
// loader.
class DiagramAssetsLoader::SingletonLock {};

DiagramAssetsLoader& DiagramAssetsLoader::instance()
{
    static const SingletonLock lock;
    static DiagramAssetsLoader& loader = *make<DiagramAssetsLoader>(&lock).leak();
    return loader;
}

DiagramAssetsLoader::DiagramAssetsLoader(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use DiagramAssetsLoader._instance"_s);
}

// The first answer to a load tells all listeners.
template <typename Resource>
Callback<const Resource&> DiagramAssetsLoader::reporter(const QString& key, const Value& data, const Callback<>& done)
{
    _awaited.insert(key);
    return { this, [=, this](const Resource&) {
                // When three callers wait for one key, the first answer sends the event, with that
                // caller's data, and each answer calls its own done. The key is removed before the
                // event, so a listener that asks for it again starts a new wait.
                if (_awaited.remove(key))
                    dispatch<UIEvent>(key, data);
                done();
            } };
}

void DiagramAssetsLoader::initLoadAnimation(const QString& path, const QString& mode, Assets assets, const Callback<>& done)
{
    requestXml(DiagramDataModel::instance().arrLoadedAnimation, path, { resourcesPath(assets), path, diagramResourcesKey + u'/' + path },
        reporter<Xml>(path, record({ { u"path"_s, path }, { u"mode"_s, mode } }), done));
}

void DiagramAssetsLoader::initLoadShapes(const QString& basePath, const QString& path, const QString& itemType, const Callback<>& done)
{
    // Icons have a root of their own among the host's resources.
    const QString hostKey = (itemType == DiagramConstants::STR_ICONS ? u"/iconResources"_s : diagramResourcesKey) + path;
    requestXml(DiagramDataModel::instance().arrLoadedShape, path, { basePath, path, hostKey }, reporter<Xml>(path, path, done));
}

void DiagramAssetsLoader::initLoadSWF(const QString& path, Assets assets, const Callback<>& done)
{
    requestMovie({ resourcesPath(assets), path, diagramResourcesKey + path }, reporter<Ref<ArtworkLibrary>>(path, path, done));
}

void DiagramAssetsLoader::initLoadDiagramData(const QString& diagramName, const QString& path, Assets assets, const Callback<>& done)
{
    // Cached and told by the diagram's name, not by its path: two paths under one name count as
    // the same data.
    requestXml(DiagramDataModel::instance().arrLoadedDiagramData, diagramName, { resourcesPath(assets), path, diagramResourcesKey + path },
        reporter<Xml>(diagramName, diagramName, done));
}

void DiagramAssetsLoader::initLoadDefaultDiagramData(
    const QString& diagramName, const QString& path, const QStringList& texts, const Callback<>& done)
{
    const auto arrData = make<List>();
    for (const QString& text : texts)
        arrData->append(text);
    // Shares cache and key with initLoadDiagramData. If both wait for one name, listeners get only
    // the data of whichever is answered first.
    requestXml(DiagramDataModel::instance().arrLoadedDiagramData, diagramName, { resourcesPath(Assets::Standard), path, diagramResourcesKey + path },
        reporter<Xml>(diagramName, record({ { u"name"_s, diagramName }, { u"arrData"_s, arrData } }), done));
}

void DiagramAssetsLoader::initLoadPreviewImage(const QString& path, const Callback<>& done)
{
    // Checked before reporter is called, as a key marked without a request would stay awaited.
    if (!DiagramDataModel::instance().arrAllImages.has(path))
        requestPicture({ resourcesPath(Assets::Standard), path }, reporter<QImage>(path, path, done), u"Preview Image loading is failed.."_s);
}

} // namespace rillex::diagrams
