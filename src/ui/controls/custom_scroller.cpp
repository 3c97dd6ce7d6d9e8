/*
 * Gives the scroller its skin and tells how far it must scroll to show an element, which is no
 * distance without a viewport or an element.
 */
#include "ui/controls/custom_scroller.h"

#include "ui/skins/scroll_bar_skin.h"

namespace rillex::ui {

Ref<Skin> CustomScroller::createDefaultSkin()
{
    return make<ScrollBarSkin>();
}

QPointF CustomScroller::getScrollPositionDeltaToAnyElement(const DisplayObject* element) const
{
    if (!viewport() || !element)
        return {};
    const QPointF place = element->mapTo(&viewport()->view(), {}) + viewport()->scrollPosition();
    return wayTo({ place, QSizeF(element->width(), element->height()) });
}

} // namespace rillex::ui
