/*
 * Ties pointer input to a view's enabled state, reports forced resizes to the caller, and lets go
 * of what a view holds.
 */
#include "custom/view/controls/custom_sprite.h"

#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"

namespace rillex::custom {

CustomSprite::CustomSprite(Input own, Input children)
{
    setAcceptsPointer(own == Input::On);
    setChildrenAcceptPointer(children == Input::On);
}

bool CustomSprite::setSize(double width, double height, Force force)
{
    // The base returns false for a forced call with an unchanged size, although resize() has run;
    // the second operand turns that into true.
    return CustomView::setSize(width, height, force) || force == Force::Yes;
}

void CustomSprite::setEnabled(bool enabled)
{
    _enabled = enabled;
    setAcceptsPointer(enabled);
    setChildrenAcceptPointer(enabled);
}

void CustomSprite::enableWalkthrough(const QString& nodeName)
{
    EditorModel::instance().addWalkthroughItem(this, nodeName);
}

void CustomSprite::removeAllItems()
{
    EditorUtil::removeAllItems(this);
    CustomView::removeAllItems();
    _toolTip.clear();
}

} // namespace rillex::custom
