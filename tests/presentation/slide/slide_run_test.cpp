/*
 * Checks how a slide brings in its elements: in what order, at what moments, and when it reports
 * the end. Tests draw a slide, start a run with resetText or playSlideElementAnimation, move time
 * on the headless stage and compare what is visible with the expected names. The fake graphic
 * stands in for charts; tests read its plays and step, or dispatch its completion events by hand
 * to force unusual timing. The end shows either as runOver on the slide or as a call to the screen
 * above it.
 */
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/slide/slide_fixture.h"
#include "runtime/time/frames.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

using SlideRuns = SlideFixture;

const QString& runOver = JQEventsConstants::EVENT_SLIDE_ELEMENT_ANIMATION_SEQUENCE_OVER;

// Writes the order as three letters of the type plus the aOrder, so a title at 0 and a chart at 1
// give "tit0 cha1".
QString orderOf(const Slide& slide)
{
    QStringList entries;
    for (const AnimationEntry& entry : SlideUtils::getDefaultSlideElemntsAnimationOrder(slide))
        entries.append(entry.type.left(3) + QString::number(entry.aOrder));
    return entries.join(u' ');
}

// Names come in the order of slide.elements(), not of appearance, so a chart that enters first can
// still be listed last. Any alpha above 0 counts, so an element in the middle of its fade is
// included.
QString shownOf(const Slide& slide)
{
    QStringList names;
    for (const Ref<SlideElement>& host : slide.elements()) {
        if (host->alpha() > 0)
            names.append(host->name().left(3));
    }
    return names.join(u' ');
}

// Takes the place of the view that holds the slide. It counts the calls that hand control back to
// it, and autoPlays decides whether a run may walk through the steps by itself.
struct Screen : Sprite, PresentationView {
    void activateSlideInView(ISlide&) override { ++ends; }
    bool isAutoPlaying() const override { return autoPlays; }
    bool isCurrentSlide(const QString&) const override { return true; }

    int ends = 0;
    bool autoPlays = false;
};

} // namespace

// A background without a picture gets no turn, while one with a picture takes 0 and moves the
// texts to 1 and 2. With "::" in the layout name the subtitle drops out and the chart shares 0
// with the title. Explicit orders compare as numbers, so 2 comes before 10.
TEST_F(SlideRuns, OrdersItsElements)
{
    putPicture(u"a.png"_s, 0);
    const QString picture = u"<background hasImageBg='yes'><image path='a.png'/></background>"_s;
    const struct {
        QString elements;
        QString layout;
        QString order;
    } cases[] {
        { texts + u"<chartData/><background/>"_s, u"textTop"_s, u"tit0 sub1 cha1"_s },
        { u"<chartData/>"_s + texts, u"textTopAdaptive"_s, u"tit0 cha1 sub1"_s }, // equal ones as in the document
        { texts + u"<chartData/>"_s, u"textTop::"_s, u"tit0 cha0"_s },
        { texts + picture, u"textTop"_s, u"bac0 tit1 sub2"_s },
        { u"<titletext aOrder='10'>T</titletext><chartData aOrder='2'/>"_s, u"textTop"_s, u"cha2 tit10"_s },
    };
    for (const auto& [elements, layout, order] : cases)
        EXPECT_EQ(orderOf(drawn(elements, layout)), order);
}

TEST_F(SlideRuns, BringsThemInOneAfterAnother)
{
    Slide& slide = drawn(u"<header/>"_s + texts + u"<chartData aOrder='5'/><canvasData/><gantt/>"_s);
    const auto ends = count(slide, runOver);
    slide.setAnimationSpeed(8);
    slide.resetText(true);
    // A canvas, and a graphic without a view, pass at once.
    const std::pair<double, QString> moments[] { { 480, u"hea"_s }, { 100, u"hea tit"_s }, { 200, u"hea tit sub can gan"_s },
        { 200, u"hea tit sub cha can gan"_s }, { 900, u"hea tit sub cha can gan"_s } };
    // The waits add up: the header stands alone at 480, the title joins at 580, the subtitle at
    // 780 and the chart at 980. At 1880 the run is still going, and it has to end by 1980. Were
    // the resetText in the loop to restart it, these moments would shift.
    for (const auto& [wait, shown] : moments) {
        headless.advance(wait);
        EXPECT_EQ(shownOf(slide), shown);
        slide.resetText(true); // refused while it runs
    }
    EXPECT_EQ(*ends, 0);
    headless.advance(100);
    EXPECT_EQ(*ends, 1);
    EXPECT_FALSE(slide.isAnimating());
    EXPECT_EQ(graphicOf(slide).plays, 1);
    // The slide's speed of 8 reaches the graphic as 4, half of it.
    EXPECT_EQ(graphicOf(slide).speed, 4);
    // Once the run is over nothing may keep asking for frames.
    headless.advance(1000);
    EXPECT_FALSE(Frames::isRequested());
}

