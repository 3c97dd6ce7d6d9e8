/*
 * Checks charts that show values with repeated or filled icons: bars, stacks, grids, shared fields
 * and maps. It counts the placeholder cells of a row, and where a row is filled by its share it
 * also measures the bounds of its coloured layer. Entrances are stopped at chosen moments to see
 * which cells, layers and legend numbers have come how far. The choice of icon count and size is
 * checked alone, through fitIconCells() without a chart.
 */
#include "charts/parts/legend_series_item.h"
#include "charts/types/icon/icon_percentage_bar_chart.h"
#include "charts/types/picture/picture_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class IconCharts : public PictureStage {
protected:
    // The text of the first legend entry. It counts up during an entrance, so it also tells how
    // far that has come.
    QString legendValue() { return as<LegendSeriesItem>(data().legendSeries.first().get())->itemValue()->textField()->text(); }
};

} // namespace

TEST(IconCellSizes, ThereAreFiveOrAMultipleOfTen)
{
    // The count is rounded first and the icon's size follows from it. A thickness of 30 has room
    // for 13 square icons in a length of 400 and gets 10 of 30. In 500 it gets 20 of 25, and in
    // 200 it gets 5 of 40, which is more than the thickness. Without a known icon size the cell is
    // square.
    const struct {
        Qt::Orientation axis;
        QSize icon;
        int thickness, length, count;
        QSizeF cell;
    } cases[] {
        { Qt::Vertical, { 400, 400 }, 30, 400, 10, { 30, 30 } },
        { Qt::Vertical, { 400, 400 }, 30, 500, 20, { 25, 25 } },
        { Qt::Vertical, { 400, 400 }, 30, 200, 5, { 40, 40 } },
        { Qt::Vertical, { 400, 400 }, 40, 1000, 30, { 33, 33 } },
        { Qt::Vertical, {}, 30, 400, 10, { 30, 30 } },
        { Qt::Horizontal, { 400, 400 }, 40, 620, 20, { 31, 31 } },
        { Qt::Horizontal, { 200, 400 }, 40, 450, 20, { 20, 40 } },
        { Qt::Horizontal, { 400, 400 }, 40, 250, 10, { 25, 25 } },
        { Qt::Horizontal, { 400, 400 }, 40, 150, 5, { 30, 30 } },
    };
    for (const auto& [axis, icon, thickness, length, count, cell] : cases) {
        const BarIconSizing sizing = fitIconCells(axis, icon, thickness, length);
        EXPECT_EQ(sizing.count, count) << length;
        EXPECT_EQ(QSizeF(sizing.iconW, sizing.iconH), cell) << length;
    }
}

TEST_F(IconCharts, PercentageBarsRevealTheirShareOnceTheFadedIconsStand)
{
    show("columnIconPercentage", { "37", "100" }, outOf100 + ofDrops);
    const double length = item(0).height();
    // The item is exactly as long as its whole icons, so a share of the length is the same share
    // of the icons.
    EXPECT_EQ(length, data().objBarIcon.count * data().objBarIcon.iconH);
    EXPECT_EQ(item(0).y(), item(1).y());
    // Each icon is there twice, once faded and once for the coloured share.
    EXPECT_EQ(cellsIn(&item(0)).size(), 2 * data().objBarIcon.count);
    const int left = int((item(0).width() - data().objBarIcon.iconW) / 2);
    EXPECT_GT(left, 0);
    EXPECT_EQ(cellsOf(0).first()->x(), left);
    // The coloured layer stands on the foot: its height is 37% of the length, cut to whole pixels,
    // and its top is what remains above.
    EXPECT_EQ(shapeLayer(0)->bounds(), QRectF(left, length - int(0.37 * length), data().objBarIcon.iconW, int(0.37 * length)));

    chart->playAnimation();
    headless.advance(550);
    EXPECT_EQ(shapeLayer(0)->bounds().height(), 0);
    // The 0.55 seconds already played count as part of the whole of 0.28 + 0.4 + 2.
    EXPECT_NEAR(finish() + 0.55, 0.28 + 0.4 + 2, 0.06);

    changeIcon(PlaceholderIndex::Chart, u"Home"_s);
    EXPECT_EQ(cellsOf(1).last()->assetName(), u"Home");
}

TEST_F(IconCharts, PercentageBarsShowTheirShareAlsoOfAValueThatDwarfsTheOthers)
{
    for (const QByteArray name : { "columnIconPercentage", "barIconPercentage" }) {
        show(name, { "10000", "4" }, ofDrops);
        // An area, so that the same comparison serves columns, which change in height, and bars,
        // which change in width.
        const auto extent = [this](int row) { return shapeLayer(row)->bounds().width() * shapeLayer(row)->bounds().height(); };
        EXPECT_LT(extent(1), extent(0) / 100) << name.data();
    }
}

