/*
 * Checks how VOChartData turns a charts element into series, scale, colours, highlights and
 * animation. Most tests call read() of the fixture, which parses attributes and rows, hands the
 * chart's metadata and theme over first and then calls setDataProvider. Reading also cleans and
 * writes back into the same element, so stored() and charts show the effect on the source of the
 * last read. Tests that need a ground colour build the object by hand, since the ground has to be
 * set before the data. The last ones cover the helpers for artwork and fills on their own.
 */
#include "charts/model/model_fixture.h"
#include "runtime/paint/contrast.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

using ChartData = ModelFixture;
using Numbers = QList<double>;

// Follows one reading through: bad values become 0, a row keeps four values, and rows are sorted
// together with their XML. The row index keeps the original place, so c, b, a, d carry 2, 1, 0, 3.
TEST_F(ChartData, AReadingSortsCleansAndWritesBack)
{
    const auto data = read("prefix='ABCDEF' suffix=' ' sortType='des' rangeType='nearby' appearance='Woven' xAxis='Month' fontSizeValues='18' "
                           "fontSizeLabels='null'",
        rowsOf({ "1500,-3", "250000", "250000,x,7,8,9", "12.5" }));
    EXPECT_EQ(data->seriesNames.join(u""), u"cbad");
    QString indices;
    for (const Xml& row : charts.elements())
        indices += row.attribute(u"index"_s);
    EXPECT_EQ(indices, u"2103");
    EXPECT_EQ(data->seriesValues, (QList<Numbers> { { 250000, 0, 7, 8 }, { 250000 }, { 1500, 0 }, { 12.5 } }));
    EXPECT_EQ(data->intSeriesItemsLength, 4);
    // The total of row c after cleaning: 250000 + 0 + 7 + 8. The fifth value, 9, is already gone.
    EXPECT_EQ(data->maxTotalSeriesValue, 250015);
    EXPECT_EQ(data->maxValue(), 300000);
    EXPECT_TRUE(data->isMaxValueIndex(0, 0));
    // The prefix is cut to four characters and an unknown appearance falls back to Solid. The
    // blank suffix stays in the XML but is shown as empty.
    EXPECT_EQ(stored("prefix") + stored("suffix") + stored("appearance"), u"ABCD Solid");
    EXPECT_EQ(data->voThemes.labelItemValuesSuffix, u"");
    EXPECT_EQ(data->voThemes.xAxisTitle, u"Month");
    // A size given in the attributes beats one set later, so 18 stays. The text 'null' counts as
    // not given, so the labels take 30.
    data->voThemes.setFontSizeChartItemValues(30);
    data->voThemes.setFontSizeAxisLabels(30);
    EXPECT_EQ(data->voThemes.fontSizeChartItemValues(), 18);
    EXPECT_EQ(data->voThemes.fontSizeAxisLabels(), 30);

    // With the reset, the rows go back to the order of their original indices, and the new sort
    // type is written to the XML.
    data->sortChartData(u"none"_s, false, VOChartData::Reset::Yes);
    EXPECT_EQ(data->seriesNames.join(u""), u"abcd");
    EXPECT_EQ(stored("sortType"), u"none");
}

