/*
 * Picks, places and colours the clip that an item may take from the chart's artwork. The asset
 * settings must be stored before addMcChartItem(), which chooses a name for the row, looks it up
 * in the package and colours the parts that highlightElement() finds. Without data, package or
 * clip, mcChartItem stays null.
 */
#include "charts/model/chart_asset_manager.h"
#include "charts/model/chart_model.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

using namespace ChartConstants;

void BaseSeriesItem::assetPropertyies(const QString& name, const QString& colorApply, bool reverse)
{
    _assetName = name;
    _assetColorApply = colorApply;
    _reverseAnimation = reverse;
}

void BaseSeriesItem::assetInitAnimationPropertyies(bool animates, int startFrame, int endFrame)
{
    blnInitAnimation = animates;
    intInitAnimStartFrame = startFrame;
    intInitAnimEndFrame = endFrame;
}

void BaseSeriesItem::applyAsset(const QString& name)
{
    _assetName = name;
    // The base doDisplayUpdate() is empty, so a new name shows only where a type overrides it.
    doDisplayUpdate(Force::Yes);
}

void BaseSeriesItem::addMcChartItem()
{
    // An existing clip is kept, so a new name or row takes effect only after removeMcChartItem().
    if (!_voData || mcChartItem)
        return;
    _assetName = clipNameForRow();
    const Ref<ArtworkLibrary> package = ChartAssetManager::instance().assetStorage.value(_voData->voMcAssetsProperties.assetSource);
    mcChartItem = package ? package->createClip(_assetName) : nullptr;
    if (!mcChartItem)
        return;
    addChildAt(mcChartItem, 0);
    mcChartItem->setName(STR_CHART_GRAPHIC_UNIT);
    mcChartItem->goToAndStop(1);
    mcChartItem->setChildrenAcceptPointer(false);
    mcChartItem->setFilters(ChartModel::instance().chartFilter);
    for (DisplayObject* part : highlightElement())
        part->setColorTransform(ColorTransform::solid(_color));
}

// Some artwork has a shape for the first, the middle and the last row, and some a size for each number of rows.
QString BaseSeriesItem::clipNameForRow() const
{
    const VOMcAssetsProperties& assets = _voData->voMcAssetsProperties;
    const int rows = _voData->intSeriesLength;
    if (assets.triShape) {
        // With four rows, row 0 gets the first name, rows 1 and 2 the second, and row 3 the last;
        // a single row gets the second.
        const bool isMiddle = rows == 1 || (_indexSeries > 0 && _indexSeries < rows - 1);
        return assets.mcItems.value(isMiddle ? 1 : _indexSeries == 0 ? 0 : assets.mcItems.size() - 1);
    }
    if (assets.multiSizeAsset) {
        // With 12 rows allowed and 3 sizes, each size serves 4 rows; 5 rows give (5 + 3) / 4 = 2,
        // so the name ends in 2. Both max() calls keep a divisor from being 0.
        const int rowsOfEachSize = std::max(_voData->maxAllowedSeries / std::max(assets.multiAssetCount, 1), 1);
        return assets.mcItems.value(1) + QString::number((rows + rowsOfEachSize - 1) / rowsOfEachSize);
    }
    return _assetName;
}

void BaseSeriesItem::removeMcChartItem()
{
    dispose(mcChartItem);
}

QList<DisplayObject*> BaseSeriesItem::highlightElement() const
{
    if (!mcChartItem)
        return {};
    if (_assetColorApply == STR_ALL)
        return { mcChartItem };
    QList<DisplayObject*> parts;
    if (_assetColorApply != STR_COLOR_OBJ && _assetColorApply != STR_ITEM_BG)
        return parts;
    // Only direct children are searched, and a name need only contain the setting.
    for (const Ref<DisplayObject>& child : mcChartItem->children()) {
        if (child->name().contains(_assetColorApply))
            parts.append(child);
    }
    return parts;
}

} // namespace rillex::charts
