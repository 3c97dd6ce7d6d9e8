#pragma once

#include "runtime/asset/class_registry.h"

// Catalogues and chart data name types, highlight modes and analytic lines by class paths. Each family declares its own in a source
// of its own, in a function that charts/all_declarations.cpp calls:
//
//     void declareBarCharts() { ChartDeclarations::declare<BarVerticalChartTavro>(u"barVertical"_s); }
namespace rillex::charts {

void declareCharts(); // all of them, once; each chart object calls it

// Null, with a line in the log, when the path leads to no T.
template <typename T>
Ref<T> makeDeclared(const QString& path)
{
    return as<T>(makeByName(path));
}

class BaseChart;

namespace ChartDeclarations {

QString pathOf(const QString& typeWord, const QString& pack = {}); // of "pie", "animationAPack"
template <std::derived_from<BaseChart> T>
void declare(const QString& typeWord, const QString& pack = {})
{
    registerClass<T>(pathOf(typeWord, pack));
}
Ref<BaseChart> create(const QString& path); // a pack that the type lacks gives the plain type

inline const QString gridPath = u"com.tavro.charts.view.MeasurementDesk"_s;
inline const QString legendPath = u"com.tavro.charts.view.LegendSeries"_s;

} // namespace ChartDeclarations

namespace HighlightDeclarations {

inline QString pathOf(const QString& mode)
{
    return u"com.tavro.charts.view.highlight.highlightType."_s + mode;
} // of "SimpleHighlight"

inline const QString controllerPath = u"com.tavro.charts.view.highlight.HighlightController"_s;
inline const QString baseLinePath = u"com.tavro.charts.view.analyticalLine.baseLine.BaseLineController"_s;
inline const QString trendLinePath = u"com.tavro.charts.view.analyticalLine.trendLine.TrendLineController"_s;

} // namespace HighlightDeclarations

} // namespace rillex::charts