// The rows are a=5, b=8, c=5, so each order also shows what happens to equal values: ascending
// keeps a before c, descending is the exact reverse. The "other" row is taken out of the sorting
// and goes last, or first on a horizontal chart.
TEST_F(ChartData, RowsComeInTheOrderAskedFor)
{
    addType("lying", "chartAlign='horizontal' maxAllowedSeries='7' defaultSortType='asc'");
    addType("short", "maxAllowedSeries='2'");
    const struct {
        QByteArray attributes;
        const char16_t* order;
    } cases[] {
        { "sortType='des'", u"bca" },
        { "sortType='asc'", u"acb" },
        { "sortType='asc' other='true' otherIndex='0'", u"cba" },
        { "sortType='asc' otherIndex='0'", u"acb" },
        { "chartName='lying'", u"acb" },
        { "chartName='lying' sortType=''", u"abc" },
        { "chartName='lying' other='true' otherIndex='1'", u"bac" },
        { "chartName='short' sortType='des'", u"ba" },
    };
    // An empty sortType is a choice and keeps the type's default away. Surplus rows go before the
    // sorting: "short" keeps a and b and then gives "ba", where sorting first would have given
    // "bc".
    for (const auto& [attributes, order] : cases) {
        const auto data = read(attributes, rowsOf({ "5", "8", "5" }));
        EXPECT_EQ(data->seriesNames.join(u""), order) << attributes.data();
        EXPECT_EQ(charts.elements().size(), data->intSeriesLength);
        // Reading the written result again must change nothing, or rows would move each time a
        // chart is opened.
        data->setDataProvider(charts);
        EXPECT_EQ(data->seriesNames.join(u""), order) << "read again: " << attributes.data();
    }

    // Row numbers start at 0, so 3 is past the end of three rows and both attributes are cleared.
    read("other='true' otherIndex='3'", rowsOf({ "5", "8", "5" }));
    EXPECT_EQ(stored("other") + stored("otherIndex"), u"");
    // An index that is not a number sorts before the 7s, and equal indices keep their order.
    EXPECT_EQ(read("", "<chart name='a' index='7'/><chart name='b' index='x'/><chart name='c' index='7'/>")->seriesNames.join(u""), u"bac");
    // An unknown type shows no series but leaves the user's rows in the XML.
    EXPECT_EQ(read("chartName='unknown'", rowsOf({ "1", "2" }))->intSeriesLength, 0);
    EXPECT_EQ(charts.elements().size(), 2);
}

TEST_F(ChartData, TheScaleEndsWhereItsRuleSays)
{
    // From ten up, the end is the next multiple of the value's own power of ten: 57 gives 60, 120
    // gives 200, and 1000 stays. Below ten it is the next full power: 7 gives 10, 0.45 gives 1.
    // Negative and infinite input gives 0, and the last pair exceeds 32 bits.
    const std::pair<QByteArray, double> nearby[] { { "7", 10 }, { "57", 60 }, { "120", 200 }, { "1000", 1000 }, { "12.5", 20 }, { "0.45", 1 },
        { "0.004", 0.01 }, { "0", 0 }, { "-4", 0 }, { "Infinity", 0 }, { "25000000000", 3e10 } };
    for (const auto& [value, maximum] : nearby) {
        const auto data = read("rangeType='nearby'", rowsOf({ value }));
        EXPECT_EQ(data->maxValue(), maximum) << value.data();
        EXPECT_EQ(data->maxRange, maximum) << value.data();
    }
    EXPECT_EQ(read("chartName='comparisonDrop' rangeType='nearby'", rowsOf({ "120" }))->maxValue(), 120) << "no axis needs a round end";
    // A custom end is cut to a whole number, and one below the largest value is raised to it. The
    // raised end is written back.
    EXPECT_EQ(read("rangeType='custom' maxValue='90.9'", rowsOf({ "80" }))->maxValue(), 90);
    EXPECT_EQ(read("rangeType='custom' maxValue='50'", rowsOf({ "80" }))->maxValue(), 80);
    EXPECT_EQ(stored("maxValue"), u"80");

    addType("signed", "maxAllowedSeries='7' negativeChart='true'");
    const auto data = read("chartName='signed'", rowsOf({ "-0.4", "0.3" }));
    // On a type with negative values the range is the larger distance from zero, here that of
    // -0.4.
    EXPECT_EQ(Numbers({ data->minValue(), data->maxValue(), data->maxRange }), Numbers({ -0.4, 0.3, 0.4 }));
    // Writing into seriesValues does not move the scale by itself; calculateMaxValue has to
    // follow.
    data->seriesValues[1][0] = 9;
    data->calculateMaxValue();
    EXPECT_EQ(data->maxRange, 9);
    EXPECT_TRUE(data->isMaxValueIndex(1, 0));
}

// A percent sign makes 100 the end for types that show a whole, even with the nearby rule. A given
// maxValue of 60 goes before that, and a value of 120 pushes the end up to itself. Without the
// sign, or on a plain bar type, the largest value counts.
TEST_F(ChartData, PercentagesAreMeasuredByAHundredWhereAWholeIsShown)
{
    const struct {
        QByteArray attributes, value;
        double maximum;
    } cases[] {
        { "chartName='comparisonPies' suffix='%'", "41", 100 },
        { "chartName='comparisonPies' suffix='%' rangeType='nearby'", "41", 100 },
        { "chartName='comparisonPies' suffix='%' maxValue='60'", "41", 60 },
        { "chartName='comparisonPies' suffix='%'", "120", 120 },
        { "chartName='swatch' suffix='%'", "41", 100 },
        { "chartName='columnSlideCircle' suffix='%'", "41", 100 },
        { "chartName='barSlideRoundedRect' suffix='%'", "41", 100 },
        { "chartName='comparisonPies'", "41", 41 },
        { "chartName='barSimpleRectangle' suffix='%'", "41", 41 },
    };
    for (const auto& [attributes, value, maximum] : cases)
        EXPECT_EQ(read(attributes, rowsOf({ value, "12" }))->maxValue(), maximum) << attributes.data() << ' ' << value.data();
}

