#pragma once

#include "gantt/view/chart_content.h"
#include "gantt/view/items_in_view.h"
#include "runtime/display/shape.h"
#include "runtime/display/text_field.h"

namespace rillex::gantt {

// The timeline's two rows: its groups, and below them their columns.
class HeaderGantt : public ChartContent {
private:
    void forgetItems() override;
    void fillWindow() override;
    void fillRow(ItemsInView<TextField>& labels, const QList<VOGanttTable>& cells, int top, const custom::VOComponentStyle& font);

    ItemsInView<TextField> _columnLabels { addChild(make<Sprite>()) };
    ItemsInView<TextField> _groupLabels { addChild(make<Sprite>()) };
    const Ref<Shape> _lines = addChild(make<Shape>());
    const int _half = GanttConstants::intHeaderH / 2;
};

// The strip above the bars, which the chart scrolls along with them.
class GanttRowHeader : public ContentScroller {
public:
    GanttRowHeader();
};

} // namespace rillex::gantt
