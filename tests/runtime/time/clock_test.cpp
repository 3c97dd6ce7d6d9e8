/*
 * Tests timers and frames, first on a clock that the test moves by hand and then on the machine's
 * own. With the standing clock, Clock::advance runs what falls due on the way, so times and order
 * can be compared exactly. The MachineClock tests wait in an event loop and allow a range, since a
 * busy machine is late. Timers, frame steps and the frame schedule outlive a single call, so the
 * tests also check what happens when an owner goes away.
 */
#include "printers.h"
#include "runtime/time/frames.h"
#include "runtime/time/timer.h"
#include "runtime/time/timer_queue.h"
#include "standing_clock.h"

#include <QAbstractEventDispatcher>
#include <QEventLoop>
#include <QThread>
#include <QTimer>

using namespace rillex;

namespace {

// The base class has stopped the clock before start is read, so the noted times are exact
// distances from noon.
struct Timers : StandingClock {
    Callback<> noteTime(const QString& name)
    {
        return [this, name] { fired += name + QString::number(std::lround(Clock::now() - start)); };
    }
    double start = Clock::now();
    QStringList fired;
};

TEST_F(Timers, FireAtTheirOwnDueTimesInOrder)
{
    Timer beat;
    beat.start(40, noteTime(u"beat "_s), 3);
    callLater(50, [this] {
        fired += Clock::today().toString(u"hh:mm:ss.zzz"_s);
        // The delay counts from 50, when the outer callback was due, and not from 90, where the
        // advance ends; hence 55.
        callLater(5, noteTime(u"nested "_s));
    });
    callLater(45, noteTime(u"once "_s));
    Clock::advance(90);
    EXPECT_EQ(fired, QStringList({ u"beat 40"_s, u"once 45"_s, u"12:00:00.050"_s, u"nested 55"_s, u"beat 80"_s }));
    EXPECT_EQ(Clock::now() - start, 90);
    EXPECT_TRUE(beat.isRunning());
    Clock::advance(1000);
    // The sixth entry is the third beat, at 120.
    EXPECT_EQ(fired.size(), 6);
    EXPECT_EQ(beat.count(), 3);
    EXPECT_FALSE(beat.isRunning());
}

TEST_F(Timers, NeverFireOnceStoppedOrGone)
{
    struct Owner : Object {
        Timer timer;
    };
    auto owner = make<Owner>();
    Timer other, self;
    // Started before the other timer, this one fires first when both are due at 10. Its callback
    // stops the other and then destroys its own timer, so it has to survive the loss of the object
    // it was started from.
    owner->timer.start(
        10,
        [&] {
            fired += u"owner"_s;
            other.stop(); // due at the same moment
            owner = nullptr;
        },
        Timer::endless);
    other.start(10, noteTime(u"other "_s));
    self.start(
        20,
        [&] {
            fired += u"self"_s;
            self.stop();
        },
        Timer::endless);
    {
        // Leaving the block destroys the timer, which takes back its call at 5.
        Timer gone;
        gone.start(5, noteTime(u"gone "_s));
    }
    // The object dies at the end of this statement, so the call bound to it must be dropped at 15.
    callLater(15, { make<Object>().get(), [this] { fired += u"dead"_s; } });
    Clock::advance(100);
    EXPECT_EQ(fired, QStringList({ u"owner"_s, u"self"_s }));
}

TEST_F(Timers, GoOnAfterAnError)
{
    Timer failing;
    failing.start(10, [] { throw std::runtime_error("broken"); }, 2);
    callLater(10, noteTime(u"next "_s));
    // The errors at 10 and 20 are logged and do not leave advance, nor do they use up the other
    // call due at 10.
    Clock::advance(30);
    EXPECT_EQ(fired, QStringList { u"next 10"_s });
    EXPECT_EQ(logged, QStringList({ u"Error in a timer: broken"_s, u"Error in a timer: broken"_s }));
}

TEST_F(Timers, LetTheTimePassWhenTheyStartThemselvesAnew)
{
    Timer timer;
    int ticks = 0;
    std::function<void()> again = [&] {
        ++ticks;
        timer.start(0, again);
    };
    again();
    Clock::advance(20);
    // One tick comes from the direct call and one from each of the 20 milliseconds. A delay of 0
    // that let no time pass would keep advance from ever returning.
    EXPECT_EQ(ticks, 21);
}

struct FramesOfClock : StandingClock {
    struct Witness : Object {
        void see(double elapsed) { seen += elapsed; }
        QList<double> seen;
    };
    Ref<Witness> witness = make<Witness>();
};

TEST_F(FramesOfClock, ComeOnlyWhenAskedForAndPassTheirSteps)
{
    QStringList steps;
    const auto box = make<Box>();
    // The steps are added in the reverse of the order in which they have to run.
    Frames::add(FrameStep::Paint, { box.get(), [&](double) { steps += u"paint"_s; } });
    Frames::add(FrameStep::Layout, { box.get(), [&](double) { steps += u"layout"_s; } });
    Frames::add(FrameStep::Animate, { box.get(), [&](double) { steps += u"animate"_s; } });
    Frames::add(FrameStep::Animate, { witness.get(), &Witness::see });
    Clock::advance(1000);
    // Without a request a whole second brings no frame.
    EXPECT_EQ(steps, QStringList());

    callLater(10, [] { Frames::request(); });
    Clock::advance(100);
    EXPECT_EQ(steps, QStringList({ u"animate"_s, u"layout"_s, u"paint"_s }));
    ASSERT_EQ(witness->seen.size(), 1);
    EXPECT_NEAR(witness->seen.first(), frameMilliseconds - 10, 1e-6); // not the long rest before

    steps.clear();
    Frames::runNow();
    // Running at once lays out and paints but leaves out the animations.
    EXPECT_EQ(steps, QStringList({ u"layout"_s, u"paint"_s }));

    // The step is found again by the same object and method it was added with.
    Frames::remove(FrameStep::Animate, { witness.get(), &Witness::see });
    Frames::run();
    EXPECT_EQ(witness->seen.size(), 1);
}

TEST_F(FramesOfClock, ComeWhileSomebodyListensForThem)
{
    const auto box = make<Box>();
    auto listener = make<Box>();
    const auto listen = [&] { box->addEventListener(Event::EnterFrame, { listener.get(), [&](Event&) { box->notes += u"frame"_s; } }); };
    listen();
    // Thirty a second make three in 100 milliseconds.
    Clock::advance(100); // thirty a second, whatever the screen does
    EXPECT_EQ(box->notes.size(), 3);
    listener = nullptr;
    Clock::advance(100);
    EXPECT_EQ(box->notes.size(), 3);
    // With its last listener gone, the box must stop asking for frames.
    EXPECT_FALSE(Frames::isRequested());

    listener = make<Box>(); // the same dispatcher once more
    listen();
    Clock::advance(100);
    EXPECT_EQ(box->notes.size(), 6);
}

struct MachineClock : testing::Test {
    MachineClock() { Clock::reset(); }
    ~MachineClock() override { Clock::reset(); }

