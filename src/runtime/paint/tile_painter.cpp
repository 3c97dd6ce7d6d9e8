/*
 * Paints figures, images and glyphs into one tile of a surface. An item's bounds are cut to the
 * tile first, then its colours are wrapped in a brush, which either a plain loop over whole pixels
 * or the rasterizer drives; glyphs are blended straight from their masks. A brush needs beginRow()
 * before the runs of that row. The row buffer serves both clearing and shading, so its contents
 * last only for the step at hand. Apart from the painting, hides() judges whether an item covers
 * an area completely.
 */
#include "runtime/paint/tile_painter.h"

#include "runtime/paint/four_pixels.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/paint/stroke.h"

namespace rillex {
namespace {

// Lays one premultiplied colour over the pixels. An alpha of 128 keeps 127 parts in 255 of what
// was there. A length of 10 is done as two groups of four and two single pixels.
void blend(QRgb* pixels, int length, QRgb color)
{
    const uint kept = 255 - qAlpha(color);
    const Four colors = Four {} + color;
    int i = 0;
    for (; i + 4 <= length; i += 4)
        put(pixels + i, kept == 0 ? colors : colors + scaled(fourAt(pixels + i), Four {} + kept));
    for (; i < length; ++i)
        pixels[i] = color + scaled(pixels[i], kept);
}

// Lays a row of premultiplied colours over the pixels, weakened by "part", which runs from 0 to
// 255 for full strength.
void blend(QRgb* pixels, int length, const QRgb* colors, uint part)
{
    int i = 0;
    for (; i + 4 <= length; i += 4) {
        const Four own = fourAt(colors + i);
        // Premultiplied zeros add nothing and hide nothing, so the pixels can stay as they are.
        if (isZero(own))
            continue;
        const Four upper = part == 255 ? own : scaled(own, Four {} + part);
        put(pixels + i, isOpaque(upper) ? upper : over(upper, fourAt(pixels + i)));
    }
    for (; i < length; ++i) {
        const QRgb color = part == 255 ? colors[i] : scaled(colors[i], part);
        pixels[i] = qAlpha(color) == 255 ? color : over(color, pixels[i]);
    }
}

class SolidBrush {
public:
    SolidBrush(const Surface& surface, QRgb color) : _surface(surface), _color(color) {}

    void beginRow(int y, int, int) { _pixels = _surface.row(y); }
    void run(int x, int length, uint part) { blend(_pixels + x, length, part == 255 ? _color : scaled(_color, part)); }

private:
    Surface _surface;
    QRgb _color;
    QRgb* _pixels = nullptr;
};

class ShadedBrush {
public:
    // Shader and buffer are only referred to, so both must outlive the brush. The buffer needs
    // room for the longest row that is begun.
    ShadedBrush(const Surface& surface, const Shader& shader, double alpha, QRgb* buffer)
        : _surface(surface), _shader(shader), _opacity(uint(toByte(alpha * 255))), _buffer(buffer)
    {
    }

    void beginRow(int y, int left, int right)
    {
        _pixels = _surface.row(y);
        // The shader may answer with memory other than the buffer, so only the returned pointer is
        // read. It starts with the colour at "left", which run() subtracts again.
        _colors = _shader.colors(left, y, right - left, _buffer);
        _left = left;
    }

