#include "runtime/asset/asset_source.h"

#include <QDir>
#include <QFileInfo>

#include <zip.h>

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
    return [archive](const QString& path) -> std::optional<QByteArray> {
        if (!staysInside(path))
            return std::nullopt;
        zip_error_t error;
        zip_source_t* source = zip_source_buffer_create(archive.constData(), zip_uint64_t(archive.size()), 0, &error);
        const std::unique_ptr<zip_t, decltype(&zip_discard)> zip(source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr, &zip_discard);
        if (!zip) {
            if (source)
                zip_source_free(source);
            return std::nullopt;
        }
        const QByteArray name = path.toUtf8();
        zip_stat_t about;
        if (zip_stat(zip.get(), name.constData(), 0, &about) != 0 || about.size > zip_uint64_t(largestFile))
            return std::nullopt;
        const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen(zip.get(), name.constData(), 0), &zip_fclose);
        QByteArray content(qsizetype(about.size), Qt::Uninitialized);
        if (!file || zip_fread(file.get(), content.data(), about.size) != zip_int64_t(about.size))
            return std::nullopt;
        return content;
    };
}

} // namespace rillex
