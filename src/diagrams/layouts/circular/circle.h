#pragma once

#include "diagrams/layouts/layout_settings.h"

#include <QRectF>

namespace rillex::diagrams {

// The figure of a circular diagram: a square in the middle of its region, and in that the network square, around whose circle
// the nodes follow each other clockwise.
struct Circle {
    enum class Form { Ring, Hub, Spokes, Flare, Segment, Flow, Other };
    enum class Alignment { First, Second, Third, Vertical, Horizontal };

    Circle() = default;
    Circle(const LayoutSettings& settings, const QRectF& nodeRegion);

    double side() const { return diagramArea.width(); }
    QPointF nodePoint(int node) const; // from 0
    QPointF commonCorner(QSizeF shape) const; // where the shape in the middle goes

    // The tables of texts and connectors have rows for these: one of the numbered alignments differs from the other two, and
    // which one depends on the node count.
    enum class Row { Vertical, Horizontal, Turned, Plain };
    Row row() const;

    Form form = Form::Other;
    Alignment alignment = Alignment::First;
    int nodeCount = 0;
    QRectF region;
    QRectF shownRegion; // it may be higher than the diagram's box
    QRectF diagramArea;
    QRectF networkArea;
    double nodeSide = 0; // of the square that a node's shape is granted
    double commonSide = 0;

private:
    void fillHeight();
    void keepOffTitle(const LayoutSettings& settings);
};

double figureSide(const QRectF& region, const LayoutSettings& settings); // of the square around a circle, as large as the texts allow

} // namespace rillex::diagrams
