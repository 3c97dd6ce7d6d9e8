#include "charts/chart_stage.h"
#include "charts/highlight/highlight_controller.h"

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
            EXPECT_EQ(std::exchange(logged, {}), QStringList());
        }
    }

    QImage restingPicture()
    {
        for (int step = 0; step < 40 && !isAtRest(); ++step) // what nobody waits for, such as a grid
            headless.advance(100);
        return headless.picture().copy();
    }

    // Faint edges may fall on another pixel.
    static int strongDifferences(const QImage& one, const QImage& other)
    {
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
            animated = animates;
            draw(name, rows, size);
            const double seconds = play();
            EXPECT_TRUE(animates || seconds < 2) << seconds; // apples fill at their clip's speed
            EXPECT_TRUE(isAtRest()) << "it has told its end after " << seconds;
            const QRectF bounds = onStage(chart);
            EXPECT_TRUE(std::isfinite(bounds.x() + bounds.y() + bounds.width() + bounds.height()));
        }
    });
}

TEST_F(EveryType, StepsThroughAHighlightAndLeavesNothingBehind)
{
    forEach([this](const QByteArray& name) {
        draw(name + " highlighType=''",
            "<chart name='a' value='50'/><chart name='b' value='30' highlight='true' caption='Look'/><chart name='c' value='20'/>", size);
        if (chart->voChartData()->maxAllowedSeries < 2)
            return;
        play();
        const QImage plain = restingPicture();
        next();
        DisplayObject* callout = as<HighlightController>(view().highlightController())->highlightModel()->callout();
        ASSERT_TRUE(callout);
        EXPECT_TRUE(QRectF({}, size).adjusted(-10, -10, 10, 10).contains(onStage(callout)));
        save(QString::fromUtf8(name).section(u'\'', 1, 1));
        callout->setVisible(false);
        EXPECT_FALSE(restingPicture() == plain) << "the row is emphasised";
        next();
        EXPECT_TRUE(chart->isAnimationCompleted());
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

        draw(name, rows, size * 1.2);
        chart->playAnimation();
        headless.advance(500);
        chart->setSize(size.width(), size.height());
        finish();
        EXPECT_EQ(strongDifferences(restingPicture(), undisturbed), 0);
    });
}

} // namespace rillex::charts
