#pragma once

#include "charts/view/series/base_series.h"

#include <QPainterPath>

namespace rillex::charts {

// A column or a bar in perspective. The rows fan out from the middle: the further out, the more of its side a box shows.
struct Box3D {
    QPainterPath body;
    QPainterPath endFace {};
    QPainterPath sideFace {}; // the middle row has none

    static Box3D of(const QRectF& shape, Qt::Orientation axis, const Texture3D& view, int largestDepth);
    void draw(Graphics& graphics, quint32 color) const;
};

} // namespace rillex::charts
