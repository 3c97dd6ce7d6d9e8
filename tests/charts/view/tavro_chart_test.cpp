/*
 * Draws charts from XML on a headless stage and checks what becomes of them: the style, theme and
 * layout that are chosen, the events and log lines, and where titles and second charts lie. Most
 * tests pass attributes and rows to draw(), then read the result through stored(), events, logged
 * or positions on the stage; those about entrances go on with play(), or with playAnimation() and
 * finish(). The alias gives the tests their suite name, while the fixture remains ChartStage.
 */
#include "charts/chart_stage.h"
#include "charts/model/resource_setup.h"
#include "runtime/xml/author_log.h"

namespace rillex::charts {

using ChartObject = ChartStage;

TEST_F(ChartObject, FindsATypeAndAStyleForDataThatNamesNone)
{
    // The text "null" counts as no name at all, so the type has to be picked from the data.
    charts = xmlOf("<charts chartName='null'>" + rowsOf({ "10", "20", "30" }) + "</charts>");
    addChart().setDataProvider(charts);
    runUntil([this] { return chart->isReported(); });

    EXPECT_EQ(events, QStringList({ u"newThemeLoaded"_s, u"chartAddComplete"_s }));
    EXPECT_EQ(stored("chartName"), u"barSimpleRectangle");
    EXPECT_EQ(stored("style"), u"basicStyle");
    EXPECT_EQ(stored("theme"), u"mltHighlightWhitebgTurquoise");
    EXPECT_EQ(stored("layoutMap"), u"columnPlain");
    EXPECT_EQ(logged, QStringList());
    EXPECT_GT(play(), 0.5);
    EXPECT_TRUE(isAtRest());
}

TEST_F(ChartObject, MatchesStyleAndLayoutMap)
{
    struct Case {
        const char* attributes;
        const char16_t *style, *layoutMap, *layout;
    };
    // An unknown style always ends as basicStyle, but the layoutMap asked for along with it can go
    // either way: columnIcons is kept and brings its own layout, while barPlain is dropped, which
    // leaves an empty name and the default layout.
    const Case cases[] {
        { "layoutMap='columnIcons'", u"basicStyle", u"columnPlain", u"defaultLayout" }, // it counts only with a style
        { "style='iconStyle'", u"iconStyle", u"columnIcons", u"columnIcons" },
        { "style='legendStyle'", u"legendStyle", u"legendBottomNameValue", u"legendBottomNameValue" },
        { "style='unheard' layoutMap='columnIcons'", u"basicStyle", u"columnIcons", u"columnIcons" },
        { "style='paperCard' layoutMap='barPlain'", u"basicStyle", u"", u"defaultLayout" },
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.attributes);
        draw(QByteArray("chartName='barSimpleRectangle' ") + one.attributes, rowsOf({ "1", "2" }));
        EXPECT_EQ(stored("style"), one.style);
        EXPECT_EQ(stored("layoutMap"), one.layoutMap);
        EXPECT_EQ(chart->voChartData()->voStyles->layoutName(), one.layout);
    }
}

TEST_F(ChartObject, OffersThemesOfOneColourOnlyForSingleValues)
{
    draw("chartName='barSimpleRectangle' theme='sngHighlightWhitebgTurquoise'", rowsOf({ "1", "2" }));
    EXPECT_EQ(stored("theme"), u"sngHighlightWhitebgTurquoise");
    EXPECT_FALSE(chart->chartLayoutList().isEmpty());

    // "1,2" puts two values into a row. The sng theme then gives way to the mlt theme with the
    // same rest of the name, the sng themes are no longer offered, and the list of layouts is
    // empty.
    draw("chartName='barSimpleRectangle' theme='sngHighlightWhitebgTurquoise'", rowsOf({ "1,2", "3,4" }));
    EXPECT_EQ(stored("theme"), u"mltHighlightWhitebgTurquoise");
    EXPECT_TRUE(chart->chartThemeList().filter(u"sng"_s).isEmpty());
    EXPECT_TRUE(chart->chartLayoutList().isEmpty());
}

