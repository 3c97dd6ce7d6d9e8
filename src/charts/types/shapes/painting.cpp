/*
 * Strokes or fills outlines on a layer's graphics, and fetches, scales and places clips of the
 * chart's artwork. showShape wraps paintShape in the layer's redraw, while paintShape on its own
 * works on whatever graphics it is handed.
 */
#include "charts/types/shapes/painting.h"

#include "charts/model/chart_asset_manager.h"
#include "charts/model/vo/vo_chart_data.h"

namespace rillex::charts {

void paintShape(Graphics& graphics, const QPainterPath& outline, const ShapeLook& look)
{
    if (outline.isEmpty())
        return;
    if (look.lineWidth > 0)
        graphics.setLine(look.lineWidth, look.color);
    // With a line the fill is drawn at alpha 0, so only the stroke shows and look.alpha plays no
    // part.
    graphics.beginFill(look.color, look.lineWidth > 0 ? 0 : look.alpha);
    graphics.addPath(outline);
    graphics.endFill();
    graphics.setNoLine();
}

void showShape(Sprite& layer, const QPainterPath& outline, const ShapeLook& look)
{
    layer.graphics().redraw([&](Graphics& graphics) { paintShape(graphics, outline, look); });
}

Ref<Clip> chartClipNamed(const VOChartData* data, const QString& name)
{
    if (!data || !data->assetsValied)
        return nullptr;
    const Ref<ArtworkLibrary> package = ChartAssetManager::instance().assetStorage.value(data->voMcAssetsProperties.assetSource);
    const Ref<Clip> clip = package ? package->createClip(name) : nullptr;
    if (clip)
        clip->goToAndStop(1);
    return clip;
}

double scaleForWidth(const DisplayObject& artwork, double width)
{
    const double own = artwork.bounds().width();
    // Artwork 50 wide gets a scale of 2 for a width of 100. A negative width counts as 0, and
    // artwork without any width gives 0 instead of a division by zero.
    return own > 0 ? std::max(width, 0.0) / own : 0;
}

void placeArtwork(DisplayObject& artwork, QPointF origin, double scale)
{
    artwork.move(origin.x(), origin.y());
    artwork.setScale(scale);
}

} // namespace rillex::charts
