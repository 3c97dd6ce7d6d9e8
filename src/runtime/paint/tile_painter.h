#pragma once

#include "runtime/paint/paint_list.h"
#include "runtime/paint/pixels.h"
#include "runtime/paint/shader.h"
#include "runtime/raster/rasterizer.h"

namespace rillex {

// Whether nothing beneath the item shows in the area. Only rectangles and images are looked at, however they are turned.
bool hides(const PaintItem& item, const QRect& area);

// Paints a rectangular piece of an image. Each thread has one of its own.
class TilePainter {
public:
    TilePainter(const Surface& surface, const QRect& tile);

    void clear(QRgb color);
    void paint(const PaintItem& item);

private:
    void paintFigure(const PaintItem& item, const QRect& region);
    void paintImage(const PaintItem& item, const QRect& region);
    void paintGlyphs(const PaintItem& item, const QRect& region);

    template <typename Brush> void fillFigure(const PaintItem& item, const QRect& region, Brush brush);
    template <typename Brush> void fillRectangle(const QRect& area, Brush& brush);

    Surface _surface;
    QRect _tile;
    Rasterizer& _rasterizer = Rasterizer::ofThisThread();
    std::vector<QRgb> _row;
};

} // namespace rillex
