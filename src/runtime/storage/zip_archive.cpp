#include "runtime/storage/zip_archive.h"

#include <zip.h>

namespace rillex {

void ZipReader::Release::operator()(zip* archive) const
{
    zip_discard(archive);
}

ZipReader::ZipReader(const QByteArray& archive) : _archive(archive)
{
    zip_source_t* source = zip_source_buffer_create(_archive.constData(), zip_uint64_t(_archive.size()), 0, nullptr);
    if (!source)
        return;
    _zip.reset(zip_open_from_source(source, ZIP_RDONLY, nullptr));
    if (!_zip)
        zip_source_free(source);
}

int ZipReader::count() const
{
    return _zip ? int(zip_get_num_entries(_zip.get(), 0)) : 0;
}

QString ZipReader::name(int index) const
{
    return QString::fromUtf8(zip_get_name(_zip.get(), zip_uint64_t(index), 0));
}

int ZipReader::indexOf(const QString& name) const
{
    return _zip ? int(zip_name_locate(_zip.get(), name.toUtf8().constData(), 0)) : -1;
}

std::optional<QByteArray> ZipReader::read(int index, qint64 largest) const
{
    zip_stat_t about;
    if (!_zip || zip_stat_index(_zip.get(), zip_uint64_t(index), 0, &about) != 0 || about.size > zip_uint64_t(largest))
        return std::nullopt;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(_zip.get(), zip_uint64_t(index), 0), &zip_fclose);
    QByteArray content(qsizetype(about.size), Qt::Uninitialized);
    if (!file || zip_fread(file.get(), content.data(), about.size) != zip_int64_t(about.size))
        return std::nullopt;
    return content;
}

static bool addAll(zip_t* archive, const QList<ZipEntry>& files)
{
    return std::all_of(files.cbegin(), files.cend(), [archive](const ZipEntry& file) {
        zip_source_t* content = zip_source_buffer(archive, file.content.constData(), zip_uint64_t(file.content.size()), 0);
        if (content && zip_file_add(archive, file.name.toUtf8().constData(), content, ZIP_FL_ENC_UTF_8) >= 0)
            return true;
        zip_source_free(content);
        return false;
    });
}

static QByteArray contentOf(zip_source_t* source)
{
    zip_stat_t about;
    if (zip_source_stat(source, &about) != 0 || zip_source_open(source) != 0)
        return {};
    QByteArray content(qsizetype(about.size), Qt::Uninitialized);
    const bool isWhole = zip_source_read(source, content.data(), about.size) == zip_int64_t(about.size);
    zip_source_close(source);
    return isWhole ? content : QByteArray();
}

QByteArray zipped(const QList<ZipEntry>& files)
{
    const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> result(zip_source_buffer_create(nullptr, 0, 0, nullptr), &zip_source_free);
    zip_t* archive = result ? zip_open_from_source(result.get(), ZIP_TRUNCATE, nullptr) : nullptr;
    if (!archive)
        return {};
    zip_source_keep(result.get()); // the archive lets go of it when it closes
    if (addAll(archive, files) && zip_close(archive) == 0)
        return contentOf(result.get());
    zip_discard(archive);
    return {};
}

} // namespace rillex
