/*
 * Turns outlines into signed coverage for the pixels of a region. begin() must come first, as it
 * sets the region and the row width that edges are cut to; add() then closes each contour,
 * flattens its curves and splits the lines by rows and columns. Each bit of edge goes into two
 * neighbouring cells, and every row remembers which cells were touched. Since edges are added to
 * what the cells hold, begin() relies on finding old ones at zero.
 */
#include "runtime/raster/rasterizer.h"

#include "runtime/raster/flatten.h"

namespace rillex {

// Places are counted in 256ths of a pixel, and farther away than this they are brought nearer.
static constexpr double farthest = 256 << 21;

static int rounded(double place)
{
    constexpr int shift = 1 << 30; // makes it positive, so that the cast rounds down
    // A cast alone would round towards zero. With the shift, -2.3 becomes -2 and -2.7 becomes -3,
    // and the range allowed by "farthest" still fits an int.
    return int(place + (shift + 0.5)) - shift;
}

static QPointF toFixed(QPointF point)
{
    // The order of the arguments matters for a NaN: std::max returns its first one then, so the
    // place becomes -farthest and the cast stays defined.
    const auto fix = [](double value) { return std::min(std::max(-farthest, value * 256), farthest); };
    return { fix(point.x()), fix(point.y()) };
}

Rasterizer& Rasterizer::ofThisThread()
{
    static thread_local Rasterizer rasterizer;
    return rasterizer;
}

void Rasterizer::begin(const QRect& region)
{
    _region = region;
    // Two cells more than pixels: an edge in the last column also writes to the cell after it, and
    // the touched extent may end at width + 2.
    _stride = region.width() + 2;
    const size_t needed = size_t(_stride) * region.height();
    if (_cells.size() < needed)
        _cells.resize(needed);
    // An empty extent, begin beyond end, so that the first edge sets both through min and max.
    _touched.assign(region.height(), { _stride, 0 });
}

void Rasterizer::add(const QPainterPath& outline, const QTransform& toDevice)
{
    QPointF start;
    QPointF pen;
    const auto place = [&](int i) { return toDevice.map(QPointF(outline.elementAt(i))); };
    const int count = outline.elementCount();
    for (int i = 0; i < count; ++i) {
        switch (outline.elementAt(i).type) {
        case QPainterPath::MoveToElement:
            // Closes the contour before this one. At the first move both points are the origin,
            // and a line without height is dropped.
            addLine(pen, start);
            start = pen = place(i);
            break;
        case QPainterPath::LineToElement: {
            const QPointF to = place(i);
            addLine(pen, to);
            pen = to;
            break;
        }
        case QPainterPath::CurveToElement: {
            const QPointF to = place(i + 2);
            addCurve(pen, place(i), place(i + 1), to);
            pen = to;
            i += 2;
            break;
        }
        case QPainterPath::CurveToDataElement:
            break;
        }
    }
    addLine(pen, start);
}

void Rasterizer::addCurve(QPointF from, QPointF control1, QPointF control2, QPointF to)
{
    // A cubic curve stays within the box around its four points, so the box is enough to rule it
    // out.
    const auto [top, bottom] = std::minmax({ from.y(), control1.y(), control2.y(), to.y() });
    const auto [left, right] = std::minmax({ from.x(), control1.x(), control2.x(), to.x() });
    if (bottom <= _region.top() || top >= _region.bottom() + 1)
        return;
    // Beside the region only the height counts.
    if (right <= _region.left() || left >= _region.right() + 1) {
        addLine(from, to);
        return;
    }

    constexpr double tolerance = 0.05; // of a pixel
    flatten(from, control1, control2, to, tolerance, [this, pen = from](QPointF point) mutable {
        addLine(pen, point);
        pen = point;
    });
}

void Rasterizer::addLine(QPointF start, QPointF end)
{
    // Lines are followed downwards, and the sign of the height keeps their true direction for the
    // fill rule.
    const bool goesDown = start.y() <= end.y();
    const QPointF from = toFixed(goesDown ? start : end);
    const QPointF to = toFixed(goesDown ? end : start);
    const int fromY = rounded(from.y());
    const int toY = rounded(to.y());
    int y = std::max(fromY, _region.top() * 256);
    const int bottom = std::min(toY, (_region.bottom() + 1) * 256);
    // Drops level lines too, so the slope below isn't divided by zero.
    if (y >= bottom)
        return;

    const double slope = (to.x() - from.x()) / (to.y() - from.y());
    const int left = _region.left() * 256;
    // Each crossing is worked out from the line's start, not from the last crossing, so rounding
    // errors don't add up.
    const auto across = [&](int down) { return rounded(from.x() + (down - from.y()) * slope) - left; };
    const int direction = goesDown ? 1 : -1;
    int x = y == fromY ? rounded(from.x()) - left : across(y);
    while (y < bottom) {
        // The next row border or the line's end: from 300 it goes to 512.
        const int rowEnd = std::min((y | 255) + 1, bottom);
        const int nextX = rowEnd == toY ? rounded(to.x()) - left : across(rowEnd);
        addEdge((y >> 8) - _region.top(), x, nextX, direction * (rowEnd - y));
        x = nextX;
        y = rowEnd;
    }
}

// A piece of an edge within one row, going down by "height" (up when negative).
void Rasterizer::addEdge(int row, int from, int to, int height)
{
    if (from > to)
        std::swap(from, to);
    int* cells = &_cells[size_t(row) * _stride];
    const int width = _region.width();
    Extent& touched = _touched[row];
    // An edge beside the region counts for its nearest border, which keeps the extent within the
    // row.
    touched.begin = std::min(touched.begin, std::clamp(from >> 8, 0, width));
    touched.end = std::max(touched.end, std::clamp(to >> 8, 0, width) + 2);

    // Areas are doubled to avoid halves. An upright edge through a pixel's middle with height 256
    // has 256 for "acrossTwice", and each of the two cells gets 65536. Together the cells get
    // height times 512, wherever the edge crosses.
    const auto put = [&](int cell, int acrossTwice, int part) {
        cells[cell] += part * (512 - acrossTwice);
        cells[cell + 1] += part * acrossTwice;
    };
    if (from >> 8 == to >> 8) {
        // Left of the region the full height goes to the first cell, as everything to the right is
        // affected. Right of the region nothing is.
        if (from < 0)
            put(0, 0, height);
        else if (from < width * 256)
            put(from >> 8, (from & 255) + (to & 255), height);
        return;
    }

    const double heightPerStep = double(height) / (to - from);
    int done = 0;
    for (int x = from; x < to && x < width * 256;) {
        const int next = std::min(x < 0 ? 0 : (x | 255) + 1, to);
        // The last part takes what is left, so the parts add up to the height in spite of
        // rounding. From 128 to 384 with height 100, the first column gets 50 and the second the
        // remaining 50.
        const int reached = next == to ? height : int((next - from) * heightPerStep);
        if (x < 0)
            put(0, 0, reached - done);
        else
            put(x >> 8, (x & 255) + next - (x & ~255), reached - done);
        done = reached;
        x = next;
    }
}

} // namespace rillex