TEST_F(SlideRuns, DoesNotEndBeforeItsTextsAreInHoweverShortItsGraphicIs)
{
    Slide& slide = drawn(texts + u"<chartData/>"_s);
    const auto ends = count(slide, runOver);
    int shown = 0;
    slide.addEventListener(JQEventsConstants::EVENT_TEXT_ANIMATION_COMPLETE, [&shown](Event&) { ++shown; });
    slide.resetText(true);
    headless.advance(700);
    ASSERT_EQ(graphicOf(slide).plays, 1);
    // The graphic claims to be done while the texts may still be coming in.
    graphicOf(slide).dispatch(SlideElementEventConstants::EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes);
    // Steps of 20 stop the clock close to the end, so the text count below is the one at that
    // moment and not a later one. The limit of 3000 keeps a run that never ends from hanging the
    // test.
    for (int wait = 0; *ends == 0 && wait < 3000; wait += 20)
        headless.advance(20);
    EXPECT_EQ(shown, 2);
    EXPECT_EQ(*ends, 1);
}

TEST_F(SlideRuns, AGraphicThatReportsTwiceCostsNoElementItsTurn)
{
    using namespace SlideElementEventConstants;
    Slide& slide = drawn(u"<chartData aOrder='0' steps='1'/><titletext aOrder='1'>T</titletext><subtitletext aOrder='2'>S</subtitletext>"_s);
    const auto ends = count(slide, runOver);
    slide.resetText(true);
    // Both reports arrive at the same moment, before any time has passed. If each of them moved
    // the sequence on, a text would lose its turn and the subtitle would stay hidden.
    graphicOf(slide).dispatch(EVENT_INTRO_ANIMATION_COMPLETE, Bubbles::Yes);
    graphicOf(slide).dispatch(EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes);
    headless.advance(3000);
    EXPECT_EQ(slide.getSlideElement(u"subtitletext"_s)->alpha(), 1);
    EXPECT_EQ(*ends, 1);
}

TEST_F(SlideRuns, ATitleDoesNotWaitForTheEndOfAGraphicThatComesFirst)
{
    struct UniqueStyles : ElementEngine {
        bool isUniqueStyle(const Xml&) const override { return true; }
    };
    // The registration outlives the test, so the last line takes it back; otherwise later tests
    // would get this engine for their charts.
    ElementEngine::registerFor(u"chartData"_s, make<UniqueStyles>());
    Slide& slide = drawn(texts + u"<chartData isFirst='true'/>"_s);
    const auto ends = count(slide, runOver);
    slide.resetText(true);
    headless.advance(450);
    EXPECT_EQ(shownOf(slide), u"cha"_s);
    headless.advance(450);
    // By 900 both texts are in although the chart's own end is still to come, as the count of ends
    // confirms.
    EXPECT_EQ(shownOf(slide), u"tit sub cha"_s);
    EXPECT_EQ(*ends, 0);
    headless.advance(2000);
    EXPECT_EQ(*ends, 1);
    ElementEngine::registerFor(u"chartData"_s, nullptr);
}

TEST_F(SlideRuns, ASlideWithNothingToPlayEndsAtOnce)
{
    Slide& slide = drawn(u"<background/>"_s);
    const auto ends = count(slide, runOver);
    // No time is advanced here: the end has to be reported before resetText returns.
    slide.resetText(true);
    EXPECT_EQ(*ends, 1);
}

TEST_F(SlideRuns, AnAbandonedRunLeavesNothingBehind)
{
    for (const double abandonedAfter : { 250, 600, 1200 }) { // in a fade, a text's wait, a graphic's entrance
        Slide& slide = drawn(u"<header/>"_s + texts + u"<chartData aOrder='5'/>"_s);
        const auto ends = count(slide, runOver);
        slide.resetText(true);
        headless.advance(abandonedAfter);
        // Showing everything cancels the run. A report that the graphic sends afterwards must
        // neither end the slide nor play the graphic again.
        slide.unhideAllElements();
        EXPECT_EQ(slide.getSlideElement(u"header"_s)->alpha(), 1);
        const int plays = graphicOf(slide).plays;
        graphicOf(slide).dispatch(SlideElementEventConstants::EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes);
        headless.advance(3000);
        EXPECT_EQ(*ends, 0);
        EXPECT_EQ(graphicOf(slide).plays, plays);

        SlideUtils::playSlideElementAnimation(slide);
        headless.advance(abandonedAfter);
        // The second call starts over while the first run is under way. With 1200 the first one
        // began 3000 before the check for no end, so an end from it would show there. The last
        // check allows one end, not one for each call.
        SlideUtils::playSlideElementAnimation(slide);
        headless.advance(1800);
        EXPECT_EQ(*ends, 0);
        headless.advance(3000);
        EXPECT_EQ(*ends, 1);
    }
}

