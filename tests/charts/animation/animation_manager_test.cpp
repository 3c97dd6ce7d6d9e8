/*
 * Plays the entrance animations of charts on a simulated clock and compares positions, opacity,
 * counted values and whole pictures with the chart at rest. A test describes a scene, with its
 * animation written as XML, and show() lays it out. Then play() starts the whole chart and
 * advanceTo() moves to a time in seconds, while endings collects the moments at which the chart
 * reports that it is done. Tests of a single item go through prepared() instead, start the
 * returned manager themselves and advance the stage in milliseconds. Values at rest must be read
 * before playing, since starting moves things to their first position.
 */
#include "charts/animation/animation_manager.h"
#include "charts/parts/chart_scene.h"
#include "charts/parts/legend_series.h"
#include "charts/parts/measurement_line.h"
#include "charts/types/bar/bar_horizontal_inverse_chart.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

const QByteArray values = "<items gap='1'/><value show='true' hPosition='center' vPosition='top'/>";
const QByteArray labels = "<label show='true' hPosition='center' vPosition='bottom'/>";
const QByteArray grid = "<grid show='true' gridLine='true' gridValue='true' axisLine='true'/>";

// Wraps the attributes in the element that the animation belongs to, with the optional pre-stage
// ahead of the main one: node("item", "duration='1'") gives <item><animation
// duration='1'/></item>.
QByteArray node(const QByteArray& name, const QByteArray& main, const QByteArray& pre = {})
{
    return "<" + name + ">" + (pre.isEmpty() ? "" : "<preAnimation " + pre + "/>") + "<animation " + main + "/></" + name + ">";
}

class Entrance : public ChartScene {
protected:
    AnimationManager& prepared(int row, int index = 0, const EntranceOptions& options = {})
    {
        // The qualified name calls the base class version even if the item's own class overrides
        // it. The manager is returned ready but not started, so a caller can read its timing or
        // call playAnimation().
        item(row, index).BaseSeriesItem::hideItem();
        return AnimationManager::prepare(item(row, index), options);
    }
    // The list holds weak references, so the line must still belong to the scene when this is
    // called.
    static double growOf(const Weak<DisplayObject>& line) { return as<MeasurementLine>(line.get())->grow(); }
};

} // namespace

TEST_F(Entrance, AColumnRisesByItsEaseWhoseNameCountsLetterForLetter)
{
    // The column travels 100, from 200 to 100. Halfway in time Quad.easeOut has covered 75%, which
    // gives 125. The lower-case name isn't recognised and runs evenly, giving 150. Back.easeOut
    // overshoots to about 109%, giving 91.
    const std::pair<QByteArray, int> cases[] { { "Quad.easeOut", 125 }, { "quad.easeOut", 150 }, { "Back.easeOut", 91 } };
    for (const auto& [ease, position] : cases) {
        show({ .animation = node("item", "duration='1' ease='" + ease + "'") });
        play();
        EXPECT_EQ(item(1).numAnimationPosition(), 200);
        advanceTo(0.5);
        EXPECT_NEAR(item(1).numAnimationPosition(), position, 1) << ease.data();
    }
}

TEST_F(Entrance, ItemsEndOneAfterAnotherAndTheChartOnceWithTheLast)
{
    show({ .rows = { "1", "2", "3" }, .animation = node("item", "duration='1' delay='0.2' indivitualDelay='0.1'") });
    play();
    for (int ended = 0; ended <= 3; ++ended) {
        // With a delay of 0.2, a step of 0.1 and a duration of 1, the rows end at 1.2, 1.3 and
        // 1.4. The samples at 1.15, 1.25, 1.35 and 1.45 fall between these ends, so each one sees
        // one more row finished.
        advanceTo(1.15 + 0.1 * ended);
        for (int row = 0; row < 3; ++row)
            EXPECT_EQ(item(row).animationPlaying(), row >= ended) << ended << ' ' << row;
    }
    advanceTo(5);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_NEAR(endings[0], 1.4, 0.02);
}

TEST_F(Entrance, WithoutAnyNodeItEndsAtOnceAndNothingMoves)
{
    show({ .layout = values + labels + grid });
    const QImage before = headless.picture();
    // No time is advanced after this, so the single ending must come from play() itself.
    play();
    EXPECT_EQ(endings.size(), 1);
    EXPECT_EQ(headless.picture(), before);
}

