#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

class Slide;

// Visits the slides of the host's document, then its highlight slides, one after another. A step may make it wait.
// It belongs to whoever starts it, and ends unheard when that one lets go of it.
class SlideWalk : public Object {
public:
    using Step = Callback<SlideWalk&, const Xml& /*slide*/, Slide* /*view, or null*/>;

    SlideWalk(const Step& step, const Callback<>& done);
    ~SlideWalk() override;

    void start(); // where no step waits, it ends inside the call
    // For a step, before it sets anything off: the walk goes on with the first such event, or when the object is removed.
    void waitFor(EventDispatcher& object, const QString& type);

private:
    struct Stop {
        Xml slide;
        Ref<Slide> view;
    };
    void proceed();
    void resume();
    void somethingRemoved(Event& event);

    Step _step;
    Callback<> _done;
    QList<Stop> _stops; // the one that is being visited and those after it
    Ref<EventDispatcher> _awaited;
    bool _isInStep = false;
};

} // namespace rillex::presentation
