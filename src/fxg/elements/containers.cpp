#include "fxg/elements/containers.h"

#include "runtime/object/properties.h"

namespace rillex::fxg {

const PropertyTable& Graphic::properties() const
{
    static const PropertyTable table(FXGDisplayElement::properties(), {
        field<&Graphic::viewWidth>(u"viewWidth"_s),
        field<&Graphic::viewHeight>(u"viewHeight"_s),
        field<&Graphic::animate>(u"animate"_s),
    });
    return table;
}

} // namespace rillex::fxg
