#pragma once

#include "runtime/display/display_object.h"

namespace rillex {

// A mask that lets everything through but its areas: what lies behind the masked object shows there. It adds nothing to
// the bounds of its parent.
//
//     connector->setMask(connector->addChild(make<Eraser>(QList { QPolygonF(node) })));
class Eraser : public DisplayObject {
public:
    explicit Eraser(const QList<QPolygonF>& areas); // they may overlap

    bool coversItself(QPointF point) const override { return _rest.contains(point); }

protected:
    QPainterPath ownOutline() const override { return _rest; }

private:
    QPainterPath _rest;
};

} // namespace rillex