TEST_F(Entrance, ManyRowsFollowEachOtherMoreClosely)
{
    // Row 2 of series 1 waits 2 + 1 = 3 steps after the delay of 0.5. With 10 rows a step is the
    // full 0.2, giving 1.1; with 11 or 19 it is half, giving 0.8; with 21 it is a quarter, giving
    // 0.65. Exactly 20 rows are expected to use the full step.
    const std::pair<int, double> cases[] { { 10, 1.1 }, { 11, 0.8 }, { 19, 0.8 }, { 20, 1.1 }, { 21, 0.65 } };
    show({ .rows = { "1,2", "1,2", "1,2" }, .animation = node("item", "delay='0.5' indivitualDelay='0.2'") });
    for (const auto& [rows, delay] : cases) {
        // Only the count in the data is changed, and the scene keeps its three rows. The item must
        // be prepared anew each time for the count to take effect.
        data->intSeriesLength = rows;
        EXPECT_DOUBLE_EQ(prepared(2, 1).itemAnimationObject().delay, delay) << rows;
    }
}

TEST_F(Entrance, AValueThatTravelsSetsThePaceOfItsItem)
{
    // A value that moves along its column gives item and value a common duration of 1.1 in place
    // of the 2 in the XML. One that merely slides leaves both at 2.
    const std::pair<QByteArray, double> cases[] { { "moveAlongBtoT", 1.1 }, { "moveBtoT", 2 } };
    for (const auto& [kind, seconds] : cases) {
        show({ .layout = values,
            .animation = node("item", "duration='2'") + node("value", "duration='2' indivitualDelay='0.1' animationType='" + kind + "'") });
        const AnimationManager& manager = prepared(0);
        EXPECT_DOUBLE_EQ(manager.itemAnimationDuration(), seconds);
        EXPECT_DOUBLE_EQ(manager.valueAnimationDuration(), seconds);
        // Row 3 would wait 3 * 0.1 = 0.3 if the step counted without a delay attribute.
        EXPECT_EQ(prepared(3).valueAnimationObject()->delay, 0) << "no delay, so no stagger";
    }
}

TEST_F(Entrance, EachKindStartsElsewhereAndEndsInPlace)
{
    // The shift is how far from its final place a value starts, so moving down by 30 starts at -30
    // and a negative movePix starts on the opposite side. A zoom to half size keeps the centre: 60
    // * (1 - 0.5) / 2 = 15. An infinite distance gives no shift, and the unreadable delay doesn't
    // hold up the end. notANumber marks a y that isn't compared.
    const struct {
        QByteArray entry;
        QPointF shift; // of a value 60 wide, at the top of a column 80 high
        double scale = 1;
    } cases[] {
        { "animationType='moveLtoR' movePix='-20'", { 20, 0 } },
        { "animationType='moveRtoL' movePix='30'", { 30, 0 } },
        { "animationType='moveTtoB' movePix='30'", { 0, -30 } },
        { "animationType='moveAlongBtoT'", { 0, 85 } },
        { "animationType='moveAlongLtoR'", { -85, 0 } },
        { "animationType='fadeOut' movePix='30'", {} },
        { "animationType='moveTtoB' movePix='Infinity' delay='x'", {} },
        { "animationType='zoomIn' scale='0.5'", { 15, notANumber }, 0.5 },
        { "animationType='zoomOut'", { -30, notANumber }, 0 },
    };
    for (const auto& [entry, shift, scale] : cases) {
        SCOPED_TRACE(entry.data());
        show({ .layout = values, .animation = node("value", "duration='1' " + entry), .size = { 400, 204 } });
        const TextFieldSprite* value = item(1).chartValue();
        const QTransform place = value->matrix();
        play();
        EXPECT_EQ(value->alpha(), 0);
        EXPECT_EQ(value->scaleX(), scale);
        EXPECT_EQ(value->x() - place.dx(), shift.x());
        EXPECT_TRUE(std::isnan(shift.y()) || value->y() - place.dy() == shift.y());
        advanceTo(1.1);
        EXPECT_EQ(value->matrix(), place);
        EXPECT_EQ(value->alpha(), 1);
    }
}

TEST_F(Entrance, AnInverseBarsTextsComeFromTheOtherSide)
{
    show<BarHorizontalInverseChartTavro>({ .layout = "<value show='true' hPosition='right' vPosition='middle'/>",
        .animation = node("value", "animationType='moveAlongLtoR' duration='1'"),
        .chartName = "barRectangleInverse" });
    play();
    // Checked before any time passes: although the kind is named left to right, the text of this
    // chart waits with its right edge at 400.
    EXPECT_EQ(boxOf(item(2).chartValue()).right(), 400);
}

