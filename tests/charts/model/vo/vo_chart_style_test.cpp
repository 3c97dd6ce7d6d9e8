/*
 * Checks how a chart style divides a chart's size among graphic, legend, placeholder and
 * highlight, and which options it takes from layouts and style files. A test calls prepare() for a
 * fresh style with its own layout, sets further properties, and then starts the load with
 * setStyle(), directly or through setUnique(). The areas are compared after that. Completed loads
 * are counted in reports, which runs on over several styles within one test.
 */
#include "charts/model/model_fixture.h"

#include "charts/model/chart_event_constants.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

struct ChartStyle : ModelFixture {
    // A style of the size, with a layout that holds the given children.
    void prepare(QSize size, const QByteArray& layout)
    {
        // Goes in front so that the newest entry wins: tests that call prepare() repeatedly reuse
        // the name 'tried' and expect the latest layout.
        prepend(model.xmlLayoutList, "<layout name='tried'>" + layout + "</layout>");
        style = make<VOChartStyle>();
        style->setLayoutName(u"tried"_s);
        style->setHasLegendsProperty(true);
        style->areaPercentage = 88;
        style->setMaxAllowedSeries(7);
        style->updatedChartSize(size.width(), size.height());
        style->addEventListener(ChartEventConstants::EVENT_STYLE_XML_LOAD_COMPLETE, [this](Event&) { ++reports; });
    }
    // An empty file writes nothing, for styles that are found elsewhere or not at all. File and
    // flag must be in place before setStyle(), and settle() runs before the caller compares
    // results.
    void setUnique(const QString& name, const QByteArray& file)
    {
        if (!file.isEmpty())
            folder().write(u"chartResources/chartStyles/%1/style.xml"_s.arg(name), file);
        style->isUniqueStyle = true;
        style->setStyle(name);
        headless.settle();
    }

    Ref<VOChartStyle> style;
    int reports = 0;
};

TEST_F(ChartStyle, GraphicAndLegendShareTheChart)
{
    const struct {
        QSize size;
        bool isSingle;
        QByteArray layout;
        QRectF graphic;
        QRectF legend;
    } cases[] {
        { { 800, 600 }, false, "", { 0, 0, 800, 600 }, {} },
        { { 800, 600 }, false, "<legend pos='bottom'/>", { 0, 0, 800, 300 }, { 30, 330, 740, 240 } },
        { { 800, 600 }, false, "<legend pos='right'/>", { 0, 0, 480, 600 }, { 512, 32, 288, 536 } },
        { { 800, 600 }, false, "<legend pos='left'/>", { 320, 0, 480, 600 }, { 32, 32, 288, 536 } },
        { { 1000, 600 }, true, "<legend pos='right'/>", { 72, 72, 456, 456 }, { 600, 0, 400, 600 } },
        { { 1000, 600 }, true, "<legend pos='left'/>", { 400, 72, 456, 456 }, { 0, 0, 400, 600 } },
        { { 1000, 600 }, true, "<legend pos='top'/>", { 297, 172, 406, 406 }, { 15, 15, 970, 120 } },
        { { 1000, 600 }, true, "<connector/>", { 290, 90, 420, 420 }, {} },
        { { 1000, 600 }, true, "", { 500, 300, 0, 0 }, {} },
    };
    for (const auto& one : cases) {
        prepare(one.size, one.layout);
        style->isSingleSeriesChart = one.isSingle;
        style->setStyle({});
        EXPECT_EQ(style->backgroundContentArea, one.graphic) << one.layout.data() << one.isSingle;
        EXPECT_EQ(style->legendsArea, one.legend) << one.layout.data() << one.isSingle;
    }
    EXPECT_EQ(reports, int(std::size(cases)));
}

