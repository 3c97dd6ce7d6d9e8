/*
 * Lets a host show and play another slide inside itself, by turning each request of the
 * LinkedSlide interface into calls on the one slide it holds. A host draws the slide at its size,
 * plays it, and then walks its stepping graphic: graphic() tells which steps are possible,
 * stepGraphic and jumpGraphic take them. These graphic calls go through steps(), so on a slide
 * without a stepped view they do nothing and graphic() is empty.
 */
#include "presentation/slide/slide_link.h"

#include "presentation/model/document_constants.h"
#include "presentation/slide/element_view.h"
#include "presentation/slide/slide.h"

namespace rillex::presentation {

SlideLink::SlideLink(Slide* slide) : _slide(slide) {}

SlideLink::~SlideLink() = default;

Sprite* SlideLink::view() const
{
    return _slide;
}

bool SlideLink::isDrawn() const
{
    return _slide->isDrawn();
}

void SlideLink::draw(QSizeF size)
{
    _slide->setWidth(size.width());
    _slide->setHeight(size.height());
    _slide->draw();
}

void SlideLink::play(const Playing& how)
{
    _slide->applyTheme();
    _slide->hidePrompts();
    _slide->setAnimationSpeed(how.speed);
    // Abandons a run still under way and clears its animating flag; with the flag set, resetText
    // would return without starting anything.
    _slide->resetAnimationFlags();
    _slide->resetText(true, how.autoPlay, how.animated, how.fromBehind);
}

bool SlideLink::isAutoPlaying() const
{
    return _slide->isAutoPlaying();
}

void SlideLink::unhideAllElements()
{
    _slide->unhideAllElements();
}

void SlideLink::layGround()
{
    const Xml own = _slide->data().child(Constants::STR_NODE_BACKGROUND);
    // A slide with a colour or style index of its own keeps it. One with neither gets a white
    // sheet over its current width and height, so the size must be set before.
    if (!own.attribute(Constants::STR_ATTRIBUTE_BG_COLOR).isEmpty() || !own.attribute(Constants::STR_ATTRIBUTE_BG_STYLE_INDEX).isEmpty())
        return;
    _slide->graphics().redraw([this](Graphics& graphics) {
        graphics.beginFill(0xffffff);
        graphics.drawRect(0, 0, _slide->width(), _slide->height());
        graphics.endFill();
    });
}

void SlideLink::removeGround()
{
    _slide->graphics().clear();
}

SteppedView* SlideLink::steps() const
{
    const SlideElement* host = _slide->steppingElement();
    return host ? host->elementAs<SteppedView>() : nullptr;
}

SlideLink::Graphic SlideLink::graphic() const
{
    const SteppedView* view = steps();
    if (!view)
        return {};
    // steps() found a view, so steppingElement() is not null here.
    return { .isChart = _slide->steppingElement()->data().name() == u"chartData",
        .hasSteps = view->hasSequenceAnimation(),
        .canStepForward = view->hasSequenceAnimation() && !view->isAnimationCompleted(),
        .canStepBack = view->isBackwardAnimation(),
        .highlightData = view->isBackwardAnimation() ? view->highlightData() : Value() }; // before its first step there is nowhere to jump to
}

void SlideLink::enterGraphicFromBehind()
{
    if (SteppedView* view = steps())
        view->setIsBackwardAnimation(true);
}

void SlideLink::stepGraphic(int direction)
{
    if (SteppedView* view = steps())
        direction > 0 ? view->gotoAnimateNext() : view->gotoAnimatePrevious();
}

// A chart jumps when its next step has ended; a diagram jumps at once.
void SlideLink::jumpGraphic(const Value& highlightData)
{
    if (SteppedView* view = steps()) {
        view->gotoHighlight(highlightData);
        if (view->isSequenceAnimationCompleted())
            view->gotoAnimateNext();
    }
}

} // namespace rillex::presentation
