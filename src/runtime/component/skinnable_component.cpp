/*
 * Gives a control its skin and changes it when the style "skinClass" does. attachSkin() makes the
 * skin and announces its parts to the subclass, and detachSkin() takes them back before the skin
 * goes. A style change only invalidates; the exchange happens in commitProperties(), which also
 * hands the current state to the skin.
 */
#include "runtime/component/skinnable_component.h"

#include "runtime/asset/class_registry.h"
#include "runtime/component/skin.h"

namespace rillex {

SkinnableComponent::SkinnableComponent() = default;
SkinnableComponent::~SkinnableComponent() = default;

void SkinnableComponent::createChildren()
{
    Component::createChildren();
    attachSkin();
}

// Another style name may bring another skin.
void SkinnableComponent::styleChanged(const QString& key)
{
    // Before initialization nothing is needed, since createChildren() reads the style itself.
    if (isInitialized() && (key.isEmpty() || key == u"skinClass"_s) && style(u"skinClass"_s) != _skinClass)
        invalidateProperties();
    Component::styleChanged(key);
}

void SkinnableComponent::setEnabled(bool enabled)
{
    Component::setEnabled(enabled);
    invalidateSkinState();
}

Ref<Skin> SkinnableComponent::createDefaultSkin()
{
    return {};
}

void SkinnableComponent::attachSkin()
{
    // Remembered even if no skin comes of it; otherwise commitProperties() would try again in each
    // pass.
    _skinClass = style(u"skinClass"_s);
    // A factory comes first, then a class name; the default skin steps in where neither gives one.
    if (const SkinFactory* factory = _skinClass.as<SkinFactory>())
        _skin = factory->create();
    else if (const QString name = _skinClass.toText(); !name.isEmpty())
        _skin = as<Skin>(makeByName(name).get());
    if (!_skin)
        _skin = createDefaultSkin();
    if (!_skin)
        return;

    // Host and state are set before the parts are announced, so partAdded() meets a skin that
    // knows its control.
    _skin->setHost(this);
    _skin->setCurrentState(currentSkinState());
    addChildAt(_skin, 0);
    for (const QString& name : partNames()) {
        if (DisplayObject* part = _skin->part(name))
            partAdded(name, part);
    }
}

void SkinnableComponent::detachSkin()
{
    if (!_skin)
        return;
    // The control lets go of the parts while the skin still holds them.
    for (const QString& name : partNames()) {
        if (DisplayObject* part = _skin->part(name))
            partRemoved(name, part);
    }
    removeChild(_skin);
    _skin = nullptr;
}

void SkinnableComponent::commitProperties()
{
    Component::commitProperties();
    if (style(u"skinClass"_s) != _skinClass) {
        detachSkin();
        attachSkin();
    }
    if (_skin) {
        _skin->setCurrentState(currentSkinState());
        _skin->invalidateProperties();
    }
}

void SkinnableComponent::measure()
{
    if (_skin)
        setMeasuredSize(_skin->preferredWidth(), _skin->preferredHeight());
}

void SkinnableComponent::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    if (_skin)
        _skin->setActualSize(width, height);
}

QString SkinnableComponent::currentSkinState() const
{
    return isEnabled() ? u"normal"_s : u"disabled"_s;
}

} // namespace rillex
