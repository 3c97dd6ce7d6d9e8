/*
 * Tells the moment and the date, and drives timers and frames while the clock stands. Without a
 * standing state the moment is that of an elapsed timer plus whatever was skipped. Once stand()
 * has set one, advance() moves it step by step and fires the due timers before the frame of each
 * step.
 */
#include "runtime/time/clock.h"

#include "runtime/time/frame_pace.h"
#include "runtime/time/frames.h"
#include "runtime/time/timer_queue.h"
#include "runtime/time/tween.h"

#include <QElapsedTimer>

namespace rillex {

namespace {

struct Standing {
    double moment = 0;
    QDateTime date; // at dateMoment
    double dateMoment = 0;
};

std::optional<Standing> standing;
QElapsedTimer machine; // runs from the first question on
double skipped = 0;
double pace = frameMilliseconds;

} // namespace

double standingFrame()
{
    return pace;
}

void setStandingFrame(double milliseconds)
{
    pace = milliseconds;
}

double Clock::now()
{
    if (standing)
        return standing->moment;
    if (!machine.isValid()) {
        machine.start();
        return 0;
    }
    return static_cast<double>(machine.nsecsElapsed()) / 1e6 + skipped;
}

void Clock::skip(double milliseconds)
{
    if (standing || !machine.isValid())
        return;
    skipped += std::max(0.0, milliseconds);
    // The next timer is now due sooner, so the alarm has to be set anew.
    TimerQueue::instance().setAlarm();
}

QDateTime Clock::today()
{
    if (!standing)
        return QDateTime::currentDateTime();
    // The cast cuts fractions off; without the tolerance a sum of 99.9999999 would count as 99 ms.
    return standing->date.addMSecs(static_cast<qint64>(standing->moment - standing->dateMoment + sameMoment));
}

void Clock::stand(const QDateTime& date)
{
    const double moment = std::ceil(now()); // whole, so that the same run gives the same fractions
    standing = Standing { moment, date, moment };
}

bool Clock::isStanding()
{
    return standing.has_value();
}

void Clock::advance(double milliseconds)
{
    if (!standing)
        stand(today());

    // A callback may move the clock too; it never goes back.
    const auto moveTo = [](double moment) { standing->moment = std::max(standing->moment, moment); };
    const double start = now();
    const double end = start + std::max(0.0, milliseconds);
    double moment = start;
    // The first step is taken even for 0 ms, so that timers due now still fire. With a pace of
    // 16.67, 40 ms lead to stops at 16.67, 33.33 and 40.
    for (int step = 1; step == 1 || moment < end; ++step) {
        moment = start + step * pace;
        if (moment > end - sameMoment)
            moment = end;
        // Asks again after every timer, since one that fires may change what is due next.
        while (TimerQueue::instance().nextDue() <= moment + sameMoment) {
            // A timer may be due a hair after the step, which must not carry the clock past it.
            moveTo(std::min(TimerQueue::instance().nextDue(), moment));
            TimerQueue::instance().fireNext();
        }
        moveTo(moment);
        if (Frames::isRequested())
            Frames::run();
    }
}

void Clock::reset()
{
    stopAllTweens();
    TimerQueue::instance().clear();
    Frames::reset();
    standing.reset();
    machine.invalidate();
    skipped = 0;
    pace = frameMilliseconds;
}

} // namespace rillex
