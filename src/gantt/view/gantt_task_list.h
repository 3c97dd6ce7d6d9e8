#pragma once

#include "gantt/view/chart_content.h"
#include "gantt/view/items_in_view.h"

namespace rillex::gantt {

// A cell of the left column. A long text wraps, and gets smaller until it fits; what still has no room ends with an ellipsis.
class GanttTaskListItem : public custom::CustomSprite {
public:
    GanttTaskListItem(const QString& text, const custom::VOComponentStyle& font, QSize size);
};

// The corner above the names.
class TaskHeaderGantt : public custom::CustomSprite {
public:
    void draw(const VOGanttStyle& style, int width);
};

// The names of the tasks, level with their bars. The chart scrolls it along with them.
class GanttTaskList : public ContentScroller {
public:
    GanttTaskList();

    int fittingWidth(QStringList texts, const VOGanttStyle& style) const; // in one line each, but for very long ones
};

} // namespace rillex::gantt