// The placeholder keeps a margin of 5: it ends at 612 + 151 = 763, and the graphic above it at 612
// - 5 = 607. The legend's band of 300 comes off the top, which leaves 307 to the graphic.
TEST_F(ChartStyle, APlaceholderTakesItsSideFirst)
{
    prepare({ 1024, 768 }, "<legend pos='top'/>");
    style->hasPlaceholder = true;
    style->placeholderAlignment = u"bottom"_s;
    style->placeholderSizePercentage = 30;
    style->setStyle({});
    EXPECT_EQ(style->placeholderArea, QRectF(5, 612, 1014, 151));
    EXPECT_EQ(style->backgroundContentArea, QRectF(0, 300, 1024, 307));
    EXPECT_EQ(style->legendsArea, QRectF(30, 30, 964, 240));
    EXPECT_EQ(style->legendsColumnCount, 4);

    style->placeholderAlignment = u"left"_s;
    // A new size alone lays everything out again, here with the changed alignment and without
    // another setStyle().
    style->updatedChartSize(800, 600);
    EXPECT_EQ(style->backgroundContentArea, QRectF(168, 300, 632, 300));
    EXPECT_EQ(style->highlightGraphicArea, QRectF(0, 262 / 1.3, 520, 338));
    EXPECT_EQ(style->highlightTxtArea, QRectF(520, 131, 0.35 * 632, 338));
    EXPECT_EQ(style->voLayout.calloutW, 151);
}

TEST_F(ChartStyle, AChartThatIsSizedLateStillHasItsLayout)
{
    prepare({ 0, 0 }, "<legend pos='bottom'/>");
    style->setStyle({});
    // The layout was read at size zero and must be kept until this call, which gives the same
    // legend as a chart sized beforehand.
    style->updatedChartSize(800, 600);
    EXPECT_EQ(style->legendsArea, QRectF(30, 330, 740, 240));
}

TEST_F(ChartStyle, AUniqueStyleIsReadFromItsFile)
{
    prepare({ 1024, 768 }, "<legend pos='left'/>");
    // At 1024 by 768 the file's numbers hold unscaled. The content area runs from x 100 to 900:
    // the legend gets the left 400, the graphic the other 400 less 30 on each side. The absent
    // fourth number of textArea reads as 0.
    setUnique(u"designed"_s, R"(<style><background type="swf" path="a.swf" placeholder="true" contentArea="100,50,800,400"/>
        <highlight calloutSize="80" textArea="1,2,3"/>
        <animation><in start="2" end="40" chart="9" intermediateStop="20"/><hideHighlight start="50" end="60"/></animation></style>)");
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(style->backgroundPath, u"/chartStyles/designed/a.swf");
    EXPECT_EQ(style->legendsArea, QRectF(100, 50, 400, 400));
    EXPECT_EQ(style->backgroundContentArea, QRectF(530, 80, 340, 340));
    EXPECT_EQ(style->highlightTxtArea, QRectF(1, 2, 3, 0));
    EXPECT_EQ(style->calloutScale, 0.8);

    style->updatedChartSize(2048, 768);
    EXPECT_EQ(style->legendsArea, QRectF(200, 50, 1200, 400)) << "the design is stretched to the chart";

    const auto copy = style->clone();
    EXPECT_EQ(QList<int>({ copy->chartShowFrame, copy->intermediateStop, copy->highlightHideEnd }), QList<int>({ 9, 20, 60 }));
    EXPECT_TRUE(copy->backgroundContentArea.isNull());
    EXPECT_FALSE(copy->voLayout.showLegends());
}

// Half the design size puts the content area at y 50 to 350. The legend's 80 and a margin of 10
// above and below it leave 300 - 100 = 200 to the graphic.
TEST_F(ChartStyle, ALegendAboveOrBelowSharesAUniqueStylesContentArea)
{
    prepare({ 512, 384 }, "<legend pos='bottom'/>");
    setUnique(u"shared"_s, R"(<style><background contentArea="0,100,1024,600"/><legendPanel color="0x336699" alpha="0.5"/></style>)");
    style->setLegendHeight(80);
    EXPECT_EQ(style->backgroundContentArea, QRectF(0, 50, 512, 200));
    EXPECT_EQ(style->legendsArea, QRectF(10, 260, 492, 80));
    EXPECT_EQ(style->legendPanel.color, 0x336699u);
    EXPECT_TRUE(style->backgroundPath.isEmpty());
}

