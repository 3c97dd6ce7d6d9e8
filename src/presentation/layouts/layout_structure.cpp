/*
 * Keeps the records of one layout in placing order, with a count of visible texts that decides
 * whether it can be flipped. The count is taken as records are added, so code that later changes
 * the subtitle's visibility has to report it through updateSubtitleStatus().
 */
#include "presentation/layouts/layout_structure.h"

#include "presentation/layouts/layout_utils.h"

namespace rillex::presentation {

QString LayoutNames::base(const QString& name)
{
    // The cut is at the first underscore: "textTop_flipped::" gives "textTop".
    const QString unflipped = name.contains(Flipped) ? name.section(u'_', 0, 0) : name;
    return unflipped.section(HiddenSubtitle, 0, 0);
}

QString LayoutStructure::originalName() const
{
    return LayoutNames::base(name);
}

void LayoutStructure::add(const Ref<LayoutVO>& item)
{
    _items.append(item);
    if (item->isText() && item->visible)
        ++_visibleTexts;
}

LayoutVO* LayoutStructure::getItemByName(const QString& itemName) const
{
    const auto found = std::ranges::find(_items, itemName, [](const Ref<LayoutVO>& item) { return item->name; });
    return found != _items.cend() ? found->get() : nullptr;
}

void LayoutStructure::updateSubtitleStatus(bool visible)
{
    if (visible && _visibleTexts < 2)
        ++_visibleTexts;
    else if (!visible && _visibleTexts == 2)
        --_visibleTexts;
}

void LayoutStructure::flipTextFields(const QString& firstName)
{
    if (_items.size() > 1 && _items.first()->name == firstName)
        _items.swapItemsAt(0, 1);
}

} // namespace rillex::presentation
