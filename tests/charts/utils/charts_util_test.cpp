/*
 * Pins down the helpers that prepare a chart before it is drawn: resolving names and styles from
 * the model's XML lists, mending stored data, formatting numbers, fitting text and icons, placing
 * callouts and timing entrances. Several tests work through a table of inputs with exact results.
 * Where a list matters, the test first prepends its own entries and then reads the result or the
 * attributes that the helper wrote back into the XML.
 */
#include "charts/model/model_fixture.h"

#include "charts/utils/number_format_helper.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/display/shape.h"

using namespace rillex;
using namespace rillex::charts;
using namespace rillex::charts::ChartsUtil;

namespace {

using ChartHelpers = ModelFixture;
const QString font = ChartConstants::fontFamily1;

TEST_F(ChartHelpers, NamesResolveThroughTheChartList)
{
    prepend(model.xmlChartList, "<chart name='singleOrange' className='barScaleVerticalChart' asset='orange'/>");
    // There are two results per case: the name the metadata reports and what the document holds
    // afterwards. They can differ: a class name with the asset orange resolves to singleOrange yet
    // stays stored as written. Lookup minds case, so SINGLEORANGE resolves to nothing and loses
    // its asset.
    const struct {
        QByteArray attributes;
        const char16_t* resolved;
        const char16_t* stored;
    } cases[] {
        { "chartName='null'", u"barSimpleRectangle", u"barSimpleRectangle" },
        { "chartName='barVerticalChart'", u"barSimpleRectangle", u"barVerticalChart" },
        { "chartName='singleKiwiFruit'", u"singleOrange", u"singleOrange orange" },
        { "chartName='barScaleVerticalChart' asset='orange'", u"singleOrange", u"barScaleVerticalChart orange" },
        { "chartName='SINGLEORANGE' asset='orange'", u"", u"SINGLEORANGE" },
    };
    for (const auto& one : cases) {
        charts = xmlOf("<charts " + one.attributes + "/>");
        EXPECT_EQ(getChartMetadata(charts, false).chartName, one.resolved) << one.attributes.data();
        EXPECT_EQ((stored("chartName") + u' ' + stored("asset")).trimmed(), one.stored);
    }
}

TEST_F(ChartHelpers, AMoodsChartIsShownButNotStored)
{
    prepend(model.xmlChartList, "<chart name='towers' className='barScaleVerticalChart' asset='tower'/>");
    charts = xmlOf("<charts chartName='barSimpleRectangle' comparisonChart='barVerticalChart'><chart value='1,2'/></charts>");
    // Of the two moods the column one applies. The first entry of each of its lists counts, so
    // towers gives the asset tower and the layout is a.
    const ChartMetadata chosen
        = getChartMetadata(charts, false, { xmlOf("<pie assetName='other'/>"), xmlOf("<column assetName='towers,x' layout='a,b'/>") });
    EXPECT_EQ(chosen.chartAsset + chosen.moodLayout, u"towera");
    EXPECT_FALSE(chosen.hasMultiSeriesItem);
    EXPECT_EQ(stored("chartName") + stored("asset"), u"barSimpleRectangle");
    EXPECT_TRUE(getChartMetadata(charts, false).hasMultiSeriesItem);
}

TEST_F(ChartHelpers, OlderDocumentsAreMended)
{
    prepend(model.xmlChartList, "<chart name='otherColumns' className='barVerticalChart' asset='x'/>");
    read("chartIcon='a.png' chartIconType='image' comparisonType='type2' comparisonChart='barVerticalChart'", "");
    EXPECT_EQ(stored("chartPlaceholder") + stored("chartPlaceholderType") + stored("comparisonType"), u"a.pngimagetype2");
    EXPECT_FALSE(charts.hasAttribute(u"chartIcon"_s));
    read("chartName='otherColumns' comparisonType='type2' comparisonChart='barVerticalChart'", "");
    // Here the named chart is of the class barVerticalChart, and both comparison attributes are
    // emptied.
    EXPECT_EQ(stored("comparisonType") + stored("comparisonChart"), u"");

    charts = formatChartData(xmlOf("<charts>" + rowsOf({ "1,,3,", "" }) + "</charts>"));
    // An empty field becomes 0, a trailing comma adds no value, and the empty row is filled to the
    // three values of the other.
    EXPECT_EQ(charts.childAt(0).attribute(u"value"_s) + u' ' + charts.childAt(1).attribute(u"value"_s), u"1,0,3 0,0,0");
}

TEST_F(ChartHelpers, WhetherAStyleIsUniqueIsForeseenAsTheChartDecidesIt)
{
    prepend(model.xmlChartDisplayList,
        "<category><chart name='barSimpleRectangle' layoutList='plain,named,dressed' additionalLayoutList='only'/></category>");
    prepend(model.xmlLayoutList, "<layout name='named'><legend pos='right'/></layout>");
    prepend(model.xmlChartGlusterList,
        "<map id='plain' defaultStyle='basicStyle'/><map id='named' layoutName='named' defaultStyle='withLegend' stylesList='legendBelow'/>"
        "<map id='dressed' defaultStyle='other' stylesList='paperCard'/>"
        "<map id='only' stylesList='risingTide'/>");
    // Whether a style is unique depends on map and data: legendBelow belongs to the map named,
    // whose layout has a legend, and is unique with one value per row but not with two. With the
    // layoutMap plain, paperCard goes the other way.
    const struct {
        QByteArray attributes;
        QByteArray values;
        bool isUnique;
    } cases[] {
        { "", "1", false },
        { "style='other'", "1", false },
        { "style='unknown'", "1", false },
        { "style='paperCard'", "1", true },
        { "style='paperCard' layoutMap='plain'", "1", false },
        { "style='paperCard' layoutMap='plain'", "1,2", true },
        { "style='paperCard' layoutMap='unknown'", "1", false },
        { "style='legendBelow'", "1", true },
        { "style='legendBelow'", "1,2", false },
        { "layoutMap='only'", "1", false },
        { "style='unknown' layoutMap='only'", "1", true },
    };
    for (const auto& one : cases) {
        const Xml node = xmlOf("<chartData><charts " + one.attributes + ">" + rowsOf({ one.values }) + "</charts></chartData>");
        EXPECT_EQ(isUniqueStyleChart(node, false), one.isUnique) << one.attributes.data();
        const auto chart = make<TavroChart>();
        chart->setDataProvider(node.childAt(0));
        EXPECT_EQ(chart->isUniqueStyle(), one.isUnique) << one.attributes.data();
        EXPECT_TRUE(chart->dataProvider().attribute(u"layoutMap"_s) != u"named" || one.values == "1") << "a legend names rows, not their values";
    }
}

TEST_F(ChartHelpers, NumbersAreCutGroupedAndAbbreviated)
{
    // Digits are cut, not rounded: 3.999 gives 3.99. Small fractions keep two digits after their
    // leading zeros, so -0.00468 gives -0.0046, but 1e-9 becomes 0. The pattern 0,1,1 groups by
    // pairs above the last three digits, and the two-part pattern leaves 12345.678 ungrouped.
    const struct {
        const char16_t* pattern;
        double value;
        const char16_t* text;
    } cases[] {
        { u"1,1,2", 1234567.891, u"1,234,567.89" },
        { u"0,1,1", 12345678, u"1,23,45,678" },
        { u"1,1,1", -98765.4321, u"-98,765.43" },
        { u"1,1,2", 999, u"999" },
        { u"1,1,2", 3.999, u"3.99" },
        { u"1,1,2", 100.003, u"100" },
        { u"1,1,2", 0.004, u"0.004" },
        { u"1,1,2", -0.00468, u"-0.0046" },
        { u"1,1,2", 0.019, u"0.019" },
        { u"1,1,2", 0.1 + 0.2, u"0.3" },
        { u"1,1,2", 1e-9, u"0" },
        { u"0,0,2", 1234.5, u"1234.5" },
        { u"1,1", 12345.678, u"12345.67" },
    };
    for (const auto& one : cases)
        EXPECT_EQ(NumberFormatHelper::format(one.value, QString::fromUtf16(one.pattern)), one.text);
    QStringList texts;
    for (const double value : { 50.0, 999.9, 5000.0, 1500000.0, 25e9, -105.0, -1500.0 })
        texts += NumberFormatHelper::abbreviated(value);
    // The letter is chosen by magnitude, so -1500 becomes -1.5K while -105, below a thousand,
    // keeps its digits.
    EXPECT_EQ(texts.join(u' '), u"50 999.9 5K 1.5M 25B -105 -1.5K");
    EXPECT_EQ(formatNumber(1234567.8), u"1,234,568");
    EXPECT_EQ(removeCharacters(u"1.234.5"_s, u"."_s), u"1.234");
    const ValueParts parts = getParaValue(u"$12.5k"_s);
    EXPECT_EQ(QStringList({ parts.prefix, parts.value, parts.suffix }).join(u' '), u"$ 125 .k");
}

TEST_F(ChartHelpers, ATextStopsOneOrTwoSizesBeforeItOverflows)
{
    const QString text = u"Households"_s;
    // Rounded up, the width holds size 17 but not 18. Height 0 then stops one size below the
    // overflow and height 100 two below.
    const int width = int(createTextField(text, 17)->textWidth()) + 1;
    EXPECT_EQ(adjustFontSizeToFit(text, width, 0, font, {}).size, 17);
    EXPECT_EQ(adjustFontSizeToFit(text, width, 100, font, {}).size, 16);
    EXPECT_EQ(adjustFontSizeToFit(text, 1000, 100, font, {}).size, 26);
    EXPECT_EQ(adjustFontSizeToFit(text, 5, 100, font, {}).size, 8);
    EXPECT_EQ(adjustFontSizeToFit(text, 1000, 100, font, {}, 30, 26).size, 26);
    EXPECT_LT(
        adjustFontSizeToFit(text, 2 * width, 0, font, { .bold = true }, 8, 99).size, adjustFontSizeToFit(text, 2 * width, 0, font, {}, 8, 99).size);
    EXPECT_EQ(adjustFontSizeToFit({}, 40, -1, font, {}).w, 40);
}

TEST_F(ChartHelpers, ATextGrowsByWrappingButNotInsideAWord)
{
    const QString text = u"Garden and pool"_s;
    const FittedText line = getFixedTextFontSizeToFit(text, 80, 90, font, {}, 8, 26, 1);
    // The last argument above allows a single line; left out, the text may wrap and so reach a
    // larger size.
    const FittedText lines = getFixedTextFontSizeToFit(text, 80, 90, font, {});
    EXPECT_FALSE(line.multiline);
    EXPECT_TRUE(lines.multiline);
    EXPECT_GT(lines.size, line.size + 5);
    // A single word has no place to break, so it must stay on one line at each of these widths.
    for (int width = 35; width <= 80; ++width)
        EXPECT_FALSE(getFixedTextFontSizeToFit(u"Laundry"_s, width, 90, font, {}).multiline) << width;
    EXPECT_EQ(getFixedTextFontSizeToFit(u"Taps and a big tub"_s, 28, 70, font, {}).rotation, -90);
}

TEST_F(ChartHelpers, IconsFillTheirAreaWithSquareCells)
{
    // A grid is rows, columns and cell size: 24 icons in 640 by 360 get 5 rows of 5 at 360 / 5 =
    // 72. A fraction of a pixel is cut, as in 100 / 3 to 33. An empty area gives cell size 0, and
    // no icons give an empty grid.
    const struct {
        QSizeF area;
        int count;
        IconGrid grid;
    } cases[] { { { 640, 360 }, 24, { 5, 5, 72 } }, { { 500, 100 }, 100, { 5, 20, 20 } }, { { 400, 300 }, 7, { 2, 5, 80 } },
        { { 100, 100 }, 3, { 3, 1, 33 } }, { { 0, 0 }, 100, { 10, 10, 0 } }, { { 100, 100 }, 0, {} } };
    for (const auto& one : cases)
        EXPECT_EQ(findFixedRowAndColumn({ QPointF(), one.area }, one.count), one.grid) << one.count;
    EXPECT_EQ(calculateAspectRatio(200, 100, 100, 100), QSizeF(100, 50));
    EXPECT_EQ(calculateAspectRatio(200, 200, 100, 50), QSizeF(50, 50));
    EXPECT_EQ(calculateAspectRatio(50, 60, 100, 100), QSizeF(50, 60));
}

TEST_F(ChartHelpers, ACalloutLiesOutwardOfItsPoint)
{
    const QList<CalloutAngle> rows { { 0, 20, u"a"_s, u"b"_s }, { 20, 80 }, { 260, 270 }, { 270, 280, {}, u"down"_s } };
    const auto corner = [](const CalloutPlace& place) { return QPointF(place.x, place.y); };
    // At angle 0 the box of 41 by 21 starts at the point and is centred on its height, 100 - 10.5
    // = 89.5. Angle 270 is straight up: 100 - 20.5 and 100 - 21.
    EXPECT_EQ(corner(getCalloutMesurement(rows, 0, 100, 100, 41, 21)), QPointF(100, 89.5));
    EXPECT_EQ(corner(getCalloutMesurement(rows, 20, 100, 100, 41, 21)), QPointF(100, 100));
    EXPECT_EQ(corner(getCalloutMesurement(rows, 270, 100, 100, 41, 21)), QPointF(79.5, 79));
    EXPECT_EQ(corner(getPointCalloutMesurement(rows, 90, 100, 100, 41, 21)), QPointF(59, 89.5));
    // A range includes its start but not its end: 270 takes the side from the row that begins
    // there, and 280 falls outside it.
    EXPECT_EQ(getPointCalloutMesurement(rows, 270, 100, 100, 41, 21).pointerSide, u"down");
    EXPECT_EQ(getPointCalloutMesurement(rows, 280, 100, 100, 41, 21).pointerSide, u"left");
}

TEST_F(ChartHelpers, ADashedLineEndsSolid)
{
    Graphics& graphics = headless->addChild(make<Shape>())->graphics();
    graphics.setLine(2, 0xff0000);
    drawDashedLine(graphics, 0, 5, 30, 5, 8, 8);
    QString pattern;
    for (const int x : { 4, 12, 20, 28, 34 })
        pattern += headless.pixel(x, 5) == 0xff0000 ? u'-' : u' ';
    // Dashes cover 0 to 8 and 16 to 24. The gap from 24 would outrun the end at 30, so that rest
    // is drawn: x 28 is red and 34, past the end, is not.
    EXPECT_EQ(pattern, u"- -- ");
}

TEST_F(ChartHelpers, AnEntranceLastsUntilItsLastPartHasArrived)
{
    const Xml entry = xmlOf(R"(<a><item><animation delay="0.5" duration="1" indivitualDelay="0.25"/></item>
        <legendValue><preAnimation duration="2"/><animation duration="1"/></legendValue></a>)");
    // The third item starts two individual delays late: 0.5 + 2 * 0.25 + 1 = 2. The legend value's
    // 2 + 1 = 3 counts only when the legend is shown as well.
    EXPECT_EQ(findTotalAnimationDuration(entry, { .showLegendValue = true, .itemLength = 3 }), 2);
    EXPECT_EQ(findTotalAnimationDuration(entry, { .showLegend = true, .showLegendValue = true, .itemLength = 3 }), 3);
    changeAnimationDuration(entry, 0.5);
    // Delays shrink too: eleven items would have taken 0.5 + 10 * 0.25 + 1 = 4, and now take half
    // of that.
    EXPECT_EQ(findTotalAnimationDuration(entry, { .showLegend = true, .showLegendValue = true, .itemLength = 11 }), 2);
}

} // namespace
