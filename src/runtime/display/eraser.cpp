#include "runtime/display/eraser.h"

namespace rillex {

Eraser::Eraser(const QList<QPolygonF>& areas)
{
    constexpr double reach = 16384; // beyond anything that is erased in
    _rest.addRect(-reach, -reach, 2 * reach, 2 * reach);
    for (const QPolygonF& area : areas) {
        QPainterPath hole;
        hole.addPolygon(area);
        hole.closeSubpath();
        _rest -= hole;
    }
}

} // namespace rillex