// Negative second values survive if the second chart can draw them; otherwise they become 0 and
// the minimum stays at 0. The range here is 30, the maximum, although the minimum lies further
// from zero.
TEST_F(ChartData, ASecondChartShowsLossesIfItCan)
{
    const QByteArray rows = "<chart value='30' value2='-40'/>";
    const auto across = read("comparisonChart='barVerticalNegativeChart'", rows);
    EXPECT_EQ(across->seriesAdditionalValues, QList<QList<double>>({ { -40 } }));
    EXPECT_EQ(Numbers({ across->minValue(), across->maxValue(), across->maxRange }), Numbers({ -40, 30, 30 }));
    for (const QByteArray second : { "comparisonChart='areaChart'", "combinationChart='lineChart'" }) {
        const auto data = read(second, rows);
        EXPECT_EQ(data->seriesAdditionalValues, QList<QList<double>>({ { 0 } })) << second.data();
        EXPECT_EQ(data->minValue(), 0) << second.data();
    }
}

// 5000 / 4 = 1250 reaches the factor of a thousand, 3999 / 4 = 999.75 does not. A zero is no
// partner for the comparison, and the last case needs more than 32 bits.
TEST_F(ChartData, AValueAThousandTimesTheNextIsCut)
{
    const auto data = read("", rowsOf({ "4,5000" }));
    EXPECT_TRUE(data->limitCut);
    EXPECT_EQ(data->seriesSecondMaxValue, 4);
    // updateValue just returns an edited copy, so the copy has to be read in before limitCut can
    // change.
    data->setDataProvider(data->updateValue(0, 1, 3999));
    EXPECT_FALSE(data->limitCut);
    EXPECT_FALSE(read("", rowsOf({ "5000", "0" }))->limitCut);
    EXPECT_TRUE(read("", rowsOf({ "50000000000", "2" }))->limitCut);
}

// The gap of a thousand is looked for within one chart: 5000 is just 125 times 40, yet 5000,4 is
// cut. The other chart then raises the value below the cut, here from 4 to 40. With 9000,8000
// beside it there is no cut, as these values stand above 5000 and have no gap of their own.
TEST_F(ChartData, TheValuesOfASecondChartStayBelowALimitCut)
{
    const struct {
        QByteArray first, second;
        double belowCut; // 0: there is no cut
    } cases[] { { "5000,4", "3,2", 4 }, { "5000,4", "30,40", 40 }, { "30,40", "5000,4", 40 }, { "5000,4", "6000,3", 4 },
        { "5000,4", "9000,8000", 0 } };
    for (const auto& [first, second, belowCut] : cases) {
        const auto data = read("comparisonChart='barVerticalChart'", "<chart value='" + first + "' value2='" + second + "'/>");
        EXPECT_EQ(data->limitCut ? data->seriesSecondMaxValue : 0, belowCut) << first.data() << ' ' << second.data();
    }
}

TEST_F(ChartData, NoValueMakesTheScaleInfinite)
{
    // Both values fit a double, but their sum does not, nor does rounding one up to 2e308. The sum
    // checked below is finite only if both results are.
    const auto data = read("rangeType='nearby'", rowsOf({ "1.7e308,1.7e308" }));
    EXPECT_TRUE(std::isfinite(data->maxRange + data->maxTotalSeriesValue));
}

TEST_F(ChartData, AnEditedValueGoesIntoACopy)
{
    const auto data = read("", rowsOf({ "1,2" }));
    // Position 3 lies past the two values there, so the gap is filled with an empty one.
    EXPECT_EQ(data->updateValue(0, 3, 7).childAt(0).attribute(u"value"_s), u"1,2,,7");
    EXPECT_EQ(charts.childAt(0).attribute(u"value"_s), u"1,2");
    // A row outside the list gives an empty Xml, which tests false.
    EXPECT_FALSE(data->updateValue(1, 0, 7));
    EXPECT_FALSE(data->updateValue(-1, 0, 7));
}

