#pragma once

#include <QImage>

#include <sys/mman.h>

#include <cstdlib>

// The first touch of fresh memory costs a page fault for every 4 KB, which takes far longer than painting it: for a large
// picture, a tenth of a second in a virtual machine. So large pictures ask for the system's pages of 2 MB.
// All is inline, since the module that plays films needs it too.
namespace rillex {

inline constexpr size_t largePage = 2 << 20;
inline constexpr size_t pixelsHeader = 64; // before the pixels: the length that was mapped, or 0 for a block of the heap

// Aligned to 64 bytes; null when there is no room. A large block stays out of the heap, so that it really goes when it is released.
inline void* allocatePixels(size_t bytes)
{
    const size_t needed = pixelsHeader + bytes;
    const size_t inLargePages = (needed + largePage * 7 / 8) / largePage * largePage; // a small rest is not worth one
    const size_t length = bytes < largePage / 2 ? 0 : std::max(inLargePages, (needed + 0xffff) & ~size_t(0xffff));
    void* block = nullptr;
    if (length == 0) {
        if (posix_memalign(&block, pixelsHeader, needed) != 0)
            return nullptr;
    } else {
        auto* room = static_cast<char*>(mmap(nullptr, length + largePage, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0));
        if (room == MAP_FAILED)
            return nullptr;
        const size_t lead = -reinterpret_cast<quintptr>(room) % largePage; // large pages begin only at multiples of their size
        if (lead > 0)
            munmap(room, lead);
        munmap(room + lead + length, largePage - lead);
        block = room + lead;
        madvise(block, length, MADV_HUGEPAGE); // only a wish
    }
    *static_cast<size_t*>(block) = length;
    return static_cast<char*>(block) + pixelsHeader;
}

inline void releasePixels(void* pixels)
{
    void* block = static_cast<char*>(pixels) - pixelsHeader;
    if (const size_t length = *static_cast<size_t*>(block))
        munmap(block, length);
    else
        std::free(block);
}

// In the place of QImage(size, format) wherever the image may be large. Its pixels are not set.
inline QImage newImage(QSize size, QImage::Format format)
{
    const qint64 bytesPerLine = (qint64(size.width()) * QImage::toPixelFormat(format).bitsPerPixel() + 31) / 32 * 4;
    if (size.isEmpty() || bytesPerLine > std::numeric_limits<int>::max() || bytesPerLine * size.height() < qint64(largePage / 2))
        return QImage(size, format);
    auto* pixels = static_cast<uchar*>(allocatePixels(bytesPerLine * size.height()));
    QImage image = pixels ? QImage(pixels, size.width(), size.height(), bytesPerLine, format, releasePixels, pixels) : QImage();
    if (pixels && image.isNull())
        releasePixels(pixels);
    return image;
}

} // namespace rillex
