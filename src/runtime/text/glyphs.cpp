/*
 * Turns placed glyphs into outlines or into small coverage masks that are kept for reuse.
 * GlyphCache::mask() rounds the size and the origin's fraction into a key, and draws only when
 * that key is new: letters go through the rasterizer and MaskBrush, glyphs with colours are shrunk
 * from the face's picture. The store counts the bytes it holds, and trim() empties it as a whole.
 */
#include "runtime/text/glyphs.h"

#include "runtime/raster/rasterizer.h"
#include "runtime/text/glyph_face.h"
#include "runtime/text/typeface.h"

#include <unordered_map>

namespace rillex {

QRectF surroundingsOf(QPointF origin, double size)
{
    // For an origin at (100, 100) and size 10 this spans 80 to 130 across and 80 to 120 down.
    return { origin.x() - 2 * size, origin.y() - 2 * size, 5 * size, 4 * size };
}

QPainterPath GlyphRun::outline(const std::optional<QRectF>& inSight) const
{
    const double scale = size / Typeface::shapingSize;
    QPainterPath result;
    // Under Qt's default odd-even rule, glyphs that overlap would leave holes in each other.
    result.setFillRule(Qt::WindingFill);
    for (size_t i = 0; i < glyphs.size(); ++i) {
        if (!inSight || surroundingsOf(positions[i], size).intersects(*inSight))
            result.addPath(QTransform(scale, 0, 0, scale, positions[i].x(), positions[i].y()).map(face->outline(glyphs[i])));
    }
    return result;
}

bool GlyphRun::hasOwnColors() const
{
    return face && face->hasColors();
}

// --- Masks

struct GlyphCache::Store {
    struct Key {
        // Compared by address only. GlyphFace::of() keeps its faces, so another face can't turn up
        // at the address of one of them.
        const GlyphFace* face;
        quint32 glyph;
        int size;  // in parts of 1/64 of a pixel
        int right; // from the pixel's corner, in steps
        int down;  // in pixels
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const { return qHashMulti(0, quintptr(key.face), key.glyph, key.size, key.right, key.down); }
    };

    // Its entries stay where they are when the table grows, and mask() hands out pointers to them.
    std::unordered_map<Key, GlyphMask, Hash> masks;
    qsizetype bytes = 0;
};

static constexpr qsizetype mostBytes = 16 * 1024 * 1024;

GlyphCache::GlyphCache() : _store(std::make_shared<Store>()) {}

GlyphCache& GlyphCache::instance()
{
    static GlyphCache cache;
    return cache;
}

void GlyphCache::trim()
{
    if (_store->bytes > mostBytes)
        forgetAll();
}

void GlyphCache::forgetAll()
{
    *_store = {};
}

// Small letters have stems thinner than a pixel, which look pale and uneven: partly covered pixels get more ink, by up to
// this much of what they lack.
static double inkFor(double size)
{
    // Nothing from size 32 on, 0.2 at 24, and the full 0.4 from 16 down.
    return 0.4 * std::clamp((32 - size) / 16, 0.0, 1.0);
}

namespace {

struct MaskBrush {
    void beginRow(int y, int, int) { row = coverage.scanLine(y - corner.y()); }
    // Empty and full pixels stay as they are. With ink 0.4, a part of 128 gains about 25 and
    // becomes 153.
    void run(int x, int length, uint part) { std::fill_n(row + x - corner.x(), length, uchar(part + ink * part * (255 - part) / 255)); }

    QImage& coverage;
    QPoint corner;
    double ink;
    uchar* row = nullptr;
};

} // namespace

static GlyphMask drawOutline(const QPainterPath& outline, double size, double right)
{
    static Rasterizer rasterizer; // keeps its memory
    const double scale = size / Typeface::shapingSize;
    const QTransform toPixels(scale, 0, 0, scale, right, 0);
    const QRect box = toPixels.mapRect(outline.boundingRect()).toAlignedRect();
    if (box.isEmpty())
        return {};
    GlyphMask mask { QImage(box.size(), QImage::Format_Alpha8), box.topLeft() };
    // A new QImage holds arbitrary bytes, and the brush writes only the runs it is given.
    mask.coverage.fill(0);
    rasterizer.begin(box);
    rasterizer.add(outline, toPixels);
    MaskBrush brush { mask.coverage, box.topLeft(), inkFor(size) };
    rasterizer.fill(Qt::WindingFill, brush);
    return mask;
}

static GlyphMask shrinkPicture(const QImage& picture, double size)
{
    const double scale = size / Typeface::shapingSize;
    // At least one pixel each way, as a tiny size would round to an empty picture.
    const QSize shown = (QSizeF(picture.size()) * scale).toSize().expandedTo({ 1, 1 });
    return { picture.scaled(shown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation), -(QPointF(GlyphFace::pictureOrigin) * scale).toPoint() };
}

const GlyphMask* GlyphCache::mask(const GlyphRun& run, quint32 glyph, double pixelSize, QPointF origin)
{
    GlyphFace& face = *run.face;
    const int steps = face.hasColors() ? 1 : 4; // of a pixel to the right
    const Store::Key key {
        .face = &face,
        .glyph = glyph,
        .size = int(std::lround(pixelSize * 64)),
        .right = int(std::lround((origin.x() - std::floor(origin.x())) * steps)),
        .down = int(std::lround(origin.y() - std::floor(origin.y()))),
    };
    // Blank glyphs keep their null mask here as well, so they aren't drawn again.
    const auto [entry, isNew] = _store->masks.try_emplace(key);
    GlyphMask& mask = entry->second;
    if (!isNew)
        return &mask;

    // Taken from the key, so that a mask doesn't depend on who asked first: 12 and 12.004 both
    // give 768 parts.
    const double size = key.size / 64.0;
    if (face.hasColors()) {
        mask = shrinkPicture(face.picture(glyph), size);
        mask.offset.rx() += key.right;
    } else {
        mask = drawOutline(face.outline(glyph), size, double(key.right) / steps);
    }
    mask.offset.ry() += key.down;
    _store->bytes += mask.coverage.sizeInBytes() + qsizetype(sizeof(Store::Key) + sizeof(GlyphMask));
    return &mask;
}

} // namespace rillex
