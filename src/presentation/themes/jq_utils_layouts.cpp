/*
 * Picks layouts out of a table or list by name, bound group and mapped shape, and returns new
 * lists that share the layouts with the argument.
 */
#include "presentation/layouts/layout_utils.h"
#include "presentation/themes/jq_utils.h"

namespace rillex::presentation {

LayoutList JQUtils::getAsArray(const LayoutTable& layouts)
{
    LayoutList list = layouts.values();
    list.removeIf([](const Ref<LayoutStructure>& layout) { return layout->name.contains(LayoutNames::HiddenSubtitle); });
    return list;
}

LayoutList JQUtils::getAsLayoutArray(const LayoutTable& layouts, const QString& group, bool isAdaptive)
{
    LayoutList list;
    for (const Ref<LayoutStructure>& layout : layouts) {
        // Both conditions must hold: with isAdaptive set, ordinary layouts of the group are left
        // out as well, so a caller who wants both kinds has to ask twice.
        if (!layout->boundAssets.contains(group) || LayoutNames::isAdaptive(layout->name) != isAdaptive)
            continue;
        if (!layout->name.contains(LayoutNames::HiddenSubtitle) && !layout->name.contains(LayoutNames::Empty))
            list.append(layout);
    }
    return list;
}

LayoutList JQUtils::filterLayoutForShape(const LayoutList& layouts, const QString& shapeName)
{
    LayoutList list = layouts;
    // A layout without a mapping is dropped too, not taken as fitting every shape.
    list.removeIf([&](const Ref<LayoutStructure>& layout) { return layout->mapping.isEmpty() || !layout->mapping.contains(shapeName); });
    return list;
}

} // namespace rillex::presentation
