/*
 * Covers a slide with a growing bubble, plays a second slide inside it and takes steps in that
 * one. show() grows the bubble, showHighlightSlide() then puts the slide in and has it drawn, and
 * playSlideAnimation() fades it in and starts it. The slide reports back through events to
 * slideTold(), where endsWait() decides by _state whether one of them ends the current wait;
 * _ended is called after that. show() has to come before step(), since only its path puts the
 * slide into the bubble and listens to it.
 */
#include "diagrams/playback/spotlight.h"

#include "diagrams/model/words.h"
#include "diagrams/playback/bubble_figure.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_run.h"
#include "runtime/time/timer.h"
#include "runtime/time/tween.h"

namespace rillex::diagrams {

using presentation::Slide;
using presentation::SlideRun;

namespace {

constexpr double bubbleSeconds = 1;
constexpr double fadeSeconds = 0.3;
constexpr double shrinkDelay = 0.2;

// Each of these can end a step. The same list is stopped at the cover, listened for on the slide
// and matched in endsWait().
const QStringList stepEnds { EVENT_ANIMATION_SEQUENCE_COMPLETE, EVENT_BACKWARD_ANIMATION_COMPLETE, EVENT_ALL_ANIMATION_COMPLETE };

// One part drives both scales and the alpha: at 0 the bubble is an unseen point, at 1 it is
// full-sized and opaque.
TweenEnds bubbleAt(QPointF place, double part)
{
    return { { u"x"_s, place.x() }, { u"y"_s, place.y() }, { u"scaleX"_s, part }, { u"scaleY"_s, part }, { u"alpha"_s, part } };
}

// The slide an event belongs to: its target, or else the slide around that. Null if the target is
// no display object.
const Slide* senderOf(const Event& event)
{
    const auto* target = as<DisplayObject>(event.target());
    const auto* slide = as<Slide>(target);
    return slide || !target ? slide : target->ancestor<Slide>();
}

} // namespace

Spotlight::Spotlight(Slide& currentSlide, Slide& highlightSlide, const Bubble& bubble)
    : _link(make<presentation::SlideLink>(&highlightSlide)),
      _cover(currentSlide.addChild(make<Sprite>())),
      _bubble(_cover->addChild(make<Sprite>())),
      _slideSize(currentSlide.width(), currentSlide.height())
{
    // The grown figure is far larger than the slide, so it is clipped to it.
    _cover->setClipRect(QRectF(QPointF(), _slideSize));
    drawBubble(currentSlide, bubble);

    // What the slide inside tells is for the bubble: the slide below must not take it for its own.
    for (const QString& type : stepEnds + charts::LinkedSlide::otherReports)
        _cover->addEventListener(type, [](Event& event) { event.stopPropagation(); });
}

Spotlight::~Spotlight()
{
    // Before the bubble has grown the slide is not in it yet, and there is nothing to give back.
    if (Sprite* slide = _link->view(); slide->parent() == _bubble) {
        stopTweens(slide);
        slide->removeFromParent();
        slide->setAlpha(1);
        _link->unhideAllElements();
        _link->removeGround();
    }
    _cover->removeFromParent();
}

void Spotlight::drawBubble(const Slide& currentSlide, const Bubble& bubble)
{
    // A slide of 800 x 600 has a diagonal of 1000, so a shape with that radius reaches every
    // corner from any centre on the slide.
    const double diagonal = toInteger(std::hypot(_slideSize.width(), _slideSize.height()));
    double radius = diagonal;
    QPointF centre = bubble.centre;
    if (bubble.shapeName.isEmpty()) {
        centre = currentSlide.fromStage({});
        // The stage's corner may lie off the slide, so the radius grows with the distance. From
        // (0, 0) to the middle (400, 300) it becomes 1000 + 2 * 400 = 1800.
        const QPointF distance = QRectF(QPointF(), _slideSize).center() - centre;
        radius += 2 * toInteger(std::max(std::abs(distance.x()), std::abs(distance.y())));
    }
    _grownPlace = centre - QPointF(radius, radius);
    // With a named shape the radius is the diagonal, so this is the centre itself: (400, 300) -
    // 1000 + 1000.
    _shrunkPlace = _grownPlace + QPointF(diagonal, diagonal);

    _bubble->graphics().beginFill(bubble.color);
    drawBubbleFigure(_bubble->graphics(), bubble.shapeName, 2 * radius);
    _bubble->graphics().endFill();
    tween(_bubble, 0, bubbleAt(_shrunkPlace, 0));
}

void Spotlight::show(const Playing& how, const Value& place, const Callback<>& shown)
{
    _playing = how;
    _place = place;
    _ended = shown;
    tween(_bubble, bubbleSeconds, bubbleAt(_grownPlace, 1), { .onComplete = { this, &Spotlight::showHighlightSlide } });
}

void Spotlight::showHighlightSlide()
{
    Sprite* slide = _bubble->addChild(_link->view());
    // Undoes the bubble's own offset, so that the slide covers the one below exactly once the
    // bubble is grown. The matrix goes first, as it would overwrite the scale that the width and
    // height set.
    slide->setMatrix(QTransform::fromTranslate(-_grownPlace.x(), -_grownPlace.y()));
    slide->setWidth(_slideSize.width());
    slide->setHeight(_slideSize.height());
    slide->setVisible(true);
    slide->setAlpha(0);
    // On their way down: the slide's own run keeps some of these from coming back up.
    for (const QString& type : stepEnds + QStringList { Event::Complete, EVENT_SLIDE_ANIMATION_COMPLETED })
        slide->addEventListener(type, { this, &Spotlight::slideTold }, Capture::Yes);

    // Set before draw(), because slideTold() heeds Event::Complete in this state only. A slide
    // that is drawn already has no such event to wait for.
    _state = State::Drawing;
    if (_link->isDrawn())
        playSlideAnimation();
    else
        _link->draw(_slideSize);
}

void Spotlight::playSlideAnimation()
{
    // Set before play(), so that an end which is told during that call is not missed.
    _state = State::Entering;
    _link->layGround();
    tween(_link->view(), fadeSeconds, { { u"alpha"_s, 1 } });
    _link->play(_playing);
}

void Spotlight::hide(const Callback<>& hidden)
{
    const Ease easeIn = ease::named(u"Quad.easeIn"_s);
    // In this state endsWait() refuses everything, so late events of the slide end nothing while
    // the bubble shrinks.
    _state = State::Moving;
    tween(_link->view(), fadeSeconds, { { u"alpha"_s, 0 } }, { .ease = easeIn });
    tween(_bubble, bubbleSeconds, bubbleAt(_shrunkPlace, 0), { .delay = shrinkDelay, .ease = easeIn, .onComplete = hidden });
}

bool Spotlight::hasStep(StepDirection direction) const
{
    const charts::LinkedSlide::Graphic graphic = _link->graphic();
    return direction == StepDirection::On ? graphic.canStepForward : graphic.hasSteps && graphic.canStepBack;
}

void Spotlight::step(StepDirection direction, const Callback<>& ended)
{
    _state = State::Stepping;
    _ended = ended;
    _link->stepGraphic(int(direction));
}

// A slide that plays automatically takes its steps by itself, until auto-play is switched off.
bool Spotlight::endsWait(const QString& type) const
{
    const auto takesSteps = [this] { return _playing.autoPlay && SlideRun::isAutoPlaying(*as<Slide>(_link->view()), true); };
    // If the slide takes its steps by itself, a completed sequence may be just one of them, and
    // only the end of the whole animation counts.
    if (_state == State::Entering)
        return type == EVENT_SLIDE_ANIMATION_COMPLETED || (type == EVENT_ANIMATION_SEQUENCE_COMPLETE && !takesSteps());
    return _state == State::Stepping && stepEnds.contains(type);
}

// One end is told by several events, so what follows waits until all of them are out.
void Spotlight::slideTold(Event& event)
{
    // Objects inside the slide send Event::Complete through here too; only the slide's own one
    // means that it is drawn.
    if (_state == State::Drawing && event.type() == Event::Complete && event.target() == _link->view())
        return callLater(0, { this, &Spotlight::playSlideAnimation });
    if (senderOf(event) != _link->view() || !endsWait(event.type()))
        return;
    // Changed at once, so that the other events of the same end find no wait and schedule nothing
    // more.
    _state = State::Moving;
    callLater(0, { this, [this] {
                      // The place is taken out, so the jump happens once: when its own end arrives
                      // here, there is none left and the spotlight opens.
                      const Value place = std::exchange(_place, {});
                      if (place.isNone() || !hasStep(StepDirection::On)) {
                          _state = State::Open;
                          // The state is Open and _ended is empty before the call, so the callback
                          // may start the next step and set both anew.
                          return std::exchange(_ended, {})();
                      }
                      _state = State::Stepping;
                      _link->jumpGraphic(place);
                  } });
}

} // namespace rillex::diagrams