TEST_F(ChartData, ASecondChartTakesTheSecondValuesAndLeavesNoRoomForLines)
{
    addType("lineChart", "maxAllowedSeries='7' classPath='Line'");
    const auto data = read("combinationChart='lineChart' title='true' baseLine='true'", "<chart value='3' value2='9'/><chart value='4'/>",
        xmlOf("<theme><items color='1,,3'/></theme>"));
    // The path comes from the type added above. A row without value2 gets 0, also in the XML, and
    // the maximum of 9 is taken over both charts. Title and base line are switched off although
    // both were asked for.
    EXPECT_EQ(data->combinationChartClassPath, u"Line");
    EXPECT_EQ(data->seriesAdditionalValues, (QList<Numbers> { { 9 }, { 0 } }));
    EXPECT_EQ(charts.childAt(1).attribute(u"value2"_s), u"0");
    EXPECT_EQ(data->maxValue(), 9);
    EXPECT_FALSE(data->showTitle || data->showBaseLine);

    // The styles have to be stored before the clone, whose voStyles is changed next. The clone
    // must own its layout, or the label would show up in both charts.
    data->storeStylesData(make<VOChartStyle>());
    const auto second = data->clone();
    second->voStyles->voLayout.showLabel = true;
    EXPECT_FALSE(data->voStyles->voLayout.showLabel);
    // The clone uses the first colour throughout. In the original, the gap in '1,,3' reads as
    // white.
    EXPECT_EQ(second->seriesColors, QList<quint32>({ 1, 1, 1 }));
    EXPECT_EQ(data->seriesColors, QList<quint32>({ 1, 0xffffff, 3 }));
}

TEST_F(ChartData, LinesNeedTheirRowAndOneValueARow)
{
    // baseLineItem counts from 0: with two rows, 1 is valid and 2 is not. An invalid one turns the
    // line off in the XML too.
    EXPECT_TRUE(read("analyticLine='baseLine' baseLineType='type 2' baseLineItem='1'", rowsOf({ "1", "2" }))->showBaseLine);
    EXPECT_FALSE(read("baseLine='true' baseLineType='type 2' baseLineItem='2'", rowsOf({ "1", "2" }))->showBaseLine);
    EXPECT_EQ(stored("baseLine") + stored("baseLineItem"), u"false");
    EXPECT_TRUE(read("analyticLine='trendLine'", rowsOf({ "1", "2" }))->analyticLineClass.endsWith(u"TrendLineController"));
    // Two values a row leave no single value for a trend to follow.
    EXPECT_FALSE(read("analyticLine='trendLine'", rowsOf({ "1,1", "2,2" }))->showBaseLine);
}

TEST_F(ChartData, AFieldOfIconsHoldsItsValue)
{
    addType("iconPercentageChart", "maxAllowedSeries='1' isPercentageChart='true'");
    // The percent sign moves from the suffix attribute to percentageSuffix, and the count of icons
    // defaults to 100.
    EXPECT_EQ(read("chartName='iconPercentageChart' suffix='%'", rowsOf({ "37" }))->percentageSuffix, u"%");
    EXPECT_EQ(stored("iconCount") + stored("suffix"), u"100");
    // Ten icons cannot show 12, so the whole is raised to 12. This type also ignores the row's own
    // picture and its highlight.
    const auto data = read("chartName='iconPercentageChart' iconCount='10'", "<chart value='12' graphicType='image' icon='a.png' highlight='true'/>");
    EXPECT_EQ(data->percentageSuffix, u" out of 12");
    EXPECT_EQ(data->seriesPlaceholders[0], u"/icons/fxg/AustraliaFlagRounded.xml");
    EXPECT_TRUE(data->highlightItems.isEmpty());
}

