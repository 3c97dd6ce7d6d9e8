/*
 * Keeps two tables, from name to factory and from type to name, which registerClass() fills
 * together and the other functions look up. They have no lock.
 */
#include "runtime/asset/class_registry.h"

#include "runtime/object/log.h"

#include <typeindex>
#include <unordered_map>

namespace rillex {

static QHash<QString, Factory>& factories()
{
    // Made at first use, so registering works however early it happens.
    static QHash<QString, Factory> all;
    return all;
}

static std::unordered_map<std::type_index, QString>& names()
{
    static std::unordered_map<std::type_index, QString> all;
    return all;
}

void registerClass(const QString& name, const std::type_info& type, Factory factory)
{
    factories().insert(name, factory);
    // A type registered under two names can be made by either, but registeredNameOf() gives the
    // later one.
    names().insert_or_assign(type, name);
}

Ref<Object> makeByName(const QString& name)
{
    if (const Factory factory = factories().value(name))
        return factory();
    log(u"No class is registered as \"%1\""_s.arg(name));
    return nullptr;
}

bool isClassRegistered(const QString& name)
{
    return factories().contains(name);
}

QString registeredNameOf(const Object& object)
{
    const auto found = names().find(typeid(object));
    return found == names().end() ? QString() : found->second;
}

} // namespace rillex
