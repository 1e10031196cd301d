#pragma once

#include <concepts>
#include <utility>

#include "core/Namespaces.h"

namespace Ostrel {

namespace Detail {

bool IsCloning() noexcept;

/// Lists claim to be copyable whatever they hold.
template <class T>
constexpr bool IsCopyable() {
    if constexpr (requires { typename T::value_type; }) {
        if (!IsCopyable<typename T::value_type>()) return false;
    }
    return std::copyable<T>;
}

}  // namespace Detail

/// A member of a component that a clone doesn't take over but begins anew, such as a handler, a pool or a
/// load that goes on. Otherwise it is an ordinary T.
template <class T>
class NotCloned : public T {
public:
    using T::T;

    NotCloned() = default;
    NotCloned(const NotCloned& other) : T() {
        if constexpr (Detail::IsCopyable<T>()) {
            if (!Detail::IsCloning()) T::operator=(other);
        }
    }
    NotCloned(NotCloned&&) = default;
    NotCloned& operator=(NotCloned&&) = default;

    template <class Value>
    requires std::assignable_from<T&, Value> NotCloned& operator=(Value&& value) {
        T::operator=(std::forward<Value>(value));
        return *this;
    }
};

}  // namespace Ostrel