// Rows 0 and 2 are marked in the XML, and areaHighlighItem offers a second source. The line type
// uses that source once a kind is named; the first case stays with the marked rows and strips.
TEST_F(ChartData, HighlightsFollowTheirKindAndTheType)
{
    addType("lineChart", "maxAllowedSeries='12'");
    const struct {
        QByteArray attributes;
        QList<int> items;
        const char16_t* mode;
        const char16_t* firstText;
    } cases[] {
        { "highlighType='area' areaHighlighItem='5,2'", { 0, 2 }, u".StripsHighlight", u"" },
        { "chartName='lineChart'", { 0, 2 }, u".LineHighlight", u"" },
        { "chartName='lineChart' highlighType='area' areaHighlighItem='5,10,2'", { 2, 10 }, u".AreaHighlight", u"" },
        { "chartName='lineChart' highlighType='lineSpecial' areaHighlighItem='10,9'", { 9, 10 }, u".LineSpecialHighlight", u"second" },
        { "chartName='lineChart' highlighType='singlePoint' areaHighlighItem='4,4'", { 4 }, u".LineSpecialHighlight", u"first" },
    };
    // An area keeps just its ends, so 5,10,2 becomes 2 and 10. Two points given as 10,9 are
    // swapped, and their texts must swap with them, hence "second". The same point twice is kept
    // once.
    for (const auto& one : cases) {
        const auto data
            = read(one.attributes + " fstPntFstTxt='first' sndPntFstTxt='second'", "<chart highlight='true'/><chart/><chart highlight='true'/>");
        EXPECT_EQ(data->highlightItems, one.items) << one.attributes.data();
        EXPECT_TRUE(data->highlightPath.endsWith(one.mode)) << one.attributes.data();
        EXPECT_EQ(data->pntOneTextOne, one.firstText);
        // The kind in force is written back, so XML and object agree even when none was given.
        EXPECT_EQ(stored("highlighType"), data->highlightType());
    }
}

TEST_F(ChartData, ALinkGoesOnlyWhenItsSlideIsKnownToBeGone)
{
    const QByteArray rows = "<chart highlight='true' caption='slideid::here'/><chart highlight='true' caption='slideid::gone'/>";
    // Without a lookup nobody can say that a slide is gone, so both links stay. Going through
    // change() here also restores the callback assigned below.
    change(model.fnGetSlideById, nullptr);
    EXPECT_EQ(read("", rows)->highlightItems, QList<int>({ 0, 1 }));
    model.fnGetSlideById = [](const QString& id) { return id == u"here" ? make<Object>() : nullptr; };
    EXPECT_EQ(read("", rows)->highlightText, QStringList { u"slideid::here"_s });
    // The dead link loses its caption and its highlight is set to false; the two are read joined.
    EXPECT_EQ(charts.childAt(1).attribute(u"caption"_s) + charts.childAt(1).attribute(u"highlight"_s), u"false");
}

TEST_F(ChartData, RowsWithoutAGraphicGetTheChartsIcon)
{
    const QByteArray rows = "<chart graphicType='image' icon='a.png' scaleIndex='3'/><chart/><chart graphicType='text'/>";
    const auto data = read("hasIdentityPlaceholder='true' hasOuterPlaceholder='true'", rows);
    // The trailing blank is the third, empty entry: a text row gets no icon, while a row without
    // any graphic type gets the star.
    EXPECT_EQ(data->seriesPlaceholders.join(u' '), u"a.png /icons/fxg/Star.xml ");
    EXPECT_EQ(data->seriesPlaceholdersScaleIndex, QList<int>({ 3, -1, -1 }));
    EXPECT_TRUE(data->isImageFrame());
    EXPECT_EQ(data->placeholderFrame, u"disc");
    // The identity placeholder is off although the attribute asks for it; the outer one stays,
    // with size 30.
    EXPECT_FALSE(data->hasIdentityPlaceholder);
    EXPECT_EQ(data->outerPlaceholderSize, 30);

    addType("singleIconFillChart", "maxAllowedSeries='7'");
    // This type fills one icon, so the first row's icon serves the others.
    EXPECT_EQ(read("chartName='singleIconFillChart'", "<chart icon='mine'/><chart/>")->seriesPlaceholders.join(u' '), u"mine mine");
}

