/*
 * Draws a shape's vector artwork at once and adds the bitmap that the artwork names when it
 * arrives. The part of _drawn that is taken before the request holds back the end of the drawing
 * until the answer has been handled, after EVENT_PNG_SHAPE_CREATED.
 */
#include "diagrams/elements/png_shape.h"

#include "diagrams/data/items.h"
#include "diagrams/loading/resources.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::diagrams {

void PNGShape::setXmlFXG(const Xml& description)
{
    DrawShape::setXmlFXG(description);
    addHitArea();
    addChild(mcObject());
    applyIconColor();
    renderFxg();

    const Xml image = description.descendant(u"image"_s);
    const QString path = image.attribute(PROP_PATH);
    const QRectF box(image.number(PROP_X), image.number(PROP_Y), image.number(PROP_W), image.number(PROP_H));
    const Callback<const QImage&> arrived(this, [this, box, drawn = _drawn.part()](const QImage& bitmap) {
        drawBitmap(bitmap, box);
        dispatch(EVENT_PNG_SHAPE_CREATED);
        drawn();
    });
    requestPicture({ resourcesPath(assetsOf(data())), path, diagramResourcesKey + path }, arrived, u"PNG Image Loading failed..."_s);
}

// It covers the box, and is not cut to it.
void PNGShape::drawBitmap(const QImage& bitmap, const QRectF& box)
{
    if (bitmap.isNull() || box.isEmpty())
        return;
    // Qt applies the left transform first: the picture is scaled for a box at the origin, then
    // moved to the box's corner. A picture of 200 by 100 covers 50 by 50 at a scale of 0.5, so 100
    // by 50 is painted.
    const QTransform place = fitPicture(ImageScale::Cover, ownSize(bitmap), box.size()) * QTransform::fromTranslate(box.x(), box.y());
    const QRectF shown = place.mapRect(QRectF({}, ownSize(bitmap)));
    Graphics& graphics = mcObject()->graphics();
    graphics.beginFill(ImagePaint { .image = bitmap, .matrix = place, .repeat = false, .smooth = true });
    graphics.drawRect(shown.x(), shown.y(), shown.width(), shown.height());
    graphics.endFill();
}

} // namespace rillex::diagrams
