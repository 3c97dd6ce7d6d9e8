/*
 * Draws whole charts and takes them through entrance, highlight and resize, mostly once for each
 * type that the model lists, and judges them by their pictures at rest instead of by exact
 * geometry. forEach() gives the name attribute of a type to a check, which has to draw the chart
 * itself and may append more attributes. One test names its few types directly, because it is
 * about texts that run short of room.
 */
#include "charts/chart_stage.h"
#include "charts/highlight/highlight_controller.h"
#include "charts/types/icon/icon_field_chart.h"

namespace rillex::charts {

// What holds for all types of the catalogue. They are small here, since many pictures are compared.
class EveryType : public ChartStage {
protected:
    static constexpr QSizeF size { 480, 360 };

    void forEach(const std::function<void(const QByteArray& name)>& check)
    {
        for (const Xml& type : XmlList(model.xmlChartTypes)) {
            const QByteArray id = type.attribute(u"id"_s).toUtf8();
            SCOPED_TRACE(id.data());
            check("chartName='" + id + "'");
            // Takes the messages out while it compares them, so a message counts against the type
            // that caused it and not against the next one too.
            EXPECT_EQ(std::exchange(logged, {}), QStringList());
        }
    }

    // Waits at most 40 x 100 ms for the last movements and then takes the picture in any case,
    // without a failure. The deep copy keeps it unchanged while the tests draw on.
    QImage restingPicture()
    {
        for (int step = 0; step < 40 && !isAtRest(); ++step) // what nobody waits for, such as a grid
            headless.advance(100);
        return headless.picture().copy();
    }

    // Faint edges may fall on another pixel.
    static int strongDifferences(const QImage& one, const QImage& other)
    {
        // Counts the pixels whose grey values differ by more than 70 of 255. Both pictures must be
        // at least as large as the fixture's size, which sets the range of the loops.
        int count = 0;
        for (int y = 0; y < size.height(); ++y) {
            for (int x = 0; x < size.width(); ++x)
                count += std::abs(qGray(one.pixel(x, y)) - qGray(other.pixel(x, y))) > 70;
        }
        return count;
    }
};

TEST_F(EveryType, SurvivesOneRowZerosAndAnimationOff)
{
    forEach([this](const QByteArray& name) {
        for (const auto& [rows, animates] :
            { std::pair(rowsOf({ "40" }), true), { rowsOf({ "0", "0", "0" }), true }, { rowsOf({ "40", "25" }), false } }) {
            // Has to be set before draw(), so that the chart is built with it.
            animated = animates;
            draw(name, rows, size);
            const double seconds = play();
            EXPECT_TRUE(animates || seconds < 2) << seconds; // apples fill at their clip's speed
            EXPECT_TRUE(isAtRest()) << "it has told its end after " << seconds;
            const QRectF bounds = onStage(chart);
            // One sum is enough for four numbers, since a NaN or an infinity in any of them makes
            // the result not finite.
            EXPECT_TRUE(std::isfinite(bounds.x() + bounds.y() + bounds.width() + bounds.height()));
        }
    });
}

TEST_F(EveryType, TextsThatCantTurnGetSmallerBeforeTheyAreCut)
{
    const QByteArrayList months = QByteArray("569.2 480.5 612.3 390.1 288.4 251.9 203.7 215.6 333.3 421.8 502.4 588.8").split(' ');
    // The inner quotes are meant: each text closes chartName and opens layoutMap, whose closing
    // quote is added by the draw() below.
    for (const QByteArray type : { "columnWaterfall' layoutMap='waterfallAbove", "columnIconPercentage' layoutMap='iconShareColumns" }) {
        draw("chartName='" + type + "' style='basicStyle' suffix=' kWh'", rowsOf(months), { 578, 264 });
        // Each label may reach 2 pixels beyond its text, so neighbours pass with up to 4 pixels of
        // overlap.
        for (int row = 1; row < 12; ++row)
            EXPECT_LE(onStage(item(row - 1).chartValue()->textField()).right() - 2, onStage(item(row).chartValue()->textField()).left() + 2)
                << type.data() << row;
    }
    draw("chartName='iconField' layoutMap='iconField' style='basicStyle'",
        "<chart name='Not satisfied with our opening hours' value='38'/><chart name='Satisfied' value='62'/>", { 420, 264 });
    const TextFieldSprite& name = *as<IconFieldItem>(&item(0))->txtLabel();
    EXPECT_LE(name.textWidth(), name.width());
}

TEST_F(EveryType, StepsThroughAHighlightAndLeavesNothingBehind)
{
    forEach([this](const QByteArray& name) {
        draw(name + " highlighType=''",
            "<chart name='a' value='50'/><chart name='b' value='30' highlight='true' caption='Look'/><chart name='c' value='20'/>", size);
        // A type that takes a single row has no second one to highlight, and its check ends here.
        if (chart->voChartData()->maxAllowedSeries < 2)
            return;
        play();
        const QImage plain = restingPicture();
        next();
        DisplayObject* callout = as<HighlightController>(view().highlightController())->highlightModel()->callout();
        ASSERT_TRUE(callout);
        EXPECT_TRUE(QRectF({}, size).adjusted(-10, -10, 10, 10).contains(onStage(callout)));
        // The section between the first two quotes is the type's id, which serves as the picture's
        // name.
        save(QString::fromUtf8(name).section(u'\'', 1, 1));
        // Without the callout a difference can come only from the rows themselves, so this proves
        // that the highlighted row is changed and not just pointed at.
        callout->setVisible(false);
        EXPECT_FALSE(restingPicture() == plain) << "the row is emphasised";
        next();
        EXPECT_TRUE(chart->isAnimationCompleted());
        // Compared pixel by pixel, because the second step has to undo the whole highlight.
        EXPECT_TRUE(restingPicture() == plain);
    });
}

TEST_F(EveryType, EndsAnEntranceThatAResizeCutsShortInTheNewLayout)
{
    forEach([this](const QByteArray& name) {
        const QByteArray rows = rowsOf({ "50", "30", "20" });
        draw(name, rows, size);
        play();
        const QImage undisturbed = restingPicture();

        // Starts 1.2 times as large, at 576 x 432, and is brought to the normal size half a second
        // into the entrance. The end must look like the chart that had this size from the
        // beginning.
        draw(name, rows, size * 1.2);
        chart->playAnimation();
        headless.advance(500);
        chart->setSize(size.width(), size.height());
        finish();
        EXPECT_EQ(strongDifferences(restingPicture(), undisturbed), 0);
    });
}

} // namespace rillex::charts
