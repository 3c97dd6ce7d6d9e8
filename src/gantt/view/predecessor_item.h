#pragma once

#include "custom/view/controls/custom_shape.h"

#include <QPolygon>

namespace rillex::gantt {

// The line from a task's predecessor to its own row, with an arrowhead.
class PredecessorItem : public custom::CustomShape {
public:
    // Both boxes are as wide as their bars and as high as their rows.
    PredecessorItem(const QRect& predecessor, const QRect& dependant, const QString& kind, quint32 color);

    const QPolygon& points() const { return _points; }

private:
    void route(const QRect& predecessor, const QRect& dependant, const QString& kind);
    void draw(quint32 color);

    QPolygon _points;
};

} // namespace rillex::gantt
