/*
 * Times the slide viewer, from the start of its process to single frames of an entrance, and
 * measures its memory. The talks are generated, except where the samples folder is walked through.
 * Most figures work in this process, through a desk that opens a package and paints slides by
 * position. Start, export and memory run a child process instead, and the first two throw when its
 * output or exit shows a failure, so that a broken run isn't taken for a fast one.
 */
#include "benchmark.h"
#include "chart_scene.h"
#include "desk.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/object/log.h"
#include "runtime/storage/zip_archive.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QProcess>

#include <sys/resource.h>

#include <ctime>

using namespace rillex;
using namespace rillex::presentation;
using namespace rillex::viewer;

namespace {

// Slides with two texts, a gradient and a master
QByteArray talkOf(int slides)
{
    QString xml = u"<slides>"_s;
    for (int number = 1; number <= slides; ++number) {
        xml += uR"(<slide id="s%1" layout="textMiddle" masterslideid="m">
            <titletext fontFamily="Bitter" fontSize="60" fontHighlightColor="0xC2332F">House %1 uses !!128 litres!! of water a day</titletext>
            <subtitletext fontFamily="Raleway" fontSize="36">Read on the first of March</subtitletext>
            <background bgColor="0xffffff,0xdde6ee" bgAlpha="1,1" bgRatio="0,255" bgGradientType="linear" bgGradientRotation="90"/>
        </slide>)"_s.arg(number);
    }
    return (xml + uR"(<masterslides><masterslide id="m">
        <footer><text type="date" halign="left"/><text type="slidenumber" halign="right"/></footer>
    </masterslide></masterslides></slides>)"_s)
        .toUtf8();
}

QString packageOn(const Desk& desk, int slides)
{
    desk.folder.write(u"talk.zip"_s, zipped({ { u"content.xml"_s, talkOf(slides) } }));
    return desk.folder.pathOf(u"talk.zip"_s);
}

enum class Ahead { No, Yes }; // for people, the next slide is drawn out of sight while they read

// The milliseconds that the slowest slide of all samples takes until it is painted
double walkThroughSamples(Ahead ahead = Ahead::No)
{
    const Folder samples = samplesFolder();
    Desk desk;
    double slowest = 0;
    for (const QString& name : samples.folders()) {
        if (!samples.has(name + u"/content.xml"_s))
            continue;
        desk.open(samples.pathOf(name), 1024);
        // Positions count from zero and the first slide is left out, so a sample with a single
        // slide adds nothing.
        for (int position = 1; position < desk.rehearsal->slideCount(); ++position) {
            if (SlideShow& show = desk.rehearsal->show(); ahead == Ahead::Yes) {
                show.drawAhead();
                // Waits until the next slide is drawn, before the timer starts: with Ahead::Yes,
                // only what remains to be done at the change is counted.
                desk.rehearsal->runUntil([&] { return show.document().slides()[position]->isDrawn(); }, u"drawing ahead"_s);
            }
            QElapsedTimer timer;
            timer.start();
            // Processor time of the whole process: two threads busy for 10 ms make 20, so it can
            // exceed the time elapsed.
            const std::clock_t before = std::clock();
            desk.paint(position);
            slowest = std::max(slowest, double(timer.nsecsElapsed()) / 1e6);
            const auto work = (std::clock() - before) * 1000 / CLOCKS_PER_SEC; // tells more on a busy machine
            trace(u"%1 %2: %3 ms, %4 of work in all threads"_s.arg(name).arg(position + 1).arg(timer.elapsed()).arg(work));
        }
    }
    return slowest;
}

} // namespace

double slidesOpen()
{
    Desk desk;
    desk.open(packageOn(desk, 1), 1024); // for the resources
    // Parsed once and beforehand, so that only adding the document is timed.
    const Xml document = parseXml(talkOf(1000));
    Ref<AppController> controller;
    // A new controller with a new model, so that no run adds to the slides of the one before.
    const auto close = [&controller] { controller = make<AppController>(make<AppModel>()); };
    close();
    return duration([&] { controller->addDocumentXML(document); }, 9, close);
}

double slidesRetheme()
{
    Desk desk;
    desk.open(packageOn(desk, 200), 1024);
    // Every slide gets a size and is drawn first, so the change of theme meets slides with
    // content.
    for (const Ref<Slide>& slide : desk.rehearsal->show().document().slides()) {
        slide->setWidth(1024);
        slide->setHeight(768);
        slide->draw();
    }
    QStringList themes { u"com.orvane.red"_s, u"com.orvane.turquoise"_s };
    // The swap makes each run start from the theme that the last one applied; otherwise later runs
    // would look for a theme that the slides no longer have.
    return duration([&] { ThemeUtils::applyThemeToAllSlides(themes[0], themes[1]); }, 9, [&] { themes.swapItemsAt(0, 1); });
}

