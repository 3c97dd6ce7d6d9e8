/*
 * Checks how a legend arranges its entries, fits their text and leaves the chart's graphic free.
 * The Legend tests lay out a LegendSeries of a given size without a chart view, then read the
 * entries from the shared chart data, where the layout puts them. The LegendInAChart tests draw
 * whole charts and compare places on the stage. Most checks use the ink, meaning the swatch and
 * the written text, rather than the boxes of the fields.
 */
#include "charts/chart_stage.h"
#include "charts/parts/chart_scene.h"
#include "charts/parts/legend_series.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

class Legend : public ChartScene {
protected:
    // Makes a new legend each time, while changes runs on over the calls. The listener is attached
    // before the first layout so that this one is counted too. The size is the legend's own and
    // has nothing to do with the scene's.
    void lay(
        const QByteArray& side, int type, const QList<QByteArray>& rows, QSize size = { 800, 350 },
        const std::function<void(VOChartData&)>& adjust = [](VOChartData&) {})
    {
        adjust(*dataOf({ .rows = rows, .layout = "<legend pos='" + side + "' labelValPosType='" + QByteArray::number(type) + "'/>" }));
        legend = make<LegendSeries>();
        legend->addEventListener(LegendSeries::CHANGED, [this](Event&) { ++changes; });
        legend->updateDisplay(data);
        legend->setSize(size.width(), size.height());
    }
    // Fetch an entry anew after a layout instead of keeping it: a size of zero, for one, empties
    // the list.
    LegendSeriesItem& entry(int row) const { return *as<LegendSeriesItem>(data->legendSeries.at(row).get()); }
    // What is really written, and the swatch.
    QList<QRectF> inkOf(int row) const
    {
        // The order is swatch, name, value, and what is hidden or absent is left out. With all
        // three, [1] is the name and [2] the value. Two units come off each side of a text field,
        // so that its empty rim does not count as overlap.
        QList<QRectF> ink;
        if (const DisplayObject* swatch = entry(row).itemIdentity(); swatch->isVisible())
            ink.append(swatch->boundsIn(legend));
        for (const TextFieldSprite* text : { entry(row).itemLabel(), entry(row).itemValue() }) {
            if (text)
                ink.append(text->textField()->boundsIn(legend).adjusted(2, 2, -2, -2));
        }
        return ink;
    }

    Ref<LegendSeries> legend;
    int changes = 0;
};

using LegendInAChart = ChartStage;

} // namespace

// Beside the chart a cell is at most 50 high: three entries get 50 each, while ten share 350 and
// get 35. Above and below, the rows fill the height: 13 entries at four per row need four rows of
// 350 / 4, cut to 87. Integer division gives an entry's row, such as 5 / 4 = 1 for the sixth.
TEST_F(Legend, EntriesFillRowsAboveAndBelowAndOneColumnBeside)
{
    const struct {
        QByteArray side;
        int count, perRow, cellHeight;
    } cases[] { { "right", 3, 1, 50 }, { "left", 10, 1, 35 }, { "top", 3, 3, 350 }, { "top", 4, 2, 175 }, { "bottom", 5, 3, 175 },
        { "top", 7, 4, 175 }, { "top", 12, 4, 116 }, { "top", 13, 4, 87 } };
    for (const auto& [side, count, perRow, cellHeight] : cases) {
        lay(side, 1, { "1" }, { 800, 350 }, [count](VOChartData& data) { data.seriesNames = QStringList(count, u"Tap"_s); });
        ASSERT_EQ(data->legendSeries.size(), count);
        for (int i = 0; i < count; ++i) {
            // Left to right: the row is found first, then multiplied by the cell's height.
            EXPECT_EQ(entry(i).y(), i / perRow * cellHeight) << side.data() << count;
            EXPECT_EQ(entry(i).x(), entry(i % perRow).x());
        }
    }
}