    // Timers need a running event loop to fire, so the time is spent in one.
    static void wait(int milliseconds)
    {
        QEventLoop loop;
        QTimer::singleShot(milliseconds, Qt::PreciseTimer, &loop, &QEventLoop::quit);
        loop.exec();
    }
};

TEST_F(MachineClock, KeepsTheBeatWithoutMakingUpForAPause)
{
    const auto due = [] { return TimerQueue::instance().nextDue(); }; // on a busy machine it fires later
    Timer timer;
    timer.start(20, [] {}, Timer::endless);
    const double first = due();
    // Sleeping blocks the thread without an event loop, so the beats due at 20, 40, 60, 80 and 100
    // are missed.
    QThread::msleep(110);
    const double woken = Clock::now();
    do
        wait(100);
    while (timer.count() < 2 && Clock::now() < woken + 5000);
    EXPECT_GE(timer.count(), 2);
    // Counts what could have fired since waking. Five beats made up for would go beyond it.
    EXPECT_LE(timer.count(), (Clock::now() - woken) / 20 + 2);
    // The next beat still lies a multiple of 20 from the first. The remainder is taken to the
    // nearest multiple, so 139 gives -1 and not 19, and a tiny error on either side stays near 0.
    EXPECT_NEAR(std::remainder(due() - first, 20), 0, sameMoment);
}

TEST_F(MachineClock, SendsFramesAndThenSleeps)
{
    const auto box = make<Box>();
    int frames = 0;
    const double start = Clock::now();
    box->addEventListener(Event::EnterFrame, { box.get(), [&](Event&) { ++frames; } });
    wait(200);
    EXPECT_GE(frames, 4);
    EXPECT_LE(frames, (Clock::now() - start) / (2 * frameMilliseconds) + 1);

    box->removeEventListenersOf(box.get());
    // Gives a frame already under way time to finish before counting starts.
    wait(50);
    int wakeUps = 0;
    const auto counting = QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::awake, [&] { ++wakeUps; });
    wait(200);
    // The lambda refers to a local variable, so it must not stay connected.
    QObject::disconnect(counting);
    // Frames that went on at thirty a second would wake the loop about six times.
    EXPECT_LE(wakeUps, 4); // those of waiting itself
}

TEST_F(MachineClock, LeavesFramesToTheHost)
{
    const auto host = make<Box>();
    Frames::setSchedule(host->note(u"needed"_s));
    Frames::request();
    Frames::request();
    wait(40);
    // Two requests before a frame call the host once, and the frame then waits until the host runs
    // it.
    EXPECT_EQ(host->notes, QStringList { u"needed"_s });
    EXPECT_TRUE(Frames::isRequested());
    Frames::run();
    EXPECT_FALSE(Frames::isRequested());
    // The schedule is shared by the whole program and refers to a host that ends with this test.
    Frames::setSchedule({});
}

} // namespace
