#pragma once

#include "custom/model/editor_constants.h"
#include "grid/model/grid_constants.h"

namespace rillex::table {

// The colours and fonts that a table's theme paints with. On a slide they come from the slide's theme.
struct VOGridStyle {
    quint32 bgColor = 0xFCFCFC; // of bands, and of the ground of the data editors
    quint32 highlightColor = 0xFFFFFF;
    quint32 fontColorHighlight = 0x6A6A6A;
    quint32 fontColorNormal = 0x6A6A6A;
    QString fontFamilyHighlight = custom::EditorConstants::fontFamilyApp().regular;
    QString fontFamilyNormal = custom::EditorConstants::fontFamilyApp().regular;
    double usualFontSize = grid::GridConstants::DEFAULT_CELL_FONT_SIZE; // of the cells whose size nobody has changed
    double smallestFontSize = 12; // to which these shrink

    bool operator==(const VOGridStyle&) const = default;
};

} // namespace rillex::table
