/*
 * Draws a filled circle with a faint black rim, afresh at each new colour or size.
 */
#include "custom/view/controls/colorpicker/color_disc.h"

namespace rillex::custom {

void ColorDisc::setColor(quint32 color)
{
    _color = color;
    resize();
}

void ColorDisc::resize()
{
    CustomShape::resize();
    graphics().redraw([this](Graphics& g) {
        const int radius = toInteger(unscaledWidth * 0.5);
        g.beginFill(_color);
        g.drawCircle(radius, radius, radius);
        g.beginFill(0x000000, 0.15);
        // Corners of one radius on a frame two radii wide turn the frame into a circle.
        g.drawFrame(0, 0, 2 * radius, 2 * radius, hairline(), CornerRadii::all(radius));
        g.endFill();
    });
}

} // namespace rillex::custom
