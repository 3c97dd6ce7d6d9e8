/*
 * Runs the same checks over many single-series types and animation packs: entrance, resize, odd
 * input and the reach of the pointer. Two further groups check that values can be read across many
 * layouts, and that types whose artwork can't be found still play. The checks compare whole
 * pictures or ask the stage which object lies at a point, so they need no knowledge of how a type
 * is built.
 */
#include "charts/parts/base_simple_callout.h"
#include "charts/placement/spots.h"
#include "charts/types/single_series_stage.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

struct Type {
    QByteArray word;
    QByteArray pack {};
    QByteArray map {};
};

std::ostream& operator<<(std::ostream& out, const Type& type)
{
    return out << (type.word + type.pack + type.map).toStdString();
}

std::vector<Type> allTypes()
{
    // These name their layout. The ones added below leave it empty, and showType() then passes no
    // style or layout at all.
    std::vector<Type> types { { "pie", "", "pieCallout" }, { "halfPie", "", "halfPieConnector" }, { "gauge", "", "gaugeSimple" },
        { "stackedVenn", "", "layersFade" }, { "pie", "animationAPack", "pieCallout" } };
    const auto add = [&](const QByteArray& words, const QByteArray& pack) {
        for (const QByteArray& word : words.split(' '))
            types.push_back({ word, pack });
    };
    add("pie pieComparison halfPie doughnut swatch semiSwatch realObjectPie realObjectOverlayPie piePercentage piePercentagePattern "
        "doughnutPercentage realObjectPercentagePie realObjectSinglePie realSingleObject realObjectPercentage3DPie realViewPercentage3DPie "
        "gauge gaugeRadial gaugeComparison gaugeLinear funnel pyramid stackedVenn",
        "");
    add("pie halfPie doughnut funnel pyramid stackedVenn", "animationAPack");
    add("pie halfPie doughnut funnel pyramid realObjectPie realObjectOverlayPie", "animationBPack");
    return types;
}

class SingleSeriesType : public SingleSeriesStage, public testing::WithParamInterface<Type> {
protected:
    void showType(const QList<QByteArray>& values, QSizeF size = { 600, 400 })
    {
        const Type& type = GetParam();
        const QByteArray map = type.map.isEmpty() ? "" : " style='basicStyle' layoutMap='" + type.map + "'";
        show(type.word + "Chart", values, "animationPack='" + type.pack + "'" + map, size);
    }
    // For these the picture at the end must differ from the one before the entrance, so the tests
    // compare against this and not simply against equality.
    bool staysTilted() const { return GetParam().word == "stackedVenn" && !GetParam().pack.isEmpty(); }

    const QList<QByteArray> rows { "63.9", "40", "25" };
};

} // namespace

TEST_P(SingleSeriesType, EntersOnceAndEndsAsItStood)
{
    showType(rows);
    const QImage atRest = headless.picture().copy();
    begin();
    EXPECT_NE(headless.picture(), atRest);
    advanceTo(0.3);
    // This sets the count of endings back to 0, so exactly one ending must follow although two
    // entrances were started. If the listener of the first one still counted too, it would come to
    // two.
    begin(); // anew, from the middle
    playToEnd();
    // Well past the end, so that a late second ending or a movement still going on would be
    // noticed.
    advanceTo(10);
    EXPECT_EQ(endings, 1);
    EXPECT_EQ(headless.picture() == atRest, !staysTilted());
    EXPECT_TRUE(isAtRest());
    EXPECT_EQ(logged, QStringList());
}

TEST_P(SingleSeriesType, AResizeDuringTheEntranceEndsInTheNewLayout)
{
    showType(rows);
    begin();
    playToEnd();
    // The picture to be reached is made by resizing after the entrance is over. The second run
    // resizes 0.15 seconds into it and must end in the same pixels.
    view().setSize(300, 260);
    const QImage wanted = headless.picture().copy();

    showType(rows);
    begin();
    advanceTo(0.15);
    view().setSize(300, 260);
    playToEnd();
    advanceTo(6);
    EXPECT_EQ(endings, 1);
    EXPECT_TRUE(headless.picture() == wanted);
}

