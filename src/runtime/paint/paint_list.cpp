/*
 * Collects what a frame shows as a flat list of items, from back to front, and then paints them
 * into an image. The add() methods leave out what can't be seen and give each item its bounds in
 * device pixels, clipped to the list's area. paint() and paintOver() split the parts into tiles,
 * which are painted in parallel and only read the list. Items point to the figures they were
 * given, so a drawing must stay in place until the list has been painted.
 */
#include "runtime/paint/paint_list.h"

#include "runtime/object/parallel.h"
#include "runtime/paint/image_cache.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/paint/pixels.h"
#include "runtime/paint/scales.h"
#include "runtime/paint/stroke.h"
#include "runtime/paint/tile_painter.h"
#include "runtime/raster/flatten.h"

namespace rillex {

// --- Writing

// The memory of the last list serves the next one: fresh pages would cost more than writing it.
static thread_local std::vector<PaintItem> spareItems;

PaintList::PaintList(const QRect& area) : _area(area)
{
    // A second list that lives on the same thread at the same time finds the spare vector empty
    // and starts with memory of its own.
    _items.swap(spareItems);
}

PaintList::~PaintList()
{
    // Clearing first lets go of the images that the items hold; only bare memory is kept, and only
    // when it is more than what is spare already.
    _items.clear();
    if (_items.capacity() > spareItems.capacity())
        _items.swap(spareItems);
}

static bool isInvisible(const ColorTransform& colors)
{
    // A positive offset can make even a multiplier of 0 visible, so both must be looked at.
    return colors.alphaMultiplier <= 0 && colors.alphaOffset <= 0;
}

// Puts the image into the item with its colours as they are shown; only fading is left to painting. The scale is that of its own size.
static void setImage(PaintItem& item, const QImage& image, double scale)
{
    // Fading is not worked into the image, so a picture that fades in or out finds the same
    // prepared form in the cache at each step.
    const bool onlyFades = !item.colors.changesColors() && item.colors.alphaOffset == 0;
    // An image with a ratio of 2 has twice the pixels of its own size: shown at scale 1 it is
    // asked for at 0.5, and so halved once.
    item.image = preparedImage(image, onlyFades ? ColorTransform() : item.colors, scale / image.devicePixelRatio());
    // These colours are in the pixels now; left in the item, they would be applied twice.
    if (!onlyFades)
        item.colors = {};
}

void PaintList::add(const Drawing& drawing, const QTransform& transform, const ColorTransform& colors, const QRect& clip)
{
    const QRect visible = clip & _area;
    if (isInvisible(colors) || visible.isEmpty())
        return;
    for (const Figure& figure : drawing.figures)
        add(figure, transform, colors, visible);
}

void PaintList::add(const Figure& figure, const QTransform& transform, const ColorTransform& colors, const QRect& visible)
{
    QRectF shape = transform.mapRect(figure.line ? figure.path.boundingRect() : figure.bounds);
    if (figure.line) {
        const double reach = strokeReach(*figure.line, transform);
        // The reach is in device pixels, so it is added after the shape was mapped.
        shape.adjust(-reach, -reach, reach, reach);
    }
    const QRect bounds = pixelsOf(shape) & visible;
    if (bounds.isEmpty())
        return;

    const Paint& paint = figure.line ? figure.line->paint : figure.paint;
    const auto* solid = std::get_if<SolidPaint>(&paint);
    // An offset may still lift a paint of alpha 0 into sight.
    if (solid && solid->alpha <= 0 && colors.alphaOffset <= 0)
        return;
    const auto* picture = std::get_if<ImagePaint>(&paint);
    if (picture && picture->image.isNull())
        return;

    // The item is added only after all checks, so the list never holds one without pixels.
    PaintItem& item = _items.emplace_back();
    item.figure = &figure;
    item.transform = transform;
    item.colors = colors;
    item.bounds = bounds;
    // The larger of the two scales decides: at 0.25 by 0.8 nothing is halved, or the direction
    // that shrinks less would lose detail.
    if (picture)
        setImage(item, picture->image, Scales(picture->matrix * transform).larger());
}

void PaintList::add(const QImage& image, const QTransform& transform, const ColorTransform& colors, const QRect& clip)
{
    if (image.isNull() || isInvisible(colors))
        return;
    // At its own size an image stays sharp.
    const bool keepsSize = transform.type() <= QTransform::TxTranslate;
    // The position is rounded before the bounds are taken, so both agree: a shift of 10.4 becomes
    // 10.
    const QTransform placed = keepsSize ? QTransform::fromTranslate(std::round(transform.dx()), std::round(transform.dy())) : transform;
    const QSizeF own = ownSize(image);
    const QRect bounds = pixelsOf(placed.mapRect(QRectF({}, own))) & clip & _area;
    if (bounds.isEmpty())
        return;

    PaintItem& item = _items.emplace_back();
    item.colors = colors;
    item.bounds = bounds;
    setImage(item, image, Scales(placed).larger());
    // The prepared image may have fewer pixels than its own size: one of 400 that was halved to
    // 100 is first enlarged by 4 here. So this has to follow setImage().
    item.transform = QTransform::fromScale(own.width() / item.image.width(), own.height() / item.image.height()) * placed;
    static_cast<void>(item.transform.type()); // a matrix works that out only once, which threads must not do together
}

void PaintList::addCutOut(const QImage& image, QPoint position, const QPainterPath& outline, const ColorTransform& colors, const QRect& clip)
{
    const QRect visible = QRect(position, image.size()) & clip & _area;
    if (isInvisible(colors) || visible.isEmpty())
        return;
    const ImagePaint paint { .image = image, .matrix = QTransform::fromTranslate(position.x(), position.y()), .repeat = false };
    // Each figure is allocated by itself, so its address, which the item keeps, stays the same
    // when the vector grows.
    _ownFigures.push_back(std::make_unique<Figure>(Figure::fill(outline, paint)));
    // The outline is in device pixels already, hence no transform.
    add(*_ownFigures.back(), {}, colors, visible);
}

// --- Painting

// Large enough to be worth a thread's attention, small enough to stay in its cache.
static constexpr QSize tileSize(256, 64);

// What painting a figure's outline takes, in pixels: each tile goes through all of its points, once curves are lines, and each row
// that a line crosses takes a little. The outline of a stroke runs along both sides, and is made anew for each tile.
static double costOfOutline(const Figure& figure, const QTransform& transform, QSize room)
{
    constexpr double toleranceOfAreas = 0.05;
    constexpr double pixelsOfPoint = 32;
    constexpr double pixelsOfStep = 8;
    const double scale = Scales(transform).larger();
    // The path is measured before its transform, so the tolerance goes back into its units: 0.05
    // pixels at scale 2 are 0.025.
    const double tolerance = (figure.line ? strokeTolerance(*figure.line, transform) : toleranceOfAreas) / scale;
    const double longest = room.width() + room.height();
    const QPainterPath& path = figure.path;
    double points = 0;
    double steps = 0;
    QPointF pen;
    // A curve takes three elements, two control points and its end. The index skips two of them,
    // so that the pen moves to the end.
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element element = path.elementAt(i);
        points += element.isCurveTo() ? stepsOf(pen, element, path.elementAt(i + 1), path.elementAt(i + 2), tolerance) : 1;
        i += element.isCurveTo() ? 2 : 0;
        const QPointF end = path.elementAt(i);
        // Moving the pen draws nothing. A line counts for no more than width plus height of the
        // room, however far it runs outside.
        if (!element.isMoveTo())
            steps += std::min(scale * (end - pen).manhattanLength(), longest);
        pen = end;
    }
    // This allows for bounds that straddle tiles: a room of 256 by 64 counts as four.
    const int tiles = (1 + room.width() / tileSize.width()) * (1 + room.height() / tileSize.height());
    // A fill of 100 points in 4 tiles takes 12800 for its points, a stroke 51200; the steps come
    // on top.
    return figure.line ? 4 * points * pixelsOfPoint * tiles + 2 * steps * pixelsOfStep : points * pixelsOfPoint * tiles + steps * pixelsOfStep;
}

