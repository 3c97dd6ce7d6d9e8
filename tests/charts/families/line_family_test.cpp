/*
 * Tests what line charts have in common, using the least that can be drawn: Lines creates a Row
 * for each series and Row creates the Points, whose entrance is only a number running from 0 to 1.
 * The fixture first puts a small library of clips into the asset store, from which the points take
 * their dots. Tests then show a scene and compare points, clips, values and callouts in the
 * chart's coordinates. Most geometry follows from the fixed size in showLines; tests that need
 * other room call show directly.
 */
#include "charts/animation/animation_manager.h"
#include "charts/families/line/base_line_chart.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/parts/chart_scene.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

// It draws nothing; its segment takes a second. Like most types it has a manager of its own.
class Point : public BaseLineSeriesItemTavro {
public:
    // Static because the points are created by a factory that takes no arguments. It holds for all
    // points and stays set from one scene to the next, so a test that depends on it sets it before
    // showing its lines.
    inline static bool hasManager = false;

    void hideItem() override
    {
        // The base goes first, then the segment is set back to its start. The manager has to be
        // prepared before hideItemComplete, because playAnimation relies on it whenever hasManager
        // is set.
        BaseLineSeriesItemTavro::hideItem();
        setNumPointInterpolateValue(0);
        if (hasManager)
            AnimationManager::prepare(*this, { .inside = true });
        hideItemComplete();
    }
    void playAnimation() override
    {
        BaseLineSeriesItemTavro::playAnimation();
        if (hasManager)
            animationManager()->playAnimation();
        // The end of this tween is what reports the point as finished, with or without a manager.
        tween(this, 1, { { u"numPointInterpolateValue"_s, 1 } }, { .onComplete = { this, &Point::allAnimationCompleted } });
    }
    // Left empty so that this hook adds no report of its own to the one from the tween.
    void animationComplete() override {}
};

class Row : public BaseLineSeriesTavro {
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<Point>(); }
};

class Lines : public BaseLineChartTavro {
    Ref<BaseSeries> chartItemInstance() const override { return make<Row>(); }
};

class LineFamily : public ChartScene {
protected:
    LineFamily()
    {
        // The dot's square is shifted by half its 30 units, which centres the clip on its origin;
        // a clip placed at a point therefore has its middle there. Its 40 frames are more than a
        // pulse plays.
        folder().write(u"points/library.xml"_s, R"(<library><symbol name="square" path="M0 0H30V30H0Z" width="30" height="30"/>
            <clip name="mcDotAnim" frames="40"><layer symbol="square" x="-15" y="-15"/></clip>
            <clip name="mcArrow"><layer symbol="square"/></clip></library>)");
        // Starts from an empty store, so that the points can find no other clips than these.
        change(ChartAssetManager::instance().assetStorage, QHash<QString, Ref<ArtworkLibrary>>());
        loadLibrary(resourceRoot(), u"points"_s,
            [](const LoadedLibrary& loaded) { ChartAssetManager::instance().assetStorage.insert(Point::assetPackage, loaded.library); });
        // The library arrives through a callback; it has to be in the store before a test creates
        // its first point.
        headless.settle();
        headless.advance(20);
    }

    // The plot is 200 high, from y 15.
    Lines* showLines(Scene scene, const std::function<void(VOChartData&)>& adjust = [](VOChartData&) {})
    {
        // Overrides any size the scene brings. Three rows then get 100 pixels each and the
        // baseline lies at y 15 + 200 = 215.
        scene.size = { 300, 228 };
        return show<Lines>(scene, adjust);
    }
    // A point is given in its item's own coordinates, so it is mapped before it can be compared
    // with those of other rows.
    QPointF pointOf(int row) const { return item(row).mapTo(chart, item<Point>(row).point()); }
};

} // namespace

TEST_F(LineFamily, PointsStandInTheMiddleOfTheirRowsWithTheirClipsAboveAll)
{
    const Lines* lines = showLines({ .rows = { "0", "50", "100" } });
    // The last child is painted last, which keeps the clips above the lines.
    EXPECT_EQ(chart->childAt(chart->childCount() - 1), lines->topLayer());
    for (int row = 0; row < 3; ++row) {
        // Row 1 has half of the largest value: x is 50 + 100 = 150 and y is 215 - 100 = 115.
        EXPECT_EQ(pointOf(row), QPointF(50 + 100 * row, 215 - 100 * row));
        EXPECT_EQ(item(row).mcPointObject()->boundsIn(chart).center(), pointOf(row));
    }
    // In the coordinates of the item, 100 to the right and 15 down in the chart: from its own
    // point at (150, 115) to the next one at (250, 15).
    EXPECT_EQ(item<Point>(1).segment(), QLineF(50, 100, 150, 0));
    EXPECT_TRUE(item(2).isLastSeries);

    // With nothing but zeros there is no largest value to divide by, and the points still have to
    // land on the baseline.
    showLines({ .rows = { "0", "0" } });
    EXPECT_EQ(pointOf(1).y(), 215);
}

