#pragma once

#include "custom/view/controls/custom_shape.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {
class VOComponentStyle;
}

namespace rillex::app {

// Places pop-ups, and lays out and decorates grids of tiles.
class SidePanelUtils {
public:
    // Below the anchor (true), or above it where there is no room. Alignments are "L", "C" and "R".
    static bool positionDropDown(DisplayObject* popup, const DisplayObject* anchor, double anchorWidth, double anchorHeight, const QString& alignment = u"C"_s);
};

} // namespace rillex::app
