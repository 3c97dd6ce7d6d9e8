/*
 * Draws charts from attribute strings and rows of values, then measures their texts and shapes in
 * stage coordinates. A test calls draw() first and then reads the result through item(), view() or
 * the chart's data, so a loop over several designs draws again before it measures. Many
 * expectations are relations, such as no overlap, a font size of at least 12 or one box inside
 * another, so a layout may shift without breaking them.
 */
#include "charts/chart_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// What the texts of a chart at rest look like, with the figures and in the sizes that people have.
class ChartTexts : public ChartStage {
protected:
    // Takes 2 off each side and 4 off the top and bottom of the field's box, so that boxes which
    // overlap by no more than their margins count as apart. A field of 40 by 20 is measured as 36
    // by 12, and two stacked fields may share up to 8 in height.
    QRectF digits(const TextFieldSprite* text) { return onStage(text->textField()).adjusted(2, 4, -2, -4); }
    static TextFieldSprite* asText(const Weak<DisplayObject>& text) { return as<TextFieldSprite>(text.get()); }
};

} // namespace

TEST_F(ChartTexts, ALegendAboveOrBelowLeavesTheChartWhatItDoesNotNeed)
{
    for (const QByteArray layout : { "legendBottomNames", "legendTopNames", "legendBottomNameOverValue" }) {
        SCOPED_TRACE(layout.data());
        draw("chartName='barSimpleRectangle' style='basicStyle' layoutMap='" + layout + "'", rowsOf({ "20", "35", "60", "75", "95" }), { 930, 450 });
        // Of a height of 450 the grid has to keep more than 202.5, whatever the legend with its
        // five names takes.
        EXPECT_GT(view().lengthOfGrid(), 450 * 0.45);
    }
}

TEST_F(ChartTexts, TheNumbersOfAnAxisCanBeReadWhateverTheirLength)
{
    struct {
        QByteArray attributes;
        QSizeF size;
        // A pointer to a member, because the two column charts have their numbers in one list and
        // the slider chart in another. It is applied to the chart's data after the draw, so it
        // reads the list of the chart just drawn.
        QList<Weak<DisplayObject>> VOChartData::* numbers;
    } const cases[] {
        { "chartName='barSimpleRectangle' layoutMap='columnBothWays'", { 920, 500 }, &VOChartData::arrHGridValue },
        { "chartName='barSimpleRectangle' layoutMap='columnPlain'", { 420, 500 }, &VOChartData::arrHGridValue },
        { "chartName='barSlideCircle' layoutMap='barSlider'", { 450, 500 }, &VOChartData::arrVGridValue },
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.attributes.data());
        draw(one.attributes + " style='basicStyle'", rowsOf({ "1885400", "1280000", "1590000" }), one.size);
        // An empty rectangle intersects nothing, so the first number passes and each later one is
        // compared with the number before it.
        QRectF former;
        ASSERT_GT((chart->voChartData()->*one.numbers).size(), 2);
        for (const Weak<DisplayObject>& number : chart->voChartData()->*one.numbers) {
            EXPECT_GE(asText(number)->fontSize(), 12);
            const QRectF now = onStage(asText(number)->textField());
            EXPECT_FALSE(now.intersects(former));
            // Centre and width are held to the number's own box but its height is not, so a field
            // may reach a little over the top or bottom.
            EXPECT_TRUE(onStage(asText(number)).contains(now.center()) && now.width() <= onStage(asText(number)).width());
            former = now;
        }
    }
}

TEST_F(ChartTexts, ValuesBesideIconsStayOffTheNamesInALowChart)
{
    draw("chartName='columnAcrossZero' style='basicStyle' layoutMap='columnIconsInside'",
        rowsOf({ "980600", "127200", "1450000", "-1440000", "-1830000", "924100" }), { 860, 300 });
    // A value can also run into the name of a neighbouring column, so each is held against the
    // names of all six rows, 36 pairs.
    for (int row = 0; row < 6; ++row) {
        for (int other = 0; other < 6; ++other)
            EXPECT_FALSE(digits(item(row).chartValue()).intersects(digits(chart->voChartData()->serialLabelTxtFld[other].get()))) << row << other;
    }
}

TEST_F(ChartTexts, TheSmallestCirclesAreSeenBesideTheirValues)
{
    draw("chartName='stackedVenn' style='basicStyle' layoutMap='layersGrow'", rowsOf({ "900", "80", "40", "25" }), { 900, 500 });
    // Row 0, with 900 by far the largest, is left out of both loops, so texts may lie on its
    // shape.
    for (int row = 1; row < 4; ++row) {
        for (int other = 1; other < 4; ++other)
            EXPECT_FALSE(onStage(item(other).chartValue()).intersects(onStage(item(row).chartGraphics()))) << row << other;
    }
}

