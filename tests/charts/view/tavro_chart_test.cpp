#include "charts/chart_stage.h"

namespace rillex::charts {

using ChartObject = ChartStage;

TEST_F(ChartObject, FindsATypeAndAStyleForDataThatNamesNone)
{
    charts = xmlOf("<charts chartName='null'>" + rowsOf({ "10", "20", "30" }) + "</charts>");
    addChart().setDataProvider(charts);
    runUntil([this] { return chart->isReported(); });

    EXPECT_EQ(events, QStringList({ u"newThemeLoaded"_s, u"chartAddComplete"_s }));
    EXPECT_EQ(stored("chartName"), u"barSimpleRectangle");
    EXPECT_EQ(stored("style"), u"basicStyle");
    EXPECT_EQ(stored("theme"), u"mltHighlightWhitebgTurquoise");
    EXPECT_FALSE(charts.hasAttribute(u"layoutMap"_s));
    EXPECT_EQ(logged, QStringList());
    save("first");
    EXPECT_GT(play(), 0.5);
    EXPECT_TRUE(isAtRest());
}

} // namespace rillex::charts
