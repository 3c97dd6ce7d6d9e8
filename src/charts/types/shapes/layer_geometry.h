#pragma once

#include <QPainterPath>

// Funnels and pyramids: a layer for each value, the first one lowest, each as high as its share. And circles that stand in each other.
namespace rillex::charts {

struct LayerPlace {
    QRectF box {};
    double inset = 0; // of its narrow edge, on each side
    double bend = 0;  // of a funnel: the depth at which its neck begins inside this layer; else 0
    bool operator==(const LayerPlace&) const = default;
};

QPainterPath funnelOutline(QSizeF size);
QList<LayerPlace> funnelLayers(const QList<double>& values, QSizeF size);
QPainterPath funnelLayerOutline(const LayerPlace& layer, int gap); // from the corner of its box; the gap makes room for a line

QPainterPath pyramidOutline(QSizeF size);
QList<LayerPlace> pyramidLayers(const QList<double>& values, QSizeF size);
QPainterPath pyramidLayerOutline(const LayerPlace& layer, int gap);

QList<LayerPlace> vennCircles(const QList<double>& values, double maximum, QSizeF size); // diameters go by the values

} // namespace rillex::charts
