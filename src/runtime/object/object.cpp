#include "runtime/object/object.h"

#include "runtime/object/properties.h"
#include "runtime/object/value.h"

#include <cxxabi.h>

#include <cstdlib>
#include <typeinfo>

namespace rillex {

// While an object dies it can still be retained and released (a handler may be running); this keeps it from dying twice.
static constexpr int dying = -(1 << 30);

Object::~Object()
{
    // An object that make<T>() didn't make never went through destroy().
    if (_anchor) {
        _anchor->object = nullptr;
        if (--_anchor->references == 0)
            delete _anchor;
    }
}

void Object::destroy() const
{
    _references = dying;
    if (_anchor)
        _anchor->object = nullptr;
    delete this;
}

Object::Anchor* Object::anchor() const
{
    if (!_anchor)
        _anchor = new Anchor { _references < 0 ? nullptr : const_cast<Object*>(this), 1 };
    return _anchor;
}

QString Object::className() const
{
    const char* mangled = typeid(*this).name();
    char* readable = abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr);
    QString name = QString::fromLatin1(readable ? readable : mangled);
    std::free(readable);
    name.remove(u"(anonymous namespace)::"_s);
    static const QString home = u"rillex::"_s;
    return name.startsWith(home) ? name.sliced(home.size()) : name;
}

const PropertyTable& Object::properties() const
{
    static const PropertyTable none;
    return none;
}

bool Object::hasProperty(const QString& name) const
{
    return properties().find(name) != nullptr;
}

Value Object::property(const QString& name) const
{
    const Property* found = properties().find(name);
    return found ? found->read(*this) : Value();
}

bool Object::setProperty(const QString& name, const Value& value)
{
    const Property* found = properties().find(name);
    if (!found || !found->write)
        return false;
    found->write(*this, value);
    return true;
}

} // namespace rillex