TEST_F(ChartObject, KeepsTheThemeThatWasAskedForLast)
{
    draw("chartName='barSimpleRectangle'", rowsOf({ "1", "2" }));
    // With the hash emptied, both themes have to come from the files written below.
    change(model.arrChartThemes, QHash<QString, Xml>());
    prepend(model.xmlChartThemesMenu, "<theme name='one' xml='one.xml'/><theme name='two' xml='two.xml'/>");
    folder().write(u"componentThemes/one.xml"_s, "<theme name='one'><items color='0x111111'/></theme>");
    folder().write(u"componentThemes/two.xml"_s, "<theme name='two'><items color='0x222222'/></theme>");

    chart->applyStyleTheme(u"one"_s);
    // Asked for before the first theme is drawn. Whichever file is ready first, the colour of
    // "two" has to win.
    chart->applyStyleTheme(u"two"_s);
    awaitDrawn();
    EXPECT_EQ(item(0).color(), 0x222222u);
    // The first request for "one" was overtaken and must not count as fulfilled: asking again has
    // to bring its colour.
    chart->applyStyleTheme(u"one"_s);
    awaitDrawn();
    EXPECT_EQ(item(0).color(), 0x111111u);
}

TEST_F(ChartObject, DrawsAndPlaysWithoutWhatIsMissing)
{
    addType("lostChart", "classPath='no.such.Class' maxAllowedSeries='7'");
    prepend(model.xmlChartThemesMenu, "<theme name='lost' xml='lost.xml' group='whiteTurquoise'/>");
    // columnPlain is the map this chart type gets when nothing else is asked for, so a map of the
    // same id in front of it lets the style "bare" be chosen. The background of that style names a
    // file that is not written here.
    prepend(
        model.xmlChartGlusterList, "<map id='columnPlain' layoutName='defaultLayout' animation='grow' defaultStyle='basicStyle' stylesList='bare'/>");
    folder().write(
        u"chartResources/chartStyles/bare/style.xml"_s, "<style><background type='swf' path='assets/gone.swf' contentArea='0,0,900,600'/></style>");

    struct Case {
        const char* attributes;
        const char16_t* named; // in the log
        int series;
    };
    setAuthorLog([this](const Xml&, const QString& line) { logged.append(line); });
    const Case cases[] {
        { "chartName='unheardOf'", u"unheardOf", 0 },
        { "chartName='lostChart'", u"no.such.Class", 0 },
        { "chartName='barSimpleRectangle' theme='lost'", u"lost.xml", 2 },
        { "chartName='barSimpleRectangle' style='bare'", u"gone.swf", 2 },
        { "chartName='barSimpleRectangle' animationPack='animationAPack'", nullptr, 2 },
        { "chartName='barSimpleRectangle' comparisonChart='lostChart'", u"no.such.Class", 2 },
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.attributes);
        logged.clear();
        draw(one.attributes, rowsOf({ "1", "2" }));
        EXPECT_EQ(view().arrItems.size(), one.series);
        // The data keeps its two rows even where the view has no series to show for them.
        EXPECT_EQ(charts.elements().size(), 2);
        EXPECT_EQ(logged.size(), one.named ? 1 : 0) << logged.join(u'\n').toStdString();
        EXPECT_TRUE(!one.named || logged.value(0).contains(QStringView(one.named)));
        play();
        // An entrance ends exactly once even with nothing to move. The count is 1 in each case, so
        // it also relies on draw() starting with no events from the case before.
        EXPECT_EQ(events.count(u"allAnimationComplete"_s), 1);
    }
    // The log function captured this fixture and must not outlive it. The checks above are
    // EXPECTs, which carry on after a failure; an ASSERT would return before this line.
    setAuthorLog({});
}

