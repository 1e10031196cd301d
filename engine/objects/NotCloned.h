#pragma once

#include <concepts>
#include <type_traits>
#include <utility>

#include "core/Namespaces.h"

namespace Ostrel {

/// A member of a component that a clone doesn't take over but begins anew, such as an event, a pool or a load
/// that goes on. Otherwise it is an ordinary T.
template <class T>
class NotCloned : public T {
public:
    using T::T;

    NotCloned() = default;
    NotCloned(const NotCloned&) noexcept(std::is_nothrow_default_constructible_v<T>) : T() {}
    NotCloned(NotCloned&&) = default;
    NotCloned& operator=(NotCloned&&) = default;

    template <class Value>
    requires std::assignable_from<T&, Value> NotCloned& operator=(Value&& value) {
        T::operator=(std::forward<Value>(value));
        return *this;
    }
};

}  // namespace Ostrel
