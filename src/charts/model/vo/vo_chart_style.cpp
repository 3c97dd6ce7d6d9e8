/*
 * Finds a chart's style and keeps its layout and areas in step with it. setStyle takes the style
 * from the exported assets or has it loaded; either way apply then reads the layout, hands over
 * the overrides, recomputes the areas and tells listeners. A new size, legend height or series
 * limit just recomputes, which waits until there is a size.
 */
#include "charts/model/vo/vo_chart_style.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/model/xml_constants.h"
#include "charts/model/xml_loader.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

void VOChartStyle::setMaxAllowedSeries(int count)
{
    if (count == _maxAllowedSeries)
        return;
    _maxAllowedSeries = count;
    recompute();
}

void VOChartStyle::updatedChartSize(int width, int height)
{
    // A size with a zero side is ignored, and the areas of the last usable size stay.
    if (width == 0 || height == 0 || QSize(width, height) == _size)
        return;
    _size = { width, height };
    _available = rectChartViewArea();
    recompute();
}

void VOChartStyle::setLegendHeight(int needed)
{
    if (needed == _legendHeight)
        return;
    _legendHeight = needed;
    recompute();
}

void VOChartStyle::setStyle(const QString& name)
{
    _styleName = name;
    // Here, and when the exported assets hold the style, the completion event is dispatched before
    // setStyle returns, so listeners must be added beforehand.
    if (name.isEmpty())
        return apply();

    ChartModel& model = ChartModel::instance();
    // A corporate style counts just if the chart has corporate assets and their menu lists the
    // name.
    const bool isCorporate = hasCorporateAssets && ChartsUtil::findEntry(model.xmlCorporateStyleThemesMenu, XMLConstants::attrId, name);
    backgroundRoot = isCorporate ? model.corporatePath() : model.chartResourcePath();
    _folder = u"/chartStyles/"_s + name;
    _styleXml = model.getExportAssets(u"chartResources"_s + _folder).toXml();
    if (_styleXml)
        return apply();

    const auto loader = make<XMLLoader>();
    loader->identityName = u"style"_s;
    loader->assetName = name;
    loader->rootPath = backgroundRoot;
    loader->addEventListener(XMLLoader::XML_LOAD_COMPLETE, { this, &VOChartStyle::styleFileLoaded });
    loader->loadAsset(backgroundRoot + _folder + u"/style.xml"_s);
}

Ref<VOChartStyle> VOChartStyle::clone() const
{
    const auto copy = make<VOChartStyle>();
    // Copies the settings part alone; the layout follows as a clone with its answers already
    // worked out.
    static_cast<ChartStyleSettings&>(*copy) = *this;
    copy->voLayout = voLayout.clone();
    copy->_layoutName = layoutName();
    return copy;
}

void VOChartStyle::styleFileLoaded(DataEvent& event)
{
    _styleXml = event.data.toXml();
    apply();
}

// The layout is read also without a size: a chart that gets its size later has it then.
void VOChartStyle::apply()
{
    // Must come before setLayout, which uses it to choose between the corporate and the general
    // list.
    voLayout.hasCorporateAssets = hasCorporateAssets;
    voLayout.setLayout(_layoutName);
    voLayout.overWriteShowGrid = overWriteShowGrid;
    voLayout.overWriteShowGridLine = overWriteShowGridLine;
    voLayout.overWriteShowGridValue = overWriteShowGridValue;
    voLayout.overWriteShowAxisLine = overWriteShowAxisLine;
    voLayout.overWriteShowAxisTitle = overWriteShowAxisTitle;
    voLayout.overWriteShowSource = overWriteShowSource;
    voLayout.overWriteInnerRadius = overWriteInnerRadius;
    // Without a design these return to their defaults, so nothing of an earlier style remains.
    if (!isDesigned()) {
        backgroundType.clear();
        highlightTxtAlign = ChartConstants::positionCenter;
        highlightBG = highlightPlaceholder = colorObject = backgroundPlaceholder = false;
        calloutScale = 0.75;
    }
    // Recomputed before the event, so that listeners find the new areas when a size is known.
    recompute();
    dispatch<TavroEvent>(ChartEventConstants::EVENT_STYLE_XML_LOAD_COMPLETE);
}

void VOChartStyle::recompute()
{
    // QSize is empty when either side is 0 or less, so negative sizes stop here as well.
    if (_size.isEmpty())
        return;
    if (isDesigned())
        readStyleFile();
    else
        computeDefaultAreas();
}

} // namespace rillex::charts
