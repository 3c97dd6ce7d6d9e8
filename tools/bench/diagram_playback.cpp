/*
 * Plays a whole slide with a six-node diagram and measures its drawing, entrance, linked caption,
 * response to the pointer and state of rest. Shown writes the presentation to a temporary folder,
 * opens it in a viewer and keeps the rehearsal and the diagram at hand. The benchmarks drive
 * either of these and advance the stage frame by frame. All figures are times except the last,
 * which counts frames.
 */
#include "benchmark.h"
#include "diagrams/component/diagram.h"
#include "diagrams/host/chart_sprite.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"
#include "viewer/rehearsal.h"

#include <QElapsedTimer>
#include <QTemporaryDir>

using namespace rillex;
using namespace rillex::viewer;

namespace {

// Six nodes of a holder, its icon, a spoke, two texts and a caption. The first caption links a slide with a chart.
const QByteArray talk = R"(<slides>
    <slide id="diagram" layout="textTopAdaptive">
        <background bgColor="0xFFFFFF" bgStyleIndex="0"/>
        <diagramData chartType="nonDataChart" diagramName="NetworkSpokes1STModel" diagramCategory="Diagrams" defaultNode="6 Nodes">
            <metadata><text type="highlight" animateId="ht1" text="slideid::chart" highlighted="true"/></metadata>
        </diagramData>
        <titletext fontSize="42">Six partners look after the lake</titletext>
    </slide>
    <additionalcontent><highlightslides><slide id="chart" mode="highlight" layout="textTopAdaptive">
        <background bgColor="0xFFFFFF" bgStyleIndex="0"/>
        <chartData><charts chartType="normalChart" chartName="barSimpleRectangle">
            <chart name="Winter" value="24"/><chart name="Spring" value="29"/><chart name="Summer" value="41"/><chart name="Autumn" value="27"/>
        </charts></chartData>
        <titletext fontSize="42">Summer takes a third of the year's water</titletext>
    </slide></highlightslides></additionalcontent>
</slides>)";

struct Shown {
    // The order matters: storage and the content file have to be in place before the viewer opens
    // the package, and the slide must be shown before its diagram can be fetched.
    explicit Shown(Viewer::Use use = Viewer::Use::Present)
    {
        const Folder folder(scratch.path());
        Storage::setCurrent(Storage::below(folder));
        folder.write(u"talk/content.xml"_s, talk);
        const auto store = make<PackageStore>(folder.pathOf(u"talk"_s));
        rehearsal = make<Rehearsal>(headless, *Viewer::open(headless.stage(), store, { .use = use, .audience = Viewer::Audience::Script }));
        rehearsal->showSlide(0);
        // Gives the slide half a second to build up before the diagram is taken from it.
        rehearsal->runFor(500);
        diagram = rehearsal->show().slide()->graphicsElement()->elementAs<diagrams::ChartSprite>()->diagram();
    }

    // Each frame of the step counts with the best of several runs: the worst of all would be the machine's.
    double slowestFrame(const std::function<void()>& start)
    {
        // Grows during the first run and holds the best time for each frame number.
        QList<double> frames;
        for (int run = 0; run < 5; ++run) {
            // The start and its picture are not timed. "start" must leave the sequence
            // uncompleted, as at least one frame is needed for the maximum below.
            start();
            headless.picture();
            for (qsizetype frame = 0; !diagram->isSequenceAnimationCompleted(); ++frame) {
                // Done before the timer starts, so this work is not charged to the frame.
                HeadlessStage::settle();
                QElapsedTimer timer;
                timer.start();
                headless.advance(frameMilliseconds);
                headless.picture();
                const double taken = double(timer.nsecsElapsed()) / 1e6;
                // A run may last longer than those before it. If the first takes 90 frames and the
                // second 92, the last two are appended with the second run's times.
                if (frame == frames.size())
                    frames.append(taken);
                frames[frame] = std::min(frames[frame], taken);
            }
        }
        return *std::max_element(frames.cbegin(), frames.cend());
    }

    QTemporaryDir scratch;
    HeadlessStage headless { { .size = { 1920, 1080 } } };
    Ref<Rehearsal> rehearsal;
    Ref<diagrams::Diagram> diagram;
};

} // namespace

double diagramPlaybackDraw()
{
    Shown shown;
    return duration([&] {
        shown.diagram->drawDiagram();
        // Drawing is not finished when drawDiagram returns, so the stage runs on until the diagram
        // says it is drawn.
        shown.rehearsal->runUntil([&] { return shown.diagram->isDrawn(); }, u"the drawing"_s);
        shown.headless.picture();
    });
}

double diagramPlaybackEntrance()
{
    Shown shown;
    return shown.slowestFrame([&] { shown.diagram->playAnimation(); });
}

double diagramPlaybackBubble()
{
    Shown shown;
    // Each run plays the slide from the start and lets 2 seconds pass, all of it untimed. Only the
    // frames after gotoAnimateNext are measured.
    return shown.slowestFrame([&] {
        shown.rehearsal->play();
        shown.rehearsal->finishStep();
        shown.rehearsal->runFor(2000);
        shown.diagram->gotoAnimateNext();
    });
}

double diagramPlaybackPointer()
{
    Shown shown(Viewer::Use::Edit);
    int moves = 0;
    return duration([&] {
        // Visits the icon holders in turn, 2, 3, 4, 5, 6, 1 and round again, so the pointer enters
        // another one at each call. The centre is taken in stage coordinates, as the pointer's
        // move needs them.
        const QPointF place = shown.diagram->elements().value(u"fxg::icp%1"_s.arg(++moves % 6 + 1))->boundsIn(&shown.headless.stage()).center();
        shown.headless.move(place.x(), place.y());
        shown.headless.picture();
    });
}

double diagramPlaybackRest()
{
    Shown shown;
    // The steps are taken and 3 seconds go by, so that animations have ended before the count
    // begins.
    shown.rehearsal->play();
    shown.rehearsal->takeSteps();
    shown.rehearsal->runFor(3000);
    int asked = 0;
    for (int frame = 0; frame < 60; ++frame) {
        // Adds one for each frame that was requested, from 0 for a slide at rest to 60 for one
        // that keeps asking. It is read before the advance so that it concerns the frame about to
        // run.
        asked += Frames::isRequested();
        shown.headless.advance(frameMilliseconds);
    }
    return asked;
}
