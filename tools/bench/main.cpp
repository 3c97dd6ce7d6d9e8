#include "benchmark.h"
#include "runtime/host/heap.h"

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
    { "chart-columns-first", chartColumnsFirst, "ms" }, // 12 rows by 4 values, from their data until they are painted
    { "chart-columns-frame", chartColumnsFrame, "ms" }, // the slowest of their entrance
    { "chart-resize", chartResize, "ms" },
    { "chart-icons", chartIcons, "ms" }, // 100 placeholders of one icon
    { "diagrams-default", diagramsDefault, "ms" }, // generating and placing 6 nodes of 6 items, like the next four
    { "diagrams-distribute", diagramsDistribute, "ms" },
    { "diagrams-alternative", diagramsAlternative, "ms" },
    { "diagrams-grid", diagramsGrid, "ms" },
    { "diagrams-circular", diagramsCircular, "ms" },
    { "diagrams-recolor", diagramsRecolor, "ms" }, // those 36 elements, with the frame
    { "diagrams-reveal", diagramsReveal, "ms" }, // a tick of a picture of 1280 x 720
    { "diagrams-numbers", diagramsNumbers, "ms" }, // a frame of six count-ups and six micro charts
    { "diagram-playback-draw", diagramPlaybackDraw, "ms" }, // 6 nodes of 6 items from warm caches, with their first picture
    { "diagram-playback-entrance", diagramPlaybackEntrance, "ms" }, // its slowest frame
    { "diagram-playback-bubble", diagramPlaybackBubble, "ms" }, // the slowest frame until its chart has entered
    { "diagram-playback-pointer", diagramPlaybackPointer, "ms" }, // onto another element, with the outlines
    { "diagram-playback-rest", diagramPlaybackRest, "frames" }, // asked for in a second after the end
    { "elements-type", elementsType, "ms" }, // a key in a title of 200 characters, restacked and painted
    { "elements-shrink", elementsShrink, "ms" }, // 300 characters from 80 to 36
    { "elements-glass", elementsGlass, "ms" }, // a frame of a dragged magnifier
    { "elements-fade", elementsFade, "ms" }, // a frame of a framed picture of 4000 x 3000
    { "elements-film", elementsFilm, "ms" }, // of the main thread, for a frame of 1280 x 720
    { "elements-film-drops", elementsFilmDrops, "frames" },
    { "slides-open", slidesOpen, "ms" }, // 1,000, undrawn
    { "gantt-open", ganttOpen, "ms" }, // 500 chained tasks over ten years, by days
    { "gantt-scroll", ganttScroll, "ms" },
    { "gantt-drop", ganttDrop, "ms" }, // the first task moves, and all others with it
    { "infographic-frame", infographicFrame, "ms" }, // 60 controls enter together, 20 of them texts with shadows
    { "slides-retheme", slidesRetheme, "ms" }, // 200, drawn
    { "slides-draw", slidesDraw, "ms" }, // two texts, a gradient and a master, until they are painted
    { "slides-entrance", slidesEntrance, "ms" }, // a frame at 1440 x 1080
    { "slides2png", slidesToPictures, "ms" }, // a whole process, for 50 slides with texts and a chart of 6 rows by 3 values
    { "viewer-start", viewerStart, "ms" }, // a whole process, for the first of 200 slides
    { "viewer-next", viewerNext, "ms" }, // the slowest slide of all samples
    { "viewer-ahead", viewerAhead, "ms" }, // the same, once it has been drawn out of sight, as it is for people
    { "viewer-memory", viewerMemory, "MB" }, // the most that it holds on its way through all samples
    { "samples-draw", samplesDraw, "ms" }, // the slowest slide at 1920 x 1080, for the first time, until it is painted
    { "samples-frame", samplesFrame, "ms" }, // the slowest frame of all their steps
    { "chart-entrance", chartEntrance, "ms" }, // the slowest frame of 12 rows of 4 values at 1024 x 768
    { "chart-entrance-large", chartEntranceLarge, "ms" }, // and at 1920 x 1080
    { "chart-grid", chartGrid, "ms" },
    { "chart-legend", chartLegend, "ms" },
    { "stack-start", stackStart, "ms" },
    { "stack-frame", stackFrame, "ms" }, // the slowest, at 1920 x 1080
    { "stack-jump", stackJump, "ms" },
    { "stack-text", stackText, "ms" },
    { "picture-charts-icons", pictureChartsIcons, "ms" }, // 12 bars of 30 cells, from their data until they are painted
    { "picture-charts-build", pictureChartsBuild, "ms" }, // the same for the slowest type, with 5 rows
    { "picture-charts-frame", pictureChartsFrame, "ms" }, // the average frame of the slowest entrance
    { "picture-charts-resize", pictureChartsResize, "ms" }, // a field of 100 icons
    { "chart-types-build", chartTypesBuild, "ms" }, // the slowest type with 7 rows, from its data until it is painted
    { "chart-types-entrance", chartTypesEntrance, "ms" }, // the mean frame of the slowest entrance, but for the next
    { "chart-types-object", chartTypesObject, "ms" }, // that of 7 slices over an object
    { "chart-types-stack", chartTypesStack, "ms" }, // 12 rows of 4 values, resized and painted
    { "picture-charts-stripes", highlightStripes, "ms" }, // the mean frame of a step on 12 rows of 4 values
    { "picture-charts-circle", highlightCircle, "ms" }, // and of a linked slide's opening
    { "suite-save", suiteSave, "ms" }, // 200 KB of XML and 50 pictures of 1 MB, like the next
    { "suite-open", suiteOpen, "ms" },
    { "suite-chunks", suiteChunks, "ms" }, // 1,000 records of 10 KB
    { "suite-replay", suiteReplay, "ms" }, // 200 saves of 20 KB
    { "table-read", tableRead, "us" }, // one cell, like the next
    { "table-write", tableWrite, "us" },
    { "table-chain", tableChain, "ms" }, // 10,000 formulas follow their first cell
    { "table-open", tableOpen, "ms" }, // with 10,000 formulas
    { "table-insert", tableInsert, "ms" },
    { "table-insert-step", tableInsertStep, "ms" }, // steps keep what undoing them needs
    { "table-type-step", tableTypeStep, "ms" },
    { "table-paste-step", tablePasteStep, "ms" },
    { "table-scale-step", tableScaleStep, "ms" }, // a paste into a colour scale
    { "table-view-open", tableViewOpen, "ms" }, // 15 by 15 cells, up to their picture
    { "table-view-edit", tableViewEdit, "ms" }, // 14 formulas follow
    { "table-view-zoom", tableViewZoom, "ms" }, // a frame
    { "gantt-editor-scroll", ganttEditorScroll, "ms" },
};

