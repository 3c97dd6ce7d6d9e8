#pragma once

#include "charts/model/vo/vo_chart_data.h"
#include "charts/utils/charts_util.h"
#include "charts/view/controls/custom_sprite.h"
#include "runtime/time/timer.h"

namespace rillex::charts {

class BaseSeriesItem;

// What a highlight or an analytic line says, for one showing: a TextCallout or a SlideCallout.
//
// Add it, set its content, call updateProperties(): that builds and places it, unseen, and tells EVENT_CALLOUT_DRAW_COMPLETE inside
// the call. Its entrance and exit end with EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE and EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE.
class TavroChartCallout : public CustomSprite {
public:
    double animationDuration = 0; // seconds: the unit of its movements
    int movementDirection = 1;    // of the step that shows it

    void updateProperties(VOChartData* data, BaseSeriesItem* item = nullptr);
    void showAnimation();
    void hideAnimation();
    bool isPlaying() const { return _isPlaying; }
    void removeAllItems() override;

protected:
    virtual void build(BaseSeriesItem* item) = 0;
    virtual void enter() = 0; // ends with showAnimationCompleted()
    virtual void leave() = 0; // ends with hideAnimationCompleted()
    void showAnimationCompleted();
    void hideAnimationCompleted();

    Ref<VOChartData> _voData;
    bool _isPlaying = false;

private:
    Timer _reportDelay;
};

} // namespace rillex::charts
