#pragma once

#include "runtime/display/sprite.h"

namespace rillex::charts {

// A slide as a chart sees it: the one that it stands on, or one that a caption links. ChartModel::fnGetSlideById answers with these.
class LinkedSlide : public Object {
public:
    // Its width() and height() are the slide's own. On it come Event::Complete after draw(), EVENT_SLIDE_ANIMATION_COMPLETED after
    // play(), and the events with which its graphic ends a step.
    virtual Sprite* view() const = 0;
    // What else bubbles from its elements, and is meant for their own slide alone.
    inline static const QStringList otherReports { u"complete"_s, u"introAnimationComplete"_s, u"animationOneAtTimeComplete"_s,
        u"nextSlideElementAnimationTriggered"_s };
    virtual bool isDrawn() const = 0;
    virtual void draw(QSizeF size) = 0;

    struct Playing {
        bool autoPlay = false;
        bool animated = true;
        bool fromBehind = false;
        double speed = 1;
    };
    virtual void play(const Playing& how) = 0; // from the start of its order
    virtual bool isAutoPlaying() const = 0;
    virtual void unhideAllElements() = 0;
    // While it is borrowed: white, as on a screen, where it has no ground of its own
    virtual void layGround() {}
    virtual void removeGround() {}

    // Its graphic. Without one, or with one that has no steps, all of this is false.
    struct Graphic {
        bool isChart = false;
        bool hasSteps = false;
        bool canStepForward = false;
        bool canStepBack = false;
        Value highlightData {}; // where it stands
    };
    virtual Graphic graphic() const = 0;
    virtual void enterGraphicFromBehind() = 0; // it has steps to go back
    virtual void stepGraphic(int direction) = 0;
    virtual void jumpGraphic(const Value& highlightData) = 0;
};

} // namespace rillex::charts
