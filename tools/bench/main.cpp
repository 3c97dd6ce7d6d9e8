#include "benchmark.h"

#include <QElapsedTimer>
#include <QGuiApplication>

#include <cstdio>

static const Benchmark benchmarks[] = {
    { "vector-plain", vectorPlain, "ms" }, // by the main thread with one plain painter
    { "vector", vectorRepaint, "ms" },
    { "vector-move", vectorMove, "ms" },
    { "artwork-build", artworkBuild, "ms" },
    { "artwork-paint", artworkPaint, "ms" },
    { "fit", fitFirst, "ms" },
    { "fit-again", fitAgain, "ms" },
    { "scroll", scrollFrame, "ms" },
    { "tween", tweenFrame, "ms" },
    { "idle", idleWork, "times" },
};

double duration(const std::function<void()>& work, int runs)
{
    work();
    std::vector<double> times;
    for (int i = 0; i < runs; ++i) {
        QElapsedTimer timer;
        timer.start();
        work();
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
    return times[runs / 2];
}

int main(int argc, char** argv)
{
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    QStringList names = application.arguments().mid(1);
    const bool all = names.isEmpty();
    for (const Benchmark& benchmark : benchmarks) {
        if (!all && !names.removeAll(QString::fromLatin1(benchmark.name)))
            continue;
        std::printf("%s\t%.3f\t%s\n", benchmark.name, benchmark.measure(), benchmark.unit);
        std::fflush(stdout);
    }
    for (const QString& name : std::as_const(names))
        std::fprintf(stderr, "bench: there is no benchmark \"%s\"\n", qPrintable(name));
    return names.isEmpty() ? 0 : 1;
}
