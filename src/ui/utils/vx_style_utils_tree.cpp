/*
 * Answers questions about the display tree, such as whether an object lies within another or
 * within one of a given class, and gathers small helpers for emptying a container, finding a
 * list's row and telling the platform. These are mostly thin calls to the runtime; the walk up the
 * tree by class name is the one with rules of its own.
 */
#include "runtime/component/list_view.h"
#include "runtime/component/release.h"
#include "runtime/display/device.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void VXStyleUtils::removeAllItems(Sprite* container)
{
    releaseChildren(container);
}

bool VXStyleUtils::isBelongs(const DisplayObject* object, const DisplayObject* ancestor)
{
    return object && object->isWithin(ancestor);
}

// "com.tavro.orvane.view.components.controls::VXDropDownList" names "ui::VXDropDownList": packages are not our namespaces.
static bool isOfClass(const DisplayObject& object, const QString& name)
{
    const auto bare = [](const QString& qualified) { return qualified.section(u"::"_s, -1); };
    // A dot marks a name with a package, and then only the part after the last "::" counts, so
    // classes of the same bare name match in any namespace. A name without a dot must equal
    // className() in full.
    return name.contains(u'.') ? bare(object.className()) == bare(name) : object.className() == name;
}

bool VXStyleUtils::isBelongsByClassName(const DisplayObject* object, const QString& className)
{
    // The object itself is tested first. From a component the walk goes on to its owner, from
    // anything else to its parent, and it ends without a match when that is null.
    while (object && !isOfClass(*object, className)) {
        const auto* component = as<Component>(object);
        object = component ? component->owner() : object->parent();
    }
    return object != nullptr;
}

ItemRenderer* VXStyleUtils::gtRenderer(const ListView* list, int index)
{
    return list ? list->rowAt(index) : nullptr;
}

bool VXStyleUtils::isClickedOnOwnButton(const PointerEvent& event, const DisplayObject* button)
{
    const auto* related = as<DisplayObject>(event.relatedObject.get());
    // Objects are compared by name, not by identity, so another object with the button's name
    // counts too.
    return related && related->name() == button->name();
}

void VXStyleUtils::addToOBoardingCache(const QString& name, DisplayObject* object)
{
    VXElementsModel::instance().addHighlightable(name, object);
}

bool VXStyleUtils::isMAC()
{
    return Device::current().system.contains(u"mac"_s, Qt::CaseInsensitive);
}

Xml VXStyleUtils::gtGlobalElementDropShadow()
{
    // The two literals are joined into one string; the space that opens the second keeps its
    // attribute apart from the one before.
    return parseXml(uR"(<filters><dropShadow alpha=".15" angle="90" blurX="3" blurY="3" color="0x000000" distance="2")"
                    uR"( hideObject="false" inner="false" knockout="false" quality="3" strength="1"/></filters>)"_s);
}

} // namespace rillex::ui