TEST_F(ChartObject, TellsOfHighlightsAndLinesThatItDoesNotShow)
{
    struct Case {
        QByteArray attributes;
        QByteArray value;
        QString told;
    };
    const QByteArray trend = " analyticLine='trendLine'", column = "chartName='barSimpleRectangle'";
    // The same trend line is accepted for rows of one value, but refused for rows of two and as
    // soon as a second chart is combined with the first. Each value is drawn as two equal rows, so
    // baseLineItem 7 lies beyond the end. An empty told means that nothing may be logged.
    const Case cases[] {
        { column + " highlighType='area'", "3", u"this chart has no highlighType \"area\""_s },
        { "chartName='lineCurved' highlighType='area'", "3", {} },
        { column + trend, "3", {} },
        { column + trend, "3,4", u"the analyticLine \"trendLine\" needs rows of one value"_s },
        { "chartName='pie'" + trend, "3", u"this chart has no analyticLine \"trendLine\""_s },
        { column + trend + " combinationChart='lineChart'", "3", u"this chart has no analyticLine \"trendLine\""_s },
        { column + " baseLine='true' baseLineType='type 2' baseLineItem='7'", "3", u"there is no such row for the analyticLine \"baseLine\""_s },
    };
    setAuthorLog([this](const Xml&, const QString& line) { logged.append(line); });
    for (const Case& one : cases) {
        logged.clear();
        draw(one.attributes, rowsOf({ one.value, one.value }));
        EXPECT_EQ(logged, one.told.isEmpty() ? QStringList() : QStringList(one.told + u"; nothing takes its place"_s)) << one.attributes.data();
    }
    setAuthorLog({});
}

TEST_F(ChartObject, ReportsOnceForEachSize)
{
    charts = xmlOf("<charts chartName='barSimpleRectangle'>" + rowsOf({ "1", "2" }) + "</charts>");
    addChart({ 0, 0 }).setDataProvider(charts);
    HeadlessStage::settle();
    headless.advance(2000);
    EXPECT_FALSE(chart->isReported());

    chart->setSize(3, 2); // there is no room for anything
    chart->playAnimation();
    EXPECT_NEAR(runUntil([this] { return chart->isReported(); }), 0.5, 0.02);
    EXPECT_FALSE(chart->isAnimationPlaying()) << "a play that came too early is dropped";
    chart->setSize(640, 480);
    headless.advance(2000);
    // One report for 3 x 2 and one for 640 x 480; the size of 0 x 0 brought none, however long it
    // stood.
    EXPECT_EQ(events.count(u"chartAddComplete"_s), 2);
}

TEST_F(ChartObject, EndsAnEntranceThatIsStoppedOrResized)
{
    draw("chartName='barSimpleRectangle'", rowsOf({ "10", "20", "30" }));
    const QImage atRest = headless.picture().copy();

    chart->playAnimation();
    headless.advance(300);
    chart->stopAnimation();
    awaitDrawn();
    // Gives any tween left over from the stopped entrance time to fire. Stopping shows the chart
    // at rest but announces no end.
    headless.advance(3000);
    EXPECT_TRUE(events.isEmpty());
    EXPECT_TRUE(headless.picture() == atRest);

    chart->playAnimation();
    headless.advance(300);
    chart->setSize(800, 600);
    // Must be the size of the first draw, since the picture is compared with atRest below. Two
    // changes of size during one entrance still give a single end.
    chart->setSize(1024, 768);
    finish();
    headless.advance(3000);
    EXPECT_EQ(events.count(u"allAnimationComplete"_s), 1);
    EXPECT_TRUE(headless.picture() == atRest);
}