TEST_F(ChartStyle, WithoutItsFileTheChartStandsAlone)
{
    for (const QString& name : { u"missing"_s, u"../../componentThemes"_s }) {
        prepare({ 1024, 768 }, "");
        // No file is written for either name; the load must still report and log once per style.
        setUnique(name, {});
        EXPECT_EQ(style->backgroundContentArea, QRectF(0, 0, 1024, 768));
    }
    EXPECT_EQ(reports, 2);
    EXPECT_EQ(logged.size(), 2);
}

TEST_F(ChartStyle, AnOrganisationsStyleAndLayoutComeFirst)
{
    change(model.xmlCorporateStyleThemesMenu, XmlList { xmlOf("<style id='waterworks'/>") });
    // Both lists hold a layout named 'tried'; the corporate one must win, so the angle is 90 and
    // not 180.
    change(model.xmlCorporateLayoutList, XmlList { xmlOf("<layout name='tried'><items drawAngle='90'/></layout>") });
    prepare({ 1024, 768 }, "<items drawAngle='180'/>");
    style->hasCorporateAssets = true;
    setUnique(u"waterworks"_s, {});
    EXPECT_EQ(style->backgroundRoot, model.corporatePath());
    EXPECT_EQ(style->backgroundType, u"swf");
    EXPECT_EQ(style->voLayout.startAngle, 90);
}

TEST_F(ChartStyle, WhatShowsFollowsFromTypeOverridesAndEntry)
{
    prepare({ 800, 600 },
        "<grid show='true' gridLine='true' axisLine='true' vLineCount='4' axisThickness='1.2'/><value show='true'/><items gap='0.25'/>");
    style->overWriteShowGridValue = u"true"_s;
    style->overWriteShowGridLine = u"yes"_s;
    style->overWriteShowAxisLine = u"false"_s;
    style->setStyle({});
    VOChartLayout& layout = style->voLayout;
    const auto shown = [&] { return QList<bool> { layout.showGridLine(), layout.showGridValue(), layout.showAxisLine(), layout.showValue() }; };
    // The layout asks for grid and values, yet nothing shows until the flags below are set on
    // voLayout. After that "false" hides the axis line, while "yes" does not hide a grid line that
    // the layout wants.
    EXPECT_EQ(shown(), QList<bool>(4, false));
    layout.hasGridPrpoerty = layout.hasAxisLinePrpoerty = layout.overWriteShowValue = true;
    EXPECT_EQ(shown(), QList<bool>({ true, true, false, true }));
    layout.overWriteShowGrid = u"false"_s;
    EXPECT_EQ(shown(), QList<bool>({ false, false, false, true }));
    // The layout's vLineCount lands in gridHLineCount, a thickness of 1.2 becomes 2, and a missing
    // one is 1.
    EXPECT_EQ(QList<int>({ layout.gridHLineCount, layout.axisThickness, layout.gridThickness }), QList<int>({ 4, 2, 1 }));
    EXPECT_EQ(layout.gapPercentage(), 0.75);
    style->setItemMerged(true);
    EXPECT_EQ(layout.gapPercentage(), 1);
}

TEST_F(ChartStyle, OptionsAndCustomPlacesAreRead)
{
    const QByteArray six = QByteArray("<t totalItems='2' x='1,2' y='3,4' maxW='50'/>").repeated(6);
    prepare({ 800, 600 }, "<legend shape='round'/><callout labelValPosType='2' calloutType='1'/><items customAlign='true'>" + six + "<t/></items>");
    style->setStyle({});
    const VOChartLayout& layout = style->voLayout;
    EXPECT_TRUE(layout.legendsOption && layout.valueInCallout && layout.valueCallout);
    EXPECT_FALSE(layout.labelInCallout || layout.labelCallout);
    EXPECT_EQ(layout.identityShape, u"");
    // The list has a place for each of the seven children, but the six alike ones share place
    // totalItems - 1 = 1. With only those six children, as below, customAlign is turned off.
    EXPECT_EQ(layout.itemsYList, (QList<QList<double>> { {}, { 3, 4 }, {}, {}, {}, {}, {} }));

    prepare({ 800, 600 }, "<items customAlign='true'>" + six + "</items>");
    style->setStyle({});
    EXPECT_FALSE(style->voLayout.customAlign);
}

} // namespace
