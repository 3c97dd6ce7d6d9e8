/*
 * Follows a touch on the stage and reports it through four callbacks. A move beyond the slop
 * begins a drag; later moves become steps at once or wait for the timer, which keeps only the
 * newest. Each step is written to a ring of samples before it is reported, and the release makes
 * the step that waits, then computes the velocity of the throw from that ring. The drag flag
 * outlives the release: the owner must call endTouchScroll() when its scroll has come to rest.
 */
#include "custom/view/scroller/touch_scroll_helper.h"

#include "custom/utils/editor_util.h"
#include "runtime/display/device.h"
#include "runtime/display/stage.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

namespace rillex::custom {

// Inches per second
static constexpr double MIN_START_VELOCITY_IPS = 0.8;
static constexpr double MAX_THROW_VELOCITY_IPS = 10;

// One weight for each pair of neighbours in the ring, so it needs EVENT_HISTORY_LENGTH - 1
// entries.
static constexpr double VELOCITY_WEIGHTS[] { 1, 1.33, 1.66, 2 }; // the latest movement counts most
static constexpr double finalDragMilliseconds = 100;

static double inPixelsPerMillisecond(double inchesPerSecond)
{
    // At 160 dpi the fastest throw of 10 inches per second is 1.6 pixels per millisecond, and the
    // slowest of 0.8 is 0.128.
    return inchesPerSecond * Device::current().dpi / 1000;
}

static QPointF limited(QPointF velocity)
{
    const double most = inPixelsPerMillisecond(MAX_THROW_VELOCITY_IPS);
    return { std::clamp(velocity.x(), -most, most), std::clamp(velocity.y(), -most, most) };
}

static double now()
{
    return std::floor(Clock::now());
}

// --- The touch

void TouchScrollHelper::startScrollWatch(const PointerEvent& press, Stage* stage)
{
    // Has to come before _stage is replaced, since the listeners of an earlier touch are removed
    // from the stage remembered there.
    stopScrollWatch();
    startTime = now();
    mouseDownedPoint = scrollGestureAnchorPoint = press.stagePosition;
    mostRecentDrag.reset();
    mouseEventLength = 0;
    // The press is the first sample, so that even a single step has something to be measured
    // against.
    addMouseEventHistory(mouseDownedPoint, startTime);
    _stage = stage;
    EditorUtil::addMouseMoveEvent(stage, { this, &TouchScrollHelper::mouseMoveHandler });
    EditorUtil::addMouseReleaseEvents(stage, { this, &TouchScrollHelper::mouseUpHandler });
}

void TouchScrollHelper::stopScrollWatch()
{
    EditorUtil::removeMouseMoveEvent(_stage.get(), { this, &TouchScrollHelper::mouseMoveHandler });
    EditorUtil::removeMouseReleaseEvents(_stage.get(), { this, &TouchScrollHelper::mouseUpHandler });
    _stage = nullptr;
    // A step that waits is left in mostRecentDrag: mouseUpHandler() stops the watch first and
    // makes that step afterwards.
    dragTimer.stop();
}

void TouchScrollHelper::endTouchScroll()
{
    stopScrollWatch();
    _isScrolling = false;
}

void TouchScrollHelper::mouseMoveHandler(PointerEvent& event)
{
    if (!_isScrolling)
        beginDrag(event.stagePosition);
    // Either the slop wasn't left yet, or scrollBeginFunction has led the owner to end the touch.
    if (!_isScrolling)
        return;
    const QPointF offset = event.stagePosition - scrollGestureAnchorPoint;
    // Overwrites a step that already waits. No way is lost, as the offset is measured from the
    // anchor and not from the last move.
    if (dragTimer.isRunning()) {
        mostRecentDrag = { offset, now() };
        return;
    }
    if (maxScrollRate > 0)
        dragTimer.start(1000 / maxScrollRate, { this, &TouchScrollHelper::dragTimerHandler }, Timer::endless);
    drag(offset, now());
    event.requestUpdate();
}

// The drag is measured from where it left the slop, so that the content doesn't jump.
void TouchScrollHelper::beginDrag(QPointF stagePosition)
{
    const QPointF way = stagePosition - mouseDownedPoint;
    const QPointF counted(canScrollHorizontally ? way.x() : 0, canScrollVertically ? way.y() : 0);
    const double farthest = std::max(std::abs(counted.x()), std::abs(counted.y()));
    // The test for 0 keeps the division below from failing when the slop is 0 and the finger
    // hasn't moved in a direction that counts.
    if (farthest < scrollSlop || farthest == 0)
        return;
    // With a slop of 12 and a way of (24, 6), the anchor moves by (12, 3) from the press, and the
    // first step drags by the remaining (12, 3).
    const QPointF slop = counted * (scrollSlop / farthest);
    scrollGestureAnchorPoint = mouseDownedPoint + QPointF(roundHalfUp(slop.x()), roundHalfUp(slop.y()));
    // Set before the callback, so the owner already sees a touch scroll while it tells of the
    // beginning.
    _isScrolling = true;
    scrollBeginFunction();
}

void TouchScrollHelper::drag(QPointF offset, double time)
{
    addMouseEventHistory(scrollGestureAnchorPoint + offset, time);
    dragFunction(offset);
}

bool TouchScrollHelper::catchUp()
{
    const auto pending = std::exchange(mostRecentDrag, {});
    if (pending)
        drag(pending->offset, pending->time);
    return pending.has_value();
}

void TouchScrollHelper::dragTimerHandler()
{
    // There is no pointer event here that could request the update, so the frame is run directly.
    if (catchUp())
        Frames::runNow();
    else
        dragTimer.stop(); // the next move is a step at once
}

void TouchScrollHelper::mouseUpHandler(Event& event)
{
    // The order matters: the owner hears of the release, then the waiting step is made and
    // sampled, and only then is the velocity computed. The flag is tested again each time because
    // a callback may have ended the touch.
    stopScrollWatch();
    mouseUpFunction();
    auto* release = as<PointerEvent>(&event); // null when the application has lost the pointer
    if (_isScrolling && catchUp() && release)
        release->requestUpdate();
    if (_isScrolling)
        throwFunction(throwVelocity());
}

// --- The velocity

void TouchScrollHelper::addMouseEventHistory(QPointF stagePosition, double time)
{
    // On iOS a step counts at the time of its move, elsewhere at the time when it is made, which
    // can be later if it had to wait.
    const double counted = Device::current().isIOS() ? time : now();
    mouseEventHistory[mouseEventLength++ % EVENT_HISTORY_LENGTH] = { stagePosition - mouseDownedPoint, counted - startTime };
}

const TouchScrollHelper::Sample& TouchScrollHelper::sample(int index) const
{
    // After 7 samples the ring holds the last 5: index 0 is slot 2, and index 4 is slot 1.
    return mouseEventHistory[(mouseEventLength - sampleCount() + index) % EVENT_HISTORY_LENGTH];
}

QPointF TouchScrollHelper::throwVelocity() const
{
    const QPointF final = calculateFinalDragVelocity();
    const QPointF velocity = Device::current().isIOS() ? limited(final) : calculateThrowVelocity();
    const double slowest = inPixelsPerMillisecond(MIN_START_VELOCITY_IPS);
    const auto isSlow = [slowest](QPointF way) { return std::hypot(way.x(), way.y()) <= slowest; };
    // A finger that stays still sends no moves, so the age of the last sample shows that it had
    // rested.
    const bool rested = now() - startTime - sample(sampleCount() - 1).time > finalDragMilliseconds;
    return rested || isSlow(velocity) || isSlow(final) ? QPointF() : velocity;
}

// Of all samples that are left.
QPointF TouchScrollHelper::calculateThrowVelocity() const
{
    QPointF sum;
    double weights = 0;
    for (int i = 1; i < sampleCount(); ++i) {
        // Two samples in the same millisecond have no speed; the pair is left out instead of
        // dividing by 0.
        const double time = sample(i).time - sample(i - 1).time;
        if (time == 0)
            continue;
        // The index counts from the oldest pair. Speeds of 1 and then 2 give (1 * 1 + 2 * 1.33) /
        // 2.33 = 1.57.
        const double weight = VELOCITY_WEIGHTS[i - 1];
        sum += (sample(i).offset - sample(i - 1).offset) / time * weight;
        weights += weight;
    }
    return weights > 0 ? limited(sum / weights) : QPointF();
}

// Of the last moments alone.
QPointF TouchScrollHelper::calculateFinalDragVelocity() const
{
    QPointF way;
    double time = 0;
    for (int i = sampleCount() - 1; i > 0 && time < finalDragMilliseconds; --i) {
        const double step = sample(i).time - sample(i - 1).time;
        // The step that reaches back beyond the limit counts in part. After 40 pixels in 80 ms and
        // then 30 in 60 ms, the last step counts whole and the first by half: 50 pixels in 100 ms,
        // or 0.5.
        const double counted = std::min(step, finalDragMilliseconds - time);
        way += (sample(i).offset - sample(i - 1).offset) * (step > 0 ? counted / step : 1);
        time += counted;
    }
    return time > 0 ? way / time : QPointF();
}

} // namespace rillex::custom
