/*
 * Puts a background track behind a column or bar and lets it grow before or beside the item's own
 * animation. The part grown so far is kept, so that the track can be redrawn at any moment, and a
 * join holds back the item's completion until the track is done. Derived classes only draw the
 * track for a given part, from 0 to 1, and may add a step after its growth.
 */
#pragma once

#include "charts/animation/tween_parameters.h"
#include "charts/families/bar/base_band_series_item.h"
#include "runtime/display/shape.h"
#include "runtime/object/join.h"

namespace rillex::charts {

// A column or a bar on a faint track as long as the whole range. The track has an entrance of its own, which the item waits for.
template <std::derived_from<BaseBandSeriesItem> Family>
class TrackedItem : public Family {
public:
    DisplayObject* chartBackground() const override { return _track; }
    void resetBg() override { growTrack(0); }

    void playBackgroundItemAnimation(double seconds, const TweenParameters& parameters) override
    {
        _trackEntrance.begin({ this, &TrackedItem::animationComplete });
        // Taken before the tween starts, because both ways for it to end, completing and being
        // lost, have to report to the join.
        const Callback<> ended = _trackEntrance.part();
        tweenSteps(_track, growing(), seconds, { this, &TrackedItem::growTrack },
            { .delay = parameters.delay, .ease = parameters.ease, .onComplete = { this, [this, ended] { trackGrown(ended); } }, .onLost = ended });
        _trackEntrance.close();
    }

    void animationComplete() override
    {
        // Reached from the item's own animation and from the join, so whichever ends last gets
        // through.
        if (!_trackEntrance.isWaiting())
            Family::animationComplete();
    }

    void settleEntrance() override
    {
        Family::settleEntrance();
        // Stopped first, or a running tween would go on to overwrite the full track.
        stopTweens(_track, growing());
        if (_grown != 1)
            growTrack(1);
    }

protected:
    static constexpr double trackAlpha = 0.1;

    virtual void drawTrack(Graphics& graphics, double part) const = 0; // from the base
    virtual void trackGrown(const Callback<>& ended) { ended(); }
    quint32 trackColor() const { return this->_voThemes->fontColorLegends; }

    void createChildren() override
    {
        Family::createChildren();
        // Index 0 puts the track behind the other children.
        this->addChildAt(_track, 0);
    }

    void drawBG() override
    {
        Family::drawBG();
        // Redraws at the current part, so a new layout during the entrance doesn't make the track
        // jump.
        growTrack(_grown);
    }

private:
    static QString growing() { return u"growth"_s; }

    void growTrack(double part)
    {
        // Stored even if nothing can be drawn yet, for drawBG to use later.
        _grown = part;
        _track->graphics().clear();
        if (part > 0 && this->_voThemes && this->isValidDrawArea())
            drawTrack(_track->graphics(), part);
    }

    Ref<Shape> _track = make<Shape>();
    double _grown = 1;
    Join _trackEntrance;
};

} // namespace rillex::charts
