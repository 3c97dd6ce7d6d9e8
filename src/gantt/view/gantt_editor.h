#pragma once

#include "gantt/view/slider_gantt_container.h"

namespace rillex::gantt {

// The grid and the bars on it, which people scroll by the wheel and by bars that show under the pointer.
class GanttEditor : public ContentScroller {
public:
    GanttEditor();

    SliderGanttContainer& bars() const { return *_bars; }
    std::optional<QRect> getGanttItemDimensions(int row) const; // in the scrolled content; none without a bar
    void scrollToSelectedIndex(int row); // no further than it takes; of a long bar, the end shows

private:
    void createChildren() override;

    Ref<SliderGanttContainer> _bars;
};

} // namespace rillex::gantt
