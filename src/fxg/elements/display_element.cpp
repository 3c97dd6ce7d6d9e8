/*
 * Gathers changes to an element into one redraw in the next frame. Changes mark what is out of
 * date and call invalidateDisplayList(), which later runs updateDisplayList(); for placed elements
 * that rebuilds the list of filters.
 */
#include "fxg/elements/display_element.h"

#include "fxg/elements/next_frame.h"
#include "fxg/paints/filters.h"
#include "runtime/object/properties.h"

namespace rillex::fxg {

void FXGDisplayElement::invalidateDisplayList()
{
    // The flag says that a call is already waiting, so further changes need not ask again.
    if (std::exchange(_displayListInvalid, true))
        return;
    inNextFrame(this, [](Object& object) {
        auto& self = static_cast<FXGDisplayElement&>(object);
        // Cleared before the update, so that a change made during it asks for another frame.
        self._displayListInvalid = false;
        self.updateDisplayList();
    });
}

// --- Placed elements

FXGPlacedElement::FXGPlacedElement() = default;
FXGPlacedElement::~FXGPlacedElement() = default;

void FXGPlacedElement::setX(double x)
{
    // Kept apart from the sprite's own position, which can't tell 0 from unset.
    _x = x;
    FXGDisplayElement::setX(x);
}

void FXGPlacedElement::setY(double y)
{
    _y = y;
    FXGDisplayElement::setY(y);
}

void FXGPlacedElement::takeFilter(FXGFilter* filter)
{
    _filterElements.append(filter);
    _filtersInvalid = true;
    invalidateDisplayList();
}

void FXGPlacedElement::updateDisplayList()
{
    if (!_filtersInvalid)
        return;
    QList<Filter> filters;
    for (const Ref<FXGFilter>& element : std::as_const(_filterElements))
        filters.append(element->getFilter());
    setFilters(filters);
    _filtersInvalid = false; // one that can't be read is tried again
}

const PropertyTable& FXGPlacedElement::properties() const
{
    static const PropertyTable table(FXGDisplayElement::properties(),
        {
            field<&FXGPlacedElement::id>(u"id"_s),
            field<&FXGPlacedElement::w>(u"w"_s),
            field<&FXGPlacedElement::h>(u"h"_s),
        });
    return table;
}

} // namespace rillex::fxg
