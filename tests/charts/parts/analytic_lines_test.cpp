/*
 * Checks where base lines and trend lines lie, where their captions go, and how they appear step
 * by step. LinePlaces shows a single chart view through ChartScene and compares geometry in the
 * chart's coordinates. LineSteps draws a whole chart on a stage and reads pictures, events and
 * visibility. The expected places follow from the default scene: four rows of 10 to 40 in a plot
 * of 400 by 200 that starts 10 below the chart's top.
 */
#include "charts/chart_stage.h"
#include "charts/families/line/base_line_chart.h"
#include "charts/highlight/text_callout.h"
#include "charts/parts/base_line_controller.h"
#include "charts/parts/chart_scene.h"
#include "charts/parts/trend_line_controller.h"
#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/bar_horizontal_inverse_chart.h"
#include "charts/types/bar/slider_horizontal_chart.h"

using namespace rillex;
using namespace rillex::charts;
using namespace ChartEventConstants;

namespace {

class LinePlaces : public ChartScene {
protected:
    // The cast to a reference throws if the chart made another kind of line, so a wrong type fails
    // the test at once.
    template <typename T> T& line() const { return dynamic_cast<T&>(*chart->analyticLine()); }
    // The first step is run here because the callout is read from it; callout() must not be asked
    // before. The box is in the chart's coordinates.
    QRectF caption() const
    {
        line<AnalyticLineController>().sequenceAnimation(1, {});
        return boxOf(line<AnalyticLineController>().callout());
    }
};

class LineSteps : public ChartStage {
protected:
    AnalyticLineController& line() const { return dynamic_cast<AnalyticLineController&>(*view().analyticLine()); }
    // What shows, and how the step ended
    QString state()
    {
        // The cast gives null for a trend line, whose progress is read from its interpolated
        // points instead. Events are cleared at the end, so the ending tells what happened since
        // the last call; a backward completion takes precedence over a forward one, and with
        // neither it is a "step".
        const auto* base = as<BaseLineController>(&line());
        const bool hasLine = base ? base->line()->isVisible() : as<TrendLineController>(&line())->numPointInterpolateValue() > 0;
        const QString ending = events.contains(EVENT_BACKWARD_ANIMATION_COMPLETE) ? u"start"_s
            : events.contains(EVENT_CHART_ALL_ANIMATION_COMPLETE)                 ? u"end"_s
                                                                                  : u"step"_s;
        events.clear();
        return (hasLine ? u"line "_s : QString()) + (line().callout() ? u"caption "_s : QString())
            + (chart->voChartData()->arrHGridLine[0]->alpha() > 0 ? u"grid "_s : QString()) + ending;
    }
};

// The first two end in an open attribute, so a test must append the quoted value. baseLineItem
// counts rows from 0.
const QByteArray atValue = "analyticLine='baseLine' baseLineCaption='Target' baseLineValue=";
const QByteArray atRow = "analyticLine='baseLine' baseLineCaption='Target' baseLineType='type 2' baseLineItem=";
const QByteArray trend = "analyticLine='trendLine' baseLineCaption='Up'";

} // namespace

// Value 30 on a scale to 40 lies at 10 + 200 * (1 - 30 / 40) = 60. Row 2 is the third column,
// which ends at 3 * 100 = 300. Bars count from the bottom, so row 0 of four ends at 200 - 50 =
// 150. The caption stands 13 from the line's position, on the side with more room.
TEST_F(LinePlaces, ABaseLineLiesAtItsValueOrBehindItsRowWithTheCaptionOnTheLargerSide)
{
    show({ .attributes = atValue + "'30'" });
    EXPECT_EQ(boxOf(line<BaseLineController>().line()), QRectF(0, 60, 400, 2));
    EXPECT_EQ(caption().top(), 73);

    show({ .attributes = atRow + "'2'" });
    EXPECT_EQ(boxOf(line<BaseLineController>().line()), QRectF(300, 10, 2, 200));
    EXPECT_EQ(caption().right(), 287);

    show<BarHorizontalChartTavro>({ .attributes = atValue + "'0'", .chartName = "barRectangle", .size = { 420, 200 } });
    EXPECT_EQ(boxOf(line<BaseLineController>().line()), QRectF(0, 0, 3, 200));
    EXPECT_EQ(caption().left(), 13);

    show<BarHorizontalChartTavro>({ .attributes = atRow + "'0'", .chartName = "barRectangle", .size = { 420, 200 } });
    EXPECT_EQ(boxOf(line<BaseLineController>().line()), QRectF(0, 150, 400, 3));
    EXPECT_EQ(caption().bottom(), 137);
}

