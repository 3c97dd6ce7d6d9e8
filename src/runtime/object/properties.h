#pragma once

#include "runtime/object/value.h"

#include <QHash>

#include <initializer_list>

namespace rillex {

// A named value of an object, reached through its ordinary getter and setter.
struct Property {
    QString name;
    Value (*read)(const Object&) = nullptr;
    void (*write)(Object&, const Value&) = nullptr; // null: read only
};

// The properties that a class adds to those of its base. A class declares them once:
//
//     const PropertyTable& Knob::properties() const
//     {
//         static const PropertyTable table(Sprite::properties(), {
//             accessor<&Knob::angle, &Knob::setAngle>(u"angle"_s),
//         });
//         return table;
//     }
class PropertyTable {
public:
    PropertyTable() = default;
    PropertyTable(const PropertyTable& base, std::initializer_list<Property> own) : _properties(base._properties)
    {
        for (const Property& property : own)
            _properties.insert(property.name, property);
    }

    const Property* find(const QString& name) const
    {
        const auto found = _properties.constFind(name);
        return found == _properties.cend() ? nullptr : &*found;
    }
    QStringList names() const { return _properties.keys(); }

private:
    QHash<QString, Property> _properties;
};

namespace detail {
template <typename> struct Setter;
template <typename Class, typename Result, typename Argument> struct Setter<Result (Class::*)(Argument)> {
    using Owner = Class;
    using Type = std::remove_cvref_t<Argument>;
};
template <typename> struct Getter;
template <typename Class, typename Result> struct Getter<Result (Class::*)() const> {
    using Owner = Class;
};
template <typename> struct Member;
template <typename Class, typename Field> struct Member<Field Class::*> {
    using Owner = Class;
    using Type = Field;
};
} // namespace detail

template <auto getter>
Property readOnlyAccessor(const QString& name)
{
    using Owner = typename detail::Getter<decltype(getter)>::Owner;
    return { name, [](const Object& object) { return Value((static_cast<const Owner&>(object).*getter)()); }, nullptr };
}

template <auto getter, auto setter>
Property accessor(const QString& name)
{
    using Access = detail::Setter<decltype(setter)>;
    Property result = readOnlyAccessor<getter>(name);
    result.write
        = [](Object& object, const Value& value) { (static_cast<typename Access::Owner&>(object).*setter)(value.to<typename Access::Type>()); };
    return result;
}

// For a public data member.
template <auto member>
Property field(const QString& name)
{
    using Access = detail::Member<decltype(member)>;
    return {
        name,
        [](const Object& object) { return Value(static_cast<const typename Access::Owner&>(object).*member); },
        [](Object& object, const Value& value) { static_cast<typename Access::Owner&>(object).*member = value.to<typename Access::Type>(); },
    };
}

} // namespace rillex
