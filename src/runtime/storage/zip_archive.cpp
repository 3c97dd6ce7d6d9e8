/*
 * Reads zip archives through libzip and judges whether their files stay within the budgets. The
 * constructors prepare a source in memory or on disk, open() makes a read-only archive of it, and
 * the other methods ask that archive by index. read() collects what readPieces() unpacks.
 * forEach() has excessOf() judge the names and declared sizes before it visits the first entry.
 */
#include "runtime/storage/zip_archive.h"

#include "runtime/object/budget.h"

#include <QFile>
#include <QSet>

#include <zip.h>

namespace rillex {

void ZipReader::Release::operator()(zip* archive) const
{
    zip_discard(archive);
}

ZipReader::ZipReader(const QByteArray& archive) : _archive(archive)
{
    // The 0 leaves the bytes with the caller of the library, so _archive has to outlive _zip. It
    // does, because members are destroyed in the reverse order of their declaration.
    if (!archive.isEmpty()) // the library would take it for an archive without entries
        open(zip_source_buffer_create(_archive.constData(), zip_uint64_t(_archive.size()), 0, nullptr));
}

ZipReader::ZipReader(const Folder& folder, const QString& name)
{
    const QString path = folder.pathOf(name);
    // libzip can't open such a path by its name. Moving the temporary reader keeps its bytes at
    // the address that libzip has been given.
    if (path.startsWith(u':')) // built into the program
        *this = ZipReader(folder.read(name).value_or(QByteArray()));
    else if (const auto details = folder.details(name); details && details->size > 0)
        open(zip_source_file_create(QFile::encodeName(path).constData(), 0, -1, nullptr));
}

void ZipReader::open(zip_source_t* source)
{
    if (!source)
        return;
    _zip.reset(zip_open_from_source(source, ZIP_RDONLY, nullptr));
    // The archive takes over the source only when opening succeeds; after a failure it is still
    // ours to free.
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

qint64 ZipReader::size(int index) const
{
    zip_stat_t about;
    return _zip && zip_stat_index(_zip.get(), zip_uint64_t(index), 0, &about) == 0 ? qint64(about.size) : -1;
}

std::optional<QByteArray> ZipReader::read(int index, qint64 largest) const
{
    const qint64 whole = size(index);
    // The declared size is compared before anything is unpacked. It can be relied on as a limit
    // because readPieces stops once more bytes come out than were declared.
    if (whole < 0 || whole > largest)
        return std::nullopt;
    QByteArray content;
    content.reserve(whole);
    const auto append = [&content](QByteArrayView piece) {
        content.append(piece.data(), piece.size());
        return true;
    };
    return readPieces(index, append) ? std::optional(content) : std::nullopt;
}

bool ZipReader::readPieces(int index, const std::function<bool(QByteArrayView)>& take) const
{
    constexpr qint64 pieceSize = 1 << 20;
    qint64 rest = size(index);
    if (rest < 0)
        return false;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(_zip.get(), zip_uint64_t(index), 0), &zip_fclose);
    // An empty file still gets a buffer of one byte, so that the read below can report the end. A
    // file of 300 bytes gets 300, and one of 5 MiB is read in pieces of at most 1 MiB.
    QByteArray piece(std::clamp<qint64>(rest, 1, pieceSize), Qt::Uninitialized);
    zip_int64_t count = 0;
    while (file && (count = zip_fread(file.get(), piece.data(), zip_uint64_t(piece.size()))) > 0) {
        rest -= count;
        // This comes before the call of "take", which therefore doesn't see a piece that goes
        // beyond the declared size.
        if (rest < 0 || !take(QByteArrayView(piece).first(count)))
            return false;
    }
    // A negative count is a read error, and a rest above 0 means that the file ended early. By
    // then "take" has had bytes of the damaged file, so the caller must look at the result before
    // using them.
    return file && count == 0 && rest == 0; // the checksum is compared at the end
}

QString ZipReader::forEach(const std::function<bool(int, const QString&)>& visit) const
{
    QList<PackedFile> files;
    for (int index = 0; index < count(); ++index)
        files.append({ name(index), size(index) });
    if (const QString excess = excessOf(files); !excess.isEmpty())
        return excess;
    for (int index = 0; index < count(); ++index) {
        if (files[index].size < 0 || !visit(index, files[index].name))
            return u"%1 in the package is damaged"_s.arg(files[index].name);
    }
    return {};
}

QString excessOf(const QList<PackedFile>& files)
{
    const qint64 mostFolders = Budget::most(Charge::PackageFolders);
    if (!Budget(Charge::PackageFiles).spend(files.size()))
        return u"there are more than %1 files in the package"_s.arg(Budget::most(Charge::PackageFiles));
    Budget bytes(Charge::PackageBytes), xml(Charge::XmlBytes);
    QSet<QString> folders;
    for (const auto& [file, size] : files) {
        // Folders are counted from the paths, whether or not they have entries of their own:
        // "a/b/c.txt" gives "a" and "a/b". The loop stops at one folder above the limit, which is
        // enough for the test below.
        for (qsizetype end = file.indexOf(u'/'); end >= 0 && folders.size() <= mostFolders; end = file.indexOf(u'/', end + 1))
            folders.insert(file.first(end));
        if (folders.size() > mostFolders)
            return u"there are more than %1 folders in the package"_s.arg(mostFolders);
        // An XML file draws on both budgets, first on the one for XML and then on the one for all
        // bytes.
        const bool isTooMuchXml = file.endsWith(u".xml", Qt::CaseInsensitive) && !xml.spend(size);
        if (isTooMuchXml || !bytes.spend(size))
            return u"%1 in the package is too large"_s.arg(file);
    }
    return {};
}

} // namespace rillex
