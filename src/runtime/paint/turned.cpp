/*
 * Copies a picture mirrored, flipped or turned by a quarter. Instead of a loop for each case, it
 * finds the source pixel where the result begins and two steps through the source, one per column
 * and one per row of the result. Bands of rows are then filled in small blocks, each band writing
 * its own rows only.
 */
#include "runtime/paint/turned.h"

#include "runtime/paint/bands.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/pixels.h"

namespace rillex {

QImage turned(const QImage& picture, QImageIOHandler::Transformations turn)
{
    if (turn == QImageIOHandler::TransformationNone || picture.isNull())
        return picture;
    const bool isUpended = turn & QImageIOHandler::TransformationRotate90;
    QImage result = newImage(isUpended ? picture.size().transposed() : picture.size(), picture.format());
    result.setDevicePixelRatio(picture.devicePixelRatio());

    // Where the result begins in the picture, and how far its next column and row are from there.
    const int lastColumn = picture.width() - 1;
    const int lastRow = picture.height() - 1;
    const bool isMirrored = turn & QImageIOHandler::TransformationMirror;
    const bool isFlipped = turn & QImageIOHandler::TransformationFlip;
    const qsizetype across = isMirrored ? -1 : 1;
    // Steps are counted in pixels of 32 bits, not bytes, and include padding at the row's end.
    const qsizetype down = picture.bytesPerLine() / qsizetype(sizeof(QRgb)) * (isFlipped ? -1 : 1);
    // For a plain quarter turn the result begins at the bottom left: its next column is one row up
    // in the picture, its next row one column to the right.
    const QRgb* corner = Pixels(picture).row(isFlipped != isUpended ? lastRow : 0) + (isMirrored ? lastColumn : 0);
    const qsizetype nextColumn = isUpended ? -down : across;
    const qsizetype nextRow = isUpended ? across : down;

    constexpr int block = 32; // its pixels stay in the cache, whichever way they are read
    const Surface target(result);
    inBands(result.size(), block, [=, width = result.width()](int begin, int end) {
        for (int left = 0; left < width; left += block) {
            for (int y = begin; y < end; ++y) {
                const QRgb* from = corner + y * nextRow;
                QRgb* to = target.row(y);
                // The last block may be narrower: a width of 70 is done as 32, 32 and 6.
                for (int x = left; x < std::min(left + block, width); ++x)
                    to[x] = from[x * nextColumn];
            }
        }
    });
    return result;
}

} // namespace rillex
