/*
 * Walks through the highlighted ranges of a grid on a headless stage, with time advanced by hand,
 * and compares matrices, pixels, callouts and events at chosen moments. openWith makes a new view
 * and hangs its listeners on it, so it has to come before playing; the listeners write into one
 * string, which shows the number and the order of the events at once.
 */
#include "table/playback/highlight_callout.h"
#include "table/table_stage.h"

namespace rillex::table {

class HighlightWalkTest : public TableStage {
protected:
    void openWith(const QString& highlights, QSize size = { 400, 300 })
    {
        open(u"rows='4' columns='4'"_s, u"<highlights>%1</highlights>"_s.arg(highlights), size);
        view->setBoolAnimation(true);
        view->addEventListener(u"animationSequenceComplete"_s, [this](Event&) { told += u's'; });
        view->addEventListener(u"allAnimationComplete"_s, [this](Event&) { told += u'A'; });
    }

    // Empty while the callout is hidden, so a matching text also proves that it is on show.
    QString label() { return view->walk().callout()->isVisible() ? as<HighlightCallout>(view->walk().callout())->label() : QString(); }
    const QString three = u"<highlight range='A1:A1' desc='one'/><highlight range='A1:D1' desc='two'/><highlight range='D4:D4' desc='three'/>"_s;
    QString told;
};

TEST_F(HighlightWalkTest, ItZoomsOntoARangeAndVeilsTheRest)
{
    openWith(u"<highlight range='D4:D4'/>"_s);
    view->playAnimation();
    view->gotoAnimateNext();
    const Sprite& cells = grid().gridContainer();
    headless.advance(250);
    // An eighth of the way: -25 of -200, and 0.0625 of the 0.5 that the scale gains.
    EXPECT_NEAR(cells.x(), -25, 0.5);
    EXPECT_NEAR(cells.scaleX(), 1.0625, 0.002);
    EXPECT_FALSE(view->isSequenceAnimationCompleted());
    headless.advance(270);
    // At 1.5 the grid is 600 by 450, and the shift brings its lower right corner, where D4 is,
    // back to 400, 300.
    EXPECT_EQ(cells.matrix(), QTransform(1.5, 0, 0, 1.5, -200, -150));
    EXPECT_EQ(told, u"ss");
    EXPECT_EQ(headless.pixel(450, 350), 0xFFFFFFu);
    // This is 150, 150 in the view, while the zoomed D4 begins at 250, 187.5.
    EXPECT_NEAR(headless.pixel(250, 250) & 0xFF, 0xCC, 1);
    EXPECT_EQ(headless.pixel(90, 90), 0xFFFFFFu); // nothing sticks out

    view->gotoAnimatePrevious();
    headless.advance(600);
    EXPECT_TRUE(cells.matrix().isIdentity());
    EXPECT_EQ(headless.pixel(250, 220), 0xFFFFFFu);
    EXPECT_FALSE(view->isBackwardAnimation());
}

TEST_F(HighlightWalkTest, CalloutsPointAtTheirRanges)
{
    openWith(three, { 800, 600 });
    view->playAnimation();
    Value second;
    for (const auto& [text, direction] : { std::pair(u"one"_s, u"tl"_s), std::pair(u"two"_s, u"tc"_s), std::pair(u"three"_s, u"br"_s) }) {
        view->gotoAnimateNext();
        headless.advance(1800);
        EXPECT_EQ(label(), text);
        EXPECT_EQ(view->walk().callout()->direction(), direction);
        EXPECT_EQ(grid().gridContainer().scaleX(), text == u"two" ? 1 : 1.5); // a whole row would not fit
        if (text == u"two")
            second = view->highlightData();
    }
    view->gotoAnimateNext();
    headless.advance(1000);
    // One s more than there are highlights, then a single A.
    EXPECT_EQ(told, u"ssssA");
    EXPECT_TRUE(view->isAnimationCompleted());

    view->gotoHighlight(second);
    headless.advance(400);
    EXPECT_EQ(label(), u"two");
}

TEST_F(HighlightWalkTest, AutoPlayEndsInBothDirections)
{
    openWith(three);
    view->playAnimation(true);
    headless.advance(1700);
    EXPECT_EQ(label(), u"one");
    headless.advance(8000);
    EXPECT_EQ(std::exchange(told, {}), u"ssssA");

    view->setAnimateFromLast(true);
    view->playAnimation(true);
    headless.advance(20000);
    // Backwards the A stays out.
    EXPECT_EQ(std::exchange(told, {}), u"ssss");
    EXPECT_FALSE(view->isAnimationPlaying());

    openWith({});
    view->playAnimation();
    // With nothing to walk through it comes at once, without any time passing.
    EXPECT_EQ(told, u"A");
}

} // namespace rillex::table
