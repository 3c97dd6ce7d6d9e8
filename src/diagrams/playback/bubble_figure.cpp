/*
 * Draws the outline of a node's shape, scaled by the side, into the graphics it is given. Polygons
 * are lists of corners in parts of the side, found by shape name. The rounded rhombus uses the
 * same corners with a rounding, and the remaining names lead to a round rectangle or, at last, a
 * circle.
 */
#include "diagrams/playback/bubble_figure.h"

namespace rillex::diagrams {

namespace {

using Corners = QList<QPointF>; // in parts of the side

const Corners square { { 0, 0 }, { 1, 0 }, { 1, 1 }, { 0, 1 } };
const Corners rhombus { { 0.5, 0 }, { 1, 0.5 }, { 0.5, 1 }, { 0, 0.5 } };
const Corners horizontalHexagon { { 0.2, 0 }, { 0.8, 0 }, { 1, 0.5 }, { 0.8, 1 }, { 0.2, 1 }, { 0, 0.5 } };
const Corners verticalHexagon { { 0.5, 0 }, { 1, 0.2 }, { 1, 0.8 }, { 0.5, 1 }, { 0, 0.8 }, { 0, 0.2 } };

const QHash<QString, Corners> polygons {
    { u"Square"_s, square },
    { u"Rectangle"_s, square },
    { u"Rhombus"_s, rhombus },
    { u"HorizontalHexagon"_s, horizontalHexagon },
    { u"RoundedEdgeHorizontalHexagon"_s, horizontalHexagon },
    { u"VerticalHexagon"_s, verticalHexagon },
    { u"RoundedEdgeVerticalHexagon"_s, verticalHexagon },
};

// A rounded corner takes that part of both its edges.
void drawPolygon(Graphics& graphics, const Corners& corners, double side, double rounding = 0)
{
    for (qsizetype i = 0; i < corners.size(); ++i) {
        const QPointF corner = corners[i] * side;
        // Gives the point at that part of the edge to another corner. For a rhombus of side 100
        // with rounding 0.2, the top corner (50, 0) gives (40, 10) towards the left one and (60,
        // 10) towards the right one.
        const auto towards = [&](qsizetype other) { return corner + (corners[other % corners.size()] * side - corner) * rounding; };
        // Adding size() - 1 goes one corner back without a negative index at i = 0.
        const QPointF from = towards(i + corners.size() - 1);
        const QPointF to = towards(i + 1);
        if (i == 0)
            graphics.moveTo(from.x(), from.y());
        else
            graphics.lineTo(from.x(), from.y());
        if (rounding > 0)
            graphics.curveTo(corner.x(), corner.y(), to.x(), to.y());
    }
}

} // namespace

void drawBubbleFigure(Graphics& graphics, const QString& shapeName, double side)
{
    if (polygons.contains(shapeName))
        drawPolygon(graphics, polygons[shapeName], side);
    else if (shapeName == u"RoundedEdgeRhombus")
        drawPolygon(graphics, rhombus, side, 0.2);
    else if (shapeName == u"RoundedEdgeSquare" || shapeName == u"RoundedEdgeRectangle")
        graphics.drawRoundRectByDiameters(0, 0, side, side, side / 10, side / 10);
    else
        graphics.drawCircle(side / 2, side / 2, side / 2);
}

} // namespace rillex::diagrams
