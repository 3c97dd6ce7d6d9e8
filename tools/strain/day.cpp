/*
 * Plays a long case round after round and throws if the process holds clearly more after the last
 * round than after the first. conduct() names one case for the tour and one for the dashboard, and
 * play() picks the function by the start of the name. Both functions set up their stage once and
 * give expectFlat() what a single round does. The first round is the measure, so whatever is made
 * once and kept does not count as growth.
 */
#include "census.h"
#include "performance.h"
#include "runner.h"
#include "stand_in.h"
#include "trials.h"

#include "runtime/host/invocations.h"
#include "runtime/host/options.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/log.h"
#include "runtime/text/glyphs.h"
#include "runtime/text/shaped_text.h"
#include "runtime/time/clock.h"
#include "start.h"

#include <cstdio>

// The cases are "tour:ROUNDS" and "dashboard:ROUNDS". 200 rounds of the dashboard are 24 hours.

namespace rillex::strain {

namespace {

constexpr int roundsOfADay = 200;
// 86,400,000 ms over 200 rounds are 432,000 ms, or 7.2 minutes of the stage's clock for each.
constexpr double dashboardRound = 24 * 3600'000.0 / roundsOfADay;

// Without the texts and glyphs that wait to be used again: each new number adds some, up to their caches' own bounds.
Census censusWithoutSpareTexts()
{
    ShapedText::forgetAll();
    GlyphCache::instance().forgetAll();
    return Census::now();
}

// Needs at least two rounds to compare anything, which play() sees to.
void expectFlat(const QString& name, int rounds, const std::function<void()>& playRound)
{
    const struct {
        QString what;
        qint64 Census::* figure;
        qint64 unit;
        qint64 leeway; // no two rounds end in quite the same state
    } measures[] = {
        { u"objects"_s, &Census::objects, 1, 100 },
        { u"kB of heap"_s, &Census::heap, 1024, 512 },
        { u"MB resident"_s, &Census::resident, 1 << 20, 32 },
    };

    // Has its full length from the start, so that keeping the counts does not itself add to the
    // heap from round to round.
    QList<Census> counts(rounds);
    for (int round = 0; round < rounds; ++round) {
        playRound();
        // Only the first and the last census are compared, so only these empty the caches. Those
        // in between include spare texts, and "at most" may therefore lie above both.
        const Census& count = counts[round] = round == 0 || round == rounds - 1 ? censusWithoutSpareTexts() : Census::now();
        trace(u"%1 objects, %2 bytes of heap, %3 resident"_s.arg(count.objects).arg(count.heap).arg(count.resident));
    }
    QStringList grown;
    for (const auto& [what, figure, unit, leeway] : measures) {
        const qint64 first = counts.first().*figure / unit;
        const qint64 last = counts.last().*figure / unit;
        const qint64 most = std::ranges::max(counts, {}, figure).*figure / unit;
        // A figure that was 0 all along was not measured, as resident memory under a sanitizer.
        if (most > 0)
            tell(u"%1: %2 %3 after the first round, %4 after the last, %5 at most"_s.arg(name).arg(first).arg(what).arg(last).arg(most));
        // From 10,000 kB after the first round, 10,512 still pass and 10,513 do not. Shrinking is
        // never a fault.
        if (last > first + leeway)
            grown.append(u"%1 more %2"_s.arg(last - first).arg(what));
    }
    if (!grown.isEmpty())
        throw Error(u"it grows: "_s + grown.join(u", "_s));
}

void playTour(const QString& name, int rounds)
{
    Performance performance(u"tour"_s, { .viewer = { .audience = viewer::Viewer::Audience::People } });
    setLogSink({}); // lines that were kept would count as growth
    viewer::Rehearsal& rehearsal = performance.rehearsal();
    const viewer::SlideShow& show = rehearsal.show();
    expectFlat(name, rounds, [&] {
        performance.headless().key(u"Home"_s);
        rehearsal.runUntil([&] { return show.hasArrived(); }, u"the drawing of the first slide"_s);
        performance.headless().key(u"A"_s);
        for (int seconds = 0; show.isAutoPlaying(); ++seconds) {
            // The hour is for the whole of auto-play, not for a single slide; the message names
            // the slide it had reached.
            if (seconds > 3600)
                throw Error(u"auto-play stays on slide %1"_s.arg(show.position() + 1));
            rehearsal.runFor(1000);
            rehearsal.takeEvents();
        }
        if (show.position() != show.count() - 1)
            throw Error(u"auto-play has ended on slide %1"_s.arg(show.position() + 1));
        HeadlessStage::settle();
    });
}

// The application, signed in to the sample household.
class Household {
public:
    // Signs in as a person would: waits for the prompt, clicks into the middle of it, types, and
    // goes on with Tab and Return.
    Household()
    {
        invocations::add({});
        rillex::Options options;
        options.settings.insert(u"service"_s, _service.address());
        start(_headless.stage(), options);
        wait(3000);
        const QPointF field = await(u"Enter User id..."_s).center();
        _headless.click(field.x(), field.y());
        _headless.type(u"5550100"_s);
        _headless.key(u"Tab"_s);
        _headless.type(u"water"_s);
        _headless.key(u"Return"_s);
    }

    void wait(double milliseconds)
    {
        constexpr double step = 500;
        // Goes by whole steps, so the time is rounded up: 750 ms become 1000. Settling after each
        // step lets the service's answers in before the clock moves on.
        for (const double end = Clock::now() + milliseconds; Clock::now() < end;) {
            _headless.advance(step);
            HeadlessStage::settle(60'000);
        }
    }

    QRectF await(const QString& text)
    {
        // Looks once a second for 60 seconds. The text has to match as a whole, not in part.
        for (int seconds = 0; seconds < 60; ++seconds, wait(1000)) {
            const QList<ShownText> texts = shownTexts(_headless.stage());
            if (const auto found = std::ranges::find(texts, text, &ShownText::text); found != texts.end())
                return found->shown;
        }
        throw Error(u"\"%1\" is not to be seen"_s.arg(text));
    }

private:
    static constexpr QSize screen { 240, 400 };

    // Declared before the stage, so that the service is there first and outlives everything on the
    // stage that may call it.
    StandIn _service { u"deviceservice"_s };
    HeadlessStage _headless { { .size = screen, .device = { .screen = screen }, .now = QDateTime::currentDateTime() } };
};

void watchDashboard(const QString& name, int rounds)
{
    Household household;
    expectFlat(name, rounds, [&] {
        household.wait(dashboardRound);
        // The texts take turns on the screen; waiting for both in this order also ends every round
        // with the same one showing.
        household.await(u"Garden"_s); // the tanks still take turns
        household.await(u"Roof"_s);
    });
}

void conduct(const Options& options, Runner& runner)
{
    const int rounds = options.rounds > 0 ? options.rounds : roundsOfADay;
    for (const QString& line : runner.run({ u"tour:%1"_s.arg(rounds), u"dashboard:%1"_s.arg(rounds) }))
        std::puts(qUtf8Printable(line));
}

// "tour:50" plays 50 rounds. A number below 2, or none, becomes 2, since the first and last census
// must not be the same one.
void play(const QString& name)
{
    (name.startsWith(u"tour:") ? playTour : watchDashboard)(name, std::max(2, name.section(u':', 1).toInt()));
}

} // namespace

const Trial dayTrial { .name = "day",
    .summary = "plays the tour 200 times, and shows the dashboard for 24 hours: memory and objects stay flat",
    .conduct = conduct,
    .play = play,
    .secondsPerCase = 4 * 3600 };

} // namespace rillex::strain
