/*
 * Turns runs of text into items of a PaintList. Upright runs that are small, or have colours of
 * their own, become glyph masks at device pixels; other runs with own colours become transformed
 * images, and the rest filled outlines, line by line. The masks of the whole text gather in one
 * item that is appended last, so they lie over its underlines and outlines.
 */
#include "runtime/paint/paint_list.h"
#include "runtime/paint/scales.h"

namespace rillex {

// Larger glyphs are drawn as outlines, which no cache has to keep.
static constexpr double largestMask = 64;

// Puts the masks of a run's glyphs where they belong.
static void placeGlyphs(PaintItem& item, const GlyphRun& run, const QTransform& transform, const ColorTransform& colors, const QRect& visible)
{
    constexpr QPointF offTheTie(1e-6, 1e-6); // else the last bit of a sum decides between two places
    const double size = run.size * transform.m11();
    const QRgb color = colors.toPixel(run.color);
    for (size_t i = 0; i < run.glyphs.size(); ++i) {
        const QPointF origin = transform.map(run.positions[i]) + offTheTie;
        // Asked before the cache is, so that a glyph out of sight costs no mask.
        if (!surroundingsOf(origin, size).intersects(visible))
            continue;
        const GlyphMask* mask = GlyphCache::instance().mask(run, run.glyphs[i], size, origin);
        if (mask->coverage.isNull())
            continue;
        const QPoint position = QPoint(int(std::floor(origin.x())), int(std::floor(origin.y()))) + mask->offset;
        const QRect place = QRect(position, mask->coverage.size()) & visible;
        if (place.isEmpty())
            continue;
        // The position is the corner of the whole mask, even where that lies outside the clip; the
        // bounds grow by the visible part alone and do the cutting.
        item.glyphs.push_back({ mask, position, color });
        item.bounds |= place;
    }
}

// An outline is gone through in each tile that it reaches: one of many lines would cost more than a frame has.
static std::vector<GlyphRun> linesOf(const GlyphRun& run)
{
    std::vector<GlyphRun> lines;
    for (size_t i = 0; i < run.glyphs.size(); ++i) {
        // Measured from the line's first glyph, so small shifts don't add up: at size 20 and a
        // first y of 100, a glyph at 108 stays and one at 111 begins a new line.
        if (lines.empty() || std::abs(run.positions[i].y() - lines.back().positions.front().y()) > run.size / 2) {
            GlyphRun& line = lines.emplace_back();
            line.face = run.face;
            line.size = run.size;
        }
        lines.back().glyphs.push_back(run.glyphs[i]);
        lines.back().positions.push_back(run.positions[i]);
    }
    return lines;
}

// Level lines stay sharp.
static QRectF onWholePixels(const QRectF& underline)
{
    // A y of 10.4 and a height of 0.3 become 10 and 1: a thin underline never vanishes.
    return QRectF(underline.x(), std::round(underline.y()), underline.width(), std::max(std::round(underline.height()), 1.0));
}

void PaintList::add(const std::vector<GlyphRun>& text, const QTransform& transform, const ColorTransform& colors, const QRect& clip)
{
    const QRect visible = clip & _area;
    if (visible.isEmpty())
        return;
    // With equal, positive scales m11 alone tells the glyph size in pixels. Mirrored, turned or
    // unevenly scaled text goes the other ways.
    const bool isUpright = transform.type() <= QTransform::TxScale && transform.m11() > 0 && qFuzzyCompare(transform.m11(), transform.m22());
    PaintItem masks;
    for (const GlyphRun& run : text) {
        QPainterPath underlines;
        for (const QRectF& underline : run.underlines)
            underlines.addRect(isUpright ? onWholePixels(transform.mapRect(underline)) : underline);
        // Upright underlines are in device pixels by now, hence no transform: a second one would
        // move them.
        addOutline(underlines, run.color, isUpright ? QTransform() : transform, colors, visible);

        if (isUpright && (run.size * transform.m11() <= largestMask || run.hasOwnColors())) {
            placeGlyphs(masks, run, transform, colors, visible);
        } else if (run.hasOwnColors()) {
            addPictures(run, transform, colors, visible);
        } else {
            const QRectF inSight = transform.inverted().mapRect(QRectF(visible));
            for (const GlyphRun& line : linesOf(run))
                addOutline(line.outline(inSight), run.color, transform, colors, visible);
        }
    }
    if (!masks.glyphs.empty())
        _items.push_back(std::move(masks));
}

void PaintList::addOutline(const QPainterPath& path, quint32 color, const QTransform& transform, const ColorTransform& colors, const QRect& visible)
{
    if (path.isEmpty())
        return;
    // Items keep a bare pointer to the figure. Held by unique_ptr, it stays in place when the
    // vector grows.
    _ownFigures.push_back(std::make_unique<Figure>(Figure::fill(path, SolidPaint { color })));
    add(*_ownFigures.back(), transform, colors, visible);
}

// Glyphs with colours of their own, turned or skewed.
void PaintList::addPictures(const GlyphRun& run, const QTransform& transform, const ColorTransform& colors, const QRect& visible)
{
    const double scale = Scales(transform).larger();
    if (scale <= 0)
        return;
    for (size_t i = 0; i < run.glyphs.size(); ++i) {
        const GlyphMask* mask = GlyphCache::instance().mask(run, run.glyphs[i], run.size * scale, {});
        // Takes the mask back to the run's units before the transform applies: at scale 2, an
        // offset of -4 pixels counts as -2.
        const QTransform place(
            1 / scale, 0, 0, 1 / scale, run.positions[i].x() + mask->offset.x() / scale, run.positions[i].y() + mask->offset.y() / scale);
        add(mask->coverage, place * transform, colors, visible);
    }
}

} // namespace rillex
