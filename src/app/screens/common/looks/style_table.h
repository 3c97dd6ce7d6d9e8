#pragma once

#include "custom/model/vo/vo_component_style.h"

namespace rillex::app {

enum class Face { Regular, Medium, Bold, Italic };

// A named look, as a row of a table. Colours are names of the application's palette: one for all states, or one for each in
// the order of ControlState, where "-" keeps the standard. So does everything that a row leaves out.
//
//     { .face = Face::Bold, .size = 18, .text = u"grey701 grey701 grey701 white grey701", .border = u"grey301" }
struct StyleRow {
    Face face = Face::Regular;
    int size = 0; // before scaling; 0: the standard size, which is the same at every scale
    const char16_t* alignment = u"left";
    const char16_t* text = u"";
    const char16_t* background = u"";
    const char16_t* border = u"";
    const char16_t* extraColor = u"";
    const char16_t* extraColors = u""; // as many as there are
    bool bold = false; // beyond the face
};

custom::VOComponentStyle styleOf(const StyleRow& row);

} // namespace rillex::app
