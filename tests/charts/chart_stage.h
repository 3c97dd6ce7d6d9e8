#pragma once

#include "charts/model/chart_event_constants.h"
#include "charts/model/model_fixture.h"
#include "charts/view/core/declarations.h"
#include "charts/view/core/tavro_chart.h"
#include "runtime/time/frames.h"

namespace rillex::charts {

// A chart on a stage, drawn from its XML as a host would have it, on the engine's resources.
//
//     draw("chartName='barSimpleRectangle'", rowsOf({ "10", "20" }));
//     play();
//     EXPECT_EQ(item(1).chartValue()->text(), u"20");
//     save("columns"); // to look at, where CHART_PICTURES names a folder
class ChartStage : public ModelFixture {
protected:
    ~ChartStage() override
    {
        if (chart)
            chart->removeAllItems();
    }

    // A chart that has no data yet. It replaces the former one.
    TavroChart& addChart(QSizeF size = { 1024, 768 })
    {
        using namespace ChartEventConstants;
        if (chart) {
            chart->removeAllItems();
            chart->removeFromParent();
        }
        chart = headless->addChild(make<TavroChart>());
        chart->setSize(size.width(), size.height());
        for (const QString& type :
            { EVENT_NEW_THEME_LOADED, EVENT_CHART_ADD_COMPLETE, EVENT_ANIMATION_ONE_AT_TIME_COMPLETE, EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE,
                EVENT_CHART_ALL_ANIMATION_COMPLETE, EVENT_BACKWARD_ANIMATION_COMPLETE, EVENT_CHART_ANIMATION_STOP })
            chart->addEventListener(type, [this](Event& event) { events += event.type(); });
        chart->initiator();
        chart->setBoolAnimation(animated);
        chart->applyDocTheme(u"mltHighlightWhitebgTurquoise"_s, u"whiteTurquoise"_s, xmlOf("<textProperties/>"));
        events.clear();
        return *chart;
    }

    // Until it has reported; "events" is empty afterwards.
    void draw(const QByteArray& attributes, const QByteArray& rows, QSizeF size = { 1024, 768 })
    {
        charts = xmlOf("<charts " + attributes + ">" + rows + "</charts>");
        addChart(size).setDataProvider(charts);
        awaitDrawn();
    }
    void awaitDrawn()
    {
        runUntil([this] { return events.contains(ChartEventConstants::EVENT_CHART_ADD_COMPLETE); });
        HeadlessStage::settle(); // icons and pictures
        headless.advance(0);
        events.clear();
    }

    // Each runs until it has ended, and answers the seconds that it took.
    double play()
    {
        chart->playAnimation();
        return finish();
    }
    double next()
    {
        chart->gotoAnimateNext();
        return finish();
    }
    double previous()
    {
        chart->gotoAnimatePrevious();
        return finish();
    }
    double finish()
    {
        return runUntil([this] { return !chart->isAnimationPlaying(); });
    }
    double runUntil(const std::function<bool()>& isOver)
    {
        int milliseconds = 0;
        for (; HeadlessStage::settle() && !isOver() && milliseconds < 30000; milliseconds += 10)
            headless.advance(10);
        EXPECT_TRUE(isOver()) << "waited in vain; the log has: " << logged.join(u"; "_s).toStdString();
        return milliseconds / 1000.0;
    }

    BaseChartContainer& container() const { return *chart->chartContainer(); }
    BaseChart& view() const { return *container().chart(); }
    BaseSeries& series(int row = 0) const { return *view().arrItems.at(row); }
    BaseSeriesItem& item(int row, int index = 0) const
    {
        return view().isSingleSeriesChart() ? *series().arrItems.at(row) : *series(row).arrItems.at(index);
    }
    QRectF onStage(const DisplayObject* object) { return object->boundsIn(&headless.stage()); }
    bool isAtRest()
    {
        headless.advance(100);
        return !Frames::isRequested();
    }
    void save(const QString& name)
    {
        if (const QString folder = qEnvironmentVariable("CHART_PICTURES"); !folder.isEmpty())
            headless.picture().save(u"%1/%2.png"_s.arg(folder, name));
    }
    void save(const char* name) { save(QString::fromLatin1(name)); }

    bool animated = true; // for the charts to come
    Ref<TavroChart> chart;
    QStringList events; // the reports of the chart
};

} // namespace rillex::charts