qint64 costOf(const PaintItem& item)
{
    constexpr int pixelsOfGlyph = 64;
    constexpr int pixelsOfColor = 8; // that a picture or a gradient gives
    const bool isPlainCopy = !item.figure && item.transform.type() <= QTransform::TxTranslate;
    const bool isShaded = (!item.image.isNull() && !isPlainCopy) || (item.figure && std::holds_alternative<GradientPaint>(item.figure->paint));
    const qint64 area = qint64(item.bounds.width()) * item.bounds.height() * (isShaded ? pixelsOfColor : 1);
    // A rectangle or an image has no outline to follow, so area and glyphs are all that counts.
    if (!item.figure || item.figure->isAxisAlignedRectangle)
        return area + qint64(item.glyphs.size()) * pixelsOfGlyph;
    const double outline = costOfOutline(*item.figure, item.transform, item.bounds.size());
    if (!item.figure->line)
        return area + qint64(outline);
    const double reach = strokeReach(*item.figure->line, item.transform); // a line covers less than its bounds
    // A line of two elements with a reach of 1 in bounds of 500 by 300 counts as 3200 pixels, not
    // 150000.
    const double covered = 2 * reach * item.figure->path.elementCount() * (item.bounds.width() + item.bounds.height());
    return qint64(std::min(covered, double(area)) + outline);
}