TEST_F(Entrance, APreStageLeadsToTheStartOfTheMainStage)
{
    show({ .layout = values,
        .animation = node("value", "animationType='moveBtoT' movePix='30' duration='1'", "animationType='fadeIn' alpha='0.2' duration='1'") });
    const TextFieldSprite* value = item(1).chartValue();
    const double y = value->y();
    play();
    // The pre-stage fades from 0.2 to the 0 at which the main stage begins, so alpha is 0.1 at
    // half a second. The text already stands 30 lower during that time. The main stage runs from 1
    // to 2 seconds and is halfway at 1.5, with 15 left to go and alpha 0.5.
    const double states[][3] { { 0, 30, 0.2 }, { 0.5, 30, 0.1 }, { 1.5, 15, 0.5 }, { 2.1, 0, 1 } };
    for (const auto [time, lower, alpha] : states) {
        advanceTo(time);
        EXPECT_NEAR(value->y() - y, lower, 1) << time;
        EXPECT_NEAR(value->alpha(), alpha, 0.03) << time;
    }
    EXPECT_EQ(endings.size(), 1);
}

TEST_F(Entrance, AnotherKindMovesTheWholeItemOrOnlyItsDrawing)
{
    show({ .animation = node("item", "animationType='moveTtoB' movePix='30' duration='1'") });
    // Both rounds use one scene, so the second also relies on the first having put the item back.
    // In either case the drawing starts at 110 - 30 = 80; what differs is the object that fades.
    for (const bool chartGraphic : { false, true }) {
        const DisplayObject* moved = chartGraphic ? item(1).chartGraphics() : &item(1);
        AnimationManager& manager = prepared(1, 0, { .chartGraphic = chartGraphic });
        EXPECT_EQ(moved->alpha(), 0);
        EXPECT_EQ(shape(1).top(), 80);
        manager.playAnimation();
        headless.advance(1100);
        EXPECT_EQ(moved->alpha(), 1);
        EXPECT_EQ(shape(1).top(), 110);
    }
}

TEST_F(Entrance, ACounterRunsWithItsTextUnlessTheItemCounts)
{
    show({ .rows = { "80", "1500" },
        .layout = values,
        .animation = node("value", "delay='1' duration='1' numCounter='true'"),
        .attributes = "prefix='$'" });
    const auto shown = [this](int row) { return item(row).chartValue()->textField()->text(); };
    play();
    advanceTo(0.9);
    // Still within the delay of 1 second, so the counter shows its start value, prefix included.
    EXPECT_EQ(shown(0), u"$0"_s);
    advanceTo(1.5);
    EXPECT_NEAR(item(0).chartValue()->value(), 40, 2);
    advanceTo(2.1);
    EXPECT_EQ(shown(1), u"$1.5K"_s);
    // The text has grown from $0 to $1.5K while counting, and the sprite must be wide enough for
    // the longer one.
    EXPECT_GE(item(1).chartValue()->width(), item(1).chartValue()->textWidth());

    // Here the item is told that the counting is done elsewhere, so its text stays at $0 after the
    // full 2 seconds and it still counts as finished.
    prepared(0, 0, { .externalValueCountAnimation = true }).playAnimation();
    headless.advance(2100);
    EXPECT_EQ(shown(0), u"$0"_s);
    EXPECT_FALSE(item(0).animationPlaying());
}

TEST_F(Entrance, AStoppedValueOnlyCountsAndIsWaitedFor)
{
    show({ .layout = values, .animation = node("value", "duration='1' numCounter='true'") });
    // The text stays invisible because its movement is left out, yet the count runs to 40 and the
    // manager isn't complete until it gets there.
    AnimationManager& manager = prepared(3, 0, { .stopValueAnimation = true });
    manager.playAnimation();
    headless.advance(500);
    EXPECT_FALSE(manager.allAnimationProgressCompleted());
    headless.advance(600);
    EXPECT_TRUE(manager.allAnimationProgressCompleted());
    EXPECT_EQ(item(3).chartValue()->value(), 40);
    EXPECT_EQ(item(3).chartValue()->alpha(), 0);
}

TEST_F(Entrance, ARowsLabelAndLegendEntryPlayOnceHoweverManyItemsItHas)
{
    const QByteArray slides = "animationType='moveLtoR' movePix='30' duration='1'";
    show({ .rows = { "1,2,3", "3,2,1" },
        .layout = labels + "<legend pos='bottom' labelValPosType='2'/>",
        .animation = node("label", slides) + node("legendValue", slides) });
    // The legend is filled after show(), from the data that the scene has laid out. The entries
    // reached through data->legendSeries below exist only after this update.
    auto* legend = headless->addChild(make<LegendSeries>());
    legend->updateDisplay(data);
    legend->setSize(400, 100);
    for (const DisplayObject* text : { item(1).chartLabel(), as<LegendSeriesItem>(data->legendSeries[1].get())->itemValue() }) {
        const double x = text->x();
        play();
        // Three items share the row's text. If each of them shifted it, it would start further
        // away than 30. The ending count of 1 in both rounds shows that play() starts the list
        // over.
        EXPECT_EQ(text->x(), x - 30);
        advanceTo(1.1);
        EXPECT_EQ(text->x(), x);
        EXPECT_EQ(text->alpha(), 1);
        EXPECT_EQ(endings.size(), 1);
    }
}

