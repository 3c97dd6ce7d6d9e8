#pragma once

#include "gantt/view/chart_content.h"
#include "gantt/view/items_in_view.h"
#include "gantt/view/predecessor_item.h"
#include "gantt/view/slider_gantt_item.h"

namespace rillex::gantt {

// The bars of the tasks, above them the connectors, and on top a dashed line at the end of each milestone.
class SliderGanttContainer : public ChartContent {
public:
    SliderGanttContainer();

    bool editInline() const { return childrenAcceptPointer(); }
    void setEditInline(bool editInline);

    QRect boxOf(int row) const; // as wide as its bar and as high as its row; without dates it has no width
    SliderGanttItem* getGanttInstance(int row) const { return _bars.items().value(row); } // null while it is out of view
    PredecessorItem* getConnector(int row) const { return _connectors.items().value(row); }

private:
    void forgetItems() override;
    void fillWindow() override;
    void showBars();
    void showConnectors();
    void drawMarkers();
    void pressed(Event& event);

    ItemsInView<SliderGanttItem> _bars { addChild(make<custom::CustomSprite>(custom::Input::Off, custom::Input::On)) };
    ItemsInView<PredecessorItem> _connectors { addChild(make<custom::CustomSprite>()) };
    const Ref<Sprite> _markers = addChild(make<custom::CustomSprite>());
};

} // namespace rillex::gantt
