/*
 * Small stateless steps for masks, outlines and shares; outlineOf() is the only recursive one and
 * walks down whole display trees.
 */
#include "charts/types/picture/drawing.h"

#include "charts/parts/fxg_shape.h"

namespace rillex::charts {

void fillRectangle(Sprite& mask, const QRectF& area)
{
    mask.graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(0, 0);
        graphics.drawRect(area.x(), area.y(), area.width(), area.height());
        graphics.endFill();
    });
}

QPainterPath outlineOf(const QList<DisplayObject*>& parts, const DisplayObject& space)
{
    QPainterPath outline;
    for (const DisplayObject* part : parts) {
        const auto* sprite = as<Sprite>(part);
        if (!sprite)
            continue;
        // From the part's own coordinates to the world and on into those of the space, so that
        // outlines under different parents can be united.
        if (const auto drawing = sprite->graphics().drawing())
            outline |= (part->worldMatrix() * space.worldMatrix().inverted()).map(drawing->outline());
        // The children count even where the sprite itself has drawn nothing.
        outline |= outlineOf({ sprite->children().cbegin(), sprite->children().cend() }, space);
    }
    return outline;
}

void showAtOnce(FXGShape& shape)
{
    if (!shape.isVisible())
        shape.updateCenterDimensions();
}

double ratioOf(double part, double whole)
{
    return whole > 0 ? part / whole : 0;
}

} // namespace rillex::charts
