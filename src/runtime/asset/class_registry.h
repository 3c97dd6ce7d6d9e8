#pragma once

#include "runtime/object/object.h"

#include <typeinfo>

namespace rillex {

// Documents and style sheets name classes by their qualified text, "com.tavro.orvane.view.components.skins.ProgressBarSkin".
// Each area fills the registry with its own, in a function that the start calls:
//
//     registerClass<ProgressBarSkin>(u"com.tavro.orvane.view.components.skins.ProgressBarSkin"_s);
using Factory = Ref<Object> (*)();

void registerClass(const QString& name, const std::type_info& type, Factory factory);

template <std::derived_from<Object> T>
void registerClass(const QString& name)
{
    registerClass(name, typeid(T), [] { return Ref<Object>(make<T>()); });
}

// A new object of the class; null, and a line in the log, when nobody has registered it.
Ref<Object> makeByName(const QString& name);
bool isClassRegistered(const QString& name);
// The text that the object's class is registered under; "" when it is not.
QString registeredNameOf(const Object& object);

} // namespace rillex
