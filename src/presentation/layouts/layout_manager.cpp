/*
 * Makes a new layout object around a shared structure. A name without suffixes is replaced by the
 * structure's own, so a retired one turns into its successor here.
 */
#include "presentation/layouts/layout_manager.h"

#include "presentation/layouts/slide_layout.h"

namespace rillex::presentation {

Ref<ISlideLayout> LayoutManager::getLayout(const QString& name)
{
    const Ref<LayoutStructure> structure = LayoutUtils::getLayoutStructure(name);
    const bool hasSuffix = structure->name.contains(LayoutNames::HiddenSubtitle) || name.contains(u"flipped"_s);
    const auto layout = make<SlideLayout>();
    layout->setStructure(structure);
    layout->setName(hasSuffix ? name : structure->name);
    return layout;
}

} // namespace rillex::presentation
