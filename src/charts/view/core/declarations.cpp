/*
 * Builds the class path of a chart type from its type word and pack, and makes the chart that a
 * path names.
 */
#include "charts/view/core/declarations.h"

#include "charts/view/core/base_chart.h"

namespace rillex::charts {

namespace {

const QString typesPrefix = u"com.tavro.charts.view.coreChart.chartTypes."_s;

} // namespace

QString ChartDeclarations::pathOf(const QString& typeWord, const QString& pack)
{
    const QString package = pack.isEmpty() ? typesPrefix : typesPrefix + pack + u'.';
    // "pie" in "animationAPack" ends in animationAPack.pieDC.PieChartTavro.
    return package + typeWord + u"DC."_s + typeWord.left(1).toUpper() + typeWord.mid(1) + u"ChartTavro"_s;
}

Ref<BaseChart> ChartDeclarations::create(const QString& path)
{
    // The last two sections, as in pieDC.PieChartTavro, are the path without its pack.
    const QString plain = typesPrefix + path.section(u'.', -2);
    const bool lacksPack = path.startsWith(typesPrefix) && !isClassRegistered(path) && isClassRegistered(plain);
    return makeDeclared<BaseChart>(lacksPack ? plain : path);
}

} // namespace rillex::charts
