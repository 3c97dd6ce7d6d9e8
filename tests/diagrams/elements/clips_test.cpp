/*
 * Drives SWFLoader through its whole course: a clip is taken from a library in memory, or a movie
 * from the test's folder, then fitted to its box, coloured, cut and played. What comes of it is
 * read from bounds, pixels, current frames and the events told. The fixture puts the library into
 * the model first, because the loaders look their clips up as soon as they get their data. The
 * last test covers MotionAnimator, which shortens motions by the same animation speed of the
 * model.
 */
#include "diagrams/diagram_test.h"
#include "diagrams/elements/motion_animator.h"
#include "diagrams/elements/swf_loader.h"
#include "runtime/time/frames.h"

namespace rillex::diagrams {
namespace {

// One frame at 30 frames a second, 33.3 ms. Counts such as 5.2 beats end between two frames, not
// on the edge of one.
constexpr double beat = 1000.0 / 30;

class Clips : public DiagramTest {
protected:
    Clips()
    {
        // Within "parts" the left lies at 0 to 20, the center at 20 to 80 and the right at 80 to
        // 100, so a wire is 100 wide. A bar is 200 by 20.
        model().setAnimateElement(libraryOf(R"(
            <symbol name="block" path="M0 0H20V20H0Z" width="20" height="20" color="#000000"/>
            <clip name="piece" frames="20"><layer name="color2" symbol="block"/></clip>
            <clip name="tip"><layer name="color1_1" symbol="block"/></clip>
            <clip name="parts">
                <layer name="left" clip="piece"/><layer name="center" clip="piece" x="20" scaleX="3"/><layer name="right" clip="tip" x="80"/></clip>
            <clip name="wire" frames="20"><layer name="parts" clip="parts"/></clip>
            <clip name="bar"><layer name="bar" symbol="block" scaleX="10"/></clip>)"));
        model().xmlAnimateElement = xml(R"(<clips><clip name="wire" hscale="true"/></clips>)");
    }

    // Clears the stage first, so a loader returned earlier is no longer shown. Listeners and
    // properties come before setData(), which already reports the update for a clip from memory.
    SWFLoader* clip(const QString& diagramType, const char* item, QSizeF size = { 300, 40 })
    {
        headless->removeChildren();
        auto* made = headless->addChild(make<SWFLoader>());
        record(*made, { EVENT_UPDATE_SWF, EVENT_SWF_ANIMATION_COMPLETE, EVENT_START_DIAGRAM_ANIMATION });
        made->diagramType = diagramType;
        made->diagramName = u"Cover"_s;
        made->defaultStyle = u"Dark"_s;
        made->defaultNode = u"3 Nodes"_s;
        made->xmlDiagramTheme = theme();
        made->setWidth(size.width());
        made->setHeight(size.height());
        made->setData(xml(item));
        return made;
    }

    // The clip is named after the last part of the folder, so "swf/Night3Node" holds a clip
    // "Night3Node". Its hit area covers x 50 to 70 and y 0 to 20.
    void writeMovie(const QString& folder)
    {
        write(folder + u"/library.xml"_s,
            uR"(<library><symbol name="block" path="M0 0H20V20H0Z" width="20" height="20"/>
            <clip name="inner" frames="40"/>
            <clip name="%1" frames="30"><layer name="inner" clip="inner"/><layer name="hitArea3" symbol="block" x="50"/></clip></library>)"_s
                .arg(folder.section(u'/', -1))
                .toUtf8());
    }