// The halves 10, 20 and 30, 40 have the means 15 and 35. In the line's own coordinates, which
// leave out the 10 above the plot, these lie at 200 - 75 = 125 and 200 - 175 = 25, over the
// centres of the first and last column. The caption's corner meets the line's middle: (200, 75)
// there is (200, 85) in the chart.
TEST_F(LinePlaces, ATrendJoinsTheMeansOfBothHalves)
{
    show({ .attributes = trend });
    EXPECT_EQ(line<TrendLineController>().line(), QLineF(50, 125, 350, 25));
    EXPECT_EQ(caption().bottomRight(), QPointF(200, 85));

    show<SliderHorizontalChartTavro>({ .rows = { "10", "30" },
        .layout = "<graphicPlaceholder show='true' hPosition='left' vPosition='middle'/>",
        .attributes = trend,
        .chartName = "barSlideCircle",
        .size = { 420, 200 } });
    const TrendLineController& beside = line<TrendLineController>();
    EXPECT_NEAR(beside.mapTo(chart, beside.line().p2()).x(), item(1).chartBackground()->boundsIn(chart).right(), 1) << "icons take their room";
}

TEST_F(LinePlaces, TheCaptionOfATrendLeavesItsLineFree)
{
    const auto expectFree = [this](const char* kind) {
        const auto& trendLine = line<TrendLineController>();
        // Called for its effect only: it runs the step that brings up the callout read next. The
        // box is shrunk by 2 on each side, so touching the line is allowed.
        caption();
        const TextCallout& text = *trendLine.callout();
        EXPECT_FALSE(crosses(trendLine.line(), QRectF(text.x(), text.y(), text.width(), text.height()).adjusted(2, 2, -2, -2))) << kind;
    };
    for (const QList<QByteArray>& rows : { QList<QByteArray> { "10", "30" }, { "30", "10" }, { "29", "30" } }) {
        show({ .rows = rows, .attributes = trend });
        expectFree("columns");
        show<BarHorizontalChartTavro>({ .rows = rows, .attributes = trend, .chartName = "barRectangle", .size = { 420, 200 } });
        expectFree("bars");
    }
}

TEST_F(LinePlaces, UnderALimitCutLinesAndGridAgreeWithTheItems)
{
    const QList<QByteArray> rows { "5000", "4", "2", "2" };
    const QByteArray grid = "<grid show='true' gridValue='true'/>";
    const auto gridValues = [](const QList<Weak<DisplayObject>>& labels) {
        QStringList texts;
        for (const Weak<DisplayObject>& label : labels)
            texts += as<TextFieldSprite>(label.get())->text();
        return texts.join(u' ').toStdString();
    };

    const QByteArray narrow = "<items gap='1'/><grid show='true' gridValue='true' type='none'/>";
    show({ .rows = rows, .layout = narrow, .attributes = atValue + "'2'" });
    EXPECT_EQ(boxOf(line<BaseLineController>().line()).top(), shape(2).top());

    // The means are 2502 and 2. Under the cut the grid has five equal steps of 40, four for 1 to 4
    // and one from 4 to 5000. So 2502 lies half a step below the top, at 20, and 2 lies two steps
    // up, at 200 - 80 = 120.
    show({ .rows = rows, .layout = narrow, .attributes = trend });
    EXPECT_NEAR(line<TrendLineController>().line().y1(), 20, 0.1); // halfway through the fifth above the cut
    EXPECT_EQ(line<TrendLineController>().line().y2(), 120);

    show<BarHorizontalInverseChartTavro>({ .rows = rows, .layout = grid, .attributes = atValue + "'2'", .chartName = "barRectangleInverse" });
    EXPECT_NEAR(boxOf(line<BaseLineController>().line()).left(), shape(2).left(), 1);
    EXPECT_EQ(gridValues(data->arrVGridValue), "5K 4 3 2 1");

    // A line chart is not cut, so its grid keeps even thousands.
    show<BaseLineChartTavro>({ .rows = rows, .layout = grid, .chartName = "lineChart" });
    EXPECT_EQ(gridValues(data->arrHGridValue), "1K 2K 3K 4K 5K");
}

TEST_F(LinePlaces, OnInverseBarsLinesAndGridCountFromTheRight)
{
    Scene scene { .layout = "<grid show='true' gridLine='true' type='none'/>",
        .attributes = atValue + "'10'",
        .chartName = "barRectangleInverse",
        .size = { 420, 200 } };
    show<BarHorizontalInverseChartTavro>(scene);
    EXPECT_EQ(boxOf(line<BaseLineController>().line()).left(), shape(0).left());
    EXPECT_TRUE(chart->grid()->isInverseChart);

    scene.attributes = trend;
    show<BarHorizontalInverseChartTavro>(scene);
    // Lengths count from the right edge at 400: the means 15 and 35 give 400 - 150 = 250 and 400 -
    // 350 = 50. The first row is the lowest, hence y = 175.
    EXPECT_EQ(line<TrendLineController>().line(), QLineF(250, 175, 50, 25));
}

TEST_F(LinePlaces, ALineBehindARowLiesAtItsEdgeAlsoWhereRowsLeaveRoom)
{
    show<BarHorizontalChartTavro>({ .rows = { "12", "47" }, .attributes = atRow + "'0'", .chartName = "barRectangle", .size = { 900, 900 } });
    // These bars do not fill their rows, so the edge between two rows is the middle of the gap
    // between the bars.
    EXPECT_NEAR(boxOf(line<BaseLineController>().line()).top(), (shape(0).top() + shape(1).bottom()) / 2, 1);
}

