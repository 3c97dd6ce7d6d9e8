#pragma once

#include "charts/animation/animation_manager.h"
#include "charts/animation/choreography.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

// What the chart's animation allows an item; all 0 where no manager asks.
struct Pace {
    double seconds = 0;
    double delay = 0;
    Ease ease {};
};

// Who moves an item in.
enum class Lead {
    Item,             // by its moves; the manager brings its texts and its legend entry
    ItemAlone,        // by its moves, without a manager
    Manager,          // as the animation says
    ManagerOnDrawing, // the same, but only its drawing
};

// An item whose entrance is a list of moves. It reports once, when these and all that its manager plays are over.
template <std::derived_from<BaseSeriesItem> Item>
class Choreographed : public Item {
public:
    void hideItem() override
    {
        Item::hideItem();
        this->setAnimationManager(nullptr);
        _lead = lead();
        _isMoving = true;
        _choreography.hide(isManaged() ? Moves() : moves({}));
        if (_lead == Lead::ItemAlone)
            return this->hideItemComplete();
        AnimationManager::hide(*this,
            { .inside = _lead == Lead::Item,
                .chartGraphic = _lead == Lead::ManagerOnDrawing,
                .stopCalloutAnimation = true,
                .externalLegendCountAnimation = countsLegend() });
    }

    void playAnimation() override
    {
        Item::playAnimation();
        if (ItemAnimation* manager = this->animationManager())
            manager->playAnimation();
        else
            playItemAnimation(0, {});
    }

    void playItemAnimation(double seconds, const TweenParameters& given) override
    {
        _choreography.play(*this, [&] { return moves({ seconds, given.delay, given.ease }); }, { this, &Choreographed::movesEnded });
    }

    void animationComplete() override
    {
        if (const ItemAnimation* manager = this->animationManager(); manager && !manager->allAnimationProgressCompleted())
            return;
        if (!_isMoving)
            Item::animationComplete();
        else if (isManaged())
            movesEnded();
    }

    void settleEntrance() override
    {
        Item::settleEntrance();
        _choreography.settle(*this);
    }

    void removeAllItems() override
    {
        _choreography.cancel();
        Item::removeAllItems();
    }

protected:
    virtual Lead lead() const { return Lead::Item; }
    virtual Moves moves(const Pace&) { return {}; } // asked at rest: once for hiding, without a manager, and once for playing
    virtual bool countsLegend() const { return false; } // in a move of its own, instead of the manager

private:
    bool isManaged() const { return _lead == Lead::Manager || _lead == Lead::ManagerOnDrawing; }

    void movesEnded()
    {
        _isMoving = false;
        if constexpr (requires { this->itemAnimationComplete(); })
            this->itemAnimationComplete(); // a slice shows its callout first
        else
            animationComplete();
    }

    Choreography _choreography;
    Lead _lead = Lead::Item;
    bool _isMoving = false;
};

} // namespace rillex::charts
