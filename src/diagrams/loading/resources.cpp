/*
 * Three requests of one shape: the cache runs the lambda only when it has to load, and the lambda
 * tries the host before the file. They differ in their cache and in the form that they accept from
 * the host.
 */
#include "diagrams/loading/resources.h"

#include "runtime/display/bitmap.h"

namespace rillex::diagrams {

static Value heldByHost(const Source& source, const QString& kind)
{
    return source.hostKey.isEmpty() ? Value() : DiagramDataModel::instance().getExportAssets(source.hostKey, kind);
}

void requestXml(ResourceCache<Xml>& cache, const QString& key, const Source& source, const Callback<const Xml&>& answer)
{
    cache.request(
        key,
        [&](const ResourceCache<Xml>::Loaded& loaded) {
            const Value held = heldByHost(source, u"xml"_s);
            // An empty tree counts as no answer, and the file is read instead.
            if (const Xml xml = held.isText() ? tryParseXml(held.toText()) : held.toXml())
                return loaded(xml, {});
            loadResource<Xml>(source.root, source.path, loaded);
        },
        answer);
}

void requestMovie(const Source& source, const Callback<const Ref<ArtworkLibrary>&>& answer)
{
    using Movie = Ref<ArtworkLibrary>;
    // The key is the path without its root.
    DiagramDataModel::instance().arrLoadedSWF.request(
        source.path,
        [&](const ResourceCache<Movie>::Loaded& loaded) {
            if (const Movie held = heldByHost(source, u"swf"_s).as<ArtworkLibrary>())
                return loaded(held, {});
            loadResource<Movie>(source.root, source.path, loaded);
        },
        answer);
}

void requestPicture(const Source& source, const Callback<const QImage&>& answer, const QString& complaint)
{
    DiagramDataModel::instance().arrAllImages.request(
        source.path,
        [&](const ResourceCache<QImage>::Loaded& loaded) {
            // The kind is what follows the first dot: "shapes/a.png" gives "png", a key without a
            // dot gives an empty kind.
            const Ref<Bitmap> held = heldByHost(source, source.hostKey.section(u'.', 1, 1)).as<Bitmap>();
            if (held && !held->image().isNull())
                return loaded(held->image(), {});
            // This lambda may run after the request has returned, so it holds copies. The
            // complaint "Failed: " for "a.png" with the fault "timeout" becomes "Failed: a.png
            // (timeout)".
            loadPicture(source.root, source.path, [loaded, line = complaint + source.path, complaint](const Asset& asset) {
                loaded(asset.picture, asset.isFault() && !complaint.isEmpty() ? u"%1 (%2)"_s.arg(line, asset.fault) : asset.fault);
            });
        },
        answer);
}

} // namespace rillex::diagrams
