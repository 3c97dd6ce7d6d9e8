// How a slide starts and ends its runs, and switches between presenting and editing.
#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_run.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

using namespace Constants;

void Slide::resetText(bool start, bool autoPlay, bool animated, bool fromBehind, bool announceEnd)
{
    // A start during a running animation is ignored; whoever wants a restart calls
    // resetAnimationFlags first, as SlideLink::play does. Hiding, with start false, is let through
    // at any time.
    if (start && _isAnimating)
        return;
    // Must come before the flags are set, as it clears _isPlayingFromBehind.
    abandonRun();
    _highlightAnimationOn = animated;
    _isAutoPlaying = autoPlay;
    _isPlayingFromBehind = fromBehind;
    if (_spAnnotations)
        _spAnnotations->setVisible(false);
    if (start)
        _slideActivity = SlideActivity();
    const auto run = make<SlideRun>(*this, start ? SlideRun::Mode::Play : SlideRun::Mode::Hide);
    // The run must be the slide's before it starts: SlideRun::slide() answers null for any other,
    // and advance would then do nothing.
    _run = run;
    run->start(announceEnd ? SlideRun::Announce::Yes : SlideRun::Announce::No);
}

void Slide::abandonRun()
{
    _isAnimating = _isPlayingFromBehind = false;
    // The run is let go before the tweens stop. A fade passes the turn on when it is lost as well
    // as when it ends, and with _run already null such a call returns at the top of advance.
    if (!std::exchange(_run, nullptr))
        return;
    for (const Ref<SlideElement>& host : std::as_const(_elements))
        stopTweens(host, u"alpha"_s);
    if (_spTextBackground)
        stopTweens(_spTextBackground);
}

bool Slide::hasGraphicStarted() const
{
    return _run && _run->hasGraphicStarted();
}

void Slide::fadeOutElements()
{
    for (const Ref<SlideElement>& host : std::as_const(_elements))
        host->setAlpha(0);
    if (_spTextBackground)
        _spTextBackground->setAlpha(0);
}

void Slide::unhideAllElements()
{
    static const QSet<QString> stopped { STR_NODE_CHART, STR_NODE_MAP, STR_NODE_TABLE, STR_NODE_GANTT, STR_NODE_DIAGRAM, STR_NODE_ZAVADOV,
        STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK };
    // Comes first, so that no fade of the run is left to change the alphas set below.
    abandonRun();
    // Loops over a copy, so the list may change while elements stop.
    for (const Ref<SlideElement>& host : QList(_elements)) {
        host->setAlpha(1);
        if (stopped.contains(host->type()))
            host->stopAnimation();
        if (auto* box = host->elementAs<SpriteTextField>()) {
            box->stopAnimation();
            box->hideText(false);
        }
    }
    hidePrompts();
    if (_spTextBackground)
        _spTextBackground->setAlpha(1);
    if (!_spAnnotations)
        return;
    _spAnnotations->stopAnimations();
    // Done once the elements are opaque again and before the annotations show.
    refreshMagnifierSource();
    _spAnnotations->setVisible(true);
}

void Slide::playTextBGAnimation(double delay, bool animated)
{
    constexpr double seconds = 0.6;
    if (!_spTextBackground)
        return;
    // The title is looked up when the fade ends, not when it starts; without a title nothing is
    // reported. Unanimated, both duration and delay are 0.
    const Callback<> faded(this, [this] {
        if (SlideElement* title = getSlideElement(STR_NODE_TITLE_TEXT))
            title->dispatch(JQEventsConstants::EVENT_TEXT_BG_ANIMATION_COMPLETE, Bubbles::Yes);
    });
    tween(_spTextBackground, animated ? seconds : 0, { { u"alpha"_s, 1 } }, { .delay = animated ? delay : 0, .onComplete = faded });
}

void Slide::onFinishTweenMiddle(bool slideIn)
{
    if (slideIn) {
        const TweenOptions easeOut { .ease = ease::named(u"Expo.easeOut"_s) };
        // The slide takes 0.5 seconds and its texts 1 second to reach x 0, so the texts settle
        // after it.
        tween(this, 0.5, { { u"x"_s, 0 } }, easeOut);
        for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
            if (SlideElement* text = getSlideElement(kind))
                tween(text, 1, { { u"x"_s, 0 } }, easeOut);
        }
    }
    refreshMagnifierSource();
}

void Slide::setAnimationSpeed(double factor)
{
    // Kept for elements that come in later, which get it in SlideRun::animateElement. The stepping
    // graphic gets it now, so a change also reaches one that is already playing.
    _animationSpeed = factor;
    if (SlideElement* graphic = steppingElement())
        graphic->setAnimationSpeed(factor);
}

// --- The screen that shows it

static Sprite* screenOf(const Slide& slide)
{
    return slide.parent() ? slide.parent()->parent() : nullptr;
}

bool Slide::isInPresentationMode() const
{
    return dynamic_cast<PresentationView*>(screenOf(*this)) != nullptr;
}

bool Slide::isCurrentSlideInPresentationMode() const
{
    const auto* view = dynamic_cast<PresentationView*>(screenOf(*this));
    return view && view->isCurrentSlide(id());
}

PreviewScreen* Slide::presentingScreen() const
{
    auto* owningView = dynamic_cast<PresentationView*>(owner());
    return owningView && owningView->isTavroMode() ? owningView : dynamic_cast<PreviewScreen*>(screenOf(*this));
}

void Slide::dispatchAllAnimationCompleteEvent(bool autoPlay)
{
    // Cleared before anyone is told, so that a listener can start the slide again at once.
    _isAnimating = _isPlayingFromBehind = false;
    PreviewScreen* screen = presentingScreen();
    if (screen) {
        if (const SlideElement* graphic = steppingElement(); graphic && graphic->isFirstElementToAnimate())
            _textAnimationPlaying = false;
        screen->activateSlideInView(*this);
    }
    // With a screen and no auto-play, activateSlideInView is the only notice of the end; otherwise
    // the event goes out, in auto-play in addition to it.
    if (!screen || autoPlay)
        dispatch(JQEventsConstants::EVENT_SLIDE_ELEMENT_ANIMATION_SEQUENCE_OVER);
}

// --- Presenting and editing

void Slide::activate()
{
    setChildrenAcceptPointer(true);
    if (_spSlideContentBase) {
        // The base itself does not take the pointer, but its children do.
        _spSlideContentBase->setAcceptsPointer(false);
        _spSlideContentBase->setChildrenAcceptPointer(true);
    }
    activateAnnotations();
    if (SlideElement* graphic = steppingElement()) {
        // Outside the editor, endSlideShow closes what SlideRun::start opened with startSlideShow.
        if (JQModel::instance().main().editorView())
            graphic->activateSlide();
        else
            graphic->endSlideShow();
    }
    refreshMagnifierSource();
}

void Slide::deactivate()
{
    resetAnimationFlags();
    if (_spSlideContentBase)
        _spSlideContentBase->setChildrenAcceptPointer(false);
    if (_spAnnotations)
        _spAnnotations->deactivate();
}

void Slide::deactivateSlide()
{
    if (SlideElement* graphic = steppingElement())
        graphic->deactivateSlide();
    abandonRun();
}

void Slide::resetAnimationFlags()
{
    setChildrenAcceptPointer(false);
    abandonRun();
}

void Slide::activateAnnotations()
{
    if (_spAnnotations)
        _spAnnotations->activate();
}

} // namespace rillex::presentation
