/*
 * Covers the current slide with a growing circle or a sliding diamond, then borrows the linked
 * slide's view, lays it on the cover and plays it there. The state goes from Drawing, if the slide
 * must still be drawn, over Entering to Open, and between Open and Stepping with each inner step;
 * slideTold() reads the slide's events according to it. Leaving, removal and destruction all give
 * the view back through giveSlideBack(), which must happen before the cover is discarded.
 */
#include "charts/highlight/slide_callout.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

using namespace ChartEventConstants;

namespace {

const QStringList stepEnds { EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE, EVENT_BACKWARD_ANIMATION_COMPLETE, EVENT_CHART_ALL_ANIMATION_COMPLETE };

} // namespace

Ref<SlideCallout> SlideCallout::linking(const QString& slideId, const VOChartData& data, const DisplayObject& chart, Form form)
{
    const Ref<LinkedSlide> current = as<LinkedSlide>(ChartModel::instance().getSlideById(data.slideId));
    const Ref<LinkedSlide> linked = as<LinkedSlide>(ChartModel::instance().getSlideById(slideId));
    // A view can't be laid on itself or inside its own content, so a slide that is already open is
    // refused.
    if (!current || !linked || linked->view() == current->view() || chart.isWithin(linked->view()))
        return nullptr;
    return make<SlideCallout>(current, linked, form);
}

SlideCallout::SlideCallout(LinkedSlide* current, LinkedSlide* linked, Form form) : _current(current), _linked(linked), _form(form) {}

SlideCallout::~SlideCallout()
{
    // The view goes back first, while the cover that holds it still exists.
    giveSlideBack();
    if (_cover)
        _cover->removeFromParent();
}

void SlideCallout::build(BaseSeriesItem* item)
{
    Sprite* slide = _current->view();
    const QRectF area(0, 0, slide->width(), slide->height());
    setSize(area.width(), area.height());
    _cover = slide->addChild(make<Sprite>());
    _cover->setClipRect(area);
    _shape = _cover->addChild(make<Sprite>());
    _shape->setAlpha(0);

    Graphics& graphics = _shape->graphics();
    graphics.beginFill(item ? item->color() : 0);
    if (_form == Form::Circle) {
        _center = item ? slide->fromStage(item->centerHighlightPoint()) : area.center();
        const QPointF offCenter = _center - area.center();
        // Half the diagonal plus twice the larger offset reaches each corner. On an 800 by 600
        // slide with the item at (100, 100) that is 500 + 2 * 300 = 1100, while the farthest
        // corner is about 860 away.
        _radius = toInteger(std::hypot(area.width(), area.height()) / 2) + toInteger(2 * std::max(std::abs(offCenter.x()), std::abs(offCenter.y())));
        graphics.drawCircle(0, 0, _radius);
    } else {
        _center = area.center();
        // A diamond covers the slide when its radius is at least half the width plus half the
        // height. The longer side always suffices: for 800 by 600 it is 800, and 700 are needed.
        _radius = toInteger(std::max(area.width(), area.height()));
        graphics.moveTo(0, -_radius);
        graphics.lineTo(_radius, 0);
        graphics.lineTo(0, _radius);
        graphics.lineTo(-_radius, 0);
    }
    graphics.endFill();

    // What the linked slide tells is for this callout: the slide below must not take it for its own.
    for (const QString& type : stepEnds + LinkedSlide::otherReports)
        _cover->addEventListener(type, [](Event& event) { event.stopPropagation(); });
}

// At 0 it covers the slide; at -1 it has not come yet, and at 1 it has gone.
void SlideCallout::moveShape(double outside, double seconds, const TweenOptions& options)
{
    // The circle stays at its centre and is scaled between 0 and 1, whereas the diamond keeps its
    // size and travels diagonally. With a radius of 800 it starts 1600 left of and above its
    // centre, and leaves to the lower right.
    const double scale = _form == Form::Circle && outside != 0 ? 0 : 1;
    const double offset = _form == Form::Diamond ? outside * 2 * _radius : 0;
    tween(_shape, seconds, { { u"x"_s, _center.x() + offset }, { u"y"_s, _center.y() + offset }, { u"scaleX"_s, scale }, { u"scaleY"_s, scale } },
        options);
}

void SlideCallout::enter()
{
    _shape->setAlpha(1);
    // Sets the starting place without a movement; the slide is fetched only when the shape covers
    // everything.
    moveShape(-1, 0, {});
    moveShape(0, animationDuration, { .onComplete = { this, &SlideCallout::drawSlide } });
}

void SlideCallout::drawSlide()
{
    Sprite* view = _cover->addChild(_linked->view());
    view->setMatrix({});
    view->setVisible(true);
    view->setAlpha(0);
    // These listeners sit on the view itself, below the cover, so they hear the events before the
    // cover stops them.
    for (const QString& type : stepEnds + QStringList { Event::Complete, EVENT_SLIDE_ANIMATION_COMPLETED })
        view->addEventListener(type, { this, &SlideCallout::slideTold });
    _state = State::Drawing;
    // A slide that is drawn already plays at once; otherwise Event::Complete from its view leads
    // to playSlide().
    if (_linked->isDrawn())
        playSlide();
    else
        _linked->draw({ unscaledWidth, unscaledHeight });
}

