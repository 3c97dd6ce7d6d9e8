/*
 * Lays out a chart's grid and checks its lines, values and axes by coordinate, text and pixel. The
 * helper draw builds chart data from attributes, puts a new desk on the emptied stage and sizes
 * it; what the desk made is then read from lists on that shared data. Tests that change the data
 * or the desk afterwards have to start the layout again themselves. One test asks GridScale
 * directly, without a desk.
 */
#include "charts/model/grid_scale.h"
#include "charts/parts/chart_scene.h"
#include "charts/parts/measurement_desk.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class Grid : public ChartScene {
protected:
    // Beside an upright plot there are 40 pixels for values, below a lying one 20.
    void draw(const QByteArray& attributes, const QList<QByteArray>& rows = { "50" }, QSize plot = { 200, 203 },
        const QByteArray& chartName = "barSimpleRectangle")
    {
        // The attributes land in the same tag as the four set here, so a caller must not repeat
        // one of those: XML forbids it.
        dataOf({ .rows = rows,
            .layout = "<grid show='true' gridLine='true' gridValue='true' axisLine='true' " + attributes + "/>",
            .chartName = chartName });
        // Black makes ink readable as pixel value 0, which the dash test relies on.
        data->voThemes.gridColor = 0;
        headless->removeChildren();
        desk = headless->addChild(make<MeasurementDesk>());
        desk->setVoData(data);
        const bool isUpright = data->chartAlignment == u"vertical";
        desk->gridPlot = QRect(QPoint(isUpright ? 40 : 0, 0), plot);
        desk->setSize(plot.width() + (isUpright ? 40 : 0), plot.height() + (isUpright ? 0 : 20));
    }
    static QList<double> placesOf(const QList<Weak<DisplayObject>>& lines, double (DisplayObject::*coordinate)() const)
    {
        QList<double> places;
        for (const Weak<DisplayObject>& line : lines)
            places.append((line.get()->*coordinate)());
        return places;
    }
    QString values() const
    {
        QStringList texts;
        for (const Weak<DisplayObject>& value : data->arrHGridValue + data->arrVGridValue)
            texts.append(as<TextFieldSprite>(value.get())->text());
        return texts.join(u' ');
    }

    MeasurementDesk* desk = nullptr;
};

} // namespace

TEST_F(Grid, EachLineStandsWhereItsNumberBelongs)
{
    draw("");
    // Five steps in 203 pixels are 40.6 each. Distances from zero are cut to whole pixels, 40, 81,
    // 121, 162 and 203, so a column's first line is at 203 - 40 = 163. The bars below show the
    // same distances directly as x.
    EXPECT_EQ(placesOf(data->arrHGridLine, &DisplayObject::y), QList<double>({ 163, 122, 82, 41, 0 }));
    EXPECT_TRUE(data->arrVGridLine.isEmpty());
    EXPECT_EQ(data->arrHGridValue[0]->y() + data->arrHGridValue[0]->height() / 2, 163.5);

    draw("", { "50" }, { 203, 100 }, "barRectangle");
    EXPECT_EQ(placesOf(data->arrVGridLine, &DisplayObject::x), QList<double>({ 40, 81, 121, 162, 203 }));
    EXPECT_TRUE(data->arrHGridLine.isEmpty());
}

TEST_F(Grid, TheKindsOfGridDrawTheirDirections)
{
    // The checked grid has a line every 10 pixels with both edges included: 100 by 50 gives 11 and
    // 6. A plot 4 pixels high has less than a pixel for each of five lines and gets none.
    const struct {
        QByteArray attributes;
        QSize plot;
        int vertical, horizontal;
    } cases[] {
        { "type='both' vLineCount='4' hLineCount='2'", { 200, 200 }, 4, 2 },
        { "type='both' gridVisualType='dash'", { 200, 200 }, 0, 5 },
        { "type='checked'", { 100, 50 }, 11, 6 },
        { "", { 200, 4 }, 0, 0 },
        { "vLineCount='0'", { 200, 200 }, 0, 0 },
    };
    for (const auto& [attributes, plot, vertical, horizontal] : cases) {
        draw(attributes, { "50" }, plot);
        EXPECT_EQ(data->arrVGridLine.size(), vertical) << attributes.data();
        EXPECT_EQ(data->arrHGridLine.size(), horizontal) << attributes.data();
    }
}

