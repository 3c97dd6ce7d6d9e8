// A case is SAMPLE:SLIDE:SEED. The slide gets the faults of that seed, and is drawn, painted and played, then drawn for editing.
#include "excerpt.h"
#include "performance.h"
#include "runner.h"
#include "trials.h"

#include "faults/mutator.h"

namespace rillex::strain {

using namespace viewer;

namespace {

constexpr int usualRounds = 1000;
constexpr double coarseFrame = 250;

void conduct(const Options& options, Runner& runner)
{
    QList<int> slideCounts;
    for (const QString& sample : options.samples)
        slideCounts.append(Excerpt::slideCount(sample));
    QRandomGenerator random(quint32(options.seed));
    QStringList cases;
    while (cases.size() < (options.rounds > 0 ? options.rounds : usualRounds)) {
        const int sample = random.bounded(int(slideCounts.size()));
        const int slide = 1 + random.bounded(std::max(1, slideCounts[sample]));
        if (random.bounded(20) < slideCounts[sample]) // else the two slides of a small sample would come as often as all charts
            cases.append(u"%1:%2:%3"_s.arg(options.samples[sample]).arg(slide).arg(random.generate()));
    }
    runner.run(cases);
}

void play(const QString& name)
{
    const QString sample = name.section(u':', 0, 0);
    const auto excerpt = make<Excerpt>(sample, QList { name.section(u':', 1, 1).toInt() - 1 });
    faults::Mutator(excerpt->content, sampleContent(sample), name.section(u':', 2).toUInt()).mutate();
    for (const Viewer::Use use : { Viewer::Use::Present, Viewer::Use::Edit }) {
        Performance performance(excerpt, { .viewer = { use, Viewer::Audience::Script }, .frame = coarseFrame });
        performance.rehearsal().showSlide(0);
        performance.headless().picture();
        if (use == Viewer::Use::Present)
            performance.rehearsal().playSlide(0);
    }
}

} // namespace

const Trial brokenTrial { "broken", "slides of the samples with faults put into their XML; a round is a slide", conduct, play, 100, 20 };

} // namespace rillex::strain
