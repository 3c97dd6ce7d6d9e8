#pragma once

#include "runtime/display/clip.h"

namespace rillex::charts {

class VOChartData;

struct ShapeLook {
    quint32 color = 0;
    int lineWidth = 0; // with one it is only an outline
    double alpha = 1;
};

void paintShape(Graphics& graphics, const QPainterPath& outline, const ShapeLook& look);
void showShape(Sprite& layer, const QPainterPath& outline, const ShapeLook& look = {}); // in place of all that the layer shows

// A clip of the chart's artwork, stopped on its first frame; null where the package or the clip is missing.
Ref<Clip> chartClipNamed(const VOChartData* data, const QString& name);

double scaleForWidth(const DisplayObject& artwork, double width); // 0 where there is no room
void placeArtwork(DisplayObject& artwork, QPointF origin, double scale);

} // namespace rillex::charts
