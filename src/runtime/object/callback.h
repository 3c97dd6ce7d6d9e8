#pragma once

#include "runtime/object/object.h"

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>

namespace rillex {

// A function that somebody else calls later: a method of an object, or a lambda that lives as long as an object.
// Once that object is gone the call does nothing. Two callbacks to the same method of the same object are equal, and so are
// copies of one callback.
//
//     Callback<int>(this, &Page::turnTo)
//     Callback<int>(this, [this](int page) { turnTo(page); })
//
// A method may take fewer arguments than it is given, and a more special object than the declared one: it is then
// called only with such an object.
template <typename... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <typename Owner, typename Class, typename Result, typename... Taken>
        requires std::derived_from<Owner, Class>
    Callback(Owner* owner, Result (Class::*method)(Taken...)) : _owner(owner), _owned(true)
    {
        static_assert(sizeof method <= sizeof _method);
        std::memcpy(_method.data(), &method, sizeof method);
        _function = std::make_shared<const Function>([owner, method](Arguments... arguments) {
            callWith<Taken...>(owner, method, std::tie(arguments...), std::index_sequence_for<Taken...>());
        });
    }

    template <typename Lambda>
        requires(!std::is_member_function_pointer_v<Lambda>)
    Callback(Object* owner, Lambda lambda) : _owner(owner), _owned(true), _function(std::make_shared<const Function>(std::move(lambda)))
    {
    }

    // Without an owner the function lives as long as the callback: it must hold nothing that could be gone by then.
    template <typename Lambda>
        requires(std::invocable<Lambda&, Arguments...> && !std::same_as<std::remove_cvref_t<Lambda>, Callback>)
    Callback(Lambda lambda) : _function(std::make_shared<const Function>(std::move(lambda)))
    {
    }

    void operator()(Arguments... arguments) const
    {
        const Ref<Object> alive = _owner.lock();
        if (!_function || (_owned && !alive))
            return;
        const auto function = _function; // the call may replace the callback that it came through
        (*function)(arguments...);
    }

    explicit operator bool() const { return _function && (!_owned || _owner); }
    Object* owner() const { return _owner.get(); }

    bool operator==(const Callback& other) const
    {
        return (_function && _function == other._function) || (_method != Method {} && _method == other._method && _owner == other._owner);
    }

private:
    using Function = std::function<void(Arguments...)>;
    using Method = std::array<char, 2 * sizeof(void*)>;

    template <typename Taken, typename Given>
    static constexpr bool isNarrower = std::is_lvalue_reference_v<Taken> && std::derived_from<std::remove_cvref_t<Given>, Object>
        && !std::same_as<std::remove_cvref_t<Taken>, std::remove_cvref_t<Given>>;

    template <typename Taken, typename Given>
    static bool accepts([[maybe_unused]] Given& given)
    {
        if constexpr (isNarrower<Taken, Given>)
            return as<std::remove_cvref_t<Taken>>(&given) != nullptr;
        else
            return true;
    }

    template <typename Taken, typename Given>
    static decltype(auto) narrow(Given& given)
    {
        if constexpr (isNarrower<Taken, Given>)
            return static_cast<Taken>(given);
        else
            return (given);
    }

    template <typename... Taken, typename Owner, typename Member, typename Given, std::size_t... Index>
    static void callWith(Owner* owner, Member method, [[maybe_unused]] Given given, std::index_sequence<Index...>)
    {
        static_assert(sizeof...(Taken) <= std::tuple_size_v<Given>, "the method takes more than the callback gives");
        if ((accepts<Taken>(std::get<Index>(given)) && ...))
            (owner->*method)(narrow<Taken>(std::get<Index>(given))...);
    }

    Weak<Object> _owner;
    bool _owned = false;
    Method _method {};
    std::shared_ptr<const Function> _function;
};

} // namespace rillex
