/*
 * Checks gauges by the angle of their needles, by their texts and by the colour on both sides of a
 * level. Entrances are started with begin() and looked at after advanceTo() or playToEnd(). Levels
 * are read as pixels in the vessel clip's own coordinates, where y gets smaller towards the top,
 * so the same numbers hold at any drawn size.
 */
#include "charts/types/gauge/dial_chart.h"
#include "charts/types/single_series_stage.h"
#include "runtime/paint/contrast.h"

using namespace rillex;
using namespace rillex::charts;

using Gauges = SingleSeriesStage;

TEST_F(Gauges, EachNeedleShowsItsOwnValueAndNoLabelsOverlap)
{
    show("gaugeComparisonChart", { "0", "33.9", "50", "120" }, "suffix=' kW'");
    // The scale of 0 to 100 is spread over 180 degrees: 33.9 x 1.8 = 61.02 gives 61. A value of
    // 120 stops at 180, though its label still says 120.
    for (int row = 0; const int angle : { 0, 61, 90, 180 }) {
        EXPECT_EQ(itemAs<Dial>(row).needle()->rotation(), angle);
        EXPECT_EQ(item(row).x(), row * view().width() / 4);
        QList<QRectF> texts;
        // The row is advanced here, in an expression that is evaluated once per dial. Inside this
        // loop row already means the next dial.
        for (DisplayObject* child : item(row++).children()) {
            if (const auto* text = as<TextFieldSprite>(child)) {
                EXPECT_LE(text->textWidth(), text->width());
                // Each text is compared with those before it and then added, which covers every
                // pair once.
                EXPECT_TRUE(std::ranges::none_of(texts, [&](const QRectF& other) { return other.intersects(text->rectBounds()); }));
                texts.append(text->rectBounds());
            }
        }
        EXPECT_EQ(texts.size(), 4);
    }
    EXPECT_EQ(item(1).chartValue()->text(), u"33.9 kW"_s);
    EXPECT_EQ(item(3).chartValue()->text(), u"120 kW"_s);
}

TEST_F(Gauges, ADialCountsWithItsAffixesAndTurnsAlsoWithoutAValue)
{
    show("gaugeRadialChart", { "33.9" }, "prefix='~' suffix=' bar'");
    const TextField& value = *item(0).chartValue()->textField();
    begin();
    advanceTo(1.2);
    // The counter has not started yet, but prefix and suffix are already there.
    EXPECT_EQ(value.text(), u"~0 bar");
    EXPECT_NEAR(playToEnd(), 3.25, 0.03);
    EXPECT_EQ(value.text(), u"~33.9 bar");

    show("gaugeRadialChart", { "50" }, "valueShowFormat='none'");
    begin();
    advanceTo(2.25);
    // The needle's target for 50 is 90 degrees. About 64 are expected here, so it turns even
    // though there is no value text to count.
    EXPECT_NEAR(itemAs<Dial>(0).needle()->rotation(), 90 * std::sqrt(0.5), 1);
}

TEST_F(Gauges, NoValueIsThereBeforeItsSlice)
{
    show("gauge", { "45", "44", "1", "1" }); // the last ones have theirs beside the ring
    // Makes sure that the case is the intended one: this label is no child of its item, so hiding
    // the item would not hide it.
    ASSERT_NE(item(3).chartValue()->parent(), &item(3));
    begin();
    EXPECT_EQ(item(3).chartValue()->alpha(), 0);
    playToEnd();
    EXPECT_EQ(item(3).chartValue()->alpha(), 1);
}

TEST_F(Gauges, TheLevelIsSeenWhereTheFirstColourIsWhite)
{
    addChart().applyDocTheme(u"mltHighlightColorbgBlue"_s, u"colorBlue"_s, xmlOf("<textProperties/>"));
    chart->setDataProvider(xmlOf("<charts chartName='gaugeTank'>" + rowsOf({ "38" }) + "</charts>"));
    awaitDrawn();
    // The test means nothing unless the theme really makes the first colour white.
    ASSERT_EQ(color(0), 0xFFFFFFu);
    const Clip& tank = *item(0).chartMovieClipItem();
    // With a value of 38 the point at 0.2 of the scale is in the filled part and the one at 0.6
    // above it. Their contrast is compared, because a white level could vanish in a pale vessel.
    EXPECT_GE(contrastOf(pixelOf(tank, { 0, -94 - 0.2 * 300 }), pixelOf(tank, { 0, -94 - 0.6 * 300 })), 1.5);
}

TEST_F(Gauges, EveryModeShowsTheLevelAtEveryHeight)
{
    // Where each vessel's scale begins and how high it is, and a place across that is free of its decoration
    const std::tuple<QByteArray, double, double, double> vessels[] { { "gaugeThermometer", -130, 320, 6 }, { "gaugeTank", -94, 300, 0 },
        { "gaugeBattery", -30, 408, -60 }, { "gaugeBottle", -4, 400, 0 } };
    for (const auto& [name, foot, scale, x] : vessels) {
        for (const int height : { 250, 700 }) {
            SCOPED_TRACE(name.toStdString() + std::to_string(height));
            show(name, { "37.5" });
            view().place(QRectF(0, 0, 400, height));
            const Clip& vessel = *item(0).chartMovieClipItem();
            // 0.35 and 0.395 lie closely around the level of 0.375. In the thermometer that is y =
            // -242 and about -256, with the level at -130 - 120 = -250.
            EXPECT_EQ(pixelOf(vessel, { x, foot - 0.35 * scale }), color(0));
            EXPECT_NE(pixelOf(vessel, { x, foot - 0.395 * scale }), color(0));
        }
    }
}
