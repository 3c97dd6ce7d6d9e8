/*
 * Fetches an XML file through a cache that its requests share, after splitting the address into a
 * root and a path within it. What arrives is listed for export if it has a name, and is then
 * handed out as a copy, so that a listener's edits don't reach the cached file.
 */
#include "charts/model/xml_loader.h"

#include "charts/model/chart_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "runtime/asset/resource_cache.h"
#include "runtime/asset/resource_set.h"

namespace rillex::charts {

namespace {

// Authors name icons themselves, so they read a plain line about a missing one.
ResourceCache<Xml>& filesLike(const QString& url)
{
    // Both caches are created on first use and never destroyed.
    static auto* const files = new ResourceCache<Xml>(ChartConstants::STR_ERROR_CODE);
    static auto* const icons = new ResourceCache<Xml>(u"Can't load the icon"_s);
    return url.contains(u"/icons/") ? *icons : *files;
}

// Where the caller names no root, the resource set is one, and else the file's own folder.
QString rootOf(const QString& url, const QString& named)
{
    for (const QString& root : { named, resourceRoot() }) {
        if (!root.isEmpty() && url.startsWith(root))
            return root;
    }
    // An address with ".." gets no root, so the whole of it is requested as the path. Otherwise
    // "a/b/c.xml" gives the root "a/b/" and the path "c.xml".
    return url.contains(u"..") ? QString() : url.left(url.lastIndexOf(u'/') + 1);
}

} // namespace

void XMLLoader::loadAsset(const QString& url)
{
    if (url.isEmpty()) {
        dispatch<TavroEvent>(XML_LOAD_COMPLETE);
        return;
    }
    const QString root = rootOf(url, rootPath);
    const QString path = url.sliced(root.size());
    filesLike(url).request(root, path, [self = Ref(this), url, path](const Xml& file) {
        if (file)
            self->listForExport(url, path);
        self->dispatch<TavroEvent>(XML_LOAD_COMPLETE, file ? Value(file.copy()) : Value());
    });
}

void XMLLoader::listForExport(const QString& url, const QString& path) const
{
    ChartModel& model = ChartModel::instance();
    if (assetName.isEmpty() || model.arrLoadedAssetList.contains(assetName))
        return;
    // "theme" is tested first, so a theme is listed under its bare path.
    const QString group = identityName.contains(u"theme") ? QString() : identityName.contains(u"icon") ? u"iconResources"_s : u"chartResources"_s;
    model.arrLoadedAssetList.insert(assetName);
    model.arrExportPathList.append({ group + path, u"ChartAsset"_s, rootPath, url });
}

} // namespace rillex::charts