TEST_F(ChartData, ValuesTakeTheColoursOfWhereTheyStand)
{
    addType("inside", "maxAllowedSeries='2' innerValue='true'");
    addType("areaChart", "maxAllowedSeries='2'");
    // Entries are prepended, so index 1 is "inside", which was added first. Swapping the two
    // addType calls would break this line.
    model.xmlChartList[1].setAttribute(u"appearance"_s, u"Solid,Outline"_s);
    const Xml theme = xmlOf("<theme><onHolderText innerColor='1,2,3' outerColor='4,0x5' textColor='6'/></theme>");
    // Labels within the shape take innerColor, those outside take outerColor, and the area chart
    // takes textColor for each row. Outline has no filled shape behind the label, so even "inside"
    // then uses the outer colours.
    const std::pair<QByteArray, QList<quint32>> cases[] { { "", { 4, 5 } }, { "chartName='inside'", { 1, 2, 3 } },
        { "chartName='inside' appearance='Outline'", { 4, 5 } }, { "chartName='areaChart'", { 6, 6 } } };
    for (const auto& [attributes, colors] : cases) {
        const auto data = read(attributes, "<chart color='0x10'/><chart/>", theme);
        data->storeStylesData(make<VOChartStyle>());
        EXPECT_EQ(data->voThemes.fontColorValueLabels, colors) << attributes.data();
        EXPECT_EQ(data->seriesColors, QList<quint32>({ 16, 0xffffff }));
    }
}

TEST_F(ChartData, ColoursStandOutFromAGroundThatTheyAreNotMadeFor)
{
    const auto data = make<VOChartData>();
    // The ground must be set before setDataProvider, which already adapts the colours to it. That
    // is why read() is not used here.
    data->ground = { 0x24476B };
    data->xmlChartTheme = xmlOf("<theme><items color='0xF2D6A2,0x1E3C63,0x24476B'/></theme>");
    data->setDataProvider(xmlOf("<charts>" + rowsOf({ "1", "2", "3" }) + "</charts>"));
    EXPECT_EQ(data->seriesColors.value(0), 0xF2D6A2u);
    // The third theme colour equals the ground, a contrast of 1, so it has to be changed to pass.
    // The first already stands out and must stay as it is.
    for (const quint32 color : std::as_const(data->seriesColors))
        EXPECT_GE(contrastOf(color, 0x24476B), 1.5) << std::hex << color;

    // On a gradient no colour gets worse.
    const quint32 from = 0x24476B, to = 0x08747C;
    // The worse of the two ends counts, since a colour may lie over either. No fixed minimum is
    // asked for here, just that no row falls below its theme colour.
    const auto leastContrast = [&](quint32 color) { return std::min(contrastOf(color, from), contrastOf(color, to)); };
    const auto onGradient = make<VOChartData>();
    onGradient->ground = { from, to };
    onGradient->xmlChartTheme = data->xmlChartTheme;
    onGradient->setDataProvider(xmlOf("<charts>" + rowsOf({ "1", "2", "3" }) + "</charts>"));
    for (int row = 0; row < 3; ++row)
        EXPECT_GE(leastContrast(onGradient->seriesColors.value(row)), leastContrast(QList<quint32> { 0xF2D6A2, 0x1E3C63, 0x24476B }[row])) << row;
}

TEST_F(ChartData, MutedTextsHaveTheInkOfTheOthersWhereTheyWouldBeFaint)
{
    const quint32 ink = 0x1B222B, muted = 0x46525E;
    // On the light ground the muted colour is kept; on the mid-toned one it would be too faint,
    // and the body colour replaces it for the legends and the grid alike.
    for (const auto& [ground, shown] : { std::pair(0xF4EFE6u, muted), { 0xE07A5Fu, ink } }) {
        const auto data = make<VOChartData>();
        data->ground = { ground };
        data->xmlChartTheme = xmlOf("<theme><body color='0x1B222B'/><secondaryBody color='0x46525E'/></theme>");
        data->setDataProvider(xmlOf("<charts>" + rowsOf({ "1" }) + "</charts>"));
        EXPECT_EQ(data->voThemes.fontColorLegends, shown) << std::hex << ground;
        EXPECT_EQ(data->voThemes.gridColor, shown) << std::hex << ground;
    }
}

