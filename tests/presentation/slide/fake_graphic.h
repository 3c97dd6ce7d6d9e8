/*
 * Supplies a graphic whose loading time, failure and animation steps are set by attributes of its
 * node, so that tests can drive a slide without a real engine. draw() reads the node and reports
 * Complete, at once or later; moveTo() starts a motion of one second, and arrived() sends the
 * events that follow from the step reached. The public fields record what the slide did with it.
 */
#pragma once

#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_element.h"
#include "runtime/asset/class_registry.h"
#include "runtime/time/timer.h"

namespace rillex::presentation {

// The view of a graphic as the engines have them. Its node says how long it loads ("loads", in milliseconds; "throws" fails)
// and how many "steps" follow its entrance. The entrance and each step take a second.
class FakeGraphic : public custom::CustomSprite, public ElementView, public AnimatedView, public SteppedView, public MoodView {
public:
    // Has to run before a slide builds an element whose class is given as test.FakeGraphic,
    // because the class is created by that name.
    static void declare() { registerClass<FakeGraphic>(u"test.FakeGraphic"_s); }

    int step = 0;
    int plays = 0;
    double speed = 0;
    bool hasMood = false;
    QSizeF sizeWhenDrawn;

    void draw(const Xml& node) override
    {
        if (node.flag(u"throws"_s))
            throw Error(u"it is broken"_s);
        // Taken at this moment because the box a slide gives before drawing is what the tests ask
        // about, not a later size.
        sizeWhenDrawn = { width(), height() };
        _steps = node.integer(u"steps"_s);
        _isFirst = node.flag(u"isFirst"_s);
        const Callback<> report(this, [this] { dispatch(Event::Complete, Bubbles::Yes); });
        // Without the attribute the report goes out before draw() returns, so a listener must be
        // in place by then.
        node.hasAttribute(u"loads"_s) ? callLater(node.number(u"loads"_s), report) : report();
    }

    bool isFirstElementToAnimate() const override { return _isFirst; }
    void setAnimateFromLast(bool fromLast) override { _fromLast = fromLast; }
    void setAnimationSpeed(double factor) override { speed = factor; }
    void playAnimation(bool) override
    {
        ++plays;
        // Coming from the following slide, the graphic starts at its last step.
        moveTo(_fromLast ? _steps : 0);
    }
    void stopAnimation() override { _motion.stop(); }

    bool isAnimationCompleted() const override { return step == _steps && !_motion.isRunning(); }
    bool isSequenceAnimationCompleted() const override { return !_motion.isRunning(); }
    bool isBackwardAnimation() const override { return step > 0; }
    // The range is not checked here or in the next method; a caller asks isAnimationCompleted() or
    // isBackwardAnimation() first.
    void gotoAnimateNext() override { moveTo(step + 1); }
    void gotoAnimatePrevious() override { moveTo(step - 1); }

    void applyMood(DocMoods&) override
    {
        hasMood = true;
        dispatch(DocMoods::MoodsChanged, Bubbles::Yes);
    }
    void removeMoods() override { hasMood = false; }

private:
    void moveTo(int next)
    {
        // The step changes at the start of the motion, so completion also needs the timer to have
        // stopped.
        step = next;
        _motion.start(1000, { this, &FakeGraphic::arrived });
    }

    void arrived()
    {
        using namespace SlideElementEventConstants;
        // With two steps, step 0 sends intro and sequence, step 1 sequence, step 2 sequence and
        // all. Without steps the entrance is the last one too: it sends sequence and all, but no
        // intro.
        const bool isLast = step == _steps;
        if (step == 0 && !isLast)
            dispatch(EVENT_INTRO_ANIMATION_COMPLETE, Bubbles::Yes);
        dispatch(EVENT_ANIMATION_SEQUENCE_COMPLETE, Bubbles::Yes);
        if (isLast)
            dispatch(EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes);
    }

    int _steps = 0;
    bool _fromLast = false;
    bool _isFirst = false;
    Timer _motion;
};

} // namespace rillex::presentation
