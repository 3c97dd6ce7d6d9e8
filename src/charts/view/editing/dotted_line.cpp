/*
 * Draws the frame in two passes: solid white first, then tiled dashes whose gaps are transparent,
 * so that the white shows through. The size is read from w and h in drawDottedLine(), so a change
 * to them shows after the next call.
 */
#include "charts/view/editing/dotted_line.h"

namespace rillex::charts {

DottedLine::DottedLine(double width, double height, quint32 color, double alpha, int dash, int gap)
    : w(width), h(height), _color(color), _dash(dash), _gap(gap)
{
    setAlpha(alpha);
    setAcceptsPointer(false);
}

void DottedLine::drawDottedLine()
{
    const auto drawEdges = [this](const Paint& horizontal, const Paint& vertical) {
        graphics().beginFill(horizontal);
        graphics().drawRect(0, 0, w, 1);
        graphics().drawRect(0, h, w, 1);
        graphics().beginFill(vertical);
        graphics().drawRect(0, 1, 1, h - 1);
        graphics().drawRect(w, 1, 1, h - 1);
        graphics().endFill();
    };
    graphics().clear();
    // Below a height of 1 the vertical edges would get a negative length, h - 1.
    if (w <= 0 || h < 1)
        return;
    drawEdges(SolidPaint { 0xffffff }, SolidPaint { 0xffffff });
    drawEdges(ImagePaint { tile(Qt::Horizontal) }, ImagePaint { tile(Qt::Vertical) });
}

QImage DottedLine::tile(Qt::Orientation orientation) const
{
    // At least one pixel, since an image without length would be null.
    const int length = std::max(_dash + _gap, 1);
    const bool isHorizontal = orientation == Qt::Horizontal;
    QImage tile(isHorizontal ? length : 1, isHorizontal ? 1 : length, QImage::Format_ARGB32_Premultiplied);
    // With a dash of 3 and a gap of 3, pixels 0 to 2 are opaque and 3 to 5 transparent.
    for (int i = 0; i < length; ++i)
        tile.setPixel(isHorizontal ? i : 0, isHorizontal ? 0 : i, i < _dash ? 0xff000000 | _color : 0);
    return tile;
}

} // namespace rillex::charts
