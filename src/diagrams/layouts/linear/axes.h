#pragma once

#include "diagrams/elements/text_element.h"
#include "diagrams/layouts/layout_geometry.h"

namespace rillex::diagrams {

// A place or a size in a linear diagram. The nodes follow each other along the main axis, the items of a node along the cross axis.
struct AxisPair {
    AxisPair operator*(double factor) const { return { main * factor, cross * factor }; }

    double main = 0;
    double cross = 0;
};

// Translates between these and x and y.
class Axes {
public:
    explicit Axes(Qt::Orientation mainAxis) : _isHorizontal(mainAxis == Qt::Horizontal) {}

    bool isHorizontal() const { return _isHorizontal; }
    bool isVertical() const { return !_isHorizontal; }

    AxisPair of(QPointF point) const { return _isHorizontal ? AxisPair { point.x(), point.y() } : AxisPair { point.y(), point.x() }; }
    AxisPair of(QSizeF size) const { return of(QPointF(size.width(), size.height())); }
    QPointF point(AxisPair pair) const { return _isHorizontal ? QPointF(pair.main, pair.cross) : QPointF(pair.cross, pair.main); }
    QSizeF size(AxisPair pair) const { return _isHorizontal ? QSizeF(pair.main, pair.cross) : QSizeF(pair.cross, pair.main); }

    AxisPair positionOf(const Control& element) const { return of(QPointF(element.x(), element.y())); }
    AxisPair extentOf(const Control& element) const { return of(shownSize(element)); }
    void move(Control& element, AxisPair position) const { moveTo(element, point(position)); }
    void setMain(Control& element, double main) const { move(element, { main, positionOf(element).cross }); }

    // What the letters take of a text's box, and the share of the rest that lies before them
    AxisPair textExtentOf(const TextElement& text) const { return of(QSizeF(text.getTextWidth(), text.getTextHeight())); }
    AxisPair alignmentOf(const TextElement& text) const { return of(QPointF(shareBefore(text.getTextHAlign()), shareBefore(text.getTextVAlign()))); }

private:
    bool _isHorizontal;
};

} // namespace rillex::diagrams