TEST_P(SingleSeriesType, SurvivesOneRowZerosNoRoomAndNoAnimation)
{
    // A single value, a sum of zero that no share can be divided by, and a chart of 24 by 18
    // pixels with hardly any room for a layout.
    for (const auto& [values, size] :
        { std::pair<QList<QByteArray>, QSizeF> { { "250" }, { 600, 400 } }, { { "0", "0" }, { 600, 400 } }, { rows, { 24, 18 } } }) {
        showType(values, size);
        play();
        EXPECT_TRUE(view().drawn());
    }
    animated = false;
    showType(rows);
    const QImage atRest = headless.picture().copy();
    begin();
    // These types may still take up to 1.2 seconds with the animation off; the others must report
    // their end almost at once.
    const bool keepsItsOwnTime = GetParam().word == "realObjectOverlayPie" || GetParam().pack == "animationAPack";
    EXPECT_LE(playToEnd(), keepsItsOwnTime ? 1.2 : 0.02);
    EXPECT_EQ(headless.picture() == atRest, !staysTilted());
    EXPECT_EQ(logged, QStringList());
}

// All slices have one box, and those in front must leave the pointer alone outside their shapes.
TEST_P(SingleSeriesType, ThePointerReachesEveryValue)
{
    showType(rows);
    container().setIsEditable(true);
    for (const BaseSeriesItem* each : series().arrItems) {
        const TextFieldSprite* value = each->chartValue();
        // A type may have no value text, or hide it or leave it empty, and then there is nothing
        // to point at.
        if (!value || !value->isVisible() || value->width() <= 0)
            continue;
        const DisplayObject* found = headless->objectAt(onStage(value->textField()).center());
        EXPECT_TRUE(found && found->isWithin(value)) << "row " << each->indexSeries();
    }
}

INSTANTIATE_TEST_SUITE_P(All, SingleSeriesType, testing::ValuesIn(allTypes()), testing::PrintToStringParamName());

using EveryValue = SingleSeriesStage;

