/*
 * Finds a library as a folder or as a zip archive and passes on its file source, or a fault text
 * instead. An installed root with a library.xml in the folder gives the folder itself. Otherwise
 * the zip is loaded, and for other roots its signature after it, which must match before a source
 * is made from the bytes. readLibrary() then turns source or fault into the result of
 * loadTrustedLibrary().
 */
#include "runtime/asset/trusted_library.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/asset/resource_set.h"
#include "runtime/object/error.h"
#include "runtime/storage/signature.h"

namespace rillex {

void loadTrustedFiles(const QString& root, const QString& path, const Callback<const LibraryFiles&>& loaded, const QString& query)
{
    const QString name = path.section(u'/', -1);
    const bool isInstalled = root.startsWith(resourceRoot()) || root.startsWith(u"qrc:");
    if (const AssetSource folder = folderSource(root, path); isInstalled && folder(u"library.xml"_s))
        return loadAsset(root, path + u"/library.xml"_s, [=](const Asset&) { loaded({ folder, name }); });

    // The query stands behind the extension: "lib/icons" with "?v=2" becomes "lib/icons.zip?v=2",
    // and the signature gets the same one.
    const QString suffix = locateAsset(root, path).address.isEmpty() ? QString() : query;
    loadAsset(root, path + u".zip"_s + suffix, [=](const Asset& archive) {
        if (archive.isFault())
            return loaded({ .fault = archive.fault });
        if (isInstalled)
            return loaded({ zipSource(archive.bytes), name });
        loadAsset(root, path + u".zip.sig"_s + suffix, [=](const Asset& signature) {
            if (!isSignedByPublisher(archive.bytes, signature.bytes))
                return loaded({ .fault = u"The library is not signed by the publisher"_s });
            loaded({ zipSource(archive.bytes), name });
        });
    });
}

void loadTrustedLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded)
{
    loadTrustedFiles(root, path, [loaded](const LibraryFiles& files) { loaded(readLibrary(files)); });
}

LoadedLibrary readLibrary(const LibraryFiles& files)
{
    if (!files.source)
        return { .fault = files.fault };
    try {
        return { .library = make<ArtworkLibrary>(files.source, files.name) };
    } catch (const Error& error) {
        return { .fault = error.message() };
    }
}

} // namespace rillex