    // Coverage and opacity are multiplied: 128 with an opacity of 128 gives 64.
    void run(int x, int length, uint part) { blend(_pixels + x, length, _colors + (x - _left), _opacity == 255 ? part : part * _opacity / 255); }

private:
    Surface _surface;
    const Shader& _shader;
    uint _opacity;
    QRgb* _buffer;
    QRgb* _pixels = nullptr;
    const QRgb* _colors = nullptr;
    int _left = 0;
};

// The whole pixels that a rectangle covers, if it covers no pixel in part.
std::optional<QRect> wholePixels(const QRectF& area)
{
    const QRect pixels = nearestPixels(area);
    // A QRect's bottom right is its last pixel, so 1 is added to get the edge. The result holds
    // the distances of the four edges, not an area: an edge off by 0.001 still counts as whole,
    // one off by 0.01 does not.
    const QRectF difference(area.topLeft() - pixels.topLeft(), area.bottomRight() - (pixels.bottomRight() + QPoint(1, 1)));
    constexpr double invisible = 1.0 / 512;
    const bool whole = std::abs(difference.left()) < invisible && std::abs(difference.top()) < invisible && std::abs(difference.right()) < invisible
        && std::abs(difference.bottom()) < invisible;
    return whole ? std::optional(pixels) : std::nullopt;
}

std::optional<QRect> wholePixels(const PaintItem& item)
{
    // Turned or sheared rectangles are left out, because mapRect() would give the box around them
    // instead of their shape.
    const bool isUpright = item.figure && item.figure->isAxisAlignedRectangle && item.transform.type() <= QTransform::TxScale;
    return isUpright ? wholePixels(item.transform.mapRect(item.figure->bounds)) : std::nullopt;
}

bool isOpaque(const PaintItem& item)
{
    const auto isOpaqueColor = [&item](const auto& paint) { return qAlpha(item.colors.toPixel(paint.color, paint.alpha)) == 255; };
    if (!item.image.isNull())
        return !item.image.hasAlphaChannel() && item.colors.alphaMultiplier >= 1;
    if (const auto* solid = std::get_if<SolidPaint>(&item.figure->paint))
        return isOpaqueColor(*solid);
    const QList<GradientStop>& stops = std::get<GradientPaint>(item.figure->paint).stops;
    // Colours between opaque stops are opaque as well, so looking at the stops is enough; without
    // stops nothing is promised.
    return !stops.isEmpty() && std::ranges::all_of(stops, isOpaqueColor);
}

} // namespace

// False is the cautious answer here: it only means that hiding isn't certain.
bool hides(const PaintItem& item, const QRect& area)
{
    const bool isRectangle = item.figure ? item.figure->isAxisAlignedRectangle : !item.image.isNull();
    if (!isRectangle || !item.bounds.contains(area) || !isOpaque(item))
        return false;
    if (const auto* picture = item.figure ? std::get_if<ImagePaint>(&item.figure->paint) : nullptr)
        if (picture->mesh || !(QTransform(picture->matrix) * item.transform).isInvertible())
            return false; // it may paint nothing
    const QTransform toDevice = item.transform; // a copy: other threads look at the matrix, too
    const QRectF own = item.figure ? item.figure->bounds : QRectF(item.image.rect());
    // The area is taken back into the item's own space. For a turned item the box around it is
    // larger than the area itself, so the test can miss a hiding item but doesn't claim one
    // wrongly.
    return toDevice.isInvertible() && own.contains(toDevice.inverted().mapRect(QRectF(area)));
}

// One tile's width is enough for the row buffer, as painting is cut to the tile.
TilePainter::TilePainter(const Surface& surface, const QRect& tile) : _surface(surface), _tile(tile), _row(tile.width()) {}

void TilePainter::clear(QRgb color)
{
    // The row is filled once and copied down the tile. This replaces the pixels, alpha included,
    // instead of blending.
    std::ranges::fill(_row, color);
    for (int y = _tile.top(); y <= _tile.bottom(); ++y)
        std::ranges::copy(_row, _surface.row(y) + _tile.left());
}

void TilePainter::paint(const PaintItem& item)
{
    // If the item lies outside the tile the region is empty, and the loops over its rows don't
    // run.
    const QRect region = item.bounds & _tile;
    if (item.figure)
        paintFigure(item, region);
    else if (!item.image.isNull())
        paintImage(item, region);
    else
        paintGlyphs(item, region);
}

// --- Figures

void TilePainter::paintFigure(const PaintItem& item, const QRect& region)
{
    // A figure with a line is painted in the line's colours, not in those of its fill.
    const Paint& paint = item.figure->line ? item.figure->line->paint : item.figure->paint;
    if (const auto* solid = std::get_if<SolidPaint>(&paint)) {
        fillFigure(item, region, SolidBrush(_surface, item.colors.toPixel(solid->color, solid->alpha)));
        return;
    }

    std::unique_ptr<Shader> shader;
    double alpha = 1;
    if (const auto* gradient = std::get_if<GradientPaint>(&paint)) {
        shader = Shader::make(*gradient, item.transform, item.colors);
    } else {
        const auto& picture = std::get<ImagePaint>(paint);
        const QSizeF size = ownSize(picture.image);
        // The item's image may have another size than the picture that the matrix was made for. If
        // the picture is 400 wide and the item's image 200, a scale of 2 comes before the matrix,
        // so the picture lands in the same place.
        const QTransform toWholeSize = QTransform::fromScale(size.width() / item.image.width(), size.height() / item.image.height());
        shader = Shader::make({ item.image, toWholeSize * picture.matrix, picture.repeat, picture.smooth, picture.mesh }, item.transform);
        // The image shader isn't given the colour transform, so the brush applies its alpha. The
        // gradient shader gets the transform itself, which is why alpha stays 1 there.
        alpha = item.colors.alphaMultiplier;
    }
    // Without a shader there is nothing to see, and the tile stays as it is.
    if (shader)
        fillFigure(item, region, ShadedBrush(_surface, *shader, alpha, _row.data()));
}

template <typename Brush>
void TilePainter::fillFigure(const PaintItem& item, const QRect& region, Brush brush)
{
    // With whole pixels there are no partly covered edges, so the rasterizer isn't needed.
    if (const auto pixels = wholePixels(item)) {
        fillRectangle(*pixels & region, brush);
        return;
    }
    const Figure& figure = *item.figure;
    _rasterizer.begin(region);
    if (figure.line) {
        // The outline is in device pixels already, so the matrix must not be applied again. It can
        // overlap itself, for which the winding rule is needed.
        _rasterizer.add(strokeOutline(figure.path, *figure.line, item.transform));
        _rasterizer.fill(Qt::WindingFill, brush);
    } else {
        _rasterizer.add(figure.path, item.transform);
        _rasterizer.fill(figure.path.fillRule(), brush);
    }
}

template <typename Brush>
void TilePainter::fillRectangle(const QRect& area, Brush& brush)
{
    for (int y = area.top(); y <= area.bottom(); ++y) {
        // The right end is exclusive for the brush but inclusive in QRect, hence the 1.
        brush.beginRow(y, area.left(), area.right() + 1);
        brush.run(area.left(), area.width(), 255);
    }
}

// --- Images

void TilePainter::paintImage(const PaintItem& item, const QRect& region)
{
    const std::unique_ptr<Shader> shader = Shader::make({ item.image, {}, false, true }, item.transform);
    if (!shader)
        return;
    ShadedBrush brush(_surface, *shader, item.colors.alphaMultiplier, _row.data());
    const QRectF frame(item.image.rect());
    // The same shortcut as for figures, again only without turning or shearing.
    if (item.transform.type() <= QTransform::TxScale) {
        if (const auto pixels = wholePixels(item.transform.mapRect(frame))) {
            fillRectangle(*pixels & region, brush);
            return;
        }
    }
    QPainterPath outline;
    outline.addRect(frame);
    _rasterizer.begin(region);
    _rasterizer.add(outline, item.transform);
    _rasterizer.fill(Qt::WindingFill, brush);
}

// --- Glyphs

void TilePainter::paintGlyphs(const PaintItem& item, const QRect& region)
{
    for (const PlacedGlyph& glyph : item.glyphs) {
        const QImage& mask = glyph.mask->coverage;
        const QRect area = QRect(glyph.position, mask.size()) & region;
        // A mask is either one byte of coverage per pixel, to be tinted with the glyph's colour,
        // or ready-coloured pixels, for which only that colour's alpha counts.
        const bool hasOwnColors = mask.format() != QImage::Format_Alpha8;
        for (int y = area.top(); y <= area.bottom(); ++y) {
            const uchar* line = mask.constScanLine(y - glyph.position.y());
            // The mask's column at the region's left edge: a glyph at 95 in a region from 100
            // starts with column 5.
            const int first = area.left() - glyph.position.x();
            QRgb* pixels = _surface.row(y) + area.left();
            if (hasOwnColors) {
                blend(pixels, area.width(), reinterpret_cast<const QRgb*>(line) + first, qAlpha(glyph.color));
                continue;
            }
            for (int i = 0; i < area.width(); ++i) {
                if (const uint part = line[first + i])
                    blend(pixels + i, 1, scaled(glyph.color, part));
            }
        }
    }
}

} // namespace rillex
