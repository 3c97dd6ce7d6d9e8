/*
 * Shows one slide of a document at a time in a clipped frame, and takes it through its steps.
 * show() leaves the old slide and calls bringIn, which either arrives at once or has the new slide
 * drawn unseen; slideDrawn then leads to arrive, and the old slide stays in sight until reveal.
 * _shown is set only between arrival and departure, and playing and stepping do nothing without
 * it. A slide that is invisible inside the frame is one whose drawing has yet to report, and
 * several methods rely on that mark.
 */
#include "viewer/slide_show.h"

#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/moods/moods_controller.h"
#include "runtime/time/tween.h"
#include "table/playback/walked_view.h"

namespace rillex::viewer {

using namespace presentation;

namespace {

constexpr double patienceMilliseconds = 800; // then people see that the slide is loading
constexpr int keptNeighbours = 1;

} // namespace

static void stopFilm(const Slide& slide)
{
    if (SlideElement* film = slide.getSlideElement(Constants::STR_NODE_VIDEO))
        film->stopAnimation();
}

SlideShow::SlideShow(const Ref<OpenDocument>& document)
    : _document(document),
      _slideSize(Constants::INT_SLIDE_DEFAULT_WIDTH, Constants::INT_SLIDE_DEFAULT_HEIGHT),
      _frame(addChild(make<Sprite>())),
      _moodBackground(_frame->addChild(make<MoodBackground>()))
{
    _frame->graphics().beginFill(0xffffff);
    _frame->graphics().drawRect(0, 0, _slideSize.width(), _slideSize.height());
    _frame->graphics().endFill();
    _frame->setClipRect(QRectF(QPointF(), _slideSize));
    // show() may be called before the document is ready; bringIn then returns early, and this
    // event calls it again.
    _document->addEventListener(Event::Complete, { this, &SlideShow::bringIn });
    MoodsController::current()->addEventListener(DocMoods::MoodsChanged, { this, &SlideShow::showMoodBackground });
}

SlideShow::~SlideShow()
{
    // The flag belongs to a shared model and would outlive this show.
    JQModel::instance().isPreviewPlaying = false;
}

void SlideShow::fitInto(QSizeF room, double foot)
{
    const double mostHeight = room.height() - foot;
    // With a slide of 800 by 600, a room of 1000 by 700 and a foot of 100, the scale is 1.
    // Centred, the slide would start at y = 50 and reach into the foot, so the second minimum
    // moves it up to 0.
    const double scale = std::min(room.width() / _slideSize.width(), mostHeight / _slideSize.height());
    const QSizeF size = _slideSize * scale;
    _frame->setScale(scale);
    _frame->move(
        std::floor((room.width() - size.width()) / 2), std::floor(std::min((room.height() - size.height()) / 2, mostHeight - size.height())));
}

// --- From slide to slide

void SlideShow::show(int position, Entry entry)
{
    if (position < 0 || position >= count())
        return;
    // Has to come before the new position and entry are set, since it works on the slide that is
    // being left and on how that one was entered.
    leave();
    _position = position;
    _entry = entry;
    _document->appModel()->setCurrentSlide(position);
    JQModel::instance().intCurrentSlideNumber = position;
    dispatch(Event::Change);
    bringIn();
}

void SlideShow::leave()
{
    const Ref<Slide> left = slide();
    if (!left)
        return;
    // Still being drawn, so it is only hidden. slideDrawn takes it out of the frame when its
    // drawing ends.
    if (!hasArrived())
        return left->setVisible(false);
    // Sent while _shown is still set, so listeners find the slide as it was.
    dispatch(Departure);
    _shown = nullptr;
    // Its steps may have left elements hidden; putFormerToRest shows them later. A still slide has
    // nothing to make up for.
    if (_entry != Entry::Still)
        _cutShort = left;
    left->deactivateSlide();
    left->setEditable(false); // it stays in sight for a while
    left->showSlideBackground(true); // a mood's stays behind, and a callout may show the slide next
    stopFilm(*left);
}

// At rest a slide shows all that it has, so that waits until people no longer see it.
void SlideShow::putFormerToRest()
{
    if (const Ref<Slide> former = std::exchange(_cutShort, nullptr).lock())
        former->unhideAllElements();
}

void SlideShow::bringIn()
{
    const Ref<Slide> wanted = slide();
    if (!wanted || !_document->isReady())
        return;
    const bool isReady = wanted->isDrawn() && (wanted->parent() != _frame || wanted->isVisible()); // out of sight, it has yet to report
    if (isReady || (wanted->parent() && wanted->parent() != _frame)) // a callout of the former slide holds it, and gives it back at rest
        putFormerToRest();
    if (isReady)
        return arrive();
    // If the drawing takes longer than this, the unfinished slide replaces the former one with its
    // elements faded out. arrive() stops the timer.
    _patience.start(patienceMilliseconds, { this, [this] {
                                               slide()->fadeOutElements();
                                               reveal();
                                           } });
    drawOutOfSight(*wanted);
    if (!_document->editorInstance())
        releaseFarSlides(); // their memory serves the pictures that are on their way
}

void SlideShow::drawOutOfSight(Slide& slide)
{
    // Hidden before it joins the frame, so the slide in sight isn't covered by a half-drawn one.
    slide.setVisible(false);
    _frame->addChild(&slide);
    slide.setWidth(_slideSize.width());
    slide.setHeight(_slideSize.height());
    slide.addEventListener(Event::Complete, { this, &SlideShow::slideDrawn });
    slide.draw();
}

void SlideShow::slideDrawn(Event& event)
{
    auto* drawn = event.currentTargetAs<Slide>();
    // Parts of the slide may send Complete through it too; only its own counts.
    if (event.target() != drawn)
        return;
    drawn->removeEventListener(Event::Complete, { this, &SlideShow::slideDrawn });
    if (drawn == slide() && !hasArrived()) {
        arrive();
    } else if (drawn->parent() == _frame && !drawn->isVisible()) {
        // Drawn ahead, or left before it was done. Out of the frame and visible again, it counts
        // as ready when bringIn next wants it.
        _frame->removeChild(drawn);
        drawn->setVisible(true);
    }
}

// A callout may have shown the slide, and left it in any size and state.
void SlideShow::reveal()
{
    putFormerToRest();
    const Ref<Slide> wanted = slide();
    // Goes through a copy, as removing changes the list. Hidden slides stay, because their
    // drawings are still under way.
    for (const Ref<DisplayObject>& child : QList(_frame->children())) {
        auto* other = as<Slide>(child);
        if (other && other != wanted && other->isVisible())
            _frame->removeChild(other);
    }
    // Before the resets below, or a running tween would write over them.
    stopTweens(wanted);
    if (wanted->parent() != _frame)
        _frame->addChild(wanted);
    wanted->setMatrix({});
    wanted->setAlpha(1);
    wanted->setMask(nullptr);
    wanted->setFilters({});
    wanted->graphics().clear();
    wanted->setWidth(_slideSize.width());
    wanted->setHeight(_slideSize.height());
    wanted->setAnimationSpeed(1);
    wanted->setEditable(true);
    wanted->setVisible(true);
}

void SlideShow::arrive()
{
    const Ref<Slide> arrived = slide();
    _patience.stop();
    reveal();
    // Must be set before the mood background and play, which both return early without an arrived
    // slide.
    _shown = arrived;
    showMoodBackground();
    if (_entry != Entry::Still)
        play(_entry);
    else if (std::any_of(arrived->elements().cbegin(), arrived->elements().cend(), [](const auto& host) { return host->alpha() < 1; }))
        arrived->unhideAllElements();

    if (!_document->editorInstance()) {
        if (SlideElement* graphic = arrived->steppingElement())
            graphic->startSlideShow();
        releaseFarSlides(); // an editor's steps need their slides
    }
    dispatch(Arrival);
}

void SlideShow::showMoodBackground()
{
    // A change of moods can come while a slide is still loading; arrive() calls this again then.
    // Only Entry::Play gets the entrance, not Still or FromBehind.
    if (hasArrived())
        _moodBackground->show(*slide(), _position, _entry == Entry::Play ? MoodBackground::Entrance::Play : MoodBackground::Entrance::Skip);
}

void SlideShow::drawAhead()
{
    // value() answers null past the last slide.
    Slide* next = _document->slides().value(_position + 1);
    if (next && hasArrived() && !next->isDrawn() && !next->isDrawing())
        drawOutOfSight(*next);
}

void SlideShow::releaseFarSlides()
{
    // The slides come first in this list, so positions serve as indices. At position 5 of 10,
    // first is 4 and three are taken out: 4, 5 and 6 are kept. At position 0 it is two, 0 and 1.
    // Of the others, those that have a parent are spared, as they are in use.
    QList<Ref<Slide>> far = _document->slides() + _document->appModel()->highlightSlides();
    const int first = std::max(0, _position - keptNeighbours);
    far.remove(first, std::min(count(), _position + keptNeighbours + 1) - first);
    far.removeIf([](const Ref<Slide>& slide) { return !slide->isDrawn() || slide->parent(); });
    for (const Ref<Slide>& slide : std::as_const(far))
        slide->forcedClear();
    if (!far.isEmpty())
        _document->releaseUnusedPictures();
}

// --- Inside a slide

void SlideShow::play(Entry entry)
{
    // Kept even when the slide hasn't arrived: arrive() then plays it in this manner.
    _entry = entry;
    if (!hasArrived())
        return;
    const Ref<Slide> played = slide();
    // A run that has already begun is brought to its full state before it starts over.
    if (played->isAnimating() || played->hasGraphicStarted()) {
        played->unhideAllElements();
        stopFilm(*played);
    }
    played->resetText(true, _isAutoPlaying, true, entry == Entry::FromBehind);
}

// A film has no steps, and nobody waits for its end.
SteppedView* SlideShow::steps() const
{
    const SlideElement* graphic = hasArrived() ? slide()->steppingElement() : nullptr;
    return graphic && graphic->type() != Constants::STR_NODE_VIDEO ? graphic->elementAs<SteppedView>() : nullptr;
}

bool SlideShow::isRunning() const
{
    if (!hasArrived())
        return false;
    const SteppedView* view = steps();
    // The slide's own animation decides when there is no graphic, before the graphic starts and
    // after it has completed. In between only the graphic's current step counts, so one that waits
    // for the next step isn't running, even if the slide still says that it animates.
    if (!view || (slide()->isAnimating() && (!slide()->hasGraphicStarted() || view->isAnimationCompleted())))
        return slide()->isAnimating();
    return _entry != Entry::Still && !view->isSequenceAnimationCompleted() && !view->isAnimationCompleted();
}

SlideShow::Step SlideShow::step(Direction direction)
{
    if (!hasArrived())
        return Step::NotYet;
    SteppedView* view = steps();
    // NoneLeft sends a Presenter on to the neighbouring slide.
    if (!view || _entry == Entry::Still)
        return Step::NoneLeft;
    // During the entrance a step on has to wait. Going back leaves the slide at once, unless it
    // was entered from behind and so has steps to go back through.
    if (slide()->isAnimating() && !slide()->hasGraphicStarted())
        return direction == Direction::On || _entry == Entry::FromBehind ? Step::NotYet : Step::NoneLeft;

    const bool hasStep = direction == Direction::On ? view->hasSequenceAnimation() && !view->isAnimationCompleted() : view->isBackwardAnimation();
    // A step is under way. Only a view that takes steps while running, and has one in this
    // direction, gets past this; for the rest the caller asks again later.
    if (!view->isSequenceAnimationCompleted() && !view->isAnimationCompleted() && !(hasStep && view->takesStepWhileRunning())) {
        if (direction == Direction::Back && hasStep && _isAutoPlaying) // else it would wait for all steps that are left
            setAutoPlaying(false);
        endLinkedFilm();
        return Step::NotYet;
    }
    if (!hasStep)
        return Step::NoneLeft;
    if (direction == Direction::On)
        view->gotoAnimateNext();
    else
        view->gotoAnimatePrevious();
    return Step::Taken;
}

// A graphic waits for the film of a slide that it links, which lies within this one. People need not.
void SlideShow::endLinkedFilm()
{
    for (const Ref<Slide>& linked : _document->slides() + _document->appModel()->highlightSlides()) {
        SlideElement* film = linked != slide() && linked->isWithin(slide()) ? linked->getSlideElement(Constants::STR_NODE_VIDEO) : nullptr;
        if (auto* view = film ? film->elementAs<SteppedView>() : nullptr)
            view->gotoAnimateNext();
    }
}

bool SlideShow::playHighlightAt(QPointF stagePoint)
{
    return steps() && slide()->hasGraphicStarted() && steps()->playHighlightAtPoint(stagePoint);
}

void SlideShow::setAutoPlaying(bool autoPlaying)
{
    _isAutoPlaying = JQModel::instance().isPreviewPlaying = autoPlaying;
    // Without steps the cast gives null, and only the flags change.
    if (auto* walked = dynamic_cast<table::WalkedView*>(steps()); walked && !autoPlaying) // the others ask before each step
        walked->walk().endAutoPlay();
    dispatch(Event::Change);
}

void SlideShow::activateSlideInView(ISlide& ended)
{
    // Slides linked inside this one, or the former slide, may end too; their end is not the end of
    // this run.
    if (&ended == slide())
        dispatch(RunEnd);
}

bool SlideShow::isCurrentSlide(const QString& slideId) const
{
    // An empty id can't tell two slides apart, so while a hidden child lies in the frame, the
    // answer for it is no.
    const bool isAnotherDrawing
        = std::any_of(_frame->children().cbegin(), _frame->children().cend(), [](const auto& child) { return !child->isVisible(); });
    return hasArrived() && _entry != Entry::Still && slide()->id() == slideId && !(slideId.isEmpty() && isAnotherDrawing);
}

} // namespace rillex::viewer