double slidesDraw()
{
    Desk desk;
    desk.open(packageOn(desk, 20), 1024);
    int position = 0;
    // Counts up before painting, so the positions are 1 to 19 and the talk of 20 slides is enough
    // for 19 calls at most.
    return duration([&] { desk.paint(++position); });
}

double slidesEntrance()
{
    constexpr int frames = 30; // in which both texts fade in
    Desk desk;
    desk.open(packageOn(desk, 1), 1440);
    const auto start = [&desk] {
        desk.rehearsal->play();
        desk.headless.advance(600);
    };
    // Advances 30 * 1000 / 60 = 500 ms of the show's time in one call; the division turns the
    // result into the time for one frame.
    return duration([&] { desk.headless.advance(frames * 1000.0 / 60); }, 9, start) / frames;
}

double slidesToPictures()
{
    constexpr int slides = 50;
    QString xml;
    for (int number = 1; number <= slides; ++number) {
        const Xml chart = streetsChart(u"barSimpleRectangle"_s, 6, 3);
        // The first value runs from 31 to 80, so no two slides have the same chart.
        chart.elements().first().setAttribute(u"value"_s, u"%1,40,60"_s.arg(30 + number));
        // Both texts go into one arg call: with two calls, the second would also replace any place
        // marker inside the chart's own text.
        xml += uR"(<slide id="s%1" layout="textTopAdaptive"><background bgColor="0xffffff"/><chartData>%2</chartData>
            <titletext fontFamily="Raleway" fontSize="42">The water of week %1</titletext>
            <subtitletext fontFamily="Raleway" fontSize="24">Cubic metres a street, on day %1</subtitletext>
        </slide>)"_s.arg(QString::number(number), chart.toString());
    }
    const Desk desk;
    desk.folder.write(u"talk/content.xml"_s, (u"<slides>"_s + xml + u"</slides>"_s).toUtf8());
    const QStringList arguments { desk.folder.pathOf(u"talk"_s), desk.folder.pathOf(u"pictures"_s), u"1024"_s };
    return duration(
        [&] {
            QProcess tool;
            tool.start(QCoreApplication::applicationDirPath() + u"/slides2png"_s, arguments);
            // Waits for 30 seconds at most, Qt's default; a tool that takes longer counts as
            // failed.
            const bool hasEnded = tool.waitForFinished() && tool.exitCode() == 0;
            // A log that mentions a slide is a failure too, even if the exit code is 0.
            if (const QByteArray log = tool.readAllStandardError(); !hasEnded || log.contains("slide"))
                throw Error(u"slides2png has failed: "_s + QString::fromUtf8(log));
        },
        5);
}

double viewerStart()
{
    const Desk desk;
    const QString package = packageOn(desk, 200);
    return duration(
        [&package] {
            QProcess drive;
            drive.start(QCoreApplication::applicationDirPath() + u"/drive"_s, { u"--open"_s, package });
            drive.write("slide 1\nquit\n"); // each command is preceded by a frame
            // Both commands must have been answered with "true"; any other count means that one
            // failed.
            if (!drive.waitForFinished() || drive.readAll().count("true") != 2)
                throw Error(u"drive has not shown the first slide"_s);
        },
        7);
}

double viewerNext()
{
    return walkThroughSamples();
}

double viewerAhead()
{
    return walkThroughSamples(Ahead::Yes);
}

// In a process of its own: this one may hold what other figures have left.
double viewerMemory()
{
    const QString name = u"viewer-memory"_s;
    // The child is started with exactly this argument, so it passes by this branch and measures;
    // without the check, each process would start another.
    if (QCoreApplication::arguments().mid(1) != QStringList { name }) {
        QProcess alone;
        alone.start(QCoreApplication::applicationFilePath(), { name });
        // No time limit, as walking through all samples may take longer than the default of 30
        // seconds.
        alone.waitForFinished(-1);
        // The figure is the second field of the tab-separated output; with no output the result is
        // 0.
        return alone.readAll().split('\t').value(1).toDouble();
    }
    walkThroughSamples();
    rusage usage {};
    getrusage(RUSAGE_SELF, &usage);
    // The peak, not the present use. Linux counts it in units of 1024 bytes, so this gives
    // mebibytes.
    return double(usage.ru_maxrss) / 1024;
}
