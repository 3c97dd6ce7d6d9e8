#include "runtime/asset/asset_source.h"

#include "runtime/storage/zip_archive.h"

#include <QDir>
#include <QFileInfo>

namespace rillex {

static constexpr qint64 largestFile = 64 * 1024 * 1024;

bool staysInside(const QString& path)
{
    const QString clean = QDir::cleanPath(path);
    return !clean.isEmpty() && !QDir::isAbsolutePath(clean) && clean != u".."_s && !clean.startsWith(u"../"_s) && !clean.contains(u'\\');
}

AssetSource folderSource(const QString& folder)
{
    return [folder](const QString& path) -> std::optional<QByteArray> {
        if (!staysInside(path))
            return std::nullopt;
        const QFileInfo info(folder + u'/' + path);
        // A link may lead out as well.
        const bool inside = folder.startsWith(u':') || info.canonicalFilePath().startsWith(QDir(folder).canonicalPath() + u'/');
        QFile file(info.filePath());
        if (!inside || info.size() > largestFile || !file.open(QFile::ReadOnly))
            return std::nullopt;
        return file.readAll();
    };
}

AssetSource zipSource(const QByteArray& archive)
{
    return [zip = std::make_shared<ZipReader>(archive)](const QString& path) -> std::optional<QByteArray> {
        const int index = staysInside(path) ? zip->indexOf(path) : -1;
        return index < 0 ? std::nullopt : zip->read(index, largestFile);
    };
}

} // namespace rillex
