#pragma once

#include "runtime/object/value.h"

namespace rillex {

// Lets what is no Object, such as bytes or a picture, travel in a Value.
template <typename T>
struct Boxed : Object {
    explicit Boxed(const T& content) : content(content) {}
    const T content;
};

template <typename T>
Value boxed(const T& content)
{
    return make<Boxed<T>>(content);
}

// An empty T where the value holds none.
template <typename T>
T unboxed(const Value& value)
{
    const auto* box = value.as<Boxed<T>>();
    return box ? box->content : T();
}

} // namespace rillex
