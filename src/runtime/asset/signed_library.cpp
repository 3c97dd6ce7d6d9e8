/*
 * Loads an artwork archive directly where the path resolves to no address, and otherwise only
 * together with its signature. The archive comes first and the signature second, so a failed
 * archive ends the work early. Then the callback gets either the library or a fault.
 */
#include "runtime/asset/signed_library.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/storage/signature.h"

namespace rillex {

static LoadedLibrary checked(const Asset& archive, const Asset& signature, const QString& name)
{
    // The signature is tested before the zip is opened, so unsigned bytes aren't parsed.
    if (signature.isFault() || !isSignedByPublisher(archive.bytes, signature.bytes))
        return { .fault = u"It is not signed by the publisher"_s };
    try {
        return { .library = make<ArtworkLibrary>(zipSource(archive.bytes), name) };
    } catch (const Error& error) {
        return { .fault = error.message() };
    }
}

void loadSignedLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded)
{
    if (locateAsset(root, path).address.isEmpty())
        return loadLibrary(root, path, loaded);

    const qsizetype point = path.lastIndexOf(u'.');
    // A dot counts only after the last slash: "v1.2/hero" stays whole, "v1.2/hero.swf" becomes
    // "v1.2/hero".
    const QString plain = point > path.lastIndexOf(u'/') ? path.left(point) : path;
    loadAsset(root, plain + u".zip"_s, [=](const Asset& archive) {
        if (archive.isFault())
            return loaded({ .fault = archive.fault });
        loadAsset(root, plain + u".zip.sig"_s, [=](const Asset& signature) { loaded(checked(archive, signature, plain.section(u'/', -1))); });
    });
}

} // namespace rillex