TEST_F(ChartData, TheAnimationIsACopyWithItsTimesScaled)
{
    // Prepended, so this group is found before the engine's own group of the same name.
    prepend(model.xmlChartAnimationList, R"(<group name="default"><a name="first"/>
        <a name="slow"><item><animation duration="2"/></item><grid><animation duration="2"/></grid></a><a name="packed"/></group>)");
    prepend(model.xmlAnimationsPackList, "<barVerticalChart><pack name='A' animationName='packed'/></barVerticalChart>");
    const auto data = read("", rowsOf({ "1" }));
    const auto duration = [&](const QString& part) { return data->animationData.child(part).childAt(0).number(u"duration"_s); };
    data->setAnimation(u"unknown"_s);
    EXPECT_EQ(data->animationData.attribute(u"name"_s), u"first");
    data->setAnimation(u"slow"_s);
    // Switching off sets the times of the items to 0 but leaves the grid its 2.
    data->setBoolAnimation(false);
    EXPECT_EQ(Numbers({ duration(u"item"_s), duration(u"grid"_s) }), Numbers({ 0, 2 }));
    data->setBoolAnimation(true);
    data->setAnimationDurationPercentage(0.25);
    data->storeStylesData(make<VOChartStyle>());
    // 2 * 0.25, taken from the unscaled entry. Scaling the copy last in use would have multiplied
    // the 0 from before.
    EXPECT_EQ(duration(u"item"_s), 0.5);

    const auto packed = read("animationPack='A'", rowsOf({ "1" }));
    // A pack decides the animation, so a later choice has no effect. It also selects the class
    // path of the chart.
    packed->setAnimation(u"slow"_s);
    EXPECT_EQ(packed->animation(), u"packed");
    EXPECT_TRUE(packed->voProperties.chartClassPath.endsWith(u".chartTypes.A.barVerticalDC.BarVerticalChartTavro"));
}

TEST_F(ChartData, ArtworkIsFoundForItsAppearanceAndPadded)
{
    prepend(model.xmlMcAssets, R"(<chart id="pencils"><asset id="first" assets="X"/>
        <asset id="ab" assets="A,B" colorApply="Solid:all,Outline:colorObj" initFrame="5,30" centerPointAdj="2,-3"/></chart>)");
    VOMcAssetsProperties assets;
    assets.hasCorporateAssets = true;
    ASSERT_TRUE(assets.setMcAssets(u"pencils"_s, u"ab"_s, u"Outline"_s));
    EXPECT_FALSE(assets.isCorporateAsset);
    // The two names are padded to seven entries with the last one, each with the appearance
    // appended. The colour rule is picked by appearance as well, here the part after Outline.
    EXPECT_EQ(assets.mcItems.size(), 7);
    EXPECT_EQ(assets.mcItems[0] + assets.mcItems[6] + assets.colorApply, u"AOutlineBOutlinecolorObj");
    EXPECT_EQ(assets.initEndFrame, 30);
    EXPECT_EQ(assets.centerPoint, QPointF(2, -3));
    // An unknown artwork falls back to the first of its chart, but an unknown chart fails. Ids are
    // compared with case.
    ASSERT_TRUE(assets.setMcAssets(u"pencils"_s, u"unknown"_s));
    EXPECT_EQ(assets.mcItems[6] + assets.colorApply, u"X");
    EXPECT_FALSE(assets.setMcAssets(u"Pencils"_s, u"ab"_s));
}

TEST_F(ChartData, AGradientNeedsListsOfOneLength)
{
    VOColor fill;
    fill.setDataProvider(
        xmlOf("<backGround fillType='1' graidentColors='1,2' gradientAlphas='1,0.5' gradientRatios='0,255' gradientRotation='45.9'/>"));
    EXPECT_EQ(fill.alphasGradient, Numbers({ 1, 0.5 }));
    // The angle is cut to whole degrees before it is turned into radians: 45.9 becomes 45, a
    // quarter of pi.
    EXPECT_DOUBLE_EQ(fill.rotationGradient, ChartsUtil::piMath / 4);
    // The same object is read again, so the empty list also shows that the earlier gradient does
    // not linger when one list is too short.
    fill.setDataProvider(xmlOf("<backGround fillType='2' graidentColors='1,2' gradientAlphas='1' gradientRatios='0,255'/>"));
    EXPECT_TRUE(fill.colorsGradient.isEmpty());
    // A fill type outside the known ones is treated as solid.
    fill.setDataProvider(xmlOf("<backGround fillType='3' solidColor='7'/>"));
    EXPECT_EQ(fill.fillType, VOColor::SOLID_FILL);
    EXPECT_EQ(fill.solidColor, 7u);
}

} // namespace