TEST_F(Legend, NothingOverlapsOrLeavesItOnAnySideInAnyArrangement)
{
    for (const int rows : { 1, 5 }) {
        for (const QByteArray side : { "top", "bottom", "left", "right" }) {
            for (int type = 1; type <= 6; ++type) {
                SCOPED_TRACE(std::to_string(rows) + side.data() + std::to_string(type));
                lay(side, type, { "5", "1200", "33.5", "8", "9" }, { 700, 420 }, [rows](VOChartData& data) {
                    data.seriesNames = { u"Tap"_s, u"Washing machine"_s, u"WC"_s, u"Garden"_s, u"Bath"_s };
                    // The data has five rows throughout; this limit decides how many get an entry.
                    data.maxAllowedSeries = rows;
                });
                EXPECT_EQ(entry(0).itemLabel() != nullptr, type != 2);
                EXPECT_EQ(entry(0).itemValue() != nullptr, type != 1);
                ASSERT_EQ(data->legendSeries.size(), rows);
                QList<QRectF> ink;
                QRectF whole;
                for (int row = 0; row < rows; ++row) {
                    for (const QRectF& box : inkOf(row)) {
                        // A box is compared with those of earlier entries and with the earlier
                        // parts of its own. Boxes that merely touch do not intersect.
                        EXPECT_TRUE(std::none_of(ink.cbegin(), ink.cend(), [&](const QRectF& other) { return other.intersects(box); })) << box;
                        ink.append(box);
                        whole |= box;
                    }
                }
                EXPECT_TRUE(QRectF(0, 0, 700, 420).contains(whole)) << whole;
                if (rows > 1 && (side == "top" || side == "bottom")) {
                    // A filled legend above or below must also be centred, within 30 of the middle
                    // of its 700.
                    EXPECT_NEAR(whole.center().x(), 350, 30);
                }
            }
        }
    }
}

// A legend on the left has the chart to its right, so its swatches end at the full width of 800;
// on the right they start at 0.
TEST_F(Legend, TheSwatchIsNearestToTheChart)
{
    lay("left", 4, { "1", "2" });
    EXPECT_NEAR(inkOf(1).first().right(), 800, 1);
    lay("right", 4, { "1", "2" });
    EXPECT_NEAR(inkOf(1).first().left(), 0, 1);
}

TEST_F(Legend, EachValueIsDividedForItsOwnLetterAndPercentagesEndAtAHundred)
{
    // A row shows its first value, and the letter is chosen per entry: 5000 becomes 5K although
    // 999 beside it stays whole, and the 2000000 in that row changes nothing.
    lay("top", 2, { "5000,50", "999,2000000", "0.5" });
    EXPECT_EQ(entry(0).itemValue()->text(), u"5K"_s);
    EXPECT_EQ(entry(1).itemValue()->text(), u"999"_s);
    EXPECT_EQ(entry(2).itemValue()->text(), u"0.5"_s);

    // With a percentage suffix 150 is written as 100%. A value set later, as while counting up,
    // gets the suffix too.
    lay("top", 2, { "150" }, { 800, 350 }, [](VOChartData& data) { data.percentageSuffix = u"%"_s; });
    EXPECT_EQ(entry(0).itemValue()->text(), u"100%"_s);
    entry(0).itemValue()->setValue(7);
    EXPECT_EQ(entry(0).itemValue()->textField()->text(), u"7%"_s);
}

// Shortened, both numbers have equally many characters, so the room must come from measured widths
// and not from a count. The field needs its margin on both sides in addition to the text.
TEST_F(Legend, TheWidestValueHasRoomThoughAnotherHasAsManyLetters)
{
    lay("right", 3, { "1500", "120000000" });
    EXPECT_LE(entry(1).itemValue()->textWidth() + 2 * TextField::margin, entry(1).itemValue()->width());
}

TEST_F(Legend, TheLongestNameStandsClearOfItsValue)
{
    lay("right", 4, { "960" }, { 240, 60 }, [](VOChartData& data) { data.seriesNames = { u"Coldharbour Lane"_s }; });
    EXPECT_GE(entry(0).itemValue()->x() - entry(0).itemLabel()->x() - entry(0).itemLabel()->textWidth(), 10);
}

