#pragma once

#include "custom/model/vo/vo_component_style.h"

namespace rillex::gantt {

// How a chart looks. Its controller makes one from the slide's theme.
struct VOGanttStyle {
    VOGanttStyle();
    static custom::VOComponentStyle centredFont(const QString& family, int designSize, quint32 color);

    quint32 bgColor = 0xffffcc;
    quint32 headerBGColor = 0xccffff;
    quint32 headerBorderColor = 0x6633cc;
    quint32 gridBorderColor = 0x6633cc; // the frame
    quint32 borderColor = 0x6633cc; // all lines within it
    quint32 colorGanttItem = 0xbb0000;
    quint32 colorCompletePercentage = 0x009933;
    quint32 colorMileStoneDivider = 0x00cb58;
    quint32 colorPredecessor = 0xff00ff;
    custom::VOComponentStyle voTaskFontStyle; // for text on a bar
    custom::VOComponentStyle voHeaderFontStyle; // also of the tasks' names, which stand on the ground
    custom::VOComponentStyle voSubHeaderFontStyle;
};

} // namespace rillex::gantt
