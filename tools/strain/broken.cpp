#include "performance.h"
#include "runner.h"
#include "trials.h"

namespace rillex::strain {

namespace {

void conduct(const Options& options, Runner& runner)
{
    QStringList cases;
    for (const QString& sample : options.samples)
        cases.append(sample + u":1"_s);
    runner.run(cases);
}

void play(const QString& name)
{
    Performance(name.section(u':', 0, 0), {}).playSlide(name.section(u':', 1).toInt() - 1);
}

} // namespace

const Trial brokenTrial { "broken", "slides of the samples with faults put into their XML", conduct, play, 20 };

} // namespace rillex::strain