TEST_F(IconCharts, IconColumnsAreBuiltInRanksAndCutAtTheirValue)
{
    draw("chartName='columnIconStack'", "<chart name='a' value='5' icon='/icons/fxg/Drop.xml'/>");
    // Two icons of 50 to a rank. This has to be set before placed() lays out the item.
    data().objBarIcon = { .iconSet = 2, .iconSize = 50 };
    placed(0, { 100, 400 }, 270);
    const QList<PlaceHolder*> cells = cellsOf(0);
    // From the value at 270 to the foot at 400 there are 130 pixels, or 2.6 ranks, so three ranks
    // of two are built. The third reaches up to 400 - 150 = 250 and is cut at 270, which is why y
    // = 285 is coloured and y = 265 is white.
    ASSERT_EQ(cells.size(), 6);
    EXPECT_EQ(cells[5]->rectBounds(), QRectF(50, 250, 50, 50));
    EXPECT_EQ(pixelIn(item(0), { 75, 285 }), data().seriesColors[0]);
    EXPECT_EQ(pixelIn(item(0), { 75, 265 }), 0xffffffu);

    chart->playAnimation();
    headless.advance(300 + 700 / 6); // the second rank is half way
    EXPECT_EQ(cells[0]->alpha(), 1);
    EXPECT_NEAR(cells[2]->alpha(), 0.7, 0.15);
    EXPECT_EQ(cells[4]->alpha(), 0);
    // A rank that has not begun waits 20 pixels below its place at 250.
    EXPECT_EQ(cells[4]->y(), 270);
}

TEST_F(IconCharts, ARowsNewIconIsStoredAndOneThatIsLostChangesNothing)
{
    show("barIconRow", { "5", "0" });
    EXPECT_TRUE(cellsOf(1).isEmpty());
    changeIcon(0, u"Sun"_s);
    EXPECT_EQ(cellsOf(0).first()->assetName(), u"Sun");
    // The choice is written back into the row's data as a path, not just shown.
    EXPECT_EQ(data().dataProvider().elements().first().attribute(u"icon"_s), u"/icons/fxg/Sun.xml");
    changeIcon(0, u"Lost"_s);
    // An icon that can't be found leaves the former one in place.
    EXPECT_EQ(cellsOf(0).first()->assetName(), u"Sun");

    view().updatePlaceholderImage({ .seriesIndex = 0 });
    EXPECT_EQ(cellsOf(0).first()->type(), u"image");
}

TEST_F(IconCharts, AGridHasAsManyFullIconsAsItsValueAndCountsThem)
{
    show("iconGrid", { "45.7" }, ofDrops);
    // The part after the point adds no icon: 45.7 fills 45 of 100, while the legend keeps the
    // exact value.
    EXPECT_EQ(cellsOf(0).size(), 45);
    ASSERT_EQ(cellsIn(&item(0)).size(), 100);
    EXPECT_EQ(cellsIn(&item(0)).first()->alpha(), 0.3);
    EXPECT_EQ(cellsIn(&item(0)).first()->scaleX(), 0.8);

    chart->playAnimation();
    headless.advance(700);
    EXPECT_EQ(cellsOf(0).first()->alpha(), 1);
    EXPECT_EQ(cellsOf(0).last()->alpha(), 0.25);
    // chopped(1) takes off the percent sign, so that the number can be read.
    EXPECT_NEAR(legendValue().chopped(1).toDouble(), 33, 3);
    finish();
    EXPECT_EQ(legendValue(), u"45.7%");

    // Up to 100 icons are drawn. With a count of 10 a value of 3 is told as icons, but 150 exceeds
    // it and fills 100 as a percentage. Larger counts are reduced to 100 cells: 120 of 200 fills
    // 60, and 100 of 300 fills 33 while the text says 33.33%.
    const struct {
        QByteArray count, value;
        int full, all;
        QString text;
    } cases[] {
        { "10", "3", 3, 10, u"3 out of 10"_s },
        { "10", "150", 100, 100, u"100%"_s },
        { "200", "120", 60, 100, u"60%"_s },
        { "150", "75", 50, 100, u"50%"_s },
        { "300", "100", 33, 100, u"33.33%"_s },
    };
    for (const auto& [count, value, full, all, text] : cases) {
        show("iconGrid", { value }, ofDrops + "iconCount='" + count + "'");
        EXPECT_EQ(cellsOf(0).size(), full) << text.toStdString();
        EXPECT_EQ(cellsIn(&item(0)).size(), all) << text.toStdString();
        EXPECT_EQ(legendValue(), text);
        QRectF grid;
        for (const PlaceHolder* cell : cellsIn(&item(0)))
            grid |= onStage(cell);
        // The cells keep their proportions, so it is enough that the grid nearly fills the item in
        // one direction.
        EXPECT_GT(std::max(grid.width() / item(0).width(), grid.height() / item(0).height()), 0.85) << text.toStdString();
    }

    for (const char* value : { "90000", "2147483647" }) { // the entrance goes by the icons that there are
        show("iconGrid", { value }, ofDrops);
        EXPECT_LT(play(), 10);
    }
}