TEST_F(SlideRuns, WaitsForTheStepsOfItsGraphicAndTellsItsScreen)
{
    Slide& slide = drawn(u"<chartData steps='1'/>"_s);
    Screen* screen = headless->addChild(make<Screen>());
    screen->addChild(make<Sprite>())->addChild(&slide);
    const auto ends = count(slide, runOver);
    const auto stepReports = count(slide, JQEventsConstants::EVENT_SLIDE_PRESENTATION_ADD_EVENTS);
    slide.resetText(true);
    // However long it waits, the run stays open at step 0 until gotoAnimateNext is called.
    headless.advance(5000);
    EXPECT_TRUE(slide.isAnimating());
    EXPECT_EQ(graphicOf(slide).step, 0);
    graphicOf(slide).gotoAnimateNext();
    headless.advance(1000);
    // Outside auto-play the screen is told through activateSlideInView, and the slide sends no
    // runOver.
    EXPECT_EQ(screen->ends, 1);
    EXPECT_EQ(*ends, 0); // only in auto-play
    EXPECT_EQ(*stepReports, 1);

    slide.addSlideElement(u"chartData"_s); // what arrives late starts the run anew
    EXPECT_EQ(graphicOf(slide).plays, 1);
}

TEST_F(SlideRuns, AutoPlayWalksThroughTheStepsAndCapturesEach)
{
    model.xmlWidgetManifest = Xml::element(u"manifest"_s);
    Slide& slide = drawn(u"<titletext>\"A\" &amp; B</titletext><chartData steps='2'/>"_s);
    const auto ends = count(slide, runOver);
    // The two flags ask for auto-play and for capturing. Two steps give three entries in the
    // manifest.
    SlideUtils::playSlideElementAnimation(slide, true, true);
    headless.advance(3300);
    EXPECT_EQ(*ends, 1);
    const XmlList entries = model.xmlWidgetManifest.elements();
    // This has to stop the test on a wrong size, as the entries are indexed below.
    ASSERT_EQ(entries.size(), 3);
    EXPECT_EQ(entries[0].attribute(u"titleText"_s), u"\"A\" & B"_s);
    EXPECT_EQ(entries[0].attribute(u"type"_s), u"BLANK"_s);
    EXPECT_FALSE(entries[2].flag(u"mainslide"_s));
    // An entry's name is the key of its image, which has the full size of the slide.
    EXPECT_EQ(model.arrSharedImages.value(entries[2].attribute(u"name"_s)).size(), QSize(1024, 768));

    Screen* screen = headless->addChild(make<Screen>()); // it has been switched off there
    screen->addChild(make<Sprite>())->addChild(&slide);
    // The screen's isAutoPlaying returns false, and that outweighs the flag: the graphic stays at
    // step 0. The manifest keeps its three entries, as capturing was not asked for.
    SlideUtils::playSlideElementAnimation(slide, true);
    headless.advance(5000);
    EXPECT_EQ(graphicOf(slide).step, 0);
    EXPECT_EQ(model.xmlWidgetManifest.childCount(), 3);
}

// The icon takes 0 and the orders from 0 up move by one, so title goes from 0 to 1 and late from 9
// to 10, while the background keeps its -1. The delay of 0.5 goes to the title, which now follows
// the icon, and not to the icon itself.
TEST(AnimationOrder, MovesOneElementToTheFront)
{
    QList<AnimationEntry> sequence { { u"background"_s, -1 }, { u"title"_s, 0 }, { u"subtitle"_s, 1 }, { u"icon"_s, 2 }, { u"late"_s, 9 } };
    SlideUtils::modifyAnimationOrder(u"icon"_s, sequence, 0.5);
    QStringList entries;
    for (const AnimationEntry& entry : sequence)
        entries.append(u"%1 %2 %3"_s.arg(entry.type).arg(entry.aOrder).arg(entry.delay));
    EXPECT_EQ(entries.join(u','), u"background -1 0,icon 0 0,title 1 0.5,late 10 0,subtitle 2 0"_s);
}