TEST_F(Entrance, EachGroupOfTheGridHasOneDriver)
{
    show({ .layout = grid,
        .animation = node("grid", "animationType='moveLtoR' movePix='30' duration='1' indivitualDelay='1'") + node("gridLine", "duration='2'") });
    const QImage before = headless.picture();
    const DisplayObject* value = data->arrHGridValue[0].get();
    const double lineX = data->arrHGridLine[0]->x();
    const double valueX = value->x();
    play();
    // The lines have their own node, so the sideways move given for the whole grid doesn't apply
    // to them.
    EXPECT_EQ(data->arrHGridLine[0]->x(), lineX);
    advanceTo(1);
    // The fifth line is halfway through its 2 seconds along with the others. With the grid's step
    // of 1 second it wouldn't have started yet.
    EXPECT_NEAR(growOf(data->arrHGridLine[4]), 0.5, 0.01);
    EXPECT_NEAR(value->x(), valueX - 30, 0.01) << "values follow the axis line";
    advanceTo(1.5);
    EXPECT_NEAR(value->x(), valueX - 15, 0.6);
    advanceTo(7);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_EQ(headless.picture(), before);
}

TEST_F(Entrance, ACheckedGridNeitherMovesNorStaggers)
{
    show({ .layout = "<grid show='true' gridLine='true' type='checked'/>",
        .animation = node("grid", "animationType='moveBtoT' movePix='30' alpha='0' duration='1' indivitualDelay='1'") });
    const DisplayObject* line = data->arrHGridLine.last().get();
    const double y = line->y();
    play();
    advanceTo(0.5);
    EXPECT_EQ(line->y(), y);
    // The last line is half visible at half time, so it has neither waited for its turn nor moved
    // by movePix.
    EXPECT_NEAR(line->alpha(), 0.5, 0.02);
}

TEST_F(Entrance, ANewLayoutOrANewPlayFindsEverythingInPlace)
{
    // The zero delay is written out because values without a delay attribute aren't staggered.
    const QByteArray slides = "animationType='moveBtoT' movePix='30' alpha='0' delay='0' indivitualDelay='0.3' duration='1'";
    Scene scene { .layout = values + labels + grid + "<axisTitle show='true'/>",
        .animation = node("item", "duration='1' indivitualDelay='0.3'") + node("value", slides + " numCounter='true'", "duration='0.2'")
            + node("label", "animationType='zoomIn' duration='1'") + node("grid", slides) + node("xAxis", slides),
        .attributes = "xAxis='x' yAxis='y'",
        .size = { 500, 300 } };
    show(scene);
    const QImage atRest = headless.picture();

    play();
    advanceTo(0.5);
    // Starting again in the middle must go back to the places at rest, not take the half-moved
    // ones as final. The interrupted run adds no ending of its own.
    play();
    advanceTo(5);
    ASSERT_EQ(endings.size(), 1);
    EXPECT_GT(endings[0], 2);
    EXPECT_EQ(headless.picture(), atRest);

    scene.size = { 400, 210 };
    show(scene);
    play();
    advanceTo(0.5);
    // Resizing during play lays the chart out anew and ends the animation at once. The result must
    // equal the picture taken at 500 by 300, and the remaining time must bring no second ending.
    chart->setSize(500, 300);
    advanceTo(0.6);
    EXPECT_EQ(endings.size(), 1);
    EXPECT_EQ(headless.picture(), atRest);
    advanceTo(5);
    EXPECT_EQ(endings.size(), 1);
    EXPECT_EQ(headless.picture(), atRest);
}

TEST_F(Entrance, EveryDefinitionOfTheResourcesEndsWithinThreeSecondsAndInPlace)
{
    // Each definition is put into the data in place of the scene's own XML. The picture must
    // differ right after the start, which proves that the definition does something, and match the
    // one at rest by 3 seconds.
    for (const Xml& group : std::as_const(model.xmlChartAnimationList)) {
        for (const Xml& definition : group.elements()) {
            SCOPED_TRACE((group.attribute(u"name"_s) + u' ' + definition.attribute(u"name"_s)).toStdString());
            show({ .rows = { "10", "20", "30", "40", "50" }, .layout = values + labels + grid },
                [&](VOChartData& data) { data.animationData = definition; });
            const QImage atRest = headless.picture();
            play();
            EXPECT_NE(headless.picture(), atRest);
            advanceTo(3);
            EXPECT_EQ(endings.size(), 1);
            EXPECT_EQ(headless.picture(), atRest);
        }
    }
}
