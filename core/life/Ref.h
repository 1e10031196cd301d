#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <typeinfo>

#include "core/errors/Errors.h"
#include "core/life/Trackable.h"

namespace Ovrin {

namespace Detail {
[[noreturn]] void ThrowMissing(const std::type_info& pointer);
}

/// Refers to an object that somebody else owns. Reads as empty once the object is gone. T may be an interface
/// that isn't `Trackable` itself, as long as the object is.
template <class T>
class Ref {
public:
    Ref() noexcept = default;
    Ref(std::nullptr_t) noexcept {}
    Ref(T* object) : _object(object) {
        if (!object) return;
        if constexpr (std::derived_from<T, Trackable>) {
            _life = LifeRef(*object);
        } else {
            _life = LifeRef(dynamic_cast<const Trackable&>(*object));
        }
    }
    template <class U>
    requires std::convertible_to<U*, T*> Ref(const Ref<U>& other)
    noexcept : _object(other._object), _life(other._life) {}

    T* Get() const noexcept { return _life.IsAlive() ? _object : nullptr; }
    explicit operator bool() const noexcept { return _life.IsAlive(); }

    T& operator*() const { return *Checked(); }
    T* operator->() const { return Checked(); }

    /// The same object as another of its types; empty when it has no such type.
    template <class U>
    Ref<U> As() const {
        Ref<U> derived;
        if ((derived._object = dynamic_cast<U*>(Get()))) derived._life = _life;
        return derived;
    }

    friend bool operator==(const Ref& left, const Ref& right) noexcept { return left.Get() == right.Get(); }
    friend bool operator==(const Ref& left, const T* right) noexcept { return left.Get() == right; }
    friend bool operator==(const Ref& left, std::nullptr_t) noexcept { return !left; }

private:
    template <class U>
    friend class Ref;

    T* Checked() const {
        if (T* object = Get()) return object;
        Detail::ThrowMissing(typeid(std::remove_const_t<T>*));  // T may only be declared
    }

    T* _object = nullptr;
    LifeRef _life;
};

}  // namespace Ovrin
