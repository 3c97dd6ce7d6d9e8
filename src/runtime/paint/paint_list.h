#pragma once

#include "runtime/paint/color_transform.h"
#include "runtime/paint/drawing.h"
#include "runtime/text/glyphs.h"

namespace rillex {

struct PlacedGlyph {
    const GlyphMask* mask;
    QPoint position;
    QRgb color; // premultiplied
};

// One thing to paint, with all that painting it needs: pool threads read nothing else.
struct PaintItem {
    const Figure* figure = nullptr;
    QImage image;                    // what fills the figure, or stands alone
    std::vector<PlacedGlyph> glyphs; // when there is neither

    QTransform transform; // to device pixels
    ColorTransform colors;
    QRect bounds; // nothing is painted outside
};

qint64 costOf(const PaintItem& item); // in pixels

// What an area shows, from back to front. Display objects write it in the main thread; the figures must not change
// until it is painted.
class PaintList {
public:
    // Only what touches the area is taken.
    explicit PaintList(const QRect& area);
    ~PaintList();
    PaintList(const PaintList&) = delete;
    PaintList& operator=(const PaintList&) = delete;

    const QRect& area() const { return _area; }
    void add(const Drawing& drawing, const QTransform& transform, const ColorTransform& colors, const QRect& clip);
    void add(const QImage& image, const QTransform& transform, const ColorTransform& colors, const QRect& clip);
    void add(const std::vector<GlyphRun>& text, const QTransform& transform, const ColorTransform& colors, const QRect& clip);
    // What of an image at its own size lies inside an outline, with soft edges. Places are device pixels.
    void addCutOut(const QImage& image, QPoint position, const QPainterPath& outline, const ColorTransform& colors, const QRect& clip);

    const std::vector<PaintItem>& items() const { return _items; }
    void keepFirst(size_t count) { _items.resize(count); } // the others are not painted after all

private:
    void add(const Figure& figure, const QTransform& transform, const ColorTransform& colors, const QRect& visible);
    void addOutline(const QPainterPath& path, quint32 color, const QTransform& transform, const ColorTransform& colors, const QRect& visible);
    void addPictures(const GlyphRun& run, const QTransform& transform, const ColorTransform& colors, const QRect& visible);

    QRect _area;
    std::vector<PaintItem> _items;
    std::vector<std::unique_ptr<Figure>> _ownFigures; // outlines of masks, and of large or turned text
};

// Paints parts of an image, with the help of the pool's threads, and returns when all are done. The parts must not
// overlap. They are cleared to "background" first. An image in an unusual format becomes a premultiplied one.
void paint(const PaintList& list, QImage& target, const QList<QRect>& parts, QRgb background);
// The same over what the image shows already.
void paintOver(const PaintList& list, QImage& target, const QList<QRect>& parts);

} // namespace rillex
