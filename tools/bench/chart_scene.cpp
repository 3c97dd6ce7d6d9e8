/*
 * Supplies the chart benchmarks with reproducible data, frame timing and a chart that is ready on
 * a stage. Both frame measurements go through paintedAfter, which times a change together with the
 * painting it causes. A ChartScene shows its data in the constructor, so the later measurements
 * start from a chart that is already drawn.
 */
#include "chart_scene.h"

#include "benchmark.h"
#include "charts/model/resource_setup.h"
#include "runtime/display/renderer.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <QElapsedTimer>

#include <cstdio>

using namespace rillex;

Xml streetsChart(const QString& type, int rows, int values)
{
    Xml charts = parseXml(u"<charts chartType='normalChart' chartName='%1' rangeType='nearby'/>"_s.arg(type));
    for (int row = 0; row < rows; ++row) {
        QStringList numbers;
        for (int place = 0; place < values; ++place)
            numbers += QString::number(25 + (17 * row + 29 * place + 40) % 70);
        Xml entry = charts.append(u"chart"_s);
        entry.setAttribute(u"name"_s, u"Street %1"_s.arg(row + 1));
        entry.setAttribute(u"value"_s, numbers.join(u','));
    }
    return charts;
}

static double paintedAfter(HeadlessStage& headless, const std::function<void()>& change)
{
    QElapsedTimer timer;
    timer.start();
    change();
    headless->renderer().update();
    return double(timer.nsecsElapsed()) / 1e6;
}

double meanFrame(HeadlessStage& headless, const std::function<bool()>& isRunning)
{
    double total = 0;
    int frames = 0;
    for (int count = 0; isRunning() && count < 1200; ++count) {
        // Asked before the advance, because the answer has to concern this frame and not the next
        // one. Frames without a request still run but stay out of the mean: 12 ms over 4 painting
        // frames of 10 gives 3, not 1.2.
        const bool paints = Frames::isRequested();
        const double time = paintedAfter(headless, [&] { headless.advance(frameMilliseconds); });
        total += paints ? time : 0;
        frames += paints;
    }
    return total / std::max(frames, 1);
}

double slowestFrame(HeadlessStage& headless, const std::function<void()>& start)
{
    const std::function<void()> advance = [&] { headless.advance(frameMilliseconds); };
    // Infinity gives way to the first measurement of each frame.
    std::vector<double> times(4 * 60, std::numeric_limits<double>::infinity());
    for (int run = 0; run < 5; ++run) {
        for (double& time : times)
            time = std::min(time, paintedAfter(headless, &time == &times.front() ? start : advance));
    }
    return *std::max_element(times.begin(), times.end());
}

double ofSlowest(const QStringList& types, const std::function<double(const QString&)>& measure)
{
    // Pairs compare by time first and by name on a tie. An empty list gives 0.
    std::pair<double, QString> slowest;
    for (const QString& type : types)
        slowest = std::max(slowest, { measure(type), type });
    std::fprintf(stderr, "bench: the slowest of %d types is %s\n", int(types.size()), qPrintable(slowest.second));
    return slowest.first;
}

ChartScene::ChartScene(const Xml& data, Animation animation, QSize size) : headless({ .size = size })
{
    charts::useResourceSet();
    chart->setSize(size.width(), size.height());
    chart->initiator();
    chart->setBoolAnimation(animation == Animation::On);
    chart->applyDocTheme(u"mltHighlightWhitebgTurquoise"_s, u"whiteTurquoise"_s, Xml::element(u"textProperties"_s));
    show(data);
}

void ChartScene::show(const Xml& data)
{
    // The chart gets a copy, so a caller can show the same data repeatedly.
    chart->setDataProvider(data.copy());
    for (int frame = 0; !chart->isReported(); ++frame) {
        // After 100 frames without a report the wait ends in an error instead of going on for
        // ever.
        if (frame == 100)
            throw Error(u"The chart is not drawn"_s);
        headless.settle();
        headless.advance(frameMilliseconds);
    }
    headless.picture();
}

double ChartScene::meanFrameOfRun()
{
    return meanFrame(headless, [this] { return chart->isAnimationPlaying(); });
}

double ChartScene::resizing()
{
    int step = 0;
    return duration([&] {
        ++step;
        // Width and height keep the ratio 4:3, with 1016 by 762 first. The size stays above zero
        // for 127 calls.
        chart->setSize(1024 - 8 * step, 768 - 6 * step);
        headless.picture();
    });
}