TEST_F(IconCharts, RowsShareAFieldByTheirRoundedPercentages)
{
    // The counts need not add up to 100: three ones give 99. In other cases the last row takes
    // what is left, as 61 after three times 13, although 5 of 8 is 62.5%. A last row of zero gets
    // nothing.
    const std::pair<QList<QByteArray>, QList<int>> cases[] {
        { { "1", "1", "1" }, { 33, 33, 33 } },
        { { "50", "50", "50" }, { 33, 33, 34 } },
        { { "1", "300" }, { 0, 100 } },
        { { "1", "1", "1", "5" }, { 13, 13, 13, 61 } },
        { { "50", "50", "50", "0" }, { 33, 33, 33, 0 } },
    };
    for (const auto& [values, counts] : cases) {
        show("singleIconField", values, ofDrops);
        for (int row = 0; row < counts.size(); ++row)
            EXPECT_EQ(cellsOf(row).size(), counts[row]) << values.join(',').data();
    }

    show("singleIconField", { "20", "30", "50" }, ofDrops);
    // The pointer is taken before the resize and used after it, so the existing cells have to be
    // moved and not replaced.
    const PlaceHolder* cell = cellsOf(2)[7];
    view().setSize(600, 400);
    EXPECT_EQ(cell->rectBounds(), QRectF(285, 200, 35, 35));
    EXPECT_EQ(pixelIn(*cell, { 17, 22 }), data().seriesColors[2]);
}

TEST_F(IconCharts, ANewIconReachesAllRowsOfASingleFieldAndOneOfTheOther)
{
    show("singleIconField", { "1", "1" }, ofDrops);
    const Ref<PlaceHolder> picked = cellsOf(1).first();
    chart->setIconChanger(picked);
    chart->changeIcon(u"Sun"_s, {});
    // The icon arrives some time after the call, so the test waits for the picked cell before it
    // looks at the other row.
    runUntil([&] { return picked->assetName() == u"Sun"; });
    EXPECT_EQ(cellsOf(0).first()->assetName(), u"Sun");
    show("iconField", { "1", "1" });
    changeIcon(1, u"Sun"_s);
    // The joined names show both rows at once: the first keeps its drop and the second has the
    // sun.
    EXPECT_EQ(cellsOf(0).first()->assetName() + cellsOf(1).first()->assetName(), u"DropSun");
}

TEST_F(IconCharts, AMapGrowsAndThenFillsToItsPercentage)
{
    show("mapFill", { "250" }, ofDrops);
    // A value above 100 fills the whole picture and gives the height to compare with.
    const QRectF full = shapeLayer(0)->bounds();
    show("mapFill", { "10" }, "chartPlaceholderType='icon' chartPlaceholder='/icons/fxg/Fish.xml' ");
    EXPECT_GT(shapeLayer(0)->bounds().height(), 0.06 * full.height()) << "a flat picture is filled from its own foot";
    show("mapFill", { "50" }, ofDrops);
    const QPointF middle(item(0).width() / 2, item(0).height() / 2);
    // At 50 the level is in the middle: 5 pixels below it has the full colour and 5 pixels above
    // it is pale.
    EXPECT_EQ(pixelIn(item(0), middle + QPointF(0, 5)), data().seriesColors[0]);
    EXPECT_GT(qRed(pixelIn(item(0), middle - QPointF(0, 5))), 180);

    chart->playAnimation();
    EXPECT_EQ(cellsOf(0).first()->scaleX(), 0.5);
    headless.advance(650);
    // The map is still growing here, and the filling starts only afterwards. Another 550 ms later
    // the legend is half way to 50.
    EXPECT_EQ(shapeLayer(0)->bounds().height(), 0);
    headless.advance(550);
    EXPECT_NEAR(legendValue().chopped(1).toDouble(), 25, 3);
}
