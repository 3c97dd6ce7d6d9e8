/*
 * A check box that fixes its height, keeps to whole pixels, notes that a tooltip was set and, on
 * Event::Added, enters the added object in a cache if it is highlightable.
 */
#include "ui/controls/vx_check_box.h"

#include "runtime/object/log.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXCheckBox::VXCheckBox()
{
    addEventListener(Event::Added, { this, &VXCheckBox::registerHighlightable });
}

void VXCheckBox::move(double x, double y)
{
    CheckBox::move(std::trunc(x), std::trunc(y));
}

// The requested height is dropped: a caller that passes 30 gets 14.
void VXCheckBox::setHeight(double)
{
    CheckBox::setHeight(14);
}

void VXCheckBox::setToolTip(const QString& text)
{
    explicitToolTip = true;
    CheckBox::setToolTip(text);
}

void VXCheckBox::registerHighlightable(Event& event)
{
    auto* added = event.targetAs<DisplayObject>();
    const auto* highlightable = event.targetAs<Highlightable>();
    if (!highlightable || !highlightable->isHighlightable)
        return;
    log(added->name() + u"Can be on boarding anchor"_s);
    VXStyleUtils::addToOBoardingCache(added->name(), added);
}

} // namespace rillex::ui