TEST_F(Grid, EachLineReadsItsOwnValue)
{
    // Steps are a fifth of the largest value, so 12 gives 2.4. Where one value dwarfs the other
    // the scale is uneven: beside 50000, the 8 keeps four lines in steps of 2 and only the last
    // reads 50K. Rows of zeros give no texts.
    const std::pair<QList<QByteArray>, QString> cases[] {
        { { "50" }, u"10 20 30 40 50"_s },
        { { "4" }, u"0.8 1.6 2.4 3.2 4"_s },
        { { "7.5" }, u"1.5 3 4.5 6 7.5"_s },
        { { "12", "7.5" }, u"2.4 4.8 7.2 9.6 12"_s },
        { { "2400", "1500", "1900" }, u"480 960 1.44K 1.92K 2.4K"_s },
        { { "0.35", "0.04" }, u"0.07 0.14 0.21 0.28 0.35"_s },
        { { "0.04" }, u"0.008 0.016 0.024 0.032 0.04"_s },
        { { "0", "0" }, u""_s },
        { { "25000000000" }, u"5B 10B 15B 20B 25B"_s },
        { { "50000", "8" }, u"2 4 6 8 50K"_s },
        { { "5200", "2" }, u"0.5 1 1.5 2 5.2K"_s },
    };
    for (const auto& [rows, texts] : cases) {
        draw("", rows);
        EXPECT_EQ(values(), texts);
    }
    data = read("rangeType='nearby'", rowsOf({ "5200", "2" }));
    // Lines count from 1, so index 5 of five is the outermost.
    EXPECT_EQ(GridScale(*data, Qt::Vertical, 5).textAt(5), u"5.2K"_s) << "the largest column ends there, whatever the range would be without a cut";
    EXPECT_EQ(GridScale(*data, Qt::Vertical, 10).textAt(9), u"2.6K"_s);
}

TEST_F(Grid, AnInverseGridCountsFromTheRight)
{
    draw("", { "0.5" }, { 200, 100 }, "barRectangle");
    // The desk is already laid out by now, so the flag needs the resize that follows.
    desk->isInverseChart = true;
    desk->resize();
    EXPECT_EQ(values(), u"0.5 0.4 0.3 0.2 0.1"_s);
    EXPECT_EQ(placesOf(data->arrVGridLine, &DisplayObject::x), QList<double>({ 40, 80, 120, 160, 0 }));
    EXPECT_EQ(data->arrAxisLine[0]->x(), 200);
}

TEST_F(Grid, AcrossZeroItCountsBothWaysFromTheOneAxis)
{
    draw("axisSide='four'", { "50" }, { 200, 200 });
    EXPECT_EQ(placesOf(data->arrAxisLine, &DisplayObject::x), QList<double>({ 40, 40, 40, 240 }));
    EXPECT_EQ(placesOf(data->arrAxisLine, &DisplayObject::y), QList<double>({ 0, 200, 0, 0 }));

    data->hasNegativeValue = true;
    desk->setVoData(data);
    desk->setAxisLinePos({ 40, 130 });
    EXPECT_EQ(placesOf(data->arrAxisLine, &DisplayObject::y), QList<double>({ 130 }));
    // A step is 200 / 5 = 40 pixels from the axis at 130: up to 90, 50 and 10, then down to 170.
    // The next ones, -30 and 210, would leave the plot.
    EXPECT_EQ(placesOf(data->arrHGridLine, &DisplayObject::y), QList<double>({ 90, 50, 10, 170 }));
    EXPECT_EQ(values(), u"10 20 30 -10"_s);

    draw("", { "50" }, { 200, 203 });
    data->hasNegativeValue = true;
    desk->setVoData(data);
    // Three steps of 40.6 need 121.8 pixels and only 121 lie above the axis. The 30 must still
    // appear, so the count has to tolerate less than a pixel.
    desk->setAxisLinePos({ 40, 121 }); // a part of a pixel above its place
    EXPECT_EQ(values(), u"10 20 30 -10 -20"_s);
}

TEST_F(Grid, DashesFollowTheThicknessAndLinesGrowFromTheirFoot)
{
    draw("gridVisualType='dash' axisVisualType='dot' axisThickness='2' axisSide='double'");
    const auto inked = [this](QPoint from, QPoint step, int count) {
        QString pattern;
        for (int i = 0; i < count; ++i)
            pattern += headless.pixel((from + step * i).x(), (from + step * i).y()) == 0 ? u'#' : u'.';
        return pattern;
    };
    EXPECT_EQ(inked({ 46, 163 }, { 1, 0 }, 12), u"####..####.."_s);
    EXPECT_EQ(inked({ 44, 204 }, { 1, 0 }, 8), u"##..##.."_s);
    // Growing uncovers 100 of 203 pixels from the foot, so what lies above y 103 is hidden. The
    // dots keep the places they have in the full line, two pixels in four from the top: 100 and
    // 101 stay blank, 104 and 105 are the first to show.
    data->arrAxisLine[0]->setProperty(u"grow"_s, 100.0 / 203);
    EXPECT_EQ(inked({ 40, 96 }, { 0, 1 }, 14), u"........##..##"_s);
}
