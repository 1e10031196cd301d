#pragma once

#include <exception>
#include <string>

#include "core/Namespaces.h"

namespace Ovrin {

/// The one failure inside an `AggregateException` that holds no other; else the failure itself.
std::exception_ptr Unwrap(const std::exception_ptr& failure);

/// The name of its class alone.
std::string TypeNameOf(const std::exception_ptr& failure);

/// The failure as a T, for as long as it is held; null when it is none, or of another kind.
template <class T>
const T* FailureAs(const std::exception_ptr& failure) noexcept {
    try {
        if (failure) std::rethrow_exception(failure);
    } catch (const T& typed) {
        return &typed;
    } catch (...) {
    }
    return nullptr;
}

template <class... Kinds>
bool IsAnyOf(const std::exception_ptr& failure) {
    return (FailureAs<Kinds>(failure) || ...);
}

}  // namespace Ovrin
