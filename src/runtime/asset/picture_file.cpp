/*
 * Walks through PNG chunks and JPEG segments by their lengths, without decoding a pixel. One
 * function leaves out the PNG chunks that pixels don't need, the other counts the scans of a JPEG
 * and reckons the memory its decoder will hold.
 */
#include "runtime/asset/picture_file.h"

#include <QtEndian>

#include <cstring>

namespace rillex {

// --- PNG

static bool shapesPixels(QByteArrayView chunk)
{
    // In PNG, a capital first letter marks a chunk that decoders must know. tRNS has none, yet
    // carries transparency.
    const bool isNeeded = chunk[0] >= 'A' && chunk[0] <= 'Z';
    return isNeeded || chunk == "tRNS";
}

QByteArray withoutNotes(const QByteArray& png)
{
    constexpr qsizetype signature = 8, lengthAndName = 8, checksum = 4;
    QByteArray kept;
    qsizetype copied = 0;
    for (qsizetype at = signature; at + lengthAndName <= png.size();) {
        // A chunk with 10 bytes of data spans 8 + 10 + 4 = 22. A length that points past the file
        // is cut to its end, which ends the walk.
        const qsizetype end = std::min(at + lengthAndName + qsizetype(qFromBigEndian<quint32>(png.constData() + at)) + checksum, png.size());
        if (!shapesPixels(QByteArrayView(png).sliced(at + 4, 4))) {
            // Neighbouring chunks that stay are copied in one piece, up to the one left out.
            kept += QByteArrayView(png).sliced(copied, at - copied);
            copied = end;
        }
        at = end;
    }
    return copied == 0 ? png : kept + png.sliced(copied);
}

// --- JPEG

namespace {

enum Marker : uchar { FirstFrame = 0xc0, Huffman = 0xc4, Extension = 0xc8, Arithmetic = 0xcc, LastFrame = 0xcf, End = 0xd9, Scan = 0xda };

bool beginsFrame(uchar marker)
{
    return marker >= FirstFrame && marker <= LastFrame && marker != Huffman && marker != Extension && marker != Arithmetic;
}

bool hasSegment(uchar marker)
{
    return marker >= FirstFrame && (marker < 0xd0 || marker > End);
}

} // namespace

// In the decoder's own form, a sample takes two bytes. Colours may have fewer samples than the light.
static qint64 bytesHeld(const uchar* frame, int components)
{
    // Height and width follow the byte for the precision.
    const qint64 pixels = qint64(qFromBigEndian<quint16>(frame + 1)) * qFromBigEndian<quint16>(frame + 3);
    int samples = 0, most = 1;
    for (int i = 0; i < components; ++i) {
        const uchar sampling = frame[7 + 3 * i];
        samples += (sampling >> 4) * (sampling & 15);
        most = std::max(most, (sampling >> 4) * (sampling & 15));
    }
    // For 1000 by 1000 pixels with colours halved both ways, samples are 4 + 1 + 1 and most is 4:
    // 2 * 1000000 * 6 / 4 = 3000000 bytes. most begins at 1, so it never divides by zero.
    return 2 * pixels * samples / most;
}

JpegScans scansOf(const QByteArray& jpeg)
{
    // Counted from behind the marker: 2 bytes of length, 6 of header, 3 for each component. The
    // loop keeps that many in reach, so the reads below stay inside the file.
    constexpr int longestFrame = 20; // of four components
    const auto* bytes = reinterpret_cast<const uchar*>(jpeg.constData());
    int components = 0;
    bool isProgressive = false;
    JpegScans scans;
    for (qsizetype at = 2; at + longestFrame < jpeg.size();) {
        const void* next = std::memchr(bytes + at, 0xff, jpeg.size() - longestFrame - at);
        if (!next)
            break;
        at = static_cast<const uchar*>(next) - bytes + 1;
        const uchar marker = bytes[at];
        if (!hasSegment(marker))
            continue; // a byte of a scan, or a restart
        const uchar* content = bytes + at + 3;
        if (beginsFrame(marker)) {
            components = std::min<int>(content[5], 4);
            isProgressive = marker >= FirstFrame + 2;
            scans.bytesHeld = bytesHeld(content, components);
        } else if (marker == Scan && ++scans.count == 1 && content[0] == components && !isProgressive) {
            // A single scan with all components can be decoded row by row. Progressive files, and
            // those with a scan for each component, keep the estimate.
            scans.bytesHeld = 0;
        }
        // The length counts its own two bytes but not the marker.
        at += 1 + qFromBigEndian<quint16>(bytes + at + 1);
    }
    return scans;
}

} // namespace rillex
