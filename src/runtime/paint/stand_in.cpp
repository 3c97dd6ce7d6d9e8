// Stands in until the real sources land, which replace this file.
#include "runtime/paint/filter.h"
#include "runtime/paint/paint_list.h"

namespace rillex {
Figure Figure::fill(const QPainterPath& path, const Paint& paint) { return { path, paint, {}, path.boundingRect() }; }
// The bounds grow by half the width on each side: a width of 4 adds 2.
Figure Figure::stroke(const QPainterPath& path, const LineStyle& line) { double h = line.width/2; return { path, {}, line, path.boundingRect().adjusted(-h,-h,h,h) }; }
bool Figure::contains(QPointF p) const { return path.contains(p); }
// The bounds start out null, and a union with a null rectangle gives the other one, so the first
// figure's bounds are taken as they are.
Drawing Drawing::of(const QList<Figure>& f) { Drawing d; d.figures = f; for (auto& x : f) d.bounds |= x.bounds; return d; }
bool Drawing::contains(QPointF p) const { for (auto& f : figures) if (f.contains(p)) return true; return false; }
// While the result is empty the next path is taken as it is; later ones are united with it.
QPainterPath Drawing::outline() const { QPainterPath p; for (auto& f : figures) p = p.isEmpty() ? f.path : p.united(f.path); return p; }
ColorTransform ColorTransform::within(const ColorTransform&) const { return *this; }
// The margin is 6 on each side whichever filters are listed, and none for an empty list.
QMargins filterMargins(const QList<Filter>&f) { return f.isEmpty() ? QMargins() : QMargins(6,6,6,6); }
void PaintList::add(const Drawing&, const QTransform&, const ColorTransform&, const QRect&) {}
void PaintList::add(const std::vector<GlyphRun>&, const QTransform&, const ColorTransform&, const QRect&) {}
void PaintList::add(const QImage&, const QTransform&, const ColorTransform&, const QRect&) {}
void paint(const PaintList&, QImage&, const QList<QRect>&, QRgb) {}
void paintOver(const PaintList&, QImage&, const QList<QRect>&) {}
QImage cutOut(const QImage& i, const QPainterPath&) { return i; }
// The work runs once on the calling thread and is over when this returns.
void runInPool(const std::function<void()>& w) { w(); }
void applyFilters(QImage&, const QList<Filter>&, double) {}
}
