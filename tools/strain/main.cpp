/*
 * Picks a trial by the first argument and then goes one of two ways. With --case it plays the
 * named cases in this very process, which is how Runner starts its children. Otherwise it reads
 * the options, lets the trial conduct its cases through a Runner, and exits with 0, or with 1
 * after a failure. Wrong arguments exit with 2.
 */
#include "performance.h"
#include "runner.h"
#include "trials.h"

#include "runtime/host/heap.h"

#include <QGuiApplication>

#include <cstdio>

using namespace rillex;
using namespace rillex::strain;

namespace {

const Trial* const trials[] = {
    &missingTrial,
    &brokenTrial,
    &impatientTrial,
    &dayTrial,
    &savingTrial,
};

int usage()
{
    std::fputs("Usage: strain TRIAL [--seed N] [--rounds N] [--jobs N] [SAMPLE...]\n"
               "       strain TRIAL --case NAME...    plays them in this process; RILLEX_TRACE=1 shows the log\n",
        stderr);
    for (const Trial* trial : trials)
        std::fprintf(stderr, "  %-10s %s\n", trial->name, trial->summary);
    return 2;
}

std::optional<Options> readOptions(QStringList arguments)
{
    Options options;
    while (!arguments.isEmpty()) {
        const QString word = arguments.takeFirst();
        if (!word.startsWith(u'-')) {
            options.samples.append(word);
            continue;
        }
        // toInt() gives 0 for a word that is no number, so a missing, unreadable, zero or negative
        // value all end in the usage text; --seed 0 is refused too.
        const int number = arguments.isEmpty() ? 0 : arguments.takeFirst().toInt();
        if (number <= 0)
            return {};
        if (word == u"--seed")
            options.seed = quint64(number);
        else if (word == u"--rounds")
            options.rounds = number;
        else if (word == u"--jobs")
            options.jobs = number;
        else
            return {};
    }
    if (options.samples.isEmpty())
        options.samples = allSamples();
    return options;
}

} // namespace

int main(int argc, char** argv)
{
    tuneHeap();
    // Must be set before QGuiApplication is constructed, which chooses the platform then.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    const QStringList arguments = application.arguments().mid(1);
    const auto* trial = std::ranges::find(trials, arguments.value(0), [](const Trial* each) { return QString::fromUtf8(each->name); });
    if (trial == std::end(trials))
        return usage();
    // Comes before readOptions(), which would refuse --case as an unknown option.
    if (arguments.value(1) == u"--case")
        return Runner::playHere(**trial, arguments.mid(2));

    const auto options = readOptions(arguments.mid(1));
    if (!options)
        return usage();
    try {
        Runner runner(**trial, options->jobs);
        (*trial)->conduct(*options, runner);
        return runner.finish() ? 0 : 1;
    } catch (const Error& error) {
        std::fprintf(stderr, "strain: %s\n", error.what());
        return 1;
    }
}
