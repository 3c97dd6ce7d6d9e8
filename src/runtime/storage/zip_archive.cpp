#include "runtime/storage/zip_archive.h"

#include <zip.h>

namespace rillex {

void ZipReader::Release::operator()(zip* archive) const
{
    zip_discard(archive);
}

ZipReader::ZipReader(const QByteArray& archive) : _archive(archive)
{
    if (archive.isEmpty())
        return; // the library would take it for an archive without entries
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
    char beyond = 0; // the checksum is compared at the end
    return zip_fread(file.get(), &beyond, 1) == 0 ? std::optional(content) : std::nullopt;
}

} // namespace rillex
