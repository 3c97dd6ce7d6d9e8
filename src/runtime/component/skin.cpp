/*
 * Runs the passes of a skin: a changed state is committed once, and each display pass clears the
 * old drawing before contents and background follow.
 */
#include "runtime/component/skin.h"

#include "runtime/component/skinnable_component.h"

namespace rillex {

void Skin::commitProperties()
{
    Component::commitProperties();
    if (_committedState == currentState())
        return;
    // Noted before the hook runs, so a state that the hook sets counts as a new change.
    _committedState = currentState();
    commitCurrentState();
}

void Skin::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    graphics().clear();
    layoutContents(width, height);
    drawBackground(width, height);
}

} // namespace rillex