TEST_F(LineFamily, APointShrinksFromItsOwnWidthAndARebuildLeavesNoneBehind)
{
    const Lines* lines = showLines({ .rows = { "1", "2", "3" } });
    // The rows get 40, about 40.3 and 100 pixels. The second narrow width would show a clip that
    // shrinks from its already reduced size, the wide one a clip that never grows back to 30.
    for (const int width : { 120, 121, 300 }) {
        chart->setSize(width, 228);
        EXPECT_NEAR(item(0).mcPointObject()->measuredWidth(), width == 300 ? 30 : 20, 1e-6);
    }
    // Three clips, not six: an update has to take the former ones out of the shared layer.
    chart->updateDisplay(data);
    EXPECT_EQ(lines->topLayer()->childCount(), 3);
}

TEST_F(LineFamily, APulseStopsAtItsEndAndAHeaderReplacesAllPoints)
{
    showLines({});
    item<Point>(0).playUpArrowAnim();
    // Two seconds are more than the pulse needs, so the clip has come to rest at frame 30 of its
    // 40.
    headless.advance(2000);
    EXPECT_EQ(item(0).mcPointObject()->currentFrame(), 30);

    const Lines* lines = showLines({}, [](VOChartData& data) { data.isLineHeader = true; });
    ASSERT_EQ(lines->topLayer()->childCount(), 1);
    EXPECT_EQ(data->lineHeader.get(), lines->topLayer()->childAt(0));
    EXPECT_EQ(item(0).mcPointObject(), nullptr);
}

TEST_F(LineFamily, EachValueHasACalloutOfItsOwnAboveItsPoint)
{
    const Lines* lines
        = showLines({ .rows = { "10,30", "20,5" }, .layout = "<value show='true' hPosition='center' vPosition='top' callout='true'/>" });
    for (const int index : { 0, 1 }) {
        // Row 1 has one high and one low value, 20 and 5. Callouts live in the top layer and not
        // in the item, hence the mapping to the chart.
        const Point& point = item<Point>(1, index);
        const QPointF place = point.mapTo(chart, point.point());
        EXPECT_EQ(point.chartCallout()->parent(), lines->topLayer());
        EXPECT_EQ(point.chartValue()->parent(), point.chartCallout());
        EXPECT_EQ(boxOf(point.chartCallout()).bottom(), place.y() - 5);
        EXPECT_NEAR(boxOf(point.chartCallout()).center().x(), place.x(), 1);
    }
}

TEST_F(LineFamily, TheGridEntersOnceWhetherTheTypeHasAManagerOrNot)
{
    for (const bool hasManager : { false, true }) {
        Point::hasManager = hasManager;
        showLines({ .rows = { "10,1", "20,2" },
            .layout = "<grid show='true' gridLine='true' axisLine='true'/>",
            .animation
            = "<grid><animation animationType='moveLtoR' movePix='30' alpha='0' delay='0.2' indivitualDelay='0.1' duration='0.5'/></grid>" });
        // The second line waits 0.2 + 0.1 = 0.3 seconds and moves for 0.5. At 0.55 it is halfway,
        // 15 of 30 pixels from its place, and at 0.8 it has arrived. Its place is read before play
        // moves it.
        const DisplayObject* line = data->arrHGridLine[1].get();
        const double x = line->x();
        play();
        EXPECT_EQ(line->x(), x - 30);
        advanceTo(0.55);
        EXPECT_NEAR(line->x(), x - 15, 1.1);
        advanceTo(1.5);
        EXPECT_EQ(line->x(), x);
        EXPECT_EQ(line->alpha(), 1);
        // At 1.5 seconds the first line is already in its second row while the second line has not
        // begun in its first.
        EXPECT_GT(item<Point>(1, 0).numPointInterpolateValue(), 0) << "the first line comes first";
        EXPECT_EQ(item<Point>(0, 1).numPointInterpolateValue(), 0);
        advanceTo(5);
        EXPECT_EQ(endings.size(), 1);
    }
}

