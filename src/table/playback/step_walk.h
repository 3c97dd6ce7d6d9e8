#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/value.h"
#include "table/playback/callout_box.h"

namespace rillex::table {

// Takes an audience through the steps of a view, with a callout for each: by hand or by itself, forward or backward. Step -1 is
// the plain view, where a forward walk begins and a backward one stays. The view sends "animationSequenceComplete" after each
// step and "allAnimationComplete" past the last one. A step that is asked for during another one takes over from it.
class StepWalk : public Object {
public:
    bool boolAnimation = false; // without it nothing takes time but the waits
    bool animateFromLast = false;
    int animationSpeed = 0; // above 0, it divides the durations

    int animationCount() const { return _count; }
    bool isAnimationPlaying() const { return _isPlaying; }
    bool isAnimationCompleted() const { return _isCompleted; }
    bool isSequenceAnimationCompleted() const { return _isStepCompleted; }
    bool isBackwardAnimation() const { return _count > 0 && _index > -1; } // there is a step to go back

    void playAnimation(bool autoPlay);
    void gotoAnimateNext();
    void gotoAnimatePrevious();
    Value highlightData() const; // "autoPlay", "index" and "boolAnimateFromLast"
    void gotoHighlight(const Value& place);
    void endAutoPlay(); // it goes on by hand

    enum class Reset { No, Yes };
    void stopAnimation(Reset reset = Reset::Yes, bool completed = true);

    void setCalloutStyle(const custom::VOCalloutSlideshow& style);
    CalloutBox* callout() const { return _callout.get(); } // null before the first walk with steps
    void removeCallout();

protected:
    explicit StepWalk(Sprite& view); // it owns the walk

    virtual int prepare() = 0; // takes the steps as they are now, and answers how many there are
    virtual Ref<CalloutBox> createCallout() = 0;
    // Fills and places the callout, which is hidden and empty, and reports when that may fade in. Also called for step -1.
    virtual void showStep(int index, const Callback<>& shown) = 0;

    // For walks that move the view
    virtual void leaveStep(const Callback<>& left) { left(); } // after the callout has faded out
    virtual void stopMoving() {} // where it is, without a report
    virtual void comeToRest() {} // as it was before the walk

    double duration(double seconds) const;

private:
    bool setUp();
    bool hasStep() const { return _count > 0 && _index < _count; }
    void advance(double delay = 0);
    void playStep(double delay = 0);
    void calloutHidden();
    void stepLeft();
    void stepShown();
    void endStep();
    void endWalk();
    void tell(const QString& type);

    Weak<Sprite> _view;
    Weak<CalloutBox> _callout;
    custom::VOCalloutSlideshow _calloutStyle;
    int _index = -1;
    int _count = 0;
    int _orders = 0; // counts steps and stops: a listener may have given one
    bool _autoPlay = false;
    bool _isPlaying = false;
    bool _isCompleted = true;
    bool _isStepCompleted = true;
};

} // namespace rillex::table
