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
    begin(); // anew, from the middle
    playToEnd();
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
        if (!value || !value->isVisible() || value->width() <= 0)
            continue;
        const DisplayObject* found = headless->objectAt(onStage(value->textField()).center());
        EXPECT_TRUE(found && found->isWithin(value)) << "row " << each->indexSeries();
    }
}

INSTANTIATE_TEST_SUITE_P(All, SingleSeriesType, testing::ValuesIn(allTypes()), testing::PrintToStringParamName());

using ThinShapes = SingleSeriesStage;

TEST_F(ThinShapes, NothingCoversTheirValues)
{
    for (const QByteArray& word : QByteArray("pie halfPie doughnut gauge funnel pyramid").split(' ')) {
        SCOPED_TRACE(word.data());
        show(word + "Chart", { "520", "31", "22", "14", "300", "9", "160" });
        container().setIsEditable(true);
        save(QString::fromUtf8("thin-" + word));
        for (int row = 0; row < 7; ++row) {
            const TextFieldSprite* value = item(row).chartValue();
            const QRectF digits = onStage(value->textField()).adjusted(3, 5, -3, -5);
            for (const QPointF corner : { digits.topLeft(), digits.topRight(), digits.bottomLeft(), digits.bottomRight() }) {
                const DisplayObject* found = headless->objectAt(corner);
                EXPECT_TRUE(found && found->isWithin(&item(row))) << "row " << row;
            }
            for (int other = 0; other < row; ++other)
                EXPECT_FALSE(digits.intersects(onStage(item(other).chartValue()->textField()))) << "rows " << other << " and " << row;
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
        prepend(model.xmlMcAssets, "<chart id='" + word + "Chart'><asset assetSource='lost' assets='none' bgAssets='none'/></chart>");
        show(word + "Chart", { "33.9" });
        play();
        EXPECT_EQ(item(0).chartMovieClipItem(), nullptr);
        if (view().voData()->voProperties.isPercentageChart) {
            EXPECT_EQ(legendValue(), u"33.9%");
        }
    }
}