TEST_F(LineFamily, AHighlightsCalloutGivesWayAtTheEdges)
{
    showLines({ .rows = { "0", "50", "100" } });
    const auto placeOf = [this](int row) {
        const CalloutPlace place = item(row).getHighlightCalloutPosition(120, 60);
        return u"%1 %2 %3 %4"_s.arg(place.x).arg(place.y).arg(place.pointerSide, place.calloutVPos);
    };
    // The points are at (50, 215), (150, 115) and (250, 15). Centred on the middle one, the box
    // starts at 150 - 60 = 90. At the left that would give -10, so it starts at the point itself;
    // at the right it ends there, 250 - 120 = 130. Above the last point 60 pixels do not fit, so
    // the box goes 15 below it.
    EXPECT_EQ(placeOf(0), u"50 155 top left"_s);
    EXPECT_EQ(placeOf(1), u"90 55 top center"_s);
    EXPECT_EQ(placeOf(2), u"130 30 bottom right"_s);
}

TEST_F(LineFamily, AValueStandsByItsOwnPointAndLeavesTheOthersFree)
{
    const std::pair<int, QList<QByteArray>> cases[] { { 2, { "20,24", "20,24", "21,25" } },
        { 3, { "2140.5,3870.25,5312.75", "6480.75,9215.5,13408.25", "5905,8760.4,11950.6", "3320.5,5100,7970" } } };
    for (const auto& [lines, rows] : cases) {
        show<Lines>({ .rows = rows, .layout = "<value show='true' hPosition='center' vPosition='top'/>", .size = { 1000, 420 } });
        for (int row = 0; row < rows.size(); ++row) {
            for (int line = 0; line < lines; ++line) {
                const QRectF digits = digitsIn(item(row, line).chartValue()->textField()->boundsIn(chart));
                QMap<double, int> byDistance;
                for (int other = 0; other < lines; ++other) {
                    const Point& point = item<Point>(row, other);
                    const QRectF dot = point.dot().translated(point.mapTo(chart, {}));
                    EXPECT_TRUE(other == line || !digits.intersects(dot)) << row << ' ' << line << ' ' << other;
                    const QPointF middle = dot.center();
                    // The spot of the text's box that is nearest to the dot's middle; the distance
                    // is 0 when the middle lies inside.
                    const QPointF edge(std::clamp(middle.x(), digits.left(), digits.right()), std::clamp(middle.y(), digits.top(), digits.bottom()));
                    // The map sorts by distance, so its first entry names the line whose dot is
                    // nearest to this text.
                    byDistance.insert(QLineF(middle, edge).length(), other);
                }
                EXPECT_EQ(byDistance.first(), line) << row;
            }
        }
    }
}

TEST_F(LineFamily, TheValuesOfARowStandInTheOrderOfItsPoints)
{
    const QList<QByteArray> rows { "3440,1050,34,41", "686,616,2300,1570", "1530,2740,345,131", "3420,2020,1330,50" };
    show<Lines>({ .rows = rows, .layout = "<value show='true' hPosition='center' vPosition='top'/>", .size = { 900, 300 } });
    for (int row = 0; row < rows.size(); ++row) {
        // Negated values as keys list the largest first. Since y grows downwards, the heights must
        // then ascend: in the first row 3440 stands highest, then 1050, 41 and 34. Equal values in
        // one row would share a key, so the data has none.
        QMap<double, double> heights;
        for (int line = 0; line < 4; ++line)
            heights.insert(-item(row, line).numValue(), boxOf(item(row, line).chartValue()).center().y());
        EXPECT_TRUE(std::ranges::is_sorted(heights.values())) << row;
    }
}

TEST_F(LineFamily, NamesStandClearOfPointsOnTheAxis)
{
    show<Lines>({ .rows = { "0", "50", "100" }, .layout = "<label show='true' hPosition='center' vPosition='bottom'/>", .size = { 600, 300 } });
    // Row 0 has the value 0 and its dot sits on the axis, right where the names begin. All names
    // move together, so the last one, far from its point, has the same top.
    const auto nameBox = [this](int row) { return data->serialLabelTxtFld.value(row)->textField()->boundsIn(chart); };
    const Point& point = item<Point>(0);
    EXPECT_FALSE(nameBox(0).intersects(point.dot().translated(point.mapTo(chart, {}))));
    EXPECT_EQ(nameBox(0).top(), nameBox(2).top());
}
