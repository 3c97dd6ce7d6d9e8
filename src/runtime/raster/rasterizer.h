#pragma once

#include <QPainterPath>
#include <QRect>
#include <QTransform>

#include <vector>

namespace rillex {

// Works out how much of each pixel lies inside an outline, exactly and alike however an area is cut into tiles.
//
// Each cell holds how much the coverage changes from the pixel before, so that a row's coverage is a running sum and an
// edge touches only the pixels it passes.
class Rasterizer {
public:
    static Rasterizer& ofThisThread(); // it keeps its memory: fresh cells for each tile would cost more than filling them

    void begin(const QRect& region); // in device pixels
    void add(const QPainterPath& outline, const QTransform& toDevice = {});

    // Hands what was added over to a brush, from top to bottom and from left to right, and forgets it:
    // brush.beginRow(y, left, right), then brush.run(x, length, coverage) for each run of equal coverage (1 to 255).
    template <typename Brush> void fill(Qt::FillRule rule, Brush& brush);

private:
    struct Extent {
        int begin;
        int end;
    };

    void addLine(QPointF from, QPointF to);
    void addCurve(QPointF from, QPointF control1, QPointF control2, QPointF to);
    void addEdge(int row, int from, int to, int height);
    static uint coverage(int sum, Qt::FillRule rule);

    static constexpr int full = 1 << 17; // one pixel, entirely covered: 256 steps down, twice 256 across

    QRect _region;
    int _stride = 0;
    std::vector<int> _cells; // all zero between two fills
    std::vector<Extent> _touched; // of each row
};

inline uint Rasterizer::coverage(int sum, Qt::FillRule rule)
{
    int covered = std::abs(sum);
    if (rule == Qt::OddEvenFill) {
        covered &= 2 * full - 1;
        if (covered > full)
            covered = 2 * full - covered;
    }
    return uint(std::min(covered, full) * 255 + full / 2) / full;
}

template <typename Brush>
void Rasterizer::fill(Qt::FillRule rule, Brush& brush)
{
    const int width = _region.width();
    for (int row = 0; row < _region.height(); ++row) {
        const int begin = _touched[row].begin;
        const int end = std::min(_touched[row].end, width);
        int* cells = &_cells[size_t(row) * _stride];
        cells[width] = cells[width + 1] = 0;
        if (begin >= end)
            continue;

        brush.beginRow(_region.y() + row, _region.x() + begin, _region.x() + end);
        int sum = 0;
        for (int x = begin; x < end;) {
            const int start = x;
            sum += std::exchange(cells[x++], 0);
            while (x + 4 <= end && (cells[x] | cells[x + 1] | cells[x + 2] | cells[x + 3]) == 0)
                x += 4;
            while (x < end && cells[x] == 0)
                ++x;
            if (const uint part = coverage(sum, rule))
                brush.run(_region.x() + start, x - start, part);
        }
    }
}

} // namespace rillex
