/*
 * Recolours artwork in its XML, and finds the area that a built one takes up.
 */
#include "fxg/artwork.h"

#include "fxg/elements/containers.h"

namespace rillex::fxg {

void recolor(const Xml& artwork, quint32 color)
{
    for (const Xml& part : artwork.descendants()) {
        if (part.attribute(u"name"_s) != u"path1")
            continue;
        for (const Xml& fill : part.elements(u"fill"_s)) {
            for (Xml solid : fill.elements(u"SolidColor"_s))
                solid.setAttribute(u"color"_s, color);
        }
    }
}

QRectF viewOf(const Graphic& graphic)
{
    const QRectF declared(0, 0, valueOr(graphic.viewWidth, 0), valueOr(graphic.viewHeight, 0));
    // Both sides must be declared: a width of 200 alone makes an empty rectangle, and the bounds
    // are used.
    return declared.isEmpty() ? graphic.bounds() : declared;
}

} // namespace rillex::fxg
