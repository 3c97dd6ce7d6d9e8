#include "runtime/text/glyphs.h"

#include "runtime/text/glyph_face.h"
#include "runtime/text/typeface.h"

#include <QPainter>

#include <unordered_map>

namespace rillex {

QPainterPath GlyphRun::outline() const
{
    const double scale = size / Typeface::shapingSize;
    QPainterPath result;
    result.setFillRule(Qt::WindingFill);
    for (size_t i = 0; i < glyphs.size(); ++i)
        result.addPath(QTransform(scale, 0, 0, scale, positions[i].x(), positions[i].y()).map(face->outline(glyphs[i])));
    return result;
}

bool GlyphRun::hasOwnColors() const
{
    return face && face->hasColors();
}

// --- Masks

namespace {

struct MaskKey {
    const GlyphFace* face;
    quint32 glyph;
    int size;  // in parts of 1/64 of a pixel
    int right; // from the pixel's corner, in steps
    int down;  // in pixels
    bool operator==(const MaskKey&) const = default;
};

struct MaskKeyHash {
    size_t operator()(const MaskKey& key) const { return qHashMulti(0, quintptr(key.face), key.glyph, key.size, key.right, key.down); }
};

} // namespace

struct GlyphCache::Store {
    std::unordered_map<MaskKey, GlyphMask, MaskKeyHash> masks;
    qsizetype bytes = 0;
};

static constexpr qsizetype mostBytes = 16 * 1024 * 1024;

GlyphCache::GlyphCache()
    : _store(std::make_shared<Store>())
{
}

GlyphCache& GlyphCache::instance()
{
    static GlyphCache cache;
    return cache;
}

void GlyphCache::trim()
{
    if (_store->bytes > mostBytes)
        *_store = {};
}

// Small letters have stems thinner than a pixel, which look pale and uneven: they get more of the partly covered pixels.
static void strengthen(QImage& coverage, double size)
{
    constexpr double most = 0.4;
    const int strength = int(256 * most * std::clamp((32 - size) / 16, 0.0, 1.0));
    if (strength == 0)
        return;
    for (int y = 0; y < coverage.height(); ++y) {
        uchar* line = coverage.scanLine(y);
        std::transform(line, line + coverage.width(), line, [strength](uchar part) { return uchar(part + strength * part * (255 - part) / (256 * 255)); });
    }
}

static GlyphMask drawOutline(const QPainterPath& outline, double size, double right)
{
    const double scale = size / Typeface::shapingSize;
    QPainterPath path = QTransform(scale, 0, 0, scale, right, 0).map(outline);
    const QRect box = path.boundingRect().toAlignedRect();
    if (box.isEmpty())
        return {};
    QImage coverage(box.size(), QImage::Format_Alpha8);
    coverage.fill(0);
    QPainter painter(&coverage);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(-box.topLeft());
    painter.fillPath(path, Qt::black);
    painter.end();
    strengthen(coverage, size);
    return { coverage, box.topLeft() };
}

static GlyphMask shrinkPicture(const QImage& picture, double size)
{
    const double scale = size / Typeface::shapingSize;
    const QSize shown = (QSizeF(picture.size()) * scale).toSize().expandedTo({ 1, 1 });
    return { picture.scaled(shown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation), -(QPointF(GlyphFace::pictureOrigin) * scale).toPoint() };
}

const GlyphMask* GlyphCache::mask(const GlyphRun& run, quint32 glyph, double pixelSize, QPointF origin)
{
    GlyphFace& face = *run.face;
    const int steps = face.hasColors() ? 1 : 4; // of a pixel to the right
    const MaskKey key {
        .face = &face,
        .glyph = glyph,
        .size = int(std::lround(pixelSize * 64)),
        .right = int(std::lround((origin.x() - std::floor(origin.x())) * steps)),
        .down = int(std::lround(origin.y() - std::floor(origin.y()))),
    };
    const auto [entry, isNew] = _store->masks.try_emplace(key);
    GlyphMask& mask = entry->second;
    if (!isNew)
        return &mask;

    const double size = key.size / 64.0;
    if (face.hasColors()) {
        mask = shrinkPicture(face.picture(glyph), size);
        mask.offset.rx() += key.right;
    } else {
        mask = drawOutline(face.outline(glyph), size, double(key.right) / steps);
    }
    mask.offset.ry() += key.down;
    _store->bytes += mask.coverage.sizeInBytes() + qsizetype(sizeof(MaskKey) + sizeof(GlyphMask));
    return &mask;
}

} // namespace rillex
