/*
 * Shows one chart view without the rest of a chart, so that tests can measure its parts in round
 * numbers. show() turns a Scene into chart data through dataOf(), lets the test adjust the data,
 * and then builds the view. play() and advanceTo() run its animation, and endings collects the
 * completion times. The members data and chart belong to the latest scene.
 */
#pragma once

#include "charts/model/chart_event_constants.h"
#include "charts/model/model_fixture.h"
#include "charts/types/bar/bar_vertical_chart.h"
#include "charts/view/core/declarations.h"
#include "runtime/time/clock.h"

#include <QDebug>

// Lets GoogleTest print Qt geometry when a check fails. It stands in the global namespace, where
// argument-dependent lookup finds it for these types.
template <typename T>
    requires(std::same_as<T, QPointF> || std::same_as<T, QRectF> || std::same_as<T, QSizeF> || std::same_as<T, QLineF>)
std::ostream& operator<<(std::ostream& out, const T& value)
{
    return out << QDebug::toString(value).toStdString();
}

namespace rillex::charts {

// Designated initialisers must follow the order of these members. The default size leaves a plot
// of 200 above which 10 stay free.
struct Scene {
    QList<QByteArray> rows { "10", "20", "30", "40" };
    QByteArray layout = "<items gap='1'/>"; // the children of its entry
    QByteArray animation {};                // and of its definition
    QByteArray attributes {};
    QByteArray chartName = "barSimpleRectangle";
    QSize size { 400, 210 };
};

// One chart view at the stage's corner, with a layout and an animation of the test's own. It keeps no room for axis titles.
class ChartScene : public ModelFixture {
protected:
    ChartScene() { declareCharts(); }

    Ref<VOChartData> dataOf(const Scene& scene)
    {
        // A new name per scene keeps a layout from being mistaken for that of an earlier scene in
        // the same test.
        const QByteArray name = "scene" + QByteArray::number(++_scenes);
        prepend(model.xmlLayoutList, "<layout name='" + name + "'>" + scene.layout + "</layout>");
        data = read("chartName='" + scene.chartName + "' " + scene.attributes, rowsOf(scene.rows), readResourceXml(u"componentThemes/Sandy.xml"_s));
        const auto style = make<VOChartStyle>();
        style->setLayoutName(QString::fromLatin1(name));
        style->setOverWriteShowValue(true);
        style->setHasLegendsProperty(true);
        style->updatedChartSize(scene.size.width(), scene.size.height());
        style->setStyle({});
        data->storeStylesData(style);
        data->voProperties.hasAxis = scene.layout.contains("axisTitle");
        data->animationData = xmlOf("<definition>" + scene.animation + "</definition>");
        return data;
    }

    template <typename View = BarVerticalChartTavro>
    View* show(const Scene& scene = {}, const std::function<void(VOChartData&)>& adjust = [](VOChartData&) {})
    {
        // Adjusting comes after the style is stored and before the view sees the data, so a test
        // can override what the layout has set.
        adjust(*dataOf(scene));
        if (chart)
            chart->removeFromParent();
        View* view = headless->addChild(make<View>());
        chart = view;
        view->addEventListener(
            ChartEventConstants::EVENT_CHART_ANIMATION_COMPLETE, [this](Event&) { endings.append((Clock::now() - _playedAt) / 1000); });
        view->initiator();
        view->updateDisplay(data);
        view->setSize(scene.size.width(), scene.size.height());
        return view;
    }

    void play()
    {
        endings.clear();
        // Taken before the animation starts, so that one which ends at once is still timed from
        // this play.
        _playedAt = Clock::now();
        chart->playAnimation();
    }
    // Counts from play(), not from the last call: advanceTo(1) and then advanceTo(3) move the
    // clock by 1000 and 2000.
    void advanceTo(double seconds) { headless.advance(_playedAt + seconds * 1000 - Clock::now()); }

    template <typename Item = BaseSeriesItem>
    Item& item(int row, int index = 0) const
    {
        return dynamic_cast<Item&>(*chart->arrItems.at(row)->arrItems.at(index));
    }
    QRectF shape(int row, int index = 0) const { return item(row, index).chartGraphics()->boundsIn(chart); }
    // Only the origin is mapped; width and height are the view's own, so this fits views that are
    // not scaled within the chart.
    QRectF boxOf(const DisplayObject* view) const { return { view->mapTo(chart, {}), QSizeF(view->width(), view->height()) }; }

    Ref<VOChartData> data;
    Ref<BaseChart> chart;
    QList<double> endings; // in seconds from play()

private:
    int _scenes = 0;
    double _playedAt = 0;
};

} // namespace rillex::charts
