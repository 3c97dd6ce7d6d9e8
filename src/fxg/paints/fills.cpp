/*
 * Works out what a shape is filled with: a plain colour, a gradient or a picture. The shape calls
 * paint() on each update and passes its box and its outline's bounds. A picture is asked for at
 * the first call and invalidates the shape when it arrives.
 */
#include "fxg/paints/fills.h"

#include "fxg/elements/pictures.h"
#include "fxg/elements/shapes.h"

namespace rillex::fxg {

Paint SolidColor::paint(const PaintedShape&)
{
    return SolidPaint { color & 0xffffff, validAlpha(alpha) };
}

const PropertyTable& SolidColor::properties() const
{
    static const PropertyTable table(FXGFill::properties(),
        {
            field<&SolidColor::color>(u"color"_s),
            field<&SolidColor::alpha>(u"alpha"_s),
        });
    return table;
}

Paint LinearGradient::paint(const PaintedShape& shape)
{
    return gradient(GradientPaint::Kind::Linear, linearGradientMatrix(place, shape.box, matrix));
}

Paint RadialGradient::paint(const PaintedShape& shape)
{
    // Fits the outline's bounds, while the linear one fits the box that the artwork gives.
    return gradient(GradientPaint::Kind::Radial, radialGradientMatrix(place, shape.drawn));
}

Paint BitmapFill::paint(const PaintedShape& shape)
{
    // Marked before the request, so the update that a picture causes can't ask again. The shape is
    // held weakly, as it may be gone by then.
    if (!std::exchange(_asked, true)) {
        loadArtworkPicture(*shape.element, source, { this, [this, waiting = Weak(shape.element)](const QImage& picture) {
                                                        _image = picture;
                                                        if (FXGShapeElement* element = waiting.get())
                                                            element->invalidateDisplayList();
                                                    } });
    }
    // Scales, then turns, then moves: with scaleX 2, no rotation and transformX 10, x 3 lands at
    // 16.
    const QTransform matrix = QTransform::fromScale(valueOr(scaleX, 1), valueOr(scaleY, 1)) * QTransform().rotate(valueOr(rotation, 0))
        * QTransform::fromTranslate(valueOr(transformX, 0), valueOr(transformY, 0));
    return ImagePaint { .image = _image, .matrix = matrix, .repeat = repeat, .smooth = true };
}

const PropertyTable& BitmapFill::properties() const
{
    static const PropertyTable table(FXGFill::properties(),
        {
            field<&BitmapFill::source>(u"source"_s),
            field<&BitmapFill::repeat>(u"repeat"_s),
            field<&BitmapFill::scaleX>(u"scaleX"_s),
            field<&BitmapFill::scaleY>(u"scaleY"_s),
            field<&BitmapFill::rotation>(u"rotation"_s),
            field<&BitmapFill::transformX>(u"transformX"_s),
            field<&BitmapFill::transformY>(u"transformY"_s),
        });
    return table;
}

} // namespace rillex::fxg
