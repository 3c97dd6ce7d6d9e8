#pragma once

#include "charts/placement/spots.h"

#include <QPolygonF>

namespace rillex::charts {

// The shape of a callout: a bubble, and an arrow to what it is about unless it has none. All that a chart tells (its names, values and
// points) are sights, which it should leave free.
struct Balloon {
    static constexpr double arrowLength = 10;
    static constexpr double arrowInset = 24; // from the corner

    QRectF bubble;
    std::optional<QPointF> tip;

    QPolygonF arrow() const; // its middle corner is the tip
};

double costOfSights(const Balloon& balloon, const QList<QRectF>& sights); // 0 where all of them are free

// Where in the room it hides the least, and is still near its own place and what it is about: one of the targets, points or stretches,
// the first if it can. Its arrow ends before a sight that it points at.
struct ClearPlace {
    Balloon balloon;
    double cost = 0; // 0 where nothing speaks against it
};
ClearPlace clearestPlace(const QRectF& bubble, const QList<QLineF>& targets, const QRectF& room, const QList<QRectF>& sights);

} // namespace rillex::charts