double duration(const std::function<void()>& work, int runs, const std::function<void()>& before)
{
    work();
    std::vector<double> times;
    for (int i = 0; i < runs; ++i) {
        before();
        QElapsedTimer timer;
        timer.start();
        work();
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    std::nth_element(times.begin(), times.begin() + runs / 2, times.end());
    return times[runs / 2];
}

// It also goes by the name of a group, which ends before any "-".
static bool isNamed(const Benchmark& benchmark, const QString& name)
{
    const QString own = QString::fromLatin1(benchmark.name);
    return name == own || own.startsWith(name + u'-');
}

int main(int argc, char** argv)
{
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    rillex::tuneHeap();
    QGuiApplication application(argc, argv);
    QStringList names = application.arguments().mid(1);
    if (names.contains(u"--help"_s)) {
        std::puts("Usage: bench [NAME...]\nMeasures all, or those that are named, also by their group (\"chart\"):");
        for (const Benchmark& benchmark : benchmarks)
            std::printf("  %s\n", benchmark.name);
        return 0;
    }
    names.removeIf([](const QString& name) { return name.startsWith(u"--only="); }); // for the samples
    QStringList unknown = names;
    for (const Benchmark& benchmark : benchmarks) {
        const bool isAsked = std::any_of(names.begin(), names.end(), [&](const QString& name) { return isNamed(benchmark, name); });
        if (!names.isEmpty() && !isAsked)
            continue;
        unknown.removeIf([&](const QString& name) { return isNamed(benchmark, name); });
        std::printf("%s\t%.3f\t%s\n", benchmark.name, benchmark.measure(), benchmark.unit);
        std::fflush(stdout);
    }
    for (const QString& name : std::as_const(unknown))
        std::fprintf(stderr, "bench: there is no benchmark \"%s\"\n", qPrintable(name));
    return unknown.isEmpty() ? 0 : 1;
}
