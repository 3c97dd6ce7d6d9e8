/*
 * Tells a ResourceCache how to load each type it can keep: every version starts the fitting loader
 * and passes on the value with its fault, where an empty fault means success.
 */
#include "runtime/asset/resource_cache.h"

namespace rillex {

template <>
void loadResource(const QString& root, const QString& path, const Callback<const QImage&, const QString&>& loaded)
{
    loadPicture(root, path, [loaded](const Asset& asset) { loaded(asset.picture, asset.fault); });
}

template <>
void loadResource(const QString& root, const QString& path, const Callback<const Xml&, const QString&>& loaded)
{
    loadAsset(root, path, [loaded](const Asset& asset) {
        Xml xml;
        QString fault = asset.fault;
        // A parse error becomes a fault. If it escaped, loaded would not be called and the cache's
        // askers would go on waiting.
        try {
            if (!asset.isFault())
                xml = parseXml(asset.bytes);
        } catch (const XmlError& error) {
            fault = error.message();
        }
        // Outside the try, so that an error thrown by the asker isn't taken for one in the XML.
        loaded(xml, fault);
    });
}

template <>
void loadResource(const QString& root, const QString& path, const Callback<const QByteArray&, const QString&>& loaded)
{
    loadAsset(root, path, [loaded](const Asset& asset) { loaded(asset.bytes, asset.fault); });
}

template <>
void loadResource(const QString& root, const QString& path, const Callback<const Asset&, const QString&>& loaded)
{
    // The fault goes along separately, though the Asset has it too: the cache looks only there to
    // decide whether to keep it.
    loadPicture(root, path, [loaded](const Asset& asset) { loaded(asset, asset.fault); });
}

template <>
void loadResource(const QString& root, const QString& path, const Callback<const Ref<ArtworkLibrary>&, const QString&>& loaded)
{
    loadLibrary(root, path, [loaded](const LoadedLibrary& result) { loaded(result.library, result.fault); });
}

} // namespace rillex
