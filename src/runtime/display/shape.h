#pragma once

#include "runtime/display/display_object.h"
#include "runtime/display/graphics.h"

namespace rillex {

// A plain drawing surface, without children and without input of its own: the pointer over it counts for its parent.
class Shape : public DisplayObject {
public:
    Graphics& graphics() { return _graphics; }
    const Graphics& graphics() const { return _graphics; }
    bool coversItself(QPointF point) const override;

protected:
    QRectF ownBounds() const override;
    void paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const override;
    QPainterPath ownOutline() const override;

private:
    Graphics _graphics { this };
};

} // namespace rillex
