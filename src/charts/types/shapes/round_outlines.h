#pragma once

#include <QPainterPath>

// Angles are degrees, clockwise from the right. Arcs are polygons through every whole degree, so that neighbours share their edge.
// An outline that doesn't end beyond its start is empty.
namespace rillex::charts {

QPointF pointOnCircle(QPointF center, double radius, double angle);

QPainterPath sectorOutline(QPointF center, double radius, double start, double end);
QPainterPath wedgeOutline(QPointF apex, QPointF center, double radius, double start, double end);
// With a gap its arcs stop that many degrees short of its two edges.
QPainterPath ringOutline(QPointF center, double innerRadius, double radius, double start, double end, int gap = 0);
QPainterPath dashedCircle(QPointF center, double radius); // sixty dashes

} // namespace rillex::charts
