#pragma once

#include "custom/model/editor_style_model.h"

namespace rillex::custom {

// The looks of the callouts that highlight parts of a table or a gantt chart while slides play.
struct VOCalloutSlideshow {
    quint32 colorBG = 0x394551;
    VOComponentStyle voFontValues = EditorStyleModel::instance().style(EditorStyle::voSlideshowCalloutValues);
    VOComponentStyle voFontHeader = EditorStyleModel::instance().style(EditorStyle::voSlideshowCalloutHeader);
    VOComponentStyle voFontSubHeader = EditorStyleModel::instance().style(EditorStyle::voSlideshowCalloutSubHeader);
};

} // namespace rillex::custom