TEST_F(ChartObject, MakesRoomForItsIntroTitle)
{
    draw("chartName='barSimpleRectangle' title='true' titleType='begin' titleCaption='Less each year'", rowsOf({ "3", "2" }));
    const double scale = container().baseElements()->scaleX();
    EXPECT_LT(scale, 1);
    EXPECT_FALSE(onStage(container().introText()).intersects(onStage(&view())));
    chart->playAnimation();
    EXPECT_EQ(container().baseElements()->scaleX(), scale);
    EXPECT_EQ(container().introText()->alpha(), 0);
    const double withBegin = finish();
    EXPECT_EQ(container().introText()->alpha(), 0.8);

    // Same caption and rows as above, so the scale and time of the first draw can serve as the
    // measure. With "begin" the chart is small from the start; with "end" it plays at full size
    // and shrinks to that same scale afterwards, which takes about 1 longer.
    draw("chartName='barSimpleRectangle' title='true' titleType='end' titleCaption='Less each year'", rowsOf({ "3", "2" }));
    chart->playAnimation();
    EXPECT_EQ(container().baseElements()->scaleX(), 1);
    EXPECT_NEAR(finish(), withBegin + 1, 0.05);
    EXPECT_DOUBLE_EQ(container().baseElements()->scaleX(), scale);
    EXPECT_EQ(container().introText()->x(), 4);
}

TEST_F(ChartObject, SharesItsAreaWithASecondChart)
{
    const QByteArray rows = "<chart name='North' value='1' value2='7'/><chart name='South' value='2' value2='8'/>";
    // Looked up at every use, because the draws below put a different second chart in place.
    const auto second = [this] { return container().additionalChart(); };

    draw("chartName='barSimpleRectangle' comparisonChart='barVerticalChart'", rows);
    EXPECT_EQ(second()->rectBounds(), view().rectBounds().translated(view().width(), 0));
    // The second chart draws value2, so its second row, South, shows 8.
    EXPECT_EQ(second()->arrItems[1]->arrItems[0]->chartValue()->text(), u"8");
    save("compared");

    draw("chartName='barSimpleRectangle' combinationChart='barVerticalChart' showAxisTitle='true'", rows);
    EXPECT_EQ(second()->rectBounds(), view().rectBounds());
    // Combined charts lie on top of each other, so only the second one carries labels; otherwise
    // they would be drawn twice.
    EXPECT_FALSE(item(0).chartValue() || item(0).chartLabel());
    EXPECT_TRUE(second()->arrItems[0]->arrItems[0]->chartLabel());

    chart->playAnimation();
    chart->stopAnimation();
    chart->applyStyleTheme(u"mnoHighlightWhitebgTurquoise"_s);
    awaitDrawn();
    EXPECT_EQ(stored("showAxisTitle"), u"true") << "the first chart leaves its titles to the second, but the data keeps them";
    EXPECT_TRUE(second()->voData()->xAxisTextField);
}

TEST_F(ChartObject, MeasuresACombinedChartByTheColumns)
{
    preloadPointClips({});
    HeadlessStage::settle();
    for (const QByteArray kind : { "lineChart", "lineNegativeChart", "areaNegativeChart", "bubbleChart" }) {
        // The two values are mirrored: value2 of North is 10, as is value of South. If both charts
        // use one scale, the point of row 0 lies level with the top of column 1 and the point of
        // row 1 with column 0, hence item(1 - row).
        draw("chartName='barSimpleRectangle' combinationChart='" + kind + "'",
            "<chart name='North' value='30' value2='10'/><chart name='South' value='10' value2='30'/>");
        for (const int row : { 0, 1 }) {
            const BaseSeriesItem& second = *container().additionalChart()->arrItems[row]->arrItems[0];
            // Not every kind has a point object; for the others the graphics of the item itself
            // are measured.
            const DisplayObject* point = second.mcPointObject() ? second.mcPointObject() : second.chartGraphics();
            EXPECT_NEAR(onStage(point).center().y(), onStage(item(1 - row).chartGraphics()).top(), 3) << kind.data() << ' ' << row;
            EXPECT_GE(onStage(point).top(), onStage(chart).top()) << kind.data() << ' ' << row;
        }
    }
}

} // namespace rillex::charts
