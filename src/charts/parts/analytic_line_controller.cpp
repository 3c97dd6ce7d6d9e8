/*
 * Runs the steps of an analytic line on one index: -1 is before the line, 0 shows the line with
 * its caption, 1 has the caption gone. Data and view area arrive separately, and each redraws
 * through drawLine, for which the derived class supplies the line and the places of the caption. A
 * step collects its animations in the join, and the chart is told once they have ended. Starting
 * or resetting a step therefore has to go through the join, or an old completion would act on a
 * disposed callout.
 */
#include "charts/parts/analytic_line_controller.h"

#include "charts/highlight/text_callout.h"
#include "charts/model/chart_event_constants.h"
#include "charts/placement/spots.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

namespace {

// With a step of 0.6 seconds the caption takes 0.78 to enter.
constexpr double calloutEntrance = 1.3; // of a step's time

constexpr QMarginsF aroundText { 10, 4, 10, 4 }; // a dash that is nearer reads as a minus

void addTextsIn(const Sprite& sprite, const DisplayObject& space, QList<QRectF>& texts)
{
    for (const Ref<DisplayObject>& child : sprite.children()) {
        // Analytic lines are skipped with their contents, or a line would leave a gap for its own
        // caption.
        if (!child->isVisible() || as<AnalyticLine>(child.get()))
            continue;
        if (const auto* text = as<TextField>(child.get()); text && !text->text().isEmpty())
            texts.append(digitsIn(text->boundsIn(&space)) + aroundText);
        else if (const auto* inner = as<Sprite>(child.get()))
            addTextsIn(*inner, space, texts);
    }
}

} // namespace

AnalyticLineController::AnalyticLineController(double stepSeconds) : _stepSeconds(stepSeconds) {}

AnalyticLineController::~AnalyticLineController() = default;

// The rows are held weakly, so one that has been destroyed reads as null later.
void AnalyticLineController::updateData(VOChartData* data, const SeriesList& series)
{
    _data = data;
    _series = { series.cbegin(), series.cend() };
    drawLine();
}

void AnalyticLineController::setViewArea(const QRectF& area)
{
    _viewArea = area;
    drawLine();
}

// Until both the data and an area that isn't empty are there, nothing changes. Without a place for
// the line the controller hides and its sequence has no steps.
void AnalyticLineController::drawLine()
{
    if (!_data || !valideViewArea())
        return;
    _caption = placeLine();
    setVisible(_caption.has_value());
    placeCallout();
}

void AnalyticLineController::removeAllItems()
{
    // Cancelled first, because showCallout uses the callout without a check.
    _step.cancel();
    dispose(_callout);
}

QList<QRectF> AnalyticLineController::textsOn(const DisplayObject& line) const
{
    QList<QRectF> texts;
    if (const auto* chart = as<Sprite>(parent()))
        addTextsIn(*chart, line, texts);
    return texts;
}

double AnalyticLineController::stepDuration() const
{
    return _data && _data->boolAnimation() ? _stepSeconds * _data->animationDurationPercentage() : 0;
}

// --- Steps

void AnalyticLineController::reset(int index)
{
    // Asked before removeAllItems, which disposes the callout: the grid has made way only while
    // there is one.
    if (_callout)
        fadeGrid(1, 0);
    removeAllItems();
    _sequenceIndex = index;
    hideLineAtOnce();
}

void AnalyticLineController::sequenceAnimation(int direction, const HighlightJump&)
{
    const int next = _sequenceIndex + direction;
    // An index of 1 accepts no further step forward and -1 none backward; jumps over several steps
    // are ignored.
    if (!_caption || std::abs(direction) != 1 || std::abs(next) > 1)
        return;
    const Ref<AnalyticLineController> alive(this);
    _sequenceIndex = next;
    if (next == 0)
        return show();
    // On the way back the line leaves over the same time as its caption, but only the caption's
    // end completes the step.
    if (next < 0)
        hideLine(stepDuration());
    hideCallout(direction);
}

