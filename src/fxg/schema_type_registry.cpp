#include "fxg/schema_type_registry.h"

#include "fxg/elements/containers.h"
#include "fxg/elements/pictures.h"
#include "fxg/elements/shapes.h"
#include "fxg/elements/text_graphic.h"
#include "fxg/paints/filters.h"
#include "fxg/paints/strokes.h"

namespace rillex::fxg {

SchemaTypeRegistry& SchemaTypeRegistry::instance()
{
    static SchemaTypeRegistry registry;
    return registry;
}

SchemaTypeRegistry::Classes SchemaTypeRegistry::commonClasses()
{
    return {
        { u"Graphic"_s, maker<Graphic>() },
        { u"Group"_s, maker<Group>() },
        { u"Line"_s, maker<Line>() },
        { u"Path"_s, maker<Path>() },
        { u"Ellipse"_s, maker<Ellipse>() },
        { u"Rect"_s, maker<Rect>() },
        { u"LinearGradient"_s, maker<LinearGradient>() },
        { u"RadialGradient"_s, maker<RadialGradient>() },
        { u"BitmapFill"_s, maker<BitmapFill>() },
        { u"SolidColor"_s, maker<SolidColor>() },
        { u"SolidColorStroke"_s, maker<SolidColorStroke>() },
        { u"LinearGradientStroke"_s, maker<LinearGradientStroke>() },
        { u"RadialGradientStroke"_s, maker<RadialGradientStroke>() },
        { u"DropShadowFilter"_s, maker<DropShadowFilter>() },
        { u"BlurFilter"_s, maker<BlurFilter>() },
        { u"BevelFilter"_s, maker<BevelFilter>() },
        { u"ColorMatrixFilter"_s, maker<ColorMatrixFilter>() },
        { u"GradientBevelFilter"_s, maker<GradientBevelFilter>() },
        { u"GradientGlowFilter"_s, maker<GradientGlowFilter>() },
        { u"TextGraphic"_s, maker<TextGraphic>() },
        { u"BitmapGraphic"_s, maker<BitmapGraphic>() },
        { u"GradientEntry"_s, maker<GradientEntry>() },
        { u"Matrix"_s, maker<Matrix>() },
    };
}

SchemaTypeRegistry::Classes& SchemaTypeRegistry::classesOf(const QString& documentNS)
{
    const auto known = _classes.find(documentNS);
    return known != _classes.end() ? *known : *_classes.insert(documentNS, commonClasses());
}

} // namespace rillex::fxg