TEST_F(LinePlaces, TheScaleReachesALineAboveAllValues)
{
    const QList<QByteArray> rows { "12", "47", "33" };
    const struct {
        QByteArray range;
        // Without a range the line's 100 becomes the top of the scale, so 47 fills 0.47 of it. A
        // custom maximum of 200 halves both shares.
        double line, column; // of the plot's height
    } cases[] { { "", 1, 0.47 }, { "rangeType='custom' maxValue='200' ", 0.5, 0.235 }, { "rangeType='nearby' ", 1, 0.47 } };
    for (const auto& [range, lineShare, columnShare] : cases) {
        show({ .rows = rows, .attributes = range + atValue + "'100'" });
        EXPECT_NEAR(boxOf(line<BaseLineController>().line()).top(), 10 + 200 * (1 - lineShare), 1) << range.data();
        EXPECT_NEAR(shape(1).height(), 200 * columnShare, 1) << range.data();
    }
}

TEST_F(LineSteps, ABaseLineTouchesTheEndOfItsValue)
{
    for (const QByteArray name :
        { "barSimpleRectangle", "column3D", "columnFiller", "columnIconStack", "columnPencil", "columnCrayon", "columnWaterTower", "columnRainGauge",
            "barRectangle", "barRectangleInverse", "bar3D", "barFiller", "barIconRow", "barPencil", "barTrain", "barArrow" }) {
        draw("chartName='" + name + "' " + atValue + "'33'", rowsOf({ "20", "50", "33" }), { 1366, 768 });
        const QRectF level = onStage(as<BaseLineController>(&line())->line()), shape = onStage(item(2).chartGraphics());
        // The value's end is the top of a column, the left edge of a bar that grows leftward and
        // the right edge of other bars. barSimpleRectangle stands upright in spite of its name.
        const double end = name.startsWith("column") || name == "barSimpleRectangle" ? shape.top() - level.top()
            : view().growsLeftward()                                                 ? shape.left() - level.left()
                                                                                     : shape.right() - level.left();
        EXPECT_NEAR(end, 0, 3) << name.data();
    }
}

TEST_F(LineSteps, ALineIsInterruptedAtTheValuesThatItWouldCross)
{
    // Both lines cross the third column at about 23.3, just above its value of 22. The trend gets
    // there from the means 10 and 30: two thirds of the way is 10 + 20 * 2 / 3.
    for (const QByteArray& attributes : { atValue + "'23.3'", trend }) {
        draw(attributes, rowsOf({ "10", "10", "22", "38" }));
        const QRect value = digitsIn(onStage(item(2).chartValue()->textField())).toAlignedRect();
        const QImage withLine = headless.picture();
        line().setVisible(false);
        // Proves that a line was drawn at all; otherwise the equal cut-outs below would mean
        // nothing.
        EXPECT_NE(withLine, headless.picture()) << attributes.data();
        EXPECT_EQ(withLine.copy(value), headless.picture().copy(value)) << attributes.data();
    }
}

TEST_F(LinePlaces, ALineWithoutAPlaceHasNoSteps)
{
    // Four lines without a place: all values zero, a type that is not known, a row before the
    // first, and a trend over one row, which has no two halves.
    const Scene scenes[] { { .rows = { "0", "0" }, .attributes = atValue + "'0'" }, { .attributes = "analyticLine='baseLine' baseLineType='type 3'" },
        { .attributes = atRow + "'-1'" }, { .rows = { "5" }, .attributes = trend } };
    for (const Scene& scene : scenes) {
        show(scene);
        EXPECT_TRUE(!chart->analyticLine() || (chart->analyticLine()->sequenceLength() == 0 && !chart->analyticLine()->isVisible()))
            << scene.attributes.data();
    }
}

TEST_F(LineSteps, TwoStepsOnAndTwoBack)
{
    for (const bool animates : { true, false }) {
        for (const bool isTrend : { false, true }) {
            SCOPED_TRACE(std::to_string(animates) + std::to_string(isTrend));
            animated = animates;
            draw(isTrend ? trend : atValue + "'30'", rowsOf({ "10", "20", "30", "40" }));
            // A base line's caption hides the grid, a trend's caption leaves it on.
            const QString withCaption = isTrend ? u"line caption grid step"_s : u"line caption step"_s;
            play();
            EXPECT_EQ(state(), u"grid start"_s);
            next();
            EXPECT_EQ(state(), withCaption);
            next();
            EXPECT_EQ(state(), u"line grid end"_s);
            previous();
            EXPECT_EQ(state(), withCaption);
            previous();
            // Time must pass before state() is read: a completion that came later would be missed
            // and the ending read as "step".
            headless.advance(1000);
            EXPECT_EQ(state(), u"grid start"_s);
        }
    }
}

TEST_F(LineSteps, APlayWhileTheCaptionShowsBringsTheGridBack)
{
    draw(atValue + "'30'", rowsOf({ "10", "40" }));
    play();
    next();
    // Drops the events of the first play, so that "start" can only come from the second.
    events.clear();
    play();
    EXPECT_EQ(state(), u"grid start"_s);
}