    // For names the clip really has: the pointer found is dereferenced without a check.
    static Clip& partOf(const SWFLoader& loader, const QString& name) { return *as<Clip>(loader.mcObject()->descendantNamed(name)); }
};

TEST_F(Clips, AConnectorStretchesItsMiddleAndTakesTheThemesColours)
{
    SWFLoader* wire = clip(STR_LINEAR, R"(<swf name="wire" flipX="true"/>)");
    EXPECT_EQ(told(), EVENT_UPDATE_SWF);
    // The second pass must give the same bounds, so neither the stretch nor the mirroring may
    // build on the first.
    for (int pass = 0; pass < 2; ++pass) {
        wire->animateElemnetProperties(STR_JOIN);
        // At a width of 300 the wire's 100 units come out three times as wide and keep their
        // height. The right end, 240 to 300, is mirrored to 0 to 60; the center, 60 to 240, is
        // mirrored onto itself.
        EXPECT_EQ(partOf(*wire, CENTER).boundsIn(wire), QRectF(60, 0, 180, 20));
        EXPECT_EQ(partOf(*wire, RIGHT).boundsIn(wire), QRectF(0, 0, 60, 20));
    }
    EXPECT_EQ(headless.pixel(150, 10), 0x00ff00u);
    EXPECT_EQ(headless.pixel(30, 10), 0xffffffu);
    settle();
    EXPECT_FALSE(Frames::isRequested()); // however deep its clips lie
}

TEST_F(Clips, ASingleClipIsFittedTheSameEachTime)
{
    SWFLoader* bar = clip(STR_LINEAR, R"(<swf name="bar" flipX="true" color="color2"/>)", { 100, 100 });
    for (int pass = 0; pass < 2; ++pass) {
        bar->animateElemnetProperties(STR_INDIVIDUAL);
        // The bar of 200 by 20 is halved to the width of 100 and keeps its proportions, so it is
        // 10 high in a box of 100.
        EXPECT_EQ(bar->mcObject()->boundsIn(bar), QRectF(0, 0, 100, 10));
    }
    EXPECT_EQ(headless.pixel(50, 5), 0x898989u);
}

TEST_F(Clips, NodesAreCutOutOfWhatJoinsThem)
{
    SWFLoader* spoke = clip(STR_CIRCULAR, R"(<swf name="bar" itemColor="color3"/>)", { 200, 20 });
    spoke->move(120, 50);
    spoke->setRotation(90);
    spoke->animateElemnetProperties(STR_JOIN, QRectF(50, 0, 100, 80), QRectF(110, 200, 100, 100));
    // Turned about (120, 50), the bar covers x 100 to 120 and y 50 to 250. The first rectangle
    // ends at y 80, which is blue again. The second starts at x 110, so at y 220 it takes 115 and
    // leaves 105.
    const std::pair<QPoint, quint32> points[]
        = { { { 105, 79 }, 0xffffff }, { { 105, 80 }, 0x0000ff }, { { 105, 220 }, 0x0000ff }, { { 115, 220 }, 0xffffff } };
    for (const auto& [point, color] : points)
        EXPECT_EQ(headless.pixel(point.x(), point.y()), color) << point.y();

    SWFLoader* ring = clip(STR_CIRCULAR, R"(<swf name="bar" itemColor="color3"/>)", { 100, 20 });
    // The first two rectangles overlap from 20 to 30, and 25 must still be cut out, not painted
    // again. The third, 90 to 140, clears 95 but not 105, which lies past the loader's width.
    ring->drawRing({ { 10, 0, 20, 20 }, { 20, 0, 20, 20 }, { 90, 0, 50, 20 } });
    for (const auto& [x, color] : { std::pair(5, 0x0000ffu), { 25, 0xffffff }, { 45, 0x0000ff }, { 95, 0xffffff }, { 105, 0x0000ff } })
        EXPECT_EQ(headless.pixel(x, 10), color) << x;
}

TEST_F(Clips, ARunEndsOnceOnItsEndFrame)
{
    SWFLoader* wire = clip(STR_LINEAR, R"(<swf name="wire"/>)");
    told();
    wire->endFrame(15);
    wire->startFrame(2);
    headless.advance(5.2 * beat);
    EXPECT_NEAR(wire->mcObject()->currentFrame(), 7, 1);
    // Nested clips keep step with the outer one.
    EXPECT_EQ(partOf(*wire, CENTER).currentFrame(), wire->mcObject()->currentFrame());
    wire->stopFrame();
    headless.advance(1000);
    EXPECT_EQ(told(), EVENT_SWF_ANIMATION_COMPLETE);
    EXPECT_EQ(partOf(*wire, CENTER).currentFrame(), 15);

    wire->endFrame(4);
    // Runs back from 15 to 4 and reports nothing.
    wire->prevFrame();
    headless.advance(1000);
    EXPECT_EQ(QString::number(wire->mcObject()->currentFrame()) + told(), u"4"_s);

    model().animationSpeed = 3;
    // An end past the clip's 20 frames is held to the last one.
    wire->endFrame(99);
    wire->startFrame(1);
    headless.advance(6.2 * beat);
    EXPECT_EQ(QString::number(wire->mcObject()->currentFrame()) + told(), u"20swfAnimationComplete"_s);
}

TEST_F(Clips, AMovieIsThatOfItsStyleAndHoldsTheDiagramBackUntilItsFrame)
{
    writeMovie(u"swf/Night3Node"_s);
    // The style named by the loader's defaults gives "Night", the node count adds "3Node"; the
    // item's own path is passed over.
    model().arrDiagramStyle.insert(u"Cover"_s, xml(R"(<styles><style name="Dark" swf="Night"/></styles>)"));
    SWFLoader* movie = clip(STR_NON_LINEAR, R"(<swf path="other.swf" frameNumber="12"/>)");
    settle();
    EXPECT_EQ(told(), EVENT_UPDATE_SWF);
    EXPECT_EQ(partOf(*movie, u"inner"_s).currentFrame(), 12);
    // The number in "hitArea3" counts from one, the result from zero; -1 means no area was hit.
    EXPECT_EQ(std::pair(movie->getObjectSequence({ 60, 10 }), movie->getObjectSequence({ 10, 10 })), std::pair(2, -1));

    movie->diagramStartFrame(10);
    movie->endFrame(25);
    movie->startBackgrounSWF(1);
    // After 7 beats the movie is still short of frame 10, so the diagram has to wait.
    headless.advance(7 * beat);
    EXPECT_EQ(told(), QString());
    headless.advance(2000);
    EXPECT_EQ(told(), EVENT_START_DIAGRAM_ANIMATION);
    EXPECT_EQ(partOf(*movie, u"inner"_s).currentFrame(), 25);
}

TEST_F(Clips, NobodyWaitsForAClipThatIsMissing)
{
    for (const auto& [type, item] : { std::pair(STR_LINEAR, R"(<swf name="lost"/>)"), { STR_NON_LINEAR, R"(<swf path="lost.swf"/>)" },
             { STR_NON_LINEAR, R"(<swf url="http://elsewhere/a.swf"/>)" } }) {
        SWFLoader* lost = clip(type, item);
        settle();
        EXPECT_EQ(told(), EVENT_UPDATE_SWF);
        // Without a clip the calls must still do no harm, and the run must still report its end.
        lost->animateElemnetProperties(STR_INDIVIDUAL);
        lost->endFrame(10);
        lost->startFrame(1);
        settle();
        EXPECT_EQ(told().count(EVENT_SWF_ANIMATION_COMPLETE), 1);
        // Emptied for the next kind of missing clip, each of which logs one line.
        EXPECT_EQ(std::exchange(logged, {}).size(), 1) << item;
    }
}

TEST_F(Clips, MotionsShortenWithTheSpeed)
{
    const Xml motion = xml(R"(<Motion duration="60"><Keyframe index="0" alpha="0"/><Keyframe index="30"/><Keyframe index="60" x="9"/></Motion>)");
    const auto framesOf = [&](double speed, Animated animated) {
        model().animationSpeed = speed;
        const Xml played = MotionAnimator::adjusted(motion, animated);
        return played.attribute(u"duration"_s) + u": "_s + valuesOf(played.elements(), u"index"_s);
    };
    // Key frames keep their even spacing, 4.75 being half of 9.5. Without animation the first one
    // alone is left, and a speed below 1 doesn't lengthen the motion.
    EXPECT_EQ(framesOf(4, Animated::Yes), u"10.5: 0 4.75 9.5"_s);
    EXPECT_EQ(framesOf(4, Animated::No), u"20: 0"_s);
    EXPECT_EQ(framesOf(0.5, Animated::Yes), u"60: 0 30 60"_s);

    const auto element = make<Control>();
    {
        // The test lets go of the animator at the end of this block, yet its end must still be
        // reported, once.
        const auto animator = make<MotionAnimator>(motion, element, Animated::No);
        record(*animator, { EVENT_END_MOTION_ANIMATION });
        animator->play();
    }
    EXPECT_EQ(element->x(), 9);
    headless.advance(1000);
    EXPECT_EQ(told(), EVENT_END_MOTION_ANIMATION);
}

} // namespace
} // namespace rillex::diagrams
