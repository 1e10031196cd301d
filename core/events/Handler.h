#pragma once

#include <concepts>
#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "core/errors/TypeName.h"
#include "core/life/Trackable.h"

namespace Ovrin {

namespace Detail {

template <class>
struct OwnerOf;
template <class Class, class Member>
struct OwnerOf<Member Class::*> {
    using Type = Class;
};

/// The name of a function or member function, without what encloses it.
template <auto Function>
constexpr std::string_view FunctionName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("Function = ") + 11);
    name.remove_suffix(1);
    if (const auto scope = name.rfind("::"); scope != std::string_view::npos) name.remove_prefix(scope + 2);
    if (name.starts_with('&')) name.remove_prefix(1);
    return name;
}

template <auto Function, class Target>
struct BoundMember {
    Target* Object;
    std::shared_ptr<void> Held;
};

template <auto Function, class Target>
using ObjectOf = std::conditional_t<std::is_const_v<Target>, const typename OwnerOf<decltype(Function)>::Type,
                                    typename OwnerOf<decltype(Function)>::Type>;
template <auto Function>
struct BoundFunction {};

}  // namespace Detail

/// A handler that calls a member function of an object: `event += Bind<&Foo::Update>(this)`.
template <auto Function, class Target>
requires std::is_member_function_pointer_v<decltype(Function)>
auto Bind(Target* object) {
    return Detail::BoundMember<Function, Detail::ObjectOf<Function, Target>>{object, nullptr};
}

/// The same handler for an object that lives by it: nobody else has to hold the object for as long as the
/// handler is registered.
template <auto Function, class Target>
requires std::is_member_function_pointer_v<decltype(Function)>
auto BindAndHold(std::shared_ptr<Target> object) {
    return Detail::BoundMember<Function, Detail::ObjectOf<Function, Target>>{object.get(), object};
}

/// A handler that calls a free or static function.
template <auto Function>
requires(!std::is_member_function_pointer_v<decltype(Function)>) auto Bind() {
    return Detail::BoundFunction<Function>{};
}

/// Something to call when an event is raised. Handlers that call the same function on the same object are
/// equal, so that a handler can be taken off again by naming it once more. A handler doesn't keep its object
/// alive unless it was made to: once the object is gone, calling the handler does nothing.
template <class... Args>
class Handler {
public:
    Handler() noexcept = default;
    Handler(std::nullptr_t) noexcept {}

    template <auto Function, class Target>
    Handler(Detail::BoundMember<Function, Target> bound) {
        if (!bound.Object) return;
        _operations = &MemberOperations<Function, Target>;
        _target = const_cast<std::remove_const_t<Target>*>(bound.Object);
        _owner = LifeRef(*bound.Object);
        _held = std::move(bound.Held);
    }

    template <auto Function>
    Handler(Detail::BoundFunction<Function>) noexcept : _operations(&FunctionOperations<Function>) {}

    /// A callable is equal to its own copies only: keep the handler to take it off again. What derives from a
    /// handler is copied as a handler, whatever its own copy would do.
    template <class Callable>
    requires(std::invocable<const Callable&, const Args&...> && !std::is_base_of_v<Handler, Callable>)
        Handler(Callable callable)
        : _operations(&CallableOperations<Callable>), _held(std::make_shared<Callable>(std::move(callable))) {
        _target = _held.get();
    }

    /// A callable that uses an object, and is skipped once that object is gone.
    template <class Callable>
    requires std::invocable<const Callable&, const Args&...> Handler(const Trackable* owner,
                                                                     Callable callable)
        : Handler(std::move(callable)) {
        _owner = LifeRef(*owner);
        _isOwned = true;
    }

    explicit operator bool() const noexcept { return _operations != nullptr; }

    /// False once the object that the handler needs is gone, and for an empty handler.
    bool CanRun() const noexcept { return _operations && (!NeedsOwner() || _owner.IsAlive()); }

    void operator()(const Args&... args) const {
        if (CanRun()) _operations->Invoke(_target, args...);
    }

    /// The type of the object, a dot and the function's name.
    std::string Name() const { return CanRun() ? _operations->Name(_target) : std::string(); }

    friend bool operator==(const Handler& left, const Handler& right) noexcept {
        // The owner tells apart two objects that had the same address one after the other.
        return left._operations == right._operations && left._target == right._target &&
               left._owner == right._owner;
    }

private:
    struct Operations {
        void (*Invoke)(void* target, const Args&... args);
        std::string (*Name)(void* target);
        bool IsMember;
    };

    template <auto Function, class Target>
    static constexpr Operations MemberOperations{
        [](void* target, const Args&... args) { (static_cast<Target*>(target)->*Function)(args...); },
        [](void* target) {
            return TypeName(typeid(*static_cast<Target*>(target))) + "." +
                   std::string(Detail::FunctionName<Function>());
        },
        true};

    template <auto Function>
    static constexpr Operations FunctionOperations{
        [](void*, const Args&... args) { Function(args...); },
        [](void*) { return std::string(Detail::FunctionName<Function>()); }, false};

    template <class Callable>
    static constexpr Operations CallableOperations{
        [](void* target, const Args&... args) { std::as_const (*static_cast<Callable*>(target))(args...); },
        [](void*) { return TypeName<Callable>(); }, false};

    bool NeedsOwner() const noexcept { return _isOwned || _operations->IsMember; }

    const Operations* _operations = nullptr;
    void* _target = nullptr;
    LifeRef _owner;
    std::shared_ptr<void> _held;  // the callable or the object
    bool _isOwned = false;
};

}  // namespace Ovrin