void AnalyticLineController::show()
{
    dispose(_callout);
    _callout = make<TextCallout>();
    addInitiated(_callout);
    _callout->metadata = _caption->sides;
    _callout->labelText = _data->baseLineCaption;
    _callout->setAvaMaxSize(toInteger(_caption->room.width()), toInteger(_caption->room.height()));
    // Hidden while the line is being drawn; showCallout reveals it when that part has ended.
    _callout->setVisible(false);
    _callout->updateProperties(_data);
    placeCallout();

    _step.begin({ this, &AnalyticLineController::showCallout });
    fadeGrid(0, stepDuration() / 2);
    showLine(stepDuration(), _step.part());
    _step.close();
}

// Called again after each redraw, so an open caption follows its line. captionPlaces must return
// at least one place, since the chosen index is used unchecked.
void AnalyticLineController::placeCallout()
{
    if (!_callout || !_caption)
        return;
    const QSizeF size(_callout->width(), _callout->height());
    const QList<CaptionPlace> places = captionPlaces(*_caption, size);
    Spots spots;
    for (const CaptionPlace& place : places)
        spots.append({ place.corner, size });
    const CaptionPlace& chosen = places[_callout->clearestOf(spots)];
    _callout->setSides(chosen.sides);
    _callout->move(chosen.corner.x(), chosen.corner.y());
    _callout->stepAside({ lineUnderCaption() });
}

CalloutPlace AnalyticLineController::opposite(const CalloutPlace& sides)
{
    using namespace ChartConstants;
    static const QHash<QString, QString> opposites { { positionLeft, positionRight }, { positionRight, positionLeft },
        { positionTop, positionBottom }, { positionBottom, positionTop } };
    // "center" and "middle" have no opposite and stay: right and middle become left and middle.
    const auto turned = [](const QString& side) { return opposites.value(side, side); };
    return { .pointerSide = turned(sides.pointerSide), .calloutVPos = turned(sides.calloutVPos) };
}

// Alternates around the middle. A middle of 20, a step of 8 and an end of 40 give 20, 12, 28, 4,
// 36. The step must be above 0 for the loop to end. With a negative end, for a caption longer than
// the area, just the middle is returned.
QList<double> AnalyticLineController::outwardFrom(double middle, double step, double end)
{
    QList<double> places { middle };
    for (double way = step; way <= std::max(middle, end - middle); way += step) {
        for (const double place : { middle - way, middle + way }) {
            if (place >= 0 && place <= end)
                places.append(place);
        }
    }
    return places;
}

void AnalyticLineController::showCallout()
{
    _step.begin({ this, [this] {
                     if (auto* chart = as<BaseChart>(parent()))
                         chart->highlightSequenceAnimationCompleted();
                 } });
    _callout->addEventListener(ChartEventConstants::EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE, _step.part<Event&>());
    // A caption without text stays invisible but still goes through its animation, whose end
    // completes the step.
    _callout->setVisible(!_data->baseLineCaption.isEmpty());
    _callout->setAlpha(1);
    _callout->animationDuration = calloutEntrance * stepDuration();
    _callout->showAnimation();
    _step.close();
}

void AnalyticLineController::hideCallout(int direction)
{
    _step.begin({ this, [this, direction] { calloutHidden(direction); } });
    fadeGrid(1, stepDuration() / 2);
    if (_callout) {
        _callout->addEventListener(ChartEventConstants::EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE, _step.part<Event&>());
        _callout->animationDuration = stepDuration();
        _callout->hideAnimation();
    }
    _step.close();
}

void AnalyticLineController::calloutHidden(int direction)
{
    dispose(_callout);
    auto* chart = as<BaseChart>(parent());
    if (!chart)
        return;
    // Going forward, the chart's highlights are finished here only if it has no highlighted items;
    // otherwise this was one step of its sequence.
    if (direction < 0)
        chart->allBackwardAnimationCompleted();
    else if (_data->highlightItems.isEmpty())
        chart->allHighlightAnimationCompleted();
    else
        chart->highlightSequenceAnimationCompleted();
}

} // namespace rillex::charts
