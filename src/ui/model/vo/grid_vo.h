/*
 * Holds the measures of a thumbnail grid as plain numbers, 0 until readGrid() fills them from a
 * "grid" element of the design view.
 */
#pragma once

#include "runtime/object/object.h"

namespace rillex::ui {

// The layout of a grid of thumbnails.
class GridVO : public Object {
public:
    int leftPadding = 0;
    int rightPadding = 0;
    int topPadding = 0;
    int bottomPadding = 0;
    int cellWidth = 0;
    int cellHeight = 0;
    int cellPadding = 0;
    int thumbWidth = 0;
    int thumbHeight = 0;
    int horizontalGap = 0;
    int verticalGap = 0;
    // The texts of "hAlign" and "vAlign" as the sheet has them.
    QString horizontalAlign;
    QString verticalAlign;
    int labelHeight = 0;
};

} // namespace rillex::ui
