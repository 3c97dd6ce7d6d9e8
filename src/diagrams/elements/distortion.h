#pragma once

#include "runtime/display/sprite.h"
#include "runtime/time/timer.h"

namespace rillex::diagrams {

using Quad = std::array<QPointF, 4>; // from the top left corner on, clockwise

// Draws a bitmap into a quadrilateral, cell by cell of a grid with that many inner lines across and down.
struct DistortImage {
    QSizeF size; // of what is drawn, in the bitmap's units
    int hPrecision = 2;
    int vPrecision = 2;

    void setTransform(Graphics& graphics, const QImage& bitmap, double pixelsPerUnit, const Quad& corners) const;
};

// Shows a snapshot of an object in a quadrilateral. It takes a finer one when it finds itself shown larger.
class DistortObject : public Sprite {
public:
    DistortObject(DisplayObject* content, QSizeF leastSize); // the content leaves its parent

    void setTransform(const Quad& corners);

protected:
    void paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const override;

private:
    bool takeSnapshot(double pixelsPerUnit); // false when there is no room: the one before stays

    Ref<DisplayObject> _content;
    QSizeF _size;
    Quad _corners;
    QImage _texture;
    double _pixelsPerUnit = 0;
    mutable Timer _refinement;
};

// As many of the wanted pixels for each unit as a bitmap of that size can bear.
double bearableResolution(QSizeF size, double wanted);
// What an object shows from its origin to that size.
QImage snapshotOf(DisplayObject& object, QSizeF size, double pixelsPerUnit);

} // namespace rillex::diagrams
