#include "custom/utils/editor_util.h"
#include "runtime/component/group.h"

namespace rillex::custom {

void EditorUtil::release(Object* object)
{
    if (auto* releasable = as<Releasable>(object))
        releasable->removeAllItems();
}

// From back to front. Each child empties itself before it goes.
void EditorUtil::removeAllItems(Sprite* container)
{
    if (auto* group = as<Group>(container)) {
        const QList<Ref<DisplayObject>> elements = group->content()->children();
        for (const Ref<DisplayObject>& element : elements)
            release(element);
        group->removeAllElements();
        return;
    }
    while (container && container->childCount() > 0) {
        const Ref<DisplayObject> child = container->childAt(0);
        release(child);
        container->removeChild(child);
    }
}

} // namespace rillex::custom
