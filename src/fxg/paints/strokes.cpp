#include "fxg/paints/strokes.h"

namespace rillex::fxg {

static constexpr double widest = 1000;

LineStyle FXGStroke::line(const PaintedShape& shape) const
{
    using Scaling = LineStyle::Scaling;
    using Caps = LineStyle::Caps;
    using Joints = LineStyle::Joints;
    return {
        .width = std::clamp(valueOr(thickness, 1), 0.0, widest),
        .paint = paint(shape),
        .pixelSnapping = pixelHinting,
        .scaling = scaleMode == u"none"  ? Scaling::None
            : scaleMode == u"horizontal" ? Scaling::Horizontal
            : scaleMode == u"vertical"   ? Scaling::Vertical
                                         : Scaling::Normal,
        .caps = caps == u"round" ? Caps::Round
            : caps == u"square"  ? Caps::Square
                                 : Caps::None,
        .joints = joints == u"round" ? Joints::Round
            : joints == u"bevel"     ? Joints::Bevel
                                     : Joints::Miter,
        .miterLimit = std::clamp(valueOr(miterLimit, 3), 1.0, 255.0),
    };
}

const PropertyTable& FXGStroke::properties() const
{
    static const PropertyTable table(Object::properties(),
        {
            field<&FXGStroke::thickness>(u"thickness"_s),
            field<&FXGStroke::scaleMode>(u"scaleMode"_s),
            field<&FXGStroke::caps>(u"caps"_s),
            field<&FXGStroke::joints>(u"joints"_s),
            field<&FXGStroke::miterLimit>(u"miterLimit"_s),
            field<&FXGStroke::pixelHinting>(u"pixelHinting"_s),
        });
    return table;
}

Paint SolidColorStroke::paint(const PaintedShape&) const
{
    return SolidPaint { color & 0xffffff, validAlpha(alpha) };
}

const PropertyTable& SolidColorStroke::properties() const
{
    static const PropertyTable table(FXGStroke::properties(),
        {
            field<&SolidColorStroke::color>(u"color"_s),
            field<&SolidColorStroke::alpha>(u"alpha"_s),
        });
    return table;
}

Paint LinearGradientStroke::paint(const PaintedShape& shape) const
{
    return gradient(GradientPaint::Kind::Linear, linearGradientMatrix(place, shape.drawn));
}

Paint RadialGradientStroke::paint(const PaintedShape& shape) const
{
    return gradient(GradientPaint::Kind::Radial, radialGradientMatrix(place, shape.drawn));
}

} // namespace rillex::fxg
