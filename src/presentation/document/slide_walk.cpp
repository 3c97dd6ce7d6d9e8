/*
 * Runs a step for one slide after another, in a loop that stops while a step waits for an event
 * and is taken up again by that event. The first stop stays in the list until its visit is over.
 */
#include "presentation/document/slide_walk.h"

#include "presentation/document/app_controller.h"
#include "presentation/document/slide_nodes.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "runtime/object/attempt.h"

namespace rillex::presentation {

SlideWalk::SlideWalk(const Step& step, const Callback<>& done) : _step(step), _done(done) {}

SlideWalk::~SlideWalk() = default;

void SlideWalk::start()
{
    const auto add = [this](const XmlList& slides, const QList<Ref<Slide>>& views) {
        // Slides and views are paired once, at the start; later changes to the document don't
        // alter the route. A slide with no view gets null.
        for (qsizetype position = 0; position < slides.size(); ++position)
            _stops.append({ slides[position], views.value(position) });
    };
    if (const AppController* controller = JQModel::instance().main().appController()) {
        add(SlideNodes::slides(controller->documentXML()), controller->model().slides());
        add(SlideNodes::highlightSlides(controller->documentXML()), controller->model().highlightSlides());
    }
    proceed();
}

void SlideWalk::waitFor(EventDispatcher& object, const QString& type)
{
    _awaited = &object;
    object.addEventListener(type, { this, &SlideWalk::resume });
    object.addEventListener(Event::Removed, { this, &SlideWalk::somethingRemoved });
}

void SlideWalk::proceed()
{
    const Weak<SlideWalk> wanted = this;
    while (!_stops.isEmpty()) {
        {
            // The step may let go of the walk. This reference keeps it alive until the flag is
            // reset, and the weak one then tells whether to go on.
            const Ref<SlideWalk> alive = this;
            _isInStep = true;
            attempt(u"a walk over the slides"_s, [this] { _step(*this, _stops.first().slide, _stops.first().view); });
            _isInStep = false;
        }
        if (!wanted || _awaited)
            return;
        _stops.removeFirst();
    }
    _done();
}

void SlideWalk::resume()
{
    // Clearing the member first leaves the walk free to wait anew, while the exchanged reference
    // holds the object until its listeners are gone.
    std::exchange(_awaited, nullptr)->removeEventListenersOf(this);
    if (_isInStep)
        return; // the loop goes on by itself
    _stops.removeFirst();
    proceed();
}

void SlideWalk::somethingRemoved(Event& event)
{
    // Removal of some other object, such as a child, may be heard here too and must not end the
    // wait.
    if (event.target() == _awaited.get())
        resume();
}

} // namespace rillex::presentation
