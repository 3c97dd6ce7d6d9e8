/*
 * Writes zip archives, with zlib for the packing. Each file adds a header and its data to _pieces,
 * and an entry to _directory, which archive() puts behind the files together with the end record.
 * _filesSize counts all headers and data so far, including pieces that were taken away, and so is
 * the offset of the next file. addHeader() therefore has to be followed by exactly the data that
 * it announced.
 */
#include "runtime/storage/file_writer.h"
#include "runtime/storage/zip_archive.h"

#include <zlib.h>

namespace rillex {

static constexpr int endSize = 22;
static constexpr qint64 largestArchive = qint64(1) << 31; // the plain form of an archive counts in 32 bits, and its files in 16

static void put(QByteArray& bytes, quint32 number, int size)
{
    // The lowest byte goes first, as zip wants it: 0x800 in two bytes becomes 00 08.
    for (int i = 0; i < size; ++i)
        bytes += char(number >> 8 * i);
}

static std::optional<QByteArray> deflated(QByteArrayView content, int level)
{
    z_stream stream {};
    // The negative window size gives a bare deflate stream, without the header and checksum of
    // zlib's own format. Zip keeps its checksum in the headers.
    if (deflateInit2(&stream, level, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        return std::nullopt;
    // deflateBound gives the most that the packed bytes can take, so one call with Z_FINISH has
    // room to get to the end.
    QByteArray packed(qsizetype(deflateBound(&stream, uLong(content.size()))), Qt::Uninitialized);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(content.data()));
    stream.avail_in = uInt(content.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    const bool isDone = deflate(&stream, Z_FINISH) == Z_STREAM_END;
    packed.resize(qsizetype(stream.total_out));
    deflateEnd(&stream);
    return isDone ? std::optional(packed) : std::nullopt;
}

// Pictures and films are packed already, and trying again takes far longer than writing them. A piece from the middle tells.
static int levelFor(QByteArrayView content)
{
    constexpr qsizetype sample = 2048;
    if (content.size() < 2 * sample)
        return Z_DEFAULT_COMPRESSION;
    const auto packed = deflated(content.sliced(content.size() / 2, sample), Z_BEST_SPEED);
    // The limit is 2048 * 0.97 = 1986.56, so a sample that still takes 1987 bytes or more counts
    // as packed already.
    return packed && packed->size() > sample * 0.97 ? Z_NO_COMPRESSION : Z_DEFAULT_COMPRESSION;
}

static quint32 checksum(QByteArrayView content, quint32 before = 0)
{
    // Passing the checksum of the earlier pieces as "before" gives the same number as one pass
    // over all of them; 0 starts a new one.
    return quint32(crc32_z(before, reinterpret_cast<const Bytef*>(content.data()), size_t(content.size())));
}

struct ZipWriter::Content {
    enum Method { Stored = 0, Deflated = 8 };

    Method method;
    quint32 checksum = 0;
    qint64 packedSize = 0;
    qint64 size = 0;
};

bool ZipWriter::add(const QString& name, const QByteArray& content)
{
    const auto packed = content.size() <= largestArchive ? deflated(content, levelFor(content)) : std::nullopt;
    // The method is Deflated even when levelFor chose no compression, since zlib then still makes
    // a deflate stream, with the bytes unpacked inside.
    if (!packed || !addHeader(name, { Content::Deflated, checksum(content), packed->size(), content.size() }))
        return false;
    _pieces << *packed;
    return true;
}

bool ZipWriter::addFile(const QString& name, const Folder& folder, const QString& file, FileWriter& target)
{
    constexpr qint64 large = 16 << 20; // such a file is a film, which is packed already
    const auto details = folder.details(file);
    if (!details)
        return false;
    const bool isLarge = details->size > large;
    if (!isLarge) {
        const auto content = folder.read(file);
        if (!content || !add(name, *content))
            return false;
    } else {
        Content about { .method = Content::Stored };
        const auto count = [&about](QByteArrayView piece) {
            about.checksum = checksum(piece, about.checksum);
            about.packedSize = about.size += piece.size();
            return true;
        };
        // The header stands before the data and needs its checksum and size, so a large file is
        // read twice: here to count, and below to copy. It must not change in between.
        if (!folder.readPieces(file, count) || !addHeader(name, about))
            return false;
    }
    // Earlier files and this file's header have to reach the target before the large content does,
    // or the offsets in the directory would be wrong.
    for (const QByteArray& piece : takeWritten())
        target.add(piece);
    return !isLarge || folder.readPieces(file, target.taker());
}

bool ZipWriter::addHeader(const QString& name, const Content& content)
{
    const QByteArray path = name.toUtf8();
    // All limits are tested before anything changes, so a refused file leaves the writer as it
    // was. The new header and path aren't in this sum, but they are far smaller than the room
    // between 2 GiB and the 4 GiB that 32 bits can count.
    if (_count == 0xffff || path.size() > 0xffff || size() + content.packedSize > largestArchive || content.size > largestArchive)
        return false;

    // These 26 bytes are the same in the file's own header and in its directory entry.
    QByteArray about;
    put(about, 20, 2);        // the version that can read it
    put(about, 0x800, 2);     // the name is UTF-8
    put(about, quint32(content.method), 2);
    put(about, 0x21 << 16, 4); // 1 January 1980, so that equal files make equal archives
    put(about, content.checksum, 4);
    put(about, quint32(content.packedSize), 4);
    put(about, quint32(content.size), 4);
    put(about, quint32(path.size()), 2);
    put(about, 0, 2); // no extra field

    _directory += QByteArray("PK\1\2\x14\0", 6) + about + QByteArray(10, '\0'); // no comment, no attributes
    // The offset must be taken before _filesSize grows below. If the first file is "a.txt" with 10
    // packed bytes, its offset is 0 and the next one's is 30 + 5 + 10 = 45.
    put(_directory, quint32(_filesSize), 4);
    _directory += path;
    _pieces << "PK\3\4" + about + path;
    _filesSize += _pieces.constLast().size() + content.packedSize;
    ++_count;
    return true;
}

qint64 ZipWriter::size() const
{
    return _filesSize + _directory.size() + endSize;
}

QByteArray ZipWriter::archive() const
{
    // The count and the offset also cover pieces that takeWritten() gave away, so the result fits
    // only right behind those.
    QByteArray end("PK\5\6\0\0\0\0", 8);
    put(end, quint32(_count), 2);
    put(end, quint32(_count), 2);
    put(end, quint32(_directory.size()), 4);
    put(end, quint32(_filesSize), 4);
    put(end, 0, 2);
    return (_pieces + QByteArrayList { _directory, end }).join();
}

QByteArray zipped(const QList<ZipEntry>& files)
{
    ZipWriter writer;
    const bool isWhole = std::ranges::all_of(files, [&writer](const ZipEntry& file) { return writer.add(file.name, file.content); });
    return isWhole ? writer.archive() : QByteArray();
}

} // namespace rillex
