#pragma once

#include "charts/animation/animation_manager.h"
#include "charts/parts/base_simple_callout.h"
#include "charts/types/picture/entrance_clock.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

// For an item that shows its row's name by itself. It is still to be added and initiated.
Ref<TextFieldSprite> makeRowLabel(VOChartData& data, int row);

// An item of any family that has an entrance of its own. A type says how it looks at the clock's time, showEntrance(), and draws
// through the same function at rest. The item reports once, when that entrance and the manager's are over.
template <std::derived_from<BaseSeriesItem> Family>
class PictureItem : public Family {
public:
    void hideItem() override
    {
        BaseSeriesItem::hideItem();
        if (auto* callout = as<BaseSimpleCallout>(this->chartCallout()))
            callout->hideAnimation(0);
        if (this->_voData)
            prepareEntrance();
        this->hideItemComplete();
    }

    void playAnimation() override
    {
        if (const Ref<ItemAnimation> manager = this->_animationManager)
            manager->playAnimation();
    }

    void playItemAnimation(double seconds, const TweenParameters& parameters) override
    {
        _clock.delay = parameters.delay;
        _clock.duration = seconds;
        _clock.ease = parameters.ease;
        runClock();
    }

    void animationComplete() override
    {
        if (_clock.isOver() && (!this->_animationManager || this->_animationManager->allAnimationProgressCompleted()))
            BaseSeriesItem::animationComplete();
    }

    void settleEntrance() override
    {
        BaseSeriesItem::settleEntrance();
        if (_clock.isOver())
            return;
        _clock.settle();
        showEntrance();
    }

    void removeAllItems() override
    {
        _clock = {};
        Family::removeAllItems();
    }

protected:
    virtual void prepareEntrance() { prepareOwnEntrance(); }
    virtual void showEntrance() = 0;
    virtual double entranceLength() const { return _clock.delay + _clock.duration; }

    AnimationManager& prepareOwnEntrance()
    {
        rewindClock();
        return AnimationManager::prepare(*this, { .inside = true });
    }
    void rewindClock()
    {
        _clock.rewind();
        showEntrance();
    }
    void runClock() { _clock.run(entranceLength(), { this, &PictureItem::showEntrance }, { this, &PictureItem::animationComplete }); }

    // For parts that are drawn later
    Callback<> drawnReport()
    {
        return { this, [this] {
                    if (!this->drawsLater())
                        this->drawCompleted();
                } };
    }

    EntranceClock _clock;
};

} // namespace rillex::charts
