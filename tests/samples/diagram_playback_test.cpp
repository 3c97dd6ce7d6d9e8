// However samples/diagram-playback is played, each step ends on the same picture.
#include "diagrams/component/diagram.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/model/diagram_data_model.h"
#include "printers.h"
#include "runtime/object/log.h"
#include "runtime/time/clock.h"
#include "viewer/rehearsal.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::viewer {
namespace {

// Opens the sample on a stage without a window, with new storage and an empty log for each test.
// Pictures are compared through atRest(), while the stage stays at 96 for everything in between.
class DiagramPlayback : public testing::Test {
protected:
    DiagramPlayback()
    {
        // Set before the viewer opens, so that what it stores goes to the temporary folder and
        // does not reach the next test.
        Storage::setCurrent(Storage::below(Folder(_storage.path())));
        setLogSink([this](const QString& line) { logged.append(line); });
        const auto store = make<PackageStore>(QString::fromUtf8(RILLEX_SAMPLES_FOLDER "/diagram-playback"));
        viewer = Viewer::open(headless.stage(), store, { .audience = Viewer::Audience::Script });
        rehearsal = make<Rehearsal>(headless, *viewer);
        rehearsal->fitStage(96);
    }
    // The log sink holds a pointer to this fixture, so it must be replaced before the members it
    // writes to are destroyed.
    ~DiagramPlayback() override { setLogSink({}); }

    // The first slide with that design
    void show(const QString& design, const QString& style = u"Solid"_s)
    {
        const XmlList slides = viewer->show().document().xml().elements(u"slide"_s);
        // The place among the slide elements serves as the slide's position. The design and style
        // must exist in the sample: without a match the result is the number of slides, one past
        // the last position.
        rehearsal->showSlide(int(std::ranges::find_if(slides, [&](const Xml& slide) {
            const Xml data = slide.child(u"diagramData"_s);
            return data.attribute(u"diagramName"_s) == design && data.attribute(u"defaultStyle"_s) == style;
        }) - slides.cbegin()));
    }

    diagrams::Diagram& diagram() const { return *viewer->show().slide()->graphicsElement()->elementAs<diagrams::ChartSprite>()->diagram(); }

