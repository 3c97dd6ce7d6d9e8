#pragma once

namespace rillex::custom {

// How a picture fills its box; documents store these numbers. A missing one counts as 0.
struct EditorXMLConstants {
    static constexpr int valueImageScaleFitToScreen = 0; // the whole picture, in the middle
    static constexpr int valueImageScaleActual = 1;      // at its own size, in the middle
    static constexpr int valueImageScaleStretch = 2;     // out of shape
    static constexpr int valueImageScaleFitToWidth = 3;
    static constexpr int valueImageScaleFitToHeight = 4;
    static constexpr int valueImageRepeatFill = 5;
    static constexpr int valueImageScaleFillScreen = 6; // covers the box
};

} // namespace rillex::custom
