/*
 * Lets a slide's element be played by a StepWalk: calls to the two presentation interfaces go
 * straight to the walk that a derived class returns from walk(). No playing state is kept here, so
 * answers and settings are those of the walk at that moment, and walk() has to be ready before the
 * first call.
 */
#pragma once

#include "presentation/slide/element_view.h"
#include "table/playback/step_walk.h"

namespace rillex::table {

// The view of a slide's element whose playing is a StepWalk.
class WalkedView : public presentation::AnimatedView, public presentation::SteppedView {
public:
    virtual StepWalk& walk() const = 0;

    void playAnimation(bool autoPlay = false) override { walk().playAnimation(autoPlay); }
    void stopAnimation() override { walk().stopAnimation(); }
    void setBoolAnimation(bool animated) override { walk().boolAnimation = animated; }
    void setAnimateFromLast(bool fromLast) override { walk().animateFromLast = fromLast; }
    // The walk counts its speed in whole numbers and divides by at least 1, so a factor of 0.5
    // does not slow it down.
    void setAnimationSpeed(double factor) override { walk().animationSpeed = toInteger(factor); }
    bool isAnimationPlaying() const override { return walk().isAnimationPlaying(); }
    int animationCount() const { return walk().animationCount(); }

    bool isAnimationCompleted() const override { return walk().isAnimationCompleted(); }
    bool isSequenceAnimationCompleted() const override { return walk().isSequenceAnimationCompleted(); }
    bool isBackwardAnimation() const override { return walk().isBackwardAnimation(); }
    void gotoAnimateNext() override { walk().gotoAnimateNext(); }
    void gotoAnimatePrevious() override { walk().gotoAnimatePrevious(); }
    Value highlightData() const override { return walk().highlightData(); }
    void gotoHighlight(const Value& place) override { walk().gotoHighlight(place); }
};

} // namespace rillex::table