    // Brings the current step to its end and returns its picture at 240, then sets the stage back
    // to 96. Because it lets time run on, calling it between two steps is what makes them slow;
    // leaving it out plays them in quick succession.
    QImage atRest()
    {
        rehearsal->finishStep();
        rehearsal->runFor(2500); // no step waits for tints, loops and borders
        rehearsal->fitStage(240); // at another size all is painted anew; else what has a shadow moves by whole pixels
        // The copy has pixels of its own, so painting again at 96 cannot change the picture that
        // is returned.
        const QImage picture = headless.picture().copy();
        rehearsal->fitStage(96);
        headless.picture();
        return picture;
    }

private:
    // Declared first and so destroyed last: the folder is still there while the stage and the
    // rehearsal are taken down.
    QTemporaryDir _storage;

protected:
    HeadlessStage headless;
    QStringList logged;
    Viewer* viewer = nullptr;
    Ref<Rehearsal> rehearsal;
};

TEST_F(DiagramPlayback, BackwardAndFastTheStepsEndAsTheyDoForward)
{
    for (int position = 0; position < rehearsal->slideCount(); ++position) {
        SCOPED_TRACE("slide " + std::to_string(position + 1));
        rehearsal->showSlide(position);
        rehearsal->play();
        // ends[0] is the picture after entering the slide, and ends[n] the one after n steps.
        QList<QImage> ends { atRest() };
        while (rehearsal->step(Direction::On))
            ends.append(atRest());
        // Starts at the last picture but one, since the slide already stands at the last. With
        // three steps there are four pictures, and going back visits 2, 1 and 0; one more step
        // back must be refused.
        for (qsizetype step = ends.size() - 2; step >= 0; --step) {
            ASSERT_TRUE(rehearsal->step(Direction::Back)) << step;
            EXPECT_TRUE(atRest() == ends[step]) << "back to " << step;
        }
        EXPECT_FALSE(rehearsal->step(Direction::Back));

        // Begins again for each number of steps and does not rest between them, so a step may
        // start before the one before it has settled. Three steps are tried as one, two and three
        // in a row.
        for (qsizetype steps = 1; steps < ends.size(); ++steps) {
            rehearsal->play();
            for (qsizetype step = 0; step < steps; ++step)
                ASSERT_TRUE(rehearsal->step(Direction::On));
            EXPECT_TRUE(atRest() == ends[steps]) << "fast to " << steps;
        }
    }
    EXPECT_EQ(logged, QStringList());
}

TEST_F(DiagramPlayback, ByItselfItEndsAlikeAtAnySpeedAndWithoutAnimation)
{
    // Pairs of speed and whether the text is animated. The first, at normal speed, supplies the
    // picture that the other two must match.
    const std::array<std::pair<double, bool>, 3> manners { { { 1, true }, { 4, true }, { 1, false } } };
    for (int position = 0; position < rehearsal->slideCount(); ++position) {
        QList<QImage> ends;
        for (const auto& [speed, isAnimated] : manners) {
            SCOPED_TRACE(testing::Message() << "slide " << position + 1 << " at " << speed << (isAnimated ? "" : ", still"));
            rehearsal->showSlide(position);
            viewer->show().setAutoPlaying(true);
            presentation::Slide& slide = *viewer->show().slide();
            slide.unhideAllElements();
            slide.setAnimationSpeed(speed);
            slide.resetText(true, true, isAnimated);
            rehearsal->runUntil([&] { return !slide.isAnimating(); }, u"the run"_s);
            // atRest() lets more time pass, so automatic play is ended before the picture is
            // taken.
            viewer->presenter().setAutoPlaying(false);
            ends.append(atRest());
            EXPECT_TRUE(ends.last() == ends.first());
        }
    }
    EXPECT_EQ(logged, QStringList());
}

TEST_F(DiagramPlayback, AMovieTakesClicksInItsHitAreasAndIsThatOfItsStyleAndCount)
{
    show(u"FlowCascade1STModel"_s);
    rehearsal->play();
    rehearsal->finishStep();
    // The first point lies outside the hit areas and must be refused. The second lies in one, and
    // the sequence index it leads to is read from the highlight data.
    EXPECT_FALSE(diagram().playHighlightAtPoint({ 640, 20 }));
    EXPECT_TRUE(diagram().playHighlightAtPoint({ 640, 300 }));
    EXPECT_EQ(diagram().highlightData()[u"sequenceIndex"_s].toInteger(), 2);

    show(u"FlowCascade1STModel"_s, u"Outline"_s);
    EXPECT_TRUE(diagrams::DiagramDataModel::instance().arrLoadedSWF.has(u"/swf/CascadeOutline3Node.swf"_s));
}

TEST_F(DiagramPlayback, FromBehindACoverPageTakesItsLastStepBack)
{
    show(u"CoverValley1STModel"_s, {});
    rehearsal->play();
    rehearsal->step(Direction::On);
    const QImage second = atRest();
    // Entering from behind must show the picture that followed the first step, and must leave a
    // step still to be taken.
    rehearsal->play(SlideShow::Entry::FromBehind);
    EXPECT_TRUE(atRest() == second);
    EXPECT_TRUE(rehearsal->step(Direction::On));
}

TEST_F(DiagramPlayback, AUniqueStyleHoldsItsDiagramBackUntilItsMoviesStartFrame)
{
    show(u"StackUnderWater1STModel"_s);
    diagram().playAnimation();
    rehearsal->runFor(500);
    // The playback appears between 500 and 650 after the start. With animateFromLast set, it must
    // be there as soon as playAnimation() returns.
    EXPECT_FALSE(diagram().playback());
    rehearsal->runFor(150);
    EXPECT_TRUE(diagram().playback());

    diagram().animateFromLast = true;
    diagram().playAnimation();
    EXPECT_TRUE(diagram().playback());
}

TEST_F(DiagramPlayback, AStepWaitsForMicroChartsAndPicturesThatUnfold)
{
    // Measures on Clock how long it takes from the call of start until the diagram reports its
    // sequence complete.
    const auto stepTakes = [this](const std::function<void()>& start) {
        const double begin = Clock::now();
        start();
        rehearsal->runUntil([this] { return diagram().isSequenceAnimationCompleted(); }, u"the step"_s);
        return Clock::now() - begin;
    };
    show(u"Numbers6THModel"_s);
    EXPECT_NEAR(stepTakes([this] { diagram().playAnimation(); }), 3000, 100);

    show(u"HeroDevice1STModel"_s);
    // This handle refers to the data the model has loaded, so the changed duration applies to the
    // steps played next, which must then take about 2000.
    Xml unfolding = diagrams::DiagramDataModel::instance().arrLoadedDiagramData.value(u"HeroDevice1STModel"_s).descendant(u"ImageAnimation"_s);
    unfolding.setAttribute(u"duration"_s, 2000.0);
    // Its time is not checked; it only brings the diagram to the point from which the two measured
    // steps begin.
    stepTakes([this] { diagram().playAnimation(); });
    for (int showAndHide = 0; showAndHide < 2; ++showAndHide)
        EXPECT_NEAR(stepTakes([this] { diagram().gotoAnimateNext(); }), 2000, 100);
}

} // namespace
} // namespace rillex::viewer