TEST_F(Legend, NamesBreakInNoWordAndStayAboveTheirValues)
{
    const QStringList names { u"Customer support"_s, u"Research and development"_s, u"Human resources"_s };
    for (const auto& [type, size] : { std::pair(1, QSize(95, 300)), { 6, QSize(340, 90) } }) {
        lay(type == 1 ? "right" : "top", type, { "1", "2", "3" }, size, [&names](VOChartData& data) { data.seriesNames = names; });
        for (int row = 0; row < names.size(); ++row) {
            const TextFieldSprite& name = *entry(row).itemLabel();
            EXPECT_FALSE(name.textField()->breaksWord()) << type << qPrintable(names[row]);
            // A name broken into lines must still fit its own field, or it would run into the
            // value below.
            EXPECT_LE(name.textField()->textHeight(), name.height()) << type << qPrintable(names[row]);
        }
    }
}

TEST_F(Legend, AShortNameStandsNextToItsValueAlsoBelowOneOnTwoLines)
{
    lay("left", 6, { "380", "210", "70" }, { 120, 220 },
        [](VOChartData& data) { data.seriesNames = { u"Watering the vegetable garden"_s, u"Washing"_s, u"Kitchen"_s }; });
    // Makes sure that the case is there at all: the first name has to break for the short ones to
    // share a layout with it.
    ASSERT_GT(entry(0).itemLabel()->textField()->lineCount(), 1);
    EXPECT_LT(inkOf(1)[2].top() - inkOf(1)[1].bottom(), inkOf(2)[1].top() - inkOf(1)[2].bottom());
}

// Ten entries share the height, so each gets rowHeight. The factor asks for a clear difference: at
// 30 from name to name, 14 to the value and 16 to the next name pass, as 14 < 14.4, but 15 and 15
// do not.
TEST_F(Legend, AValueBelowItsNameIsNearerToItThanToTheNext)
{
    for (const int rowHeight : { 30, 40, 44, 50, 72 }) {
        lay("right", 6, QList<QByteArray>(10, "12"), { 300, 10 * rowHeight });
        const QRectF name = inkOf(0)[1], value = inkOf(0)[2], next = inkOf(1)[1];
        EXPECT_LT(value.center().y() - name.center().y(), 0.9 * (next.center().y() - value.center().y())) << rowHeight;
    }
}

TEST_F(Legend, InASlimPanelNamesAreWholeAndCanBeRead)
{
    const QStringList names
        = u"Research and development,Customer support,Sales,Logistics,Repairs,Head office,Online shop,Human resources,Marketing"_s.split(u',');
    for (const int type : { 1, 4, 6 }) {
        SCOPED_TRACE(type);
        lay("bottom", type, QList<QByteArray>(names.size(), "12"), { 940, 90 }, [&](VOChartData& data) { data.seriesNames = names; });
        QList<QRectF> ink;
        for (int row = 0; row < names.size(); ++row) {
            const TextFieldSprite& name = *entry(row).itemLabel();
            EXPECT_EQ(name.text(), names[row]);
            EXPECT_EQ(name.numLines(), 1) << qPrintable(names[row]);
            EXPECT_GE(name.fontSize(), 12);
            for (const QRectF& box : inkOf(row)) {
                // Lines stand close in so low a panel, so boxes may overlap by up to 3 in height.
                // The check below likewise allows 5 above and below the panel's 90.
                EXPECT_TRUE(std::none_of(ink.cbegin(), ink.cend(), [&](const QRectF& other) { return other.intersects(box.adjusted(0, 3, 0, -3)); }))
                    << box;
                EXPECT_TRUE(QRectF(0, -5, 940, 100).contains(box)) << box;
                ink.append(box);
            }
        }
    }
}

// text() is what fits and is drawn, itemValue() the whole name, which must survive the shortening.
TEST_F(Legend, ANameWithoutRoomEndsWithAnEllipsisAndIsTypedWhole)
{
    const QString longName = u"Purchasing and supplier management of all branches"_s;
    lay("bottom", 4, QList<QByteArray>(12, "12"), { 470, 45 }, [&](VOChartData& data) { data.seriesNames = QStringList(12, longName); });
    for (int row = 0; row < 12; ++row) {
        EXPECT_TRUE(entry(row).itemLabel()->text().startsWith(u"Purchasing"_s));
        EXPECT_TRUE(entry(row).itemLabel()->text().endsWith(u'…'));
        EXPECT_EQ(entry(row).itemLabel()->itemValue(), longName);
    }
}