// The tiles are painted at the same time, so the parts must not overlap.
static std::vector<QRect> tilesOf(const QList<QRect>& parts, const QRect& whole)
{
    std::vector<QRect> tiles;
    for (const QRect& part : parts) {
        const QRect area = part & whole;
        // Rounded up: a width of 300 gives two columns, the second cut to 44 pixels. An empty area
        // gives none.
        const int columns = (area.width() + tileSize.width() - 1) / tileSize.width();
        const int rows = (area.height() + tileSize.height() - 1) / tileSize.height();
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                const QPoint corner(area.x() + column * tileSize.width(), area.y() + row * tileSize.height());
                tiles.push_back(QRect(corner, tileSize) & area);
            }
        }
    }
    return tiles;
}

// Both have pixels.
static bool overlap(const QRect& one, const QRect& other)
{
    // right() and bottom() are the last pixels inside, so rectangles that merely touch don't
    // overlap.
    return one.left() <= other.right() && other.left() <= one.right() && one.top() <= other.bottom() && other.top() <= one.bottom();
}

static void paintParts(const PaintList& list, QImage& target, const QList<QRect>& parts, std::optional<QRgb> background)
{
    if (target.isNull())
        return;
    // This may replace the image, so it has to come before the surface is made from it.
    if (!hasPaintFormat(target))
        target = inPaintFormat(target);
    const Surface surface(target);
    const std::vector<QRect> tiles = tilesOf(parts, target.rect());
    const std::vector<PaintItem>& items = list.items();
    std::vector<QRect> places(items.size()); // side by side: each tile looks through all of them
    std::transform(items.cbegin(), items.cend(), places.begin(), [](const PaintItem& item) { return item.bounds; });
    inParallel(int(tiles.size()), [&](int i) {
        TilePainter painter(surface, tiles[i]);
        size_t cover = items.size(); // counted from 1
        // The search goes from the front to the back and stops at the first item that hides the
        // whole tile. If the third of five does, cover is 3 and painting begins at index 2; the
        // background and all items below are skipped.
        while (cover > 0 && !(overlap(places[cover - 1], tiles[i]) && hides(items[cover - 1], tiles[i])))
            --cover;
        if (background && cover == 0)
            painter.clear(*background);
        for (size_t item = cover > 0 ? cover - 1 : 0; item < items.size(); ++item) {
            if (overlap(places[item], tiles[i]))
                painter.paint(items[item]);
        }
    });
}

void paint(const PaintList& list, QImage& target, const QList<QRect>& parts, QRgb background)
{
    paintParts(list, target, parts, background);
}

void paintOver(const PaintList& list, QImage& target, const QList<QRect>& parts)
{
    // Without a background the tiles are not cleared, so what the target holds shows through.
    paintParts(list, target, parts, std::nullopt);
}

} // namespace rillex
