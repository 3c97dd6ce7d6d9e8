#pragma once

#include <QString>

#include <concepts>
#include <type_traits>
#include <utility>

namespace rillex {

class PropertyTable;
class Value;

// The root of everything that lives by reference count.
//
// Objects belong to the main thread and are born by make<T>(). A parent holds its children with Ref;
// whoever only remembers an object holds it with Weak, which reads null from the moment its release begins.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // The class with its namespaces below "rillex::", for people and for searches by class name.
    virtual QString className() const;

    // Named access for tweens, effects and property sheets; see properties.h.
    virtual const PropertyTable& properties() const;
    virtual bool hasProperty(const QString& name) const;
    virtual Value property(const QString& name) const;
    virtual bool setProperty(const QString& name, const Value& value);

    void retain() const { ++_references; }
    void release() const
    {
        if (--_references == 0)
            destroy();
    }

private:
    template <typename T> friend class Weak;

    // Outlives the object for as long as somebody remembers it.
    struct Anchor {
        Object* object;
        int references = 0;
    };
    Anchor* anchor() const;
    void destroy() const;

    mutable int _references = 1; // the one that make<T>() hands over
    mutable Anchor* _anchor = nullptr;
};

template <typename T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object)
    {
        if (_object)
            _object->retain();
    }
    Ref(const Ref& other) : Ref(other._object) {}
    Ref(Ref&& other) noexcept : _object(std::exchange(other._object, nullptr)) {}
    template <std::derived_from<T> U> Ref(const Ref<U>& other) : Ref(other.get()) {}
    template <std::derived_from<T> U> Ref(Ref<U>&& other) noexcept : _object(other.leak()) {}
    ~Ref()
    {
        if (_object)
            _object->release();
    }

    Ref& operator=(Ref other) noexcept
    {
        std::swap(_object, other._object);
        return *this;
    }

    T* get() const { return _object; }
    T* operator->() const { return _object; }
    T& operator*() const { return *_object; }
    operator T*() const { return _object; }
    explicit operator bool() const { return _object != nullptr; }

    // Takes over a reference that is already counted.
    static Ref adopt(T* object)
    {
        Ref ref;
        ref._object = object;
        return ref;
    }
    T* leak() { return std::exchange(_object, nullptr); }

private:
    T* _object = nullptr;
};

template <typename T>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : _anchor(object ? object->Object::anchor() : nullptr)
    {
        if (_anchor)
            ++_anchor->references;
    }
    template <std::derived_from<T> U> Weak(const Ref<U>& object) : Weak(static_cast<T*>(object.get())) {}
    Weak(const Weak& other) : _anchor(other._anchor)
    {
        if (_anchor)
            ++_anchor->references;
    }
    Weak(Weak&& other) noexcept : _anchor(std::exchange(other._anchor, nullptr)) {}
    ~Weak()
    {
        if (_anchor && --_anchor->references == 0)
            delete _anchor;
    }

    Weak& operator=(Weak other) noexcept
    {
        std::swap(_anchor, other._anchor);
        return *this;
    }

    // The object, or null once its release has begun.
    T* get() const { return _anchor ? static_cast<T*>(_anchor->object) : nullptr; }
    Ref<T> lock() const { return Ref<T>(get()); }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const Weak& other) const { return get() == other.get(); }
    bool operator==(const T* object) const { return get() == object; }

private:
    Object::Anchor* _anchor = nullptr;
};

template <typename T, typename... Arguments>
Ref<T> make(Arguments&&... arguments)
{
    return Ref<T>::adopt(new T(std::forward<Arguments>(arguments)...));
}

// The object as a T, or null when it is none.
template <typename T>
T* as(Object* object)
{
    return dynamic_cast<T*>(object);
}
template <typename T>
const T* as(const Object* object)
{
    return dynamic_cast<const T*>(object);
}

} // namespace rillex