// Coming back, a chart with steps is entered at its last one.
void SlideCallout::playSlide()
{
    _state = State::Entering;
    _linked->layGround();
    announce(EVENT_HIGHLIGHT_SLIDE_ANIMATION_STATRTED);
    // The entrance has up to two parts, the fade and the slide's own play. It is closed only after
    // both had the chance to join, so that a part that ends at once can't complete it early.
    _entrance.begin({ this, [this] {
                         _state = State::Open;
                         showAnimationCompleted();
                     } });
    // The same callback serves a finished and a lost fade, so a tween that is replaced can't leave
    // the entrance waiting.
    const Callback<> faded = _entrance.part();
    tween(_linked->view(), animationDuration, { { u"alpha"_s, 1 } }, { .onComplete = faded, .onLost = faded });

    const bool isBackward = movementDirection != 1;
    if (const LinkedSlide::Graphic graphic = _linked->graphic(); isBackward && graphic.isChart && graphic.hasSteps) {
        _linked->enterGraphicFromBehind();
    } else {
        _slidePlayed = _entrance.part();
        // Speed is the inverse of the duration factor: a factor of 2 plays at half speed.
        _linked->play({ .autoPlay = _current->isAutoPlaying(),
            .animated = animationDuration > 0,
            .fromBehind = isBackward,
            .speed = 1 / _voData->animationDurationPercentage() });
    }
    _entrance.close();
}

void SlideCallout::slideTold(Event& event)
{
    const QString& type = event.type();
    // Event::Complete counts only from the view itself, since elements inside may send the same
    // type.
    if (_state == State::Drawing && type == Event::Complete && event.target() == _linked->view()) {
        playSlide();
    } else if (_state == State::Entering && (type == EVENT_SLIDE_ANIMATION_COMPLETED || type == EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE)) {
        _slidePlayed();
    } else if (_state == State::Stepping && type != Event::Complete) { // a slide that still plays keeps the last end, and tells its own
        _state = State::Open;
        _isPlaying = false;
        dispatch<TavroEvent>(EVENT_ELEMENT_CALLOUT_SEQUENCE_ANIMATION_COMPLETE);
    }
}

// A step is accepted only while Open, so none can start during the entrance or another step.
bool SlideCallout::takesStep(int direction) const
{
    const LinkedSlide::Graphic graphic = _linked->graphic();
    return _state == State::Open && (direction > 0 ? graphic.canStepForward : graphic.canStepBack);
}

void SlideCallout::gotoNextSequence(int direction)
{
    // The state is set before the call, so that an end told within it already finds Stepping.
    _state = State::Stepping;
    _isPlaying = true;
    _linked->stepGraphic(direction);
}

void SlideCallout::gotoJumpHighlight(const Value& highlightData)
{
    _state = State::Stepping;
    _isPlaying = true;
    _linked->jumpGraphic(highlightData);
}

void SlideCallout::leave()
{
    const Ease quadIn = ease::named(u"Quad.easeIn"_s);
    // Closed makes slideTold() ignore late events, and cancelling the entrance keeps
    // showAnimationCompleted() from following.
    _state = State::Closed;
    _entrance.cancel();
    if (_cover->contains(_linked->view()))
        tween(_linked->view(), 0.3 * animationDuration, { { u"alpha"_s, 0 } }, { .ease = quadIn });
    // The shape starts after 0.2 units and needs one more, so the exit takes 1.2. The slide is
    // returned before either event goes out, so listeners find it free.
    moveShape(1, animationDuration, { .delay = 0.2 * animationDuration, .ease = quadIn, .onComplete = { this, [this] {
                                                                                                           giveSlideBack();
                                                                                                           announce(
                                                                                                               EVENT_HIGHLIGHT_SLIDE_ANIMATION_ENDED);
                                                                                                           hideAnimationCompleted();
                                                                                                       } } });
}

void SlideCallout::announce(const QString& type)
{
    dispatch<TavroEvent>(type, record({ { u"slideId"_s, _voData->slideId } }), Bubbles::Yes, Cancelable::Yes);
}

// The host may have taken it back already.
void SlideCallout::giveSlideBack()
{
    Sprite* view = _linked->view();
    // Listeners go even when the view has moved elsewhere; the rest is undone only while the view
    // still lies on this cover.
    view->removeEventListenersOf(this);
    if (!_cover || view->parent() != _cover)
        return;
    stopTweens(view, u"alpha"_s);
    _linked->unhideAllElements();
    _linked->removeGround();
    view->removeFromParent();
    view->setAlpha(1);
}

void SlideCallout::removeAllItems()
{
    _state = State::Closed;
    // Cancels what could still report, then returns the view before the cover is disposed of. The
    // base call comes last, as it clears _voData.
    _entrance.cancel();
    giveSlideBack();
    stopTweens(_shape);
    dispose(_cover);
    TavroChartCallout::removeAllItems();
}

} // namespace rillex::charts
