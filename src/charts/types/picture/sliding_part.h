#pragma once

#include "runtime/display/display_object.h"

namespace rillex::charts {

// Something that a layout has placed, and that an entrance brings there from aside while it fades in.
class SlidingPart {
public:
    void show(DisplayObject* object, QPointF from, double part)
    {
        if (!object)
            return;
        const QPointF place = QPointF(object->x(), object->y()) - _offset;
        _offset = from * (1 - part);
        object->move(place.x() + _offset.x(), place.y() + _offset.y());
        object->setAlpha(part);
    }

private:
    QPointF _offset;
};

} // namespace rillex::charts
