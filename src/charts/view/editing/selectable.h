#pragma once

#include "runtime/display/display_object.h"

namespace rillex::charts {

// An object that the ChartSelector can frame. It answers where the frame goes; without an answer the frame stays where it is.
class Selectable {
public:
    virtual ~Selectable() = default;

    virtual std::optional<QRectF> watchedIn(const DisplayObject& space) = 0;  // the pointer is over it
    virtual std::optional<QRectF> selectedIn(const DisplayObject& space) = 0; // it is picked; asked again when it has changed
    virtual void deselect(const Selectable* successor) = 0;
};

} // namespace rillex::charts
