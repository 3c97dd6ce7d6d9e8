/*
 * Passes the presentation's questions about charts on to the charts' own shared model. The engine
 * has no state itself, so its objects all see the same themes, pictures and address.
 */
#include "presentation/model/chart_engine.h"

#include "charts/model/chart_model.h"
#include "charts/utils/charts_util.h"

namespace rillex::presentation {

using charts::ChartModel;

Xml ChartEngine::theme(const QString& name) const
{
    return ChartModel::instance().arrChartThemes.value(name);
}

void ChartEngine::storeTheme(const QString& name, const Xml& theme)
{
    ChartModel::instance().arrChartThemes.insert(name, theme);
}

std::optional<ElementEngine::Picture> ChartEngine::picture(const QString& path) const
{
    // An unknown path gives a null image, which becomes nullopt, so callers never get an empty
    // picture.
    const QImage kept = ChartModel::instance().arrChartAllImage.value(path);
    return kept.isNull() ? std::nullopt : std::optional(Picture { kept });
}

void ChartEngine::storePicture(const QString& path, const QImage& picture)
{
    ChartModel::instance().storeChartImage(path, picture);
}

// Another document may have other pictures under the same names.
void ChartEngine::releasePictures()
{
    ChartModel::instance().arrChartAllImage.clear();
}

void ChartEngine::setAssetBase(const QString& address)
{
    // Replaces the address for all charts, not only for one document's.
    ChartModel::instance().STR_APP_URL = address;
}

bool ChartEngine::isUniqueStyle(const Xml& chartData) const
{
    return charts::ChartsUtil::isUniqueStyleChart(chartData, chartData.flag(u"hasCorporateAssets"_s));
}

} // namespace rillex::presentation
