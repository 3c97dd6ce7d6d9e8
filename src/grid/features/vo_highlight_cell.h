#pragma once

#include "grid/model/vo_cell_details.h"

namespace rillex::grid {

// One step of a table's playback.
struct VOHighlightCell {
    QString guid;
    QString range;
    int index = -1; // among the steps
    QString description;
    VORangeDetails voRange;

    bool isValidHighlight() const { return voRange.isValidRange; }
};

} // namespace rillex::grid
