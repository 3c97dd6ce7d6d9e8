/*
 * Measures the display layer without charts or slides: scrolling a long list, running many tweens,
 * and the work done while nothing changes. The first two stop the clock, build a stage, time their
 * frames and set the clock free again. idleWork instead runs a real event loop, since wake-ups
 * only show in real time, and returns a count rather than a duration.
 */
#include "benchmark.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/renderer.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/time/clock.h"
#include "runtime/time/tween.h"

#include <QEventLoop>
#include <QTimer>

#include <sys/resource.h>

using namespace rillex;

namespace {

constexpr QSize screen(1024, 768);
constexpr double rowHeight = 64;

// The row keeps the new field; the caller gets a plain pointer to it.
TextField* addText(Sprite& row, const QString& text, double x, double y, double size)
{
    auto* field = row.addChild(make<TextField>(text));
    field->setSelectable(false);
    field->setAutoSize(AutoSize::Left);
    field->setFormat({ .size = size });
    field->move(x, y);
    return field;
}

// Builds a row of background, icon, two texts and a button. The row is not on a stage yet, so the
// caller decides where it goes.
Ref<Sprite> listRow(int index)
{
    const auto row = make<Sprite>();
    row->graphics().beginFill(index % 2 ? 0xffffff : 0xfafafa);
    row->graphics().drawRect(0, 0, screen.width(), rowHeight);
    row->graphics().endFill();
    row->addChild(artwork::create(u"ic_tank_small_icon"_s))->move(16, 20);
    addText(*row, u"Household %1"_s.arg(index), 56, 8, 18);
    addText(*row, u"Currently %1 of 1000 liters"_s.arg(37 * index % 1000), 56, 34, 14);

    auto* button = row->addChild(make<Sprite>());
    // The button is 32 high and starts at 16, which centres it in the 64 pixels of the row.
    button->move(900, 16);
    button->graphics().beginFill(0xff543e);
    button->graphics().drawRoundRect(0, 0, 100, 32, 4);
    button->graphics().endFill();
    addText(*button, u"DETAILS"_s, 20, 4, 14);
    return row;
}

} // namespace

// A list of 1,000 rows that moves by 7 pixels a frame.
double scrollFrame()
{
    Clock::stand(QDateTime::currentDateTime());
    const auto stage = make<Stage>(screen);
    auto* list = stage->addChild(make<Sprite>());
    // The list becomes 64,000 pixels high, of which the stage shows about twelve rows at a time.
    for (int i = 0; i < 1000; ++i)
        list->addChild(listRow(i))->move(0, i * rowHeight);
    const double time = duration(
        [&] {
            list->setY(list->y() - 7);
            stage->renderer().update();
        },
        200);
    Clock::reset();
    return time;
}

// 2,000 discs that move and fade at once; a frame with its painting.
double tweenFrame()
{
    Clock::stand(QDateTime::currentDateTime());
    const auto stage = make<Stage>(screen);
    for (int i = 0; i < 2000; ++i) {
        auto* disc = stage->addChild(make<Shape>());
        // The product gives each disc a colour of its own; the mask keeps it to 24 bits.
        disc->graphics().beginFill(quint32(7919 * i) & 0xffffff);
        disc->graphics().drawCircle(10, 10, 10);
        disc->graphics().endFill();
        disc->move(37 * i % 1000, 53 * i % 740);
        // The factors change places between start and target: disc 1 goes from 37, 53 to 53, 37.
        // Disc 0 stays where it is and only fades.
        tween(disc, 60, { { u"x"_s, 53 * i % 1000 }, { u"y"_s, 37 * i % 740 }, { u"alpha"_s, 0.2 } });
    }
    // One frame ahead of the measurement, so the first step of 2,000 new tweens is not timed.
    Clock::advance(frameMilliseconds);
    const double time = duration([] { Clock::advance(frameMilliseconds); }, 60);
    Clock::reset();
    return time;
}

// Waits in an event loop rather than a plain sleep, so timers and paints that are due still take
// place.
static void rest(int milliseconds)
{
    QEventLoop loop;
    QTimer::singleShot(milliseconds, Qt::PreciseTimer, &loop, &QEventLoop::quit);
    loop.exec();
}

// How often any thread of the program has gone to sleep.
static long sleepCount()
{
    rusage usage {};
    getrusage(RUSAGE_SELF, &usage);
    // Counts voluntary context switches, that is, the times a thread gave up the processor to
    // wait.
    return usage.ru_nvcsw;
}

// Paints and wake-ups in two seconds in which nothing changes.
double idleWork()
{
    const auto stage = make<Stage>(screen);
    stage->addChild(listRow(1));
    // Lets the first paint and other work of starting up pass before the counters are read.
    rest(200);
    const int paintsBefore = stage->renderer().paintCount();
    const long sleepsBefore = sleepCount();
    rest(2000);
    const long sleeps = sleepCount() - sleepsBefore - 1; // all but the rest itself
    // Paints and additional sleeps are added up, so complete rest gives 0. With one paint and
    // three sleeps in all, the result is 3.
    return double(stage->renderer().paintCount() - paintsBefore + sleeps);
}