// Whatever the figures are, no value is covered, cut or printed over another text.
TEST_F(EveryValue, CanBeRead)
{
    const QList<QByteArray> mixed { "520", "31", "22", "14", "300", "9", "160" }, ranked { "70", "22", "3", "3", "2" },
        falling { "400", "300", "120", "80", "50", "30", "20" }, rising { "12", "45", "300", "1400", "5200" },
        steep { "172", "96", "146", "131", "58", "118", "204", "35", "77", "163", "12", "110" }, near { "10,12", "20,21", "14,15", "8,9", "11,11" };
    const struct {
        QByteArray type;
        QList<QByteArray> maps;
        QList<QList<QByteArray>> figures;
    } cases[] {
        { "pie", { "pieLegend", "pieStepDown", "pieSimple", "pieCallout" }, { mixed, ranked } },
        { "pieComparison", { "pieSimple", "pieCallout" }, { ranked } },
        { "halfPie", { "halfPieLegend", "halfPieSimple", "halfPieCallout" }, { mixed, ranked } },
        { "doughnut", { "ringLegend", "ringSimple", "ringCallout" }, { mixed, ranked } },
        { "gauge", { "gaugeLegend" }, { mixed } },
        { "semiSwatch", { "halfSwatchLegend" },
            { { "1", "10000", "4" }, { "1448900", "1465900", "1485100", "1028800", "1057900", "1818100", "1315000" } } },
        { "funnel", { "layersRush" }, { mixed, falling, rising } },
        { "pyramid", { "layersRush" }, { mixed, falling, rising } },
        { "stackedVenn", { "layersGrow" }, { { "20", "50", "90" }, { "4700", "2200", "310", "250", "130", "90" }, { "90", "88", "86" } } },
        { "line", { "linePlain", "lineCallouts" }, { steep, near } },
        { "area", { "areaPlain" }, { steep, near } },
        { "areaNegative", { "linePlain" }, { { "4,10", "5,14", "-2,-6" } } },
        { "barVerticalNegative", { "columnValuesInside" }, { { "80", "-2", "60", "-1" }, { "-80", "2", "-60", "1" } } },
        { "sliderHorizontal", { "barSlider" }, { { "2410", "1200", "600", "300", "2000", "1000", "240" } } },
        { "sliderVertical", { "columnSlider" }, { { "2410", "1200", "600", "300", "2000", "1000", "240" } } },
        { "barWaterfall", { "barWaterfall" }, { { "240", "120", "60" } } },
    };
    for (const auto& [type, maps, figures] : cases) {
        for (const QByteArray& map : maps) {
            for (const QList<QByteArray>& values : figures) {
                const QByteArray name = type + "-" + map + "-" + values.join('_');
                SCOPED_TRACE(name.data());
                show(type + "Chart", values, "style='basicStyle' layoutMap='" + map + "'");
                container().setIsEditable(true);
                save(QString::fromUtf8(name));
                QList<QRectF> taken;
                const auto expectClear = [&](const TextFieldSprite* text) {
                    // Measured by the digits and not by the field, and one pixel smaller on each
                    // side, so that texts which merely touch don't fail.
                    const QRectF ink = digitsIn(onStage(text->textField())).adjusted(1, 1, -1, -1);
                    EXPECT_TRUE(QRectF(0, 0, 800, 500).contains(ink)) << text->text().toStdString();
                    for (const QPointF corner : { ink.topLeft(), ink.topRight(), ink.bottomLeft(), ink.bottomRight() }) {
                        const DisplayObject* found = headless->objectAt(corner);
                        // Another text found at the corner is let through here, because a field
                        // can reach over a neighbour without its digits doing so. Whether the
                        // digits themselves collide is decided by the next check. Finding nothing
                        // at all fails.
                        EXPECT_TRUE(found && (found->isWithin(text) || as<TextFieldSprite>(found))) << text->text().toStdString() << " is covered";
                    }
                    EXPECT_TRUE(std::ranges::none_of(taken, [&](const QRectF& other) { return other.intersects(ink); }))
                        << text->text().toStdString();
                    taken.append(ink);
                };
                for (int row = 0; row < values.size(); ++row) {
                    // A row can hold several values parted by commas: "10,12" has one comma and so
                    // two items.
                    for (int index = 0; index < values[row].count(',') + 1; ++index) {
                        const TextFieldSprite* value = item(row, index).chartValue();
                        // Ends the whole test at the first value that is missing or hidden, since
                        // the lines after it use the pointer.
                        ASSERT_TRUE(value && value->isVisible());
                        EXPECT_GE(value->fontSize(), 9);
                        expectClear(value);
                    }
                    // A name in a callout goes before the item's own label. That label is checked
                    // only in charts of several series, and all texts of one chart share the same
                    // list of taken places.
                    if (const auto* callout = as<BaseSimpleCallout>(item(row).chartCallout()); callout && callout->textLabel())
                        expectClear(as<TextFieldSprite>(callout->textLabel()));
                    else if (const TextFieldSprite* label = item(row).chartLabel(); label && !view().isSingleSeriesChart())
                        expectClear(label);
                }
            }
        }
    }
}

using MissingArtwork = SingleSeriesStage;

TEST_F(MissingArtwork, EveryTypeStillPlaysAndItsLegendReadsTheValue)
{
    for (const QByteArray& word : QByteArray("realObjectPie realObjectOverlayPie realObjectPercentagePie realObjectSinglePie realSingleObject "
                                             "realObjectPercentage3DPie gaugeRadial gaugeLinear")
             .split(' ')) {
        SCOPED_TRACE(word.data());
        // The entry names artwork that can't be found, so the item must be left without a clip,
        // and playing must still come to its end.
        prepend(model.xmlMcAssets, "<chart id='" + word + "Chart'><asset assetSource='lost' assets='none' bgAssets='none'/></chart>");
        show(word + "Chart", { "33.9" });
        play();
        EXPECT_EQ(item(0).chartMovieClipItem(), nullptr);
        if (view().voData()->voProperties.isPercentageChart) {
            EXPECT_EQ(legendValue(), u"33.9%");
        }
    }
}
