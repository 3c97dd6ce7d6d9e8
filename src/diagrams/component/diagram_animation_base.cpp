/*
 * Plays a diagram's animation and leads its steps, highlights and events. playAnimation() notes
 * the wish to play, and resumePlayback() acts on it once the diagram is drawn: a background clip
 * may run first, then a new playback object is made from the present data and settings. Steps go
 * to that object, whose events are passed on to the diagram's own listeners. stopPlayback() drops
 * it again, so every use of it has to allow for null. Motions and linked slides are loaded ahead,
 * so that playing needn't wait for them.
 */
#include "diagrams/component/diagram_animation_base.h"

#include "diagrams/catalogue/animations.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/model/ui_event.h"
#include "diagrams/playback/diagram_all_at_once_animation.h"
#include "diagrams/playback/highlights.h"
#include "presentation/model/engine_host.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"

namespace rillex::diagrams {

DiagramAnimationBase::DiagramAnimationBase() = default;

DiagramAnimationBase::~DiagramAnimationBase() = default;

// --- Starting and stopping

void DiagramAnimationBase::playAnimation(bool autoPlay)
{
    boolAutoPlay = autoPlay;
    // Both flags are set even if the drawing isn't ready. resumePlayback() then returns without
    // effect, and a later call of it starts the playback.
    isStopAnimation = isDiagramAnimationPlaying = true;
    resumePlayback();
}

void DiagramAnimationBase::resumePlayback()
{
    if (!isDrawn() || !isDiagramAnimationPlaying)
        return;
    const Ref<DiagramAnimationBase> alive = this;
    // Drops an earlier playback with its pause and clip listener; otherwise two would move the
    // same elements.
    removeAnimationEvents();
    setEditable(false);
    startBackgroundSWFAnimation();
}

void DiagramAnimationBase::startBackgroundSWFAnimation()
{
    auto* movie = as<SWFLoader>(elements().value(backgroundKey));
    // Without a background clip, or when starting from the last state, there is no lead-in and the
    // diagram begins at once.
    if (!movie || animateFromLast)
        return startDiagramAnimation();

    const Xml frames = movie->data().child(u"swfmotion"_s).elements().value(0);
    const int diagramStart = movie->data().integer(u"diagramAnimationStart"_s);
    // Owns the listener below. startDiagramAnimation() drops it, so a further event from the clip
    // can't start the diagram twice.
    _start = make<Object>();
    movie->addEventListener(EVENT_START_DIAGRAM_ANIMATION, { _start.get(), [this](Event&) { startDiagramAnimation(); } });
    movie->setVisible(true);
    movie->diagramStartFrame(diagramStart);
    movie->endFrame(frames.integer(u"End"_s));
    // With a "start" of 1 and a "diagramAnimationStart" of 40, an animated clip runs from 1 and
    // the diagram is due at 40; without animation the clip is put at 40 directly. The listener is
    // added before this, as the event may come during the call.
    movie->startBackgrounSWF(boolAnimation ? frames.integer(u"start"_s) : diagramStart, boolAnimation ? Animated::Yes : Animated::No);
}

void DiagramAnimationBase::startDiagramAnimation()
{
    const auto placedElementOf = [diagram = Weak(this)](const Xml& item) {
        // The playback keeps this function and may outlive the diagram, so a weak reference is
        // tested at each call.
        Control* element = diagram ? diagram->elementOf(item) : nullptr;
        return element && element->hasPlace && element->data() == item ? element : nullptr; // two items may share an id
    };
    _start = nullptr;
    dgAnimation = make<DiagramAllAtOnceAnimation>(PlaybackSettings { .data = data(),
        .size = { width(), height() },
        .look = look(),
        .elementOf = placedElementOf,
        .uiDiagramLayout = layout(),
        .slideId = slideId,
        .currentView = presentation::JQModel::instance().main().getActiveView(),
        .assets = animationAssets(),
        .isAnimateElement = layoutSettings().isAnimateElement,
        .boolAutoPlay = boolAutoPlay,
        .boolAnimation = boolAnimation,
        .boolAnimateFromLast = animateFromLast });
    for (const QString& type : { EVENT_ANIMATION_FINISHED, EVENT_ALL_ANIMATION_COMPLETE, EVENT_INTRO_ANIMATION_COMPLETE,
             EVENT_BACKWARD_ANIMATION_COMPLETE, EVENT_ANIMATION_SEQUENCE_COMPLETE, EVENT_ANIMATION_ONE_AT_TIME_COMPLETE })
        dgAnimation->addEventListener(type, { this, &DiagramAnimationBase::playbackTold });
    // Listeners are added first, since a playback without animation could tell of its end while it
    // starts.
    dgAnimation->startDiagramAnimation();
}

void DiagramAnimationBase::playbackTold(Event& event)
{
    const QString& type = event.type();
    // The end of the animation stays with the diagram's own listeners. All other types bubble to
    // what surrounds it, the two for sequence and one-at-a-time steps as UIEvent.
    if (type == EVENT_ANIMATION_FINISHED)
        dispatch(type);
    else if (type == EVENT_ANIMATION_SEQUENCE_COMPLETE || type == EVENT_ANIMATION_ONE_AT_TIME_COMPLETE)
        dispatch<UIEvent>(type, Value(), Bubbles::Yes, Cancelable::Yes);
    else
        dispatch(type, Bubbles::Yes, Cancelable::Yes);

    // Plays the position that gotoHighlight() had to put aside. The playback is tested again
    // because a listener above may have dropped it, and the position is emptied before the jump,
    // so it is used once.
    if (type == EVENT_ANIMATION_SEQUENCE_COMPLETE && dgAnimation && !_savedPosition.isNone())
        dgAnimation->gotoHighlight(std::exchange(_savedPosition, {}));
}

void DiagramAnimationBase::removeAnimationEvents()
{
    _start = nullptr;
    _pause.stop();
    // The member is emptied first, and the local reference keeps the object until it has stopped.
    // Listeners go before the stopping, so nothing it tells on the way reaches this diagram.
    if (const Ref<DiagramAllAtOnceAnimation> dropped = std::exchange(dgAnimation, nullptr)) {
        dropped->removeEventListenersOf(this);
        dropped->stopMotionAnimator();
        dropped->removeHighlightSlide();
    }
}

bool DiagramAnimationBase::stopPlayback()
{
    removeAnimationEvents();
    isDiagramAnimationPlaying = false;
    // Tells whether there was a playback to stop. The flag is cleared with it, so a second call
    // gives false.
    return std::exchange(isStopAnimation, false);
}

// --- Steps

void DiagramAnimationBase::gotoAnimateNext()
{
    if (!isDrawn())
        return;
    // Set even without a playback object: if the drawing is there but nothing plays yet, the wish
    // is noted and the step itself is left out.
    isDiagramAnimationPlaying = true;
    const Ref<DiagramAllAtOnceAnimation> stepped = dgAnimation;
    if (!stepped)
        return;
    // With a delay of 2 the step waits 2000 milliseconds. A second request after 500 ends the
    // pause and steps at once, so the two together make one step.
    if (numDelayDuration <= 0 || _pause.isRunning()) { // whoever asks during the pause has the next step at once
        _pause.stop();
        return stepped->gotoAnimateNext();
    }
    // Other steps may bring it to its end meanwhile, and this one is not to begin it again; nor is it due once auto-play is off.
    const auto isAutoPlaying = [] { return presentation::JQModel::instance().isPreviewPlaying; };
    const bool wasCompleted = stepped->isAnimationCompleted();
    // The pause belongs to the playback it was started for, not to a later one. Three outcomes:
    // auto-play was on and is now off, so the sequence is reported complete without a step; it is
    // unchanged, so the step follows unless the playback has been completed meanwhile; it was
    // switched on during the pause, so nothing happens.
    _pause.start(numDelayDuration * 1000.0, { stepped.get(), [played = stepped.get(), isAutoPlaying, wasAutoPlaying = isAutoPlaying(), wasCompleted] {
                                                 if (wasAutoPlaying && !isAutoPlaying()) // a bubble around it still waits for auto-play
                                                     played->dispatch(EVENT_ANIMATION_SEQUENCE_COMPLETE);
                                                 else if (isAutoPlaying() == wasAutoPlaying && (wasCompleted || !played->isAnimationCompleted()))
                                                     played->gotoAnimateNext();
                                             } });
}

void DiagramAnimationBase::gotoAnimatePrevious()
{
    if (!isDrawn())
        return;
    isDiagramAnimationPlaying = true;
    // A step back isn't delayed, and it cancels a step forward that is still waiting.
    _pause.stop();
    if (dgAnimation)
        dgAnimation->gotoAnimatePrevious();
}

void DiagramAnimationBase::skipToSequence(int index)
{
    if (dgAnimation)
        dgAnimation->skipToSequence(index);
}

void DiagramAnimationBase::gotoHighlight(const Value& position)
{
    // A true answer implies that there is a playback. Before that the position is kept until the
    // sequence is complete, and a later one takes the place of an earlier one.
    if (isSequenceAnimationCompleted())
        dgAnimation->gotoHighlight(position);
    else
        _savedPosition = position;
}

// While nodes are still to come, a click is a step like any other.
bool DiagramAnimationBase::playHighlightAtPoint(QPointF point)
{
    if (!dgAnimation || dgAnimation->hasNodesLeft())
        return false;
    // With hit areas in the clip any running animation blocks the click. Otherwise just a
    // clickable highlight that is still playing does.
    const bool isBusy = isClickableHighlightSupported() ? dgAnimation->isAnimationPlaying() : dgAnimation->isClickableHighlightPlaying();
    const std::optional<int> index = isBusy ? std::nullopt : highlightAt(point);
    if (index)
        skipToSequence(*index);
    return index.has_value();
}

std::optional<int> DiagramAnimationBase::highlightAt(QPointF point) const
{
    if (isClickableHighlightSupported()) {
        for (const Xml& item : thoseWith(xmlMetadata().elements(), PROP_TYPE, STR_SWF)) {
            const auto* movie = as<SWFLoader>(elementOf(item));
            // The point is converted to the clip's own coordinates. A missing clip and a point
            // outside its hit areas both give -1, and the next clip is tried.
            if (const int index = movie && movie->mcObject() ? movie->getObjectSequence(mapTo(movie->mcObject(), point)) : -1; index >= 0)
                return index;
        }
        // Where the template has hit areas, the nodes' bounds are not tried as a substitute.
        return {};
    }
    for (int index = 0; index < nodeLength(); ++index) {
        // Highlights count from 0 and node names from 1: index 0 is tested against the bounds of
        // nodeName(1). Where nodes overlap, the lower index wins.
        if (isClickableHighlight(highlightOf(xmlMetadata(), index)) && getGroupSelectionBounds(nodeName(index + 1), Clickable::Yes).contains(point))
            return index;
    }
    return {};
}

// --- Where it stands

bool DiagramAnimationBase::isAnimationPlaying() const
{
    // Before the playback object exists the flag decides, so the lead-in of a background clip
    // already counts as playing.
    return isDrawn() && (dgAnimation ? dgAnimation->isAnimationPlaying() : isDiagramAnimationPlaying);
}

bool DiagramAnimationBase::isAnimationCompleted() const
{
    return dgAnimation && dgAnimation->isAnimationCompleted();
}

bool DiagramAnimationBase::isSequenceAnimationCompleted() const
{
    return dgAnimation && dgAnimation->isSequenceAnimationCompleted();
}

bool DiagramAnimationBase::isBackwardAnimation() const
{
    return dgAnimation && dgAnimation->isBackwardAnimation();
}

bool DiagramAnimationBase::hasSequenceAnimation() const
{
    if (!stepHighlightsOf(xmlMetadata()).isEmpty())
        return true;
    // With a single node, playing one at a time leaves no further step to take.
    return dgAnimation && (dgAnimation->isClickableHighlightPlaying() || (playsOneAtTime(xmlMetadata()) && dgAnimation->nodeLength() > 1));
}

bool DiagramAnimationBase::takesStepWhileRunning() const
{
    return dgAnimation && dgAnimation->takesStepWhileRunning();
}

bool DiagramAnimationBase::isClickableHighlightSupported() const
{
    // Asked of the template, not of the diagram's own data; false while the template isn't there.
    return DiagramUtils::templateOf(data()).flag(PROP_SWF_HIT_AREA);
}

Value DiagramAnimationBase::highlightData() const
{
    // Without a playback the answer is an empty record, which callers can read like a filled one.
    return dgAnimation ? dgAnimation->highlightData() : record({});
}

// --- Loading ahead

// An organisation's diagram may play in one of the standard styles.
Assets DiagramAnimationBase::animationAssets() const
{
    const QString style = data().attribute(PROP_SELECTED_ANIMATION_STYLE);
    const Xml standardStyles = DiagramDataModel::instance().xmlLinearAnimationList.standard.child(u"LinearAnimationList"_s);
    // A non-linear diagram counts as the organisation's own whatever its style. A linear or
    // circular one does so when it names a style that the standard list lacks; an empty style
    // counts as standard.
    const bool isOwn = diagramType() == STR_NON_LINEAR || (!style.isEmpty() && !standardStyles.childWith(PROP_NAME, style));
    return hasCorporateAssets && isOwn ? Assets::Corporate : Assets::Standard;
}

void DiagramAnimationBase::loadIntroAnimation()
{
    // Loading ahead is left out during playback and in a preview.
    if (!isAnimationPlaying() && mode != PreviewMode)
        loadSequenceAnimationXMl();
}

void DiagramAnimationBase::loadSequenceAnimationXMl()
{
    const Xml description = DiagramUtils::getXmlLoadedDiagramAnimation(data());
    const XmlList steps = description.child(u"AnimationSequence"_s).elements();
    _hasAllMotions = true;
    // The result is read when all requests have been answered. With |= a success is kept: a later
    // round that misses a motion doesn't take it back.
    _preloaded.begin({ this, [this] { _isAllAnimationXMLLoaded |= _hasAllMotions; } });
    loadMotions(description.child(u"AnimationMotion"_s));
    for (int index = 0; index < nodeLength(); ++index) {
        if (const Xml highlight = highlightOf(xmlMetadata(), index); highlight.flag(PROP_HIGHLIGHTED)) {
            addHighlightSlide(highlight);
            // Steps are matched by position, not by how many highlights came before: if the first
            // and third nodes are highlighted, steps 0 and 2 are loaded.
            loadMotions(steps.value(index));
        }
    }
    // No more requests follow. With none made at all, the round ends here as complete.
    _preloaded.close();
}

void DiagramAnimationBase::loadMotions(const Xml& part)
{
    const QString path = motionPathOf(part, nodesEnter(data(), layoutSettings().isAnimateElement));
    if (path.isEmpty())
        return;
    DiagramAssetsLoader::instance().initLoadAnimation(
        path, u"ShowAnimation"_s, animationAssets(), { this, [this, path, loaded = _preloaded.part()] {
                                                          // The store is asked whether the motion has arrived,
                                                          // as the answer alone doesn't say so. This must come
                                                          // before loaded(), because the last part triggers
                                                          // the callback that reads the flag.
                                                          _hasAllMotions &= DiagramDataModel::instance().arrLoadedAnimation.has(path);
                                                          loaded();
                                                      } });
}

void DiagramAnimationBase::addHighlightSlide(Xml highlight)
{
    // A highlight without a link needs no slide and is left as it is.
    const std::optional<QString> linkedId = linkedSlideIdOf(highlight);
    if (!linkedId)
        return;
    const DiagramDataModel& model = DiagramDataModel::instance();
    const Ref<presentation::Slide> linked = as<presentation::Slide>(model.getSlideById(*linkedId));
    const auto* own = as<presentation::Slide>(model.getSlideById(slideId));
    // The link leads nowhere, so the highlight is switched off in the data and loses its text.
    if (!linked) {
        highlight.setAttribute(PROP_HIGHLIGHTED, false);
        highlight.setAttribute(PROP_TEXT, QString());
    } else if (own && !linked->isDrawn() && !linked->isDrawing()) {
        linked->setWidth(own->width());
        linked->setHeight(own->height());
        linked->draw();
    }
}

} // namespace rillex::diagrams
