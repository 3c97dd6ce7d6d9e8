/*
 * Tells an artwork's progress where the artwork and its groups begin, and lists the attributes
 * that a Graphic takes.
 */
#include "fxg/elements/containers.h"

#include "fxg/artwork_progress.h"
#include "runtime/object/properties.h"

namespace rillex::fxg {

void Graphic::joinArtwork(ArtworkProgress& progress, const FXGDisplayElement*)
{
    progress.beginGraphic();
}

void Group::joinArtwork(ArtworkProgress& progress, const FXGDisplayElement* outer)
{
    // A group within another one isn't counted, so its paths still belong to the outer group.
    if (as<Graphic>(outer))
        progress.beginGroup();
}

const PropertyTable& Graphic::properties() const
{
    static const PropertyTable table(FXGDisplayElement::properties(),
        {
            field<&Graphic::viewWidth>(u"viewWidth"_s),
            field<&Graphic::viewHeight>(u"viewHeight"_s),
            field<&Graphic::animate>(u"animate"_s),
        });
    return table;
}

} // namespace rillex::fxg
