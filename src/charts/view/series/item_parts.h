#pragma once

#include "charts/model/vo/vo_chart_data.h"
#include "charts/model/vo/vo_layout_frame_data.h"
#include "runtime/event/event_dispatcher.h"

// What an item knows of its two managers.
namespace rillex::charts {

inline const VOChartLayout& layoutOf(const VOChartData* data)
{
    static const VOChartLayout none;
    return data && data->voStyles ? data->voStyles->voLayout : none;
}

// Places an item's label, value and placeholder.
class ItemPlacement : public Object {
public:
    virtual void setVoChartData(VOChartData* data) = 0;
    virtual void setVoLayoutFrameData(const VOLayoutFrameData& frame) = 0;
    virtual void updateAlignment(const QRectF& shape) = 0; // in the item's coordinates
};

// One entrance of an item. It ends with the item's animationComplete().
class ItemAnimation : public EventDispatcher {
public:
    virtual void playAnimation() = 0;
    virtual bool allAnimationProgressCompleted() const = 0;
    virtual void settle() = 0; // puts everything in its place; an entrance under way ends a moment later
};

} // namespace rillex::charts
