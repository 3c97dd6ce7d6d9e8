/*
 * Empties a container one child at a time, letting each Releasable drop its holdings before it
 * leaves; a Group is emptied through its elements.
 */
#include "runtime/component/release.h"

#include "runtime/component/group.h"

namespace rillex {

void release(Object* object)
{
    if (auto* releasable = as<Releasable>(object))
        releasable->removeAllItems();
}

void releaseChildren(Sprite* container)
{
    if (auto* group = as<Group>(container)) {
        while (group->elementCount() > 0) {
            // Held here, as the container may have the last reference.
            const Ref<DisplayObject> element = group->elementAt(0);
            release(element);
            group->removeElement(element);
        }
        return;
    }
    while (container && container->childCount() > 0) {
        const Ref<DisplayObject> child = container->childAt(0);
        release(child);
        container->removeChild(child);
    }
}

} // namespace rillex
