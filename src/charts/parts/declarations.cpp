/*
 * Registers four classes, each under a path constant: the measurement desk as the grid, the legend
 * series as the legend, and the base line and trend line controllers as highlights.
 */
#include "charts/view/core/declarations.h"

#include "charts/parts/base_line_controller.h"
#include "charts/parts/legend_series.h"
#include "charts/parts/measurement_desk.h"
#include "charts/parts/trend_line_controller.h"

namespace rillex::charts {

void declareChartParts()
{
    registerClass<MeasurementDesk>(ChartDeclarations::gridPath);
    registerClass<LegendSeries>(ChartDeclarations::legendPath);
    registerClass<BaseLineController>(HighlightDeclarations::baseLinePath);
    registerClass<TrendLineController>(HighlightDeclarations::trendLinePath);
}

} // namespace rillex::charts
