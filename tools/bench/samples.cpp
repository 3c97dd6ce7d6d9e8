// Every slide of every sample on a screen of 1920 x 1080. "--only=tour:11,stacks" chooses slides and samples.
#include "benchmark.h"
#include "desk.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <QCoreApplication>

#include <cstdio>
#include <ctime>

using namespace rillex;
using namespace rillex::viewer;

namespace {

constexpr double frameBudget = 8;
constexpr int mostRounds = 3;
constexpr int longestRun = 600 * 60; // frames
constexpr int afterglow = 60;        // frames after a run's end, for loops and for what nobody waits for
constexpr int namedSlides = 20;

struct Cost {
    double time = 0; // as people wait for it
    double work = 0; // of all threads together; tells more on a busy machine
};

double millisecondsOf(clockid_t clock)
{
    timespec time {};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

Cost costOf(const std::function<void()>& work)
{
    const Cost before { millisecondsOf(CLOCK_MONOTONIC), millisecondsOf(CLOCK_PROCESS_CPUTIME_ID) };
    work();
    return { millisecondsOf(CLOCK_MONOTONIC) - before.time, millisecondsOf(CLOCK_PROCESS_CPUTIME_ID) - before.work };
}

// --- Drawing and playing

// No slide is drawn yet.
void open(Desk& desk, const QString& sample)
{
    desk.rehearsal = nullptr;
    desk.headless->removeChildren();
    const Viewer::Setup setup { .audience = Viewer::Audience::Script };
    Viewer* viewer = desk.headless->addChild(make<Viewer>(OpenDocument::open(make<PackageStore>(sample)), setup));
    viewer->show().document().setStage(&desk.headless.stage());
    viewer->show().fitInto(desk.headless->size());
    desk.rehearsal = make<Rehearsal>(desk.headless, *viewer);
    desk.rehearsal->runUntil([&] { return viewer->show().document().isReady(); }, u"the opening"_s);
    desk.headless.picture();
}

struct Finding {
    Cost cost;
    QString moment {};
    QString slide {};
};

Finding drawing(Desk& desk, int position)
{
    return { costOf([&] { desk.paint(position); }) };
}

// Of the loads that end before a frame, what the main thread does with them counts; nobody waits for the other threads.
Cost nextFrame(Desk& desk, const std::function<void()>& input)
{
    const double before = millisecondsOf(CLOCK_THREAD_CPUTIME_ID);
    HeadlessStage::settle();
    const double arrivals = millisecondsOf(CLOCK_THREAD_CPUTIME_ID) - before;
    const Cost cost = costOf([&] {
        input();
        desk.headless.advance(frameMilliseconds);
    });
    desk.rehearsal->takeEvents();
    return { cost.time + arrivals, cost.work + arrivals };
}

// The slide is entered as people enter it, and each step is taken as soon as the former has ended.
QList<Cost> framesOf(Desk& desk, int position)
{
    SlideShow& show = desk.rehearsal->show();
    show.show(position, SlideShow::Entry::Play);
    desk.rehearsal->runUntil([&] { return show.hasArrived(); }, u"the drawing"_s);
    desk.headless.picture();

    QList<Cost> frames;
    bool hasSteps = true;
    for (int rested = 0; rested < afterglow && frames.size() < longestRun;) {
        frames.append(nextFrame(desk, [&] {
            if (hasSteps && !show.isRunning())
                hasSteps = show.step(Direction::On) != SlideShow::Step::NoneLeft;
        }));
        rested += !hasSteps && !show.isRunning();
    }
    return frames;
}

// The machine has other work too: a slide that seems too slow is drawn and played again, and each frame counts at its best.
Finding slowestFrame(Desk& desk, const QString& sample, int position)
{
    QList<Cost> frames = framesOf(desk, position);
    const auto slowest = [&frames] { return std::ranges::max_element(frames, {}, &Cost::time); };
    for (int round = 1; round < mostRounds && slowest()->time > frameBudget; ++round) {
        open(desk, sample);
        const QList<Cost> again = framesOf(desk, position);
        for (qsizetype i = 0; i < std::min(frames.size(), again.size()); ++i)
            frames[i] = std::ranges::min(frames[i], again[i], {}, &Cost::time);
    }
    const auto late = std::ranges::count_if(frames, [](const Cost& frame) { return frame.time > frameBudget; });
    return { *slowest(), u"frame %1 of %2, %3 too slow"_s.arg(slowest() - frames.begin() + 1).arg(frames.size()).arg(late) };
}

// --- All samples

QStringList choices()
{
    const QString option = u"--only="_s;
    return QCoreApplication::arguments().filter(option).value(0).mid(option.size()).split(u',', Qt::SkipEmptyParts);
}

bool isChosen(const QString& sample, const QString& slide = {})
{
    static const QStringList chosen = choices();
    return chosen.isEmpty() || std::ranges::any_of(chosen, [&](const QString& choice) {
        return choice == sample || (slide.isEmpty() ? choice.startsWith(sample + u':') : choice == slide);
    });
}

// Names the slowest slides, and answers the time of the worst.
double survey(const std::function<Finding(Desk&, const QString& path, int position)>& measure)
{
    const Folder samples = samplesFolder();
    Desk desk;
    desk.headless->resize({ 1920, 1080 });
    QList<Finding> findings;
    for (const QString& name : samples.folders()) {
        if (!samples.has(name + u"/content.xml"_s) || !isChosen(name))
            continue;
        open(desk, samples.pathOf(name));
        for (int position = 0; position < desk.rehearsal->slideCount(); ++position) {
            if (const QString slide = u"%1:%2"_s.arg(name).arg(position + 1); isChosen(name, slide))
                findings.emplace_back(measure(desk, samples.pathOf(name), position)).slide = slide;
        }
    }
    if (findings.isEmpty())
        throw Error(u"no sample has such a slide"_s);
    std::ranges::sort(findings, std::greater(), [](const Finding& finding) { return finding.cost.time; });
    for (const Finding& finding : findings.mid(0, choices().isEmpty() ? namedSlides : -1)) {
        std::printf("  %-24s%7.1f ms %7.1f in all threads   %s\n", qPrintable(finding.slide), finding.cost.time, finding.cost.work,
            qPrintable(finding.moment));
    }
    return findings.first().cost.time;
}

} // namespace

double samplesDraw()
{
    return survey([](Desk& desk, const QString&, int position) { return drawing(desk, position); });
}

double samplesFrame()
{
    return survey(slowestFrame);
}
