/*
 * Works out where the layers of funnels and pyramids and the circles of a Venn chart lie, without
 * keeping any state. The layer functions turn values into boxes, stacked from the bottom up with
 * the first value lowest. The layer outlines then draw a polygon within such a box, counted from
 * its corner, using the inset and bend stored with it.
 */
#include "charts/types/shapes/layer_geometry.h"

#include "runtime/object/numbers.h"

#include <numeric>

namespace rillex::charts {

using std::trunc;

namespace {

constexpr double neckWidthShare = 0.18;
constexpr double neckTopShare = 8.0 / 9;

QPainterPath polygon(const QList<QPointF>& corners)
{
    QPainterPath path;
    path.addPolygon(corners);
    path.closeSubpath();
    return path;
}

QList<double> heightsOf(QList<double> values, double height)
{
    const double total = std::accumulate(values.cbegin(), values.cend(), 0.0);
    // Each height is rounded by itself, so they may not add up: three equal values in 100 give 33
    // each and leave one pixel free at the top. A total of 0 gives heights of 0, and so does a
    // negative value beside a positive total.
    for (double& value : values)
        value = total > 0 ? std::max(0.0, roundHalfUp(value * height / total)) : 0;
    return values;
}

} // namespace

QPainterPath funnelOutline(QSizeF size)
{
    const double w = size.width(), h = size.height();
    // A size of 200 by 180 puts the neck between 82 and 118, from 160 down.
    const double left = w * (1 - neckWidthShare) / 2, right = w - left, neck = h * neckTopShare;
    return polygon({ { left, h }, { right, h }, { right, neck }, { w, 0 }, { 0, 0 }, { left, neck } });
}

// Above the neck the layers follow a cone that would end a twelfth as wide.
QList<LayerPlace> funnelLayers(const QList<double>& values, QSizeF size)
{
    const double w = size.width(), neckWidth = neckWidthShare * w, neckTop = size.height() - size.height() / 9;
    QList<LayerPlace> layers;
    double y = size.height(), widthBelow = w / 10;
    for (const double height : heightsOf(values, size.height())) {
        y -= height;
        const bool isInNeck = neckTop < y, bends = y < neckTop && neckTop < y + height;
        // For 240 by 180 and two equal values, the lower layer starts at 90 and crosses the neck's
        // top at 160: x is 110 * 90 / 180 = 55, the width 130, the inset (130 - 43.2) / 2 = 43.4
        // and the bend 70. The upper layer is 240 wide and narrows to those 130.
        const double x = isInNeck ? (w - neckWidth) / 2 : (w / 2 - w / 24) * y / size.height();
        const double width = isInNeck ? neckWidth : w - 2 * x;
        // A layer wholly above the neck ends as wide as the one below it begins, so their sides
        // meet.
        const double lowerWidth = isInNeck || bends ? neckWidth : widthBelow;
        layers.append({ { trunc(x), y, width, height }, (width - lowerWidth) / 2, bends ? neckTop - y : 0 });
        widthBelow = width;
    }
    return layers;
}

QPainterPath funnelLayerOutline(const LayerPlace& layer, int gap)
{
    const double g = gap, w = layer.box.width(), bottom = layer.box.height() - 2 * g;
    const double left = layer.inset + 2 * g, right = trunc(w - layer.inset - g);
    // A bend of 0 means straight sides from top to bottom. Otherwise each side needs one more
    // corner, where the slope turns into the upright neck.
    if (layer.bend == 0)
        return polygon({ { g, g }, { w - 2 * g, g }, { right, bottom }, { left, bottom }, { 2 * g, 2 } });
    return polygon({ { g, 0 }, { w - 2 * g, 0 }, { right, layer.bend }, { right, bottom }, { left, bottom }, { left, layer.bend }, { 2 * g, g } });
}

QPainterPath pyramidOutline(QSizeF size)
{
    return polygon({ { size.width() / 2, 0 }, { size.width(), size.height() }, { 0, size.height() } });
}

QList<LayerPlace> pyramidLayers(const QList<double>& values, QSizeF size)
{
    QList<LayerPlace> layers;
    double x = 0, y = size.height();
    for (const double height : heightsOf(values, size.height())) {
        // The insets share half the width less 1, so the tip stays about 2 pixels wide. In 202 by
        // 100, two layers of 50 take 50 each per side: widths of 202 and 102, and 2 at the top.
        const double inset = roundHalfUp(height * (size.width() / 2 - 1) / size.height());
        y = roundHalfUp(y - height);
        // Rounded insets may add up to more than half the width, so the width is kept from going
        // below 0.
        layers.append({ { x, y, std::max(0.0, size.width() - 2 * x), height }, inset });
        x += inset;
    }
    return layers;
}

QPainterPath pyramidLayerOutline(const LayerPlace& layer, int gap)
{
    const double g = gap, w = layer.box.width(), bottom = layer.box.height() - g;
    // With a gap of 2, the lower corners move in by 3, the upper ones by 1 beyond the inset, and
    // the top edge lies 4 down.
    return polygon({ { 1.5 * g, bottom }, { w - 1.5 * g, bottom }, { trunc(w - layer.inset - g / 2), 2 * g }, { layer.inset + g / 2, 2 * g } });
}

QList<LayerPlace> vennCircles(const QList<double>& values, double maximum, QSizeF size)
{
    QList<LayerPlace> circles;
    for (const double value : values) {
        // The diameter, not the area, follows the value, and halving before the cut makes it even.
        // In 300 by 200 with a maximum of 100, a value of 55 gives 110, at 95 and 90. A value of 0
        // or less still adds an empty circle, so the indexes match the values.
        const double diameter = maximum > 0 && value > 0 ? 2 * trunc(value * std::min(size.width(), size.height()) / maximum / 2) : 0;
        circles.append({ .box = { trunc((size.width() - diameter) / 2), trunc(size.height() - diameter), diameter, diameter } });
    }
    return circles;
}

} // namespace rillex::charts
