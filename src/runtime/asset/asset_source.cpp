/*
 * Makes functions that read one file by its path, from a folder or from a zip archive in memory,
 * and give nothing when it is absent or over largestFile.
 */
#include "runtime/asset/asset_source.h"

#include "runtime/storage/folder.h"
#include "runtime/storage/zip_archive.h"

namespace rillex {

static constexpr qint64 largestFile = 64 * 1024 * 1024;

AssetSource folderSource(const QString& folder)
{
    return [root = Folder(folder)](const QString& path) {
        const auto details = root.details(path);
        return details && details->size <= largestFile ? root.read(path) : std::nullopt;
    };
}

AssetSource zipSource(const QByteArray& archive)
{
    // Copies of the function share one reader, since std::function must be copyable.
    return [zip = std::make_shared<ZipReader>(archive)](const QString& path) -> std::optional<QByteArray> {
        const QString name = nameBelow(path);
        const int index = name.isEmpty() ? -1 : zip->indexOf(name);
        return index < 0 ? std::nullopt : zip->read(index, largestFile);
    };
}

} // namespace rillex
