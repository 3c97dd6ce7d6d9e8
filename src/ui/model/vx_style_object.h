#pragma once

#include <QtGlobal>

namespace rillex::ui {

// The colours of a round check mark in one of its states.
struct VXStyleObject {
    double overlayAlpha = 1;
    quint32 iconColor = 0;
    quint32 fillColor = 0;
    quint32 overlayColor = 0;
    quint32 borderColor = 0;
    double iconAlpha = 1;
    double alpha = 1;
};

// A colour to fill with.
struct FillStyle {
    quint32 color = 0;
    double alpha = 1;
};

// The background of a list's row, and the line between two rows.
struct ListRowStyle : FillStyle {
    quint32 dividerColor = 0;
    double dividerAlpha = 1;
};

} // namespace rillex::ui
