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

    const bool isOnServer = !locateAsset(root, path).address.isEmpty();
    loadAsset(root, path + u".zip"_s + (isOnServer ? query : QString()), [=](const Asset& archive) {
        if (archive.isFault())
            return loaded({ .fault = archive.fault });
        if (isInstalled)
            return loaded({ zipSource(archive.bytes), name });
        const QByteArray content = archive.bytes.left(std::max<qsizetype>(0, archive.bytes.size() - signatureSize));
        if (content.isEmpty() || !isSignedByPublisher(content, archive.bytes.last(signatureSize)))
            return loaded({ .fault = u"The library is not signed by the publisher"_s });
        loaded({ zipSource(content), name });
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