// A font size set from outside gives no report and lasts until resize() fits the text again. The
// three reports match the layout in lay(), resize() and the change to size zero, which must be
// told although it leaves no entries.
TEST_F(Legend, AChosenFontSizeHoldsUntilTheNextLayoutWhichIsAlwaysTold)
{
    lay("top", 4, { "1", "2" });
    const int fitted = entry(1).itemLabel()->fontSize();
    legend->applyLabelFontSize(9);
    EXPECT_EQ(entry(1).itemLabel()->fontSize(), 9);
    legend->resize();
    EXPECT_EQ(entry(1).itemLabel()->fontSize(), fitted);
    legend->setSize(0, 0);
    EXPECT_TRUE(data->legendSeries.isEmpty());
    EXPECT_EQ(changes, 3);
}

TEST_F(LegendInAChart, ItStandsClearOfTheGraphicOnEverySide)
{
    for (const QByteArray side : { "Left", "Right", "Top", "Bottom" }) {
        draw("style='basicStyle' layoutMap='legend" + side + "NameValue'", rowsOf({ "10", "20", "30" }));
        const QRectF graphic(view().toStage({}), view().rectBounds().size());
        EXPECT_TRUE(QRectF(0, 0, 1024, 768).contains(graphic)) << side.data();
        ASSERT_EQ(chart->voChartData()->legendSeries.size(), 3);
        for (const Weak<DisplayObject>& entry : std::as_const(chart->voChartData()->legendSeries))
            EXPECT_FALSE(onStage(entry.get()).intersects(graphic)) << side.data();
    }
}

// The last entry stands in the last row, so its bottom marks how far the legend reaches. In the
// low chart the same four entries must need less height.
TEST_F(LegendInAChart, InALowChartMoreEntriesStandInARow)
{
    const auto bottomOfLegend = [&](QSizeF size) {
        draw("style='basicStyle' layoutMap='legendTopNameOverValue'", rowsOf({ "10", "20", "30", "40" }), size);
        return onStage(chart->voChartData()->legendSeries.last().get()).bottom();
    };
    EXPECT_GT(bottomOfLegend({ 1000, 700 }), 130);
    EXPECT_LT(bottomOfLegend({ 1000, 300 }), 100);
}

TEST_F(LegendInAChart, LongNamesStandInFewerColumnsBeforeTheyGetTooSmall)
{
    QByteArray rows;
    for (const char* name :
        { "Customer support", "Human resources", "Research", "United Kingdom", "Public relations", "Head office", "Sales", "Repairs" })
        rows += "<chart name='" + QByteArray(name) + "' value='389300'/>";
    // The third map shows names alone, so there is no value to check. In the others the value must
    // not be written smaller than its name.
    for (const QByteArray map : { "legendTopNameValue", "legendTopValueName", "legendTopNames" }) {
        draw("style='basicStyle' layoutMap='" + map + "'", rows, { 420, 480 });
        for (const Weak<DisplayObject>& entry : std::as_const(chart->voChartData()->legendSeries)) {
            const auto& item = *as<LegendSeriesItem>(entry.get());
            EXPECT_GE(item.itemLabel()->fontSize(), 12) << map.data();
            if (const TextFieldSprite* value = item.itemValue()) {
                EXPECT_GE(value->fontSize(), item.itemLabel()->fontSize()) << map.data();
                EXPECT_LE(value->textWidth(), value->width()) << map.data();
            }
            EXPECT_TRUE(QRectF(0, 0, 420, 480).contains(onStage(&item))) << map.data();
        }
    }
}

// The picture at rest is taken first, at the stage's full size. The second chart starts smaller
// and is resized to the same size half a second into its entrance. Hardly any time may be left to
// play, and the result must equal the first picture, so nothing may stay behind half faded or
// moved.
TEST_F(LegendInAChart, AResizeInMidEntranceEndsItThoughEntriesAndGridAreReplaced)
{
    draw("style='legendStyle'", rowsOf({ "10", "20", "30" }));
    const QImage atRest = headless.picture();
    draw("style='legendStyle'", rowsOf({ "10", "20", "30" }), { 900, 700 });
    chart->playAnimation();
    headless.advance(500);
    chart->setSize(1024, 768);
    EXPECT_LT(finish(), 0.1);
    EXPECT_EQ(headless.picture(), atRest);
}