TEST_F(ChartTexts, ValuesAreReadableOverNarrowShapesThatHaveRoomBeside)
{
    // Each string closes the quote of chartName and opens that of layoutMap, and the quote added
    // after it closes the latter: the first one gives chartName='columnCrayon'
    // layoutMap='pictureColumnsRising'.
    for (const QByteArray design :
        { "columnCrayon' layoutMap='pictureColumnsRising", "swatch' layoutMap='swatchLegend", "semiSwatch' layoutMap='halfSwatchLegend" }) {
        draw("chartName='" + design + "' style='basicStyle' suffix=' kg'",
            rowsOf({ "1496300", "1396700", "1280000", "936800", "893000", "1590000", "682000" }), { 480, 430 });
        for (int row = 0; row < 7; ++row) {
            EXPECT_GE(item(row).chartValue()->fontSize(), 12) << design.data();
            for (int other = 0; other < row; ++other)
                EXPECT_FALSE(digits(item(row).chartValue()).intersects(digits(item(other).chartValue()))) << design.data() << row << other;
        }
    }
}

TEST_F(ChartTexts, TwelveBarsBelowTheirNamesAreSeenInALowChart)
{
    draw("chartName='barFiller' style='basicStyle' layoutMap='barNamesAbove'", rowsOf(QList<QByteArray>(12, "40")), { 860, 290 });
    for (int row = 0; row < 12; ++row) {
        EXPECT_GE(onStage(item(row).chartGraphics()).height(), 4);
        EXPECT_FALSE(digits(item(row).chartValue()).intersects(digits(chart->voChartData()->serialLabelTxtFld[row].get())));
    }
}

TEST_F(ChartTexts, UprightNamesLeaveALineAcrossZeroItsHeight)
{
    QByteArray rows;
    for (int row = 0; row < 12; ++row)
        rows += "<chart name='Watering the vegetable garden' value='" + QByteArray(row % 2 ? "-380" : "610") + "'/>";
    draw("chartName='lineAcrossZero'", rows, { 720, 375 });
    ASSERT_NE(chart->voChartData()->voStyles->voLayout.axisLabelRotation, 0);
    // y grows downwards, so the negative row 1 has the larger y. The check means something only
    // with upright names, which take height from the line; hence the assertion before it.
    EXPECT_GT(item(1).edgePoint()->y() - item(0).edgePoint()->y(), 60);
}

TEST_F(ChartTexts, NamesBelowColumnsStandOnEndBeforeTheyGetTooSmall)
{
    QByteArray rows;
    for (const QByteArray name : { "North", "Customer support", "Online shop", "Research and development", "Sales", "Head office" })
        rows += "<chart name='" + name + "' value='12'/>";
    // Six columns get about 107 each from a width of 640, but 55 from 330. At the narrow width the
    // names have to turn and keep at least size 12.
    for (const auto& [width, isUpright] : { std::pair(640.0, false), std::pair(330.0, true) }) {
        draw("chartName='barSimpleRectangle' style='basicStyle'", rows, { width, 540 });
        const VOChartData& data = *chart->voChartData();
        EXPECT_EQ(data.voStyles->voLayout.axisLabelRotation, isUpright);
        ASSERT_EQ(data.serialLabelTxtFld.size(), 6);
        for (const auto& name : data.serialLabelTxtFld)
            EXPECT_GE(name->fontSize(), 12);
    }
}

TEST_F(ChartTexts, ColumnsWithPlacesOfTheirOwnFitIntoASmallChartWithAllTheirNames)
{
    draw("chartName='barSimpleRectangle' layoutMap='columnStairs' style='basicStyle'",
        "<chart name='Watering the vegetable garden' value='38'/><chart name='Car' value='21'/><chart name='Bath' value='19'/>"
        "<chart name='Toilets' value='12'/><chart name='Kitchen' value='30'/>",
        { 720, 375 });
    for (int row = 0; row < 5; ++row) {
        const TextFieldSprite& name = *item(row).chartLabel();
        EXPECT_TRUE(QRectF(0, 0, 720, 375).contains(onStage(&name)));
        // A name wrapped into more lines than its box can hold would still pass the check above,
        // so the height of the text is compared too.
        EXPECT_LE(name.textField()->textHeight(), name.height());
    }
}

TEST_F(ChartTexts, ColumnsWithPlacesOfTheirOwnStandInTheMiddleOfAWideChart)
{
    draw("chartName='barSimpleRectangle' layoutMap='columnStairs' style='basicStyle'", rowsOf({ "50" }), { 1824, 700 });
    EXPECT_NEAR(onStage(&item(0)).center().x(), 1824 / 2, 30);
}

TEST_F(ChartTexts, TagsWithLongValuesStandSideBySide)
{
    const QList<QByteArray> small { "0.053", "0.014", "0.059", "0.007", "0.041", "0.023", "0.001" },
        large { "4600", "4200", "3600", "3400", "1800", "1400", "1200" };
    const struct {
        QByteArray attributes;
        QList<QByteArray> values;
    } cases[] { { "chartName='comparisonPies' layoutMap='roundCallouts' suffix=' L'", small },
        { "chartName='lineSolid' layoutMap='lineCallouts' suffix=' hrs'", large },
        { "chartName='areaAcrossZero' layoutMap='lineCallouts' suffix=' hrs'", large } };
    for (const auto& [attributes, values] : cases) {
        draw(attributes + " style='basicStyle'", rowsOf(values), { 720, 375 });
        // Neighbours may overlap by up to 1. The bound of 7 is the length of both lists of values.
        for (int row = 1; row < 7; ++row)
            EXPECT_LE(onStage(item(row - 1).chartCallout()).right(), onStage(item(row).chartCallout()).left() + 1) << attributes.data() << row;
    }
}
