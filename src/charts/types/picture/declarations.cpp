/*
 * Declares three chart types under their names; the two bar types share one item template and
 * differ in its axis.
 */
#include "charts/view/core/declarations.h"

#include "charts/types/picture/currency_chart.h"
#include "charts/types/picture/fxg_bar_chart.h"

namespace rillex::charts {

void declarePictureCharts()
{
    using ChartDeclarations::declare;
    declare<BarFXGVerticalChartTavro>(u"barFXGVertical"_s);
    declare<BarFXGHorizontalChartTavro>(u"barFXGHorizontal"_s);
    declare<CurrencyPercentageChartTavro>(u"currencyPercentage"_s);
}

} // namespace rillex::charts
