/*
 * Plays, edits and lays out controls on a page without a slide around it. Many tests give shapes
 * single letters as ids, advance the clock and compare strings of ids, so one comparison covers
 * both which controls are visible and in what order they lie. Others count the page's drawn and
 * completion events and the lines logged for missing resources.
 */
#include "infographics/page_fixture.h"

namespace rillex::infographics {

namespace {

struct Pages : PageFixture {
    QString shape(const QString& id, const QString& more = {}) const { return control(STR_SHAPE, u"id='%1' %2"_s.arg(id, more), square); }

    void play()
    {
        // Registered before playing, because a page with boolAnimation off completes inside
        // playAnimation(). Tests that play again call the page directly and so add no second
        // listener.
        page->addEventListener(EVENT_ALL_ANIMATION_COMPLETE, { page.get(), [this](Event&) { ++ends; } });
        page->playAnimation();
    }

    QString visible() const
    {
        QString ids;
        for (const Control* each : page->getAllChildren())
            ids += each->isVisible() ? each->name() : QString();
        return ids;
    }

    QString stored() const
    {
        QString ids;
        for (const Xml& node : page->dataProvider().elements())
            ids += node.attribute(PROP_ID);
        return ids;
    }

    int ends = 0;
};

} // namespace

TEST_F(Pages, ReportDrawnAndEndTheirPlaybackWhateverIsMissing)
{
    const QString icon = u"holdType='icon' holdIcon='true' iconImageName1='%1'"_s;
    // Gaps such as an unknown type, a width of 1e999 or an empty icon name go unreported; a
    // picture or icon that is named but not found is logged once.
    const std::pair<QString, int> cases[] {
        { {}, 0 },
        { control(u"Text"_s, {}) + control(STR_ICON, {}), 0 },
        { control(STR_SHAPE, u"scale9grid='true'"_s) + control(STR_LINE, {}) + control(STR_TEXTHOLDER, {}) + control(STR_GRID, {}), 0 },
        { control(STR_SHAPE, u"width='1e999' height='0' rotation='x'"_s, square), 0 },
        { control(STR_IMAGEHOLDER, {}, square) + control(STR_ICONHOLDER, icon.arg(u""), square), 0 },
        { control(STR_ICONHOLDER, icon.arg(u"Nothing"), square), 1 },
        { control(STR_ICONHOLDER, icon.arg(u"../../themes"), square), 1 },
        { control(STR_IMAGEHOLDER, u"holdType='Image' holdImage='true' imagecount='1' iconImageName1='Pictures/gone.png'"_s, square), 1 },
        { control(STR_GRID, {}, u"<rows><item percentHeight='100' imagePath='Pictures/gone.png'/></rows>"_s), 1 },
    };
    for (const auto& [controls, complaints] : cases) {
        SCOPED_TRACE(qPrintable(controls));
        build(controls);
        run();
        EXPECT_EQ(drawn, 1);
        ends = 0;
        play();
        run(3000);
        EXPECT_EQ(ends, 1);
        // exchange() empties the log, so each case counts just its own lines.
        EXPECT_EQ(std::exchange(logged, {}).size(), complaints);
    }
}

TEST_F(Pages, TurnControlsAboutTheirMiddle)
{
    model.appScaleFactor = 2;
    const Control& turned = show(shape(u"a"_s, u"x='40' y='10' height='50' actualHeight='100' rotation='90'"_s));
    // The box of 100 by 50 has its middle at 90, 35. A quarter turn carries its corner from 40, 10
    // to 115, -15, and the turned box spans 65 to 115 by -15 to 85; the scale factor doubles both.
    EXPECT_EQ(QPointF(turned.x(), turned.y()), QPointF(115, -15) * 2);
    EXPECT_EQ(page->getChildBounds(u"a"_s), QRectF(130, -30, 100, 200));
}

TEST_F(Pages, PlayGroupAfterGroupByOrderThenByPosition)
{
    show(shape(u"d"_s, u"animationOrder='9' animationStart='afterPrevious' animationDelay='200'"_s) + shape(u"a"_s, u"animationOrder='2'"_s)
        + shape(u"b"_s, u"animationOrder='2' animationStart='withPrevious'"_s) + shape(u"c"_s, u"animateId='unknown'"_s));
    play(); // each fades in for 400 ms
    // The steps add up to 50, 450, 600, 1050 and 1250 ms. That fits a from 0 to 400, b from 100 to
    // 500 by the delay checked below, c from 500 to 900 and d, 200 ms later, from 1100 to 1500.
    // The ids read in layer order, hence dabc.
    const std::pair<int, QString> moments[] { { 50, u"a"_s }, { 400, u"ab"_s }, { 150, u"abc"_s }, { 450, u"abc"_s }, { 200, u"dabc"_s } };
    for (const auto& [milliseconds, ids] : moments) {
        headless.advance(milliseconds);
        EXPECT_EQ(visible(), ids);
    }
    EXPECT_EQ(ends, 0);
    headless.advance(500);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(page->getControlInstance(u"b"_s)->getProperty(u"animationDelay"_s), u"100"_s);
    EXPECT_EQ(page->getAnimationOrder()[2].aOrder, u"3"_s);
}

TEST_F(Pages, AStopPutsAllInPlaceAndANewRunHidesThemAgain)
{
    const Control& first = show(shape(u"a"_s, u"x='300' animateId='turn'"_s) + control(STR_SHAPE, u"id='b' scale9grid='true'"_s, nineParts()));
    play();
    headless.advance(100);
    EXPECT_NE(first.rotation(), 0);
    page->stopAnimation();
    page->playAnimation();
    headless.advance(100);
    EXPECT_EQ(visible(), u"a"_s) << "the nine parts have been laid out meanwhile";
    page->stopAnimation();
    // Longer than the run would have needed, to show that a stopped run does not complete later.
    headless.advance(3000);
    EXPECT_EQ(visible(), u"ab"_s);
    EXPECT_EQ(first.matrix(), QTransform::fromTranslate(300, 0));
    EXPECT_EQ(first.alpha(), 1);
    EXPECT_EQ(ends, 0);

    page->boolAnimation = false;
    page->playAnimation();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(visible(), u"ab"_s);
}

TEST_F(Pages, AMotionThatIsMissingIsAskedForOnce)
{
    model.xmlAnimationList = parseXml(u"<all><one animateId='gone' path='gone.xml'/></all>"_s);
    show(shape(u"a"_s) + shape(u"b"_s, u"animationStart='afterPrevious'"_s));
    play();
    run(50);
    EXPECT_EQ(visible(), u"ab"_s);
    EXPECT_EQ(ends, 1);
    // Two shapes are played, yet the missing file is logged once; both still appear and the
    // playback ends.
    EXPECT_EQ(logged, QStringList(u"Veduzod animation xml loading failed..."_s + resourceRoot(u"infographics"_s) + u"gone.xml"_s));
}

TEST_F(Pages, EditsKeepNodesAndControlsInStep)
{
    Control& first = show(shape(u"a"_s) + shape(u"b"_s) + shape(u"c"_s));
    // From abc, a moved to 2 gives bca, and c moved to 0 then gives cba.
    page->updateControlLayering(2, first);
    page->updateControlLayering(0, *page->getControlInstance(u"c"_s));
    EXPECT_EQ(stored() + visible(), u"cbacba"_s);

    int dropped = 0;
    page->addEventListener(EVENT_DRAW_THUMBNAIL_ON_DROP, [&](Event&) { ++dropped; });
    QImage preview(200, 100, QImage::Format_RGB32);
    preview.fill(Qt::red);
    page->createControl(parseXml(shape(u"d"_s, u"x='210' y='5'"_s)), Page::AddedBy::Operation, preview);
    // The preview of 200 by 100 is halved to the control's width of 100.
    EXPECT_EQ(page->getChildrenByIndex(3)->childAt(1)->bounds(), QRectF(0, 0, 100, 50));
    run();
    EXPECT_EQ(headless.pixel(220, 20), 0x0000ffu);
    EXPECT_EQ(dropped, 1);
    page->getChildrenByIndex(3)->setNodeProperty(PROP_X, u"230"_s);
    // 230 plus the 100 that build() gives as the page's x.
    EXPECT_EQ(page->getChildrenByIndex(3)->getProperty(PROP_ACTUAL_X), u"330"_s);

    play();
    page->deleteControl(first); // in the middle of its entrance
    run(2000);
    EXPECT_EQ(stored() + visible(), u"cbdcbd"_s);
    EXPECT_EQ(ends, 1);
}

} // namespace rillex::infographics
