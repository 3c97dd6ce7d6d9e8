#include "runtime/storage/zip_archive.h"

#include <zlib.h>

namespace rillex {

static constexpr int endSize = 22;

static void put(QByteArray& bytes, quint32 number, int size)
{
    for (int i = 0; i < size; ++i)
        bytes += char(number >> 8 * i);
}

static std::optional<QByteArray> deflated(QByteArrayView content, int level)
{
    z_stream stream {};
    if (deflateInit2(&stream, level, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        return std::nullopt;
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
    return packed && packed->size() > sample * 0.97 ? Z_NO_COMPRESSION : Z_DEFAULT_COMPRESSION;
}

bool ZipWriter::add(const QString& name, const QByteArray& content)
{
    constexpr qint64 largest = qint64(1) << 31; // the plain form of an archive counts in 32 bits, and its files in 16
    const QByteArray path = name.toUtf8();
    if (_count == 0xffff || path.size() > 0xffff || size() + content.size() > largest)
        return false;
    const auto packed = deflated(content, levelFor(content));
    if (!packed)
        return false;

    QByteArray about;
    put(about, 20, 2);        // the version that can read it
    put(about, 0x800, 2);     // the name is UTF-8
    put(about, 8, 2);         // deflated
    put(about, 0x21 << 16, 4); // 1 January 1980, so that equal files make equal archives
    put(about, quint32(crc32_z(0, reinterpret_cast<const Bytef*>(content.constData()), size_t(content.size()))), 4);
    put(about, quint32(packed->size()), 4);
    put(about, quint32(content.size()), 4);
    put(about, quint32(path.size()), 2);
    put(about, 0, 2); // no extra field

    _directory += QByteArray("PK\1\2\x14\0", 6) + about + QByteArray(10, '\0'); // no comment, no attributes
    put(_directory, quint32(_filesSize), 4);
    _directory += path;
    _pieces << "PK\3\4" + about + path << *packed;
    _filesSize += _pieces.at(_pieces.size() - 2).size() + packed->size();
    ++_count;
    return true;
}

qint64 ZipWriter::size() const
{
    return _filesSize + _directory.size() + endSize;
}

QByteArray ZipWriter::archive() const
{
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
