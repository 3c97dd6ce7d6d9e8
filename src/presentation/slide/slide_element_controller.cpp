/*
 * Binds a controller to its host and holds init() back until the host sends Event::Complete; the
 * wait ends before init() runs, so a later Complete does not start it again.
 */
#include "presentation/slide/slide_element_controller.h"

#include "presentation/slide/slide_element.h"

namespace rillex::presentation {

SlideElement* SlideElementController::slideElement() const
{
    return _slideElement.get();
}

void SlideElementController::setSlideElement(SlideElement* host)
{
    // Comes before the assignment, while _slideElement still names the host that has the old
    // listener.
    stopWaiting();
    _slideElement = host;
    if (host)
        host->addEventListener(Event::Complete, { this, &SlideElementController::elementCompleted });
}

Slide* SlideElementController::owner() const
{
    return _slideElement ? _slideElement->owner() : nullptr;
}

void SlideElementController::stopWaiting()
{
    if (_slideElement)
        _slideElement->removeEventListener(Event::Complete, { this, &SlideElementController::elementCompleted });
}

void SlideElementController::elementCompleted()
{
    stopWaiting();
    init();
}

} // namespace rillex::presentation
