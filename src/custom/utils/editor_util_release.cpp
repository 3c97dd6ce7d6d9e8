/*
 * Passes a single object's release to its own removeAllItems if it is Releasable, and a
 * container's to releaseChildren.
 */
#include "custom/utils/editor_util.h"
#include "runtime/component/release.h"
#include "runtime/display/sprite.h"

namespace rillex::custom {

void EditorUtil::release(Object* object)
{
    if (auto* releasable = as<Releasable>(object))
        releasable->removeAllItems();
}

void EditorUtil::removeAllItems(Sprite* container)
{
    releaseChildren(container);
}

} // namespace rillex::custom
