#include "runtime/paint/image_memory.h"

#include <sys/mman.h>

#include <cstdlib>
#include <map>
#include <mutex>

extern "C" [[gnu::weak]] void __asan_init(); // where the address sanitizer is built in

namespace rillex {

namespace {

constexpr size_t largePage = 2 << 20;
const size_t leastMapped = __asan_init ? PTRDIFF_MAX : 128 << 10; // smaller pictures come from the heap, all that the sanitizer watches
constexpr size_t pixelsHeader = 64; // before the pixels: the length that was mapped, or 0 for a block of the heap

char* mapPages(size_t length)
{
    auto* room = static_cast<char*>(mmap(nullptr, length + largePage, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0));
    if (room == MAP_FAILED)
        return nullptr;
    const size_t lead = -reinterpret_cast<quintptr>(room) % largePage; // large pages begin only at multiples of their size
    if (lead > 0)
        munmap(room, lead);
    munmap(room + lead + length, largePage - lead);
    madvise(room + lead, length, MADV_HUGEPAGE); // only a wish
    return room + lead;
}

// Memory that pictures have left. It never adds to the most that pictures hold: for fresh pages, as many spare ones go.
class SparePages {
public:
    static SparePages& instance()
    {
        static SparePages& only = *new SparePages; // outlives all pictures
        return only;
    }

    char* take(size_t length)
    {
        const std::lock_guard lock(_mutex);
        const auto waste = [length](const auto& block) { return block.second >= length ? block.second - length : SIZE_MAX; };
        auto best = std::ranges::min_element(_blocks, {}, waste);
        if (best == _blocks.end() || best->second < length) {
            const size_t fresh = std::max(length, (length + largePage * 7 / 8) / largePage * largePage); // a small rest is not worth a page
            shrinkTo(_bytes - std::min(_bytes, fresh));
            char* start = mapPages(fresh);
            if (!start)
                return nullptr;
            best = _blocks.emplace(start, fresh).first;
            _bytes += fresh;
        }
        const auto [start, size] = *best;
        _blocks.erase(best);
        if (size > length)
            _blocks.emplace(start + length, size - length);
        _bytes -= length;
        return start;
    }

    void give(char* start, size_t length)
    {
        const std::lock_guard lock(_mutex);
        const auto block = _blocks.emplace(start, length).first;
        joinWithNext(block);
        if (block != _blocks.begin())
            joinWithNext(std::prev(block));
        _bytes += length;
        shrinkTo(mostBytes);
    }

private:
    using Blocks = std::map<char*, size_t>;
    static constexpr size_t mostBytes = 32 << 20;

    void joinWithNext(Blocks::iterator block)
    {
        if (const auto next = std::next(block); next != _blocks.end() && block->first + block->second == next->first) {
            block->second += next->second;
            _blocks.erase(next);
        }
    }

    // The smallest blocks are of least use.
    void shrinkTo(size_t bytes)
    {
        while (_bytes > bytes) {
            const auto block = std::ranges::min_element(_blocks, {}, &Blocks::value_type::second);
            const size_t cut = std::min(block->second, _bytes - bytes);
            _bytes -= cut;
            block->second -= cut;
            munmap(block->first + block->second, cut);
            if (block->second == 0)
                _blocks.erase(block);
        }
    }

    std::mutex _mutex;
    Blocks _blocks;
    size_t _bytes = 0;
};

} // namespace

// A large block stays out of the heap, which it would leave full of holes.
void* allocatePixels(size_t bytes)
{
    const size_t needed = pixelsHeader + bytes;
    const size_t length = bytes < leastMapped ? 0 : (needed + 0xffff) & ~size_t(0xffff);
    void* block = length > 0 ? SparePages::instance().take(length) : nullptr;
    if (length == 0 ? posix_memalign(&block, pixelsHeader, needed) != 0 : !block)
        return nullptr;
    *static_cast<size_t*>(block) = length;
    return static_cast<char*>(block) + pixelsHeader;
}

void releasePixels(void* pixels)
{
    void* block = static_cast<char*>(pixels) - pixelsHeader;
    if (const size_t length = *static_cast<size_t*>(block))
        SparePages::instance().give(static_cast<char*>(block), length);
    else
        std::free(block);
}

QImage newImage(QSize size, QImage::Format format)
{
    const qint64 bytesPerLine = (qint64(size.width()) * QImage::toPixelFormat(format).bitsPerPixel() + 31) / 32 * 4;
    if (size.isEmpty() || bytesPerLine > std::numeric_limits<int>::max() || bytesPerLine * size.height() < qint64(leastMapped))
        return QImage(size, format);
    auto* pixels = static_cast<uchar*>(allocatePixels(bytesPerLine * size.height()));
    QImage image = pixels ? QImage(pixels, size.width(), size.height(), bytesPerLine, format, releasePixels, pixels) : QImage();
    if (pixels && image.isNull())
        releasePixels(pixels);
    return image;
}

QImage keeping(Held&& held, QImage&& picture)
{
    struct Kept {
        Held held;
        QImage picture;
    };
    if (picture.isNull())
        return {};
    auto* kept = new Kept { std::move(held), std::move(picture) };
    return QImage(
        kept->picture.bits(), kept->picture.width(), kept->picture.height(), kept->picture.bytesPerLine(), kept->picture.format(),
        [](void* self) { delete static_cast<Kept*>(self); }, kept);
}

QImage newHeldImage(QSize size, QImage::Format format)
{
    Held held(Charge::HeldBytes, qint64(size.width()) * size.height() * QImage::toPixelFormat(format).bitsPerPixel() / 8);
    return held ? keeping(std::move(held), newImage(size, format)) : QImage();
}

} // namespace rillex
