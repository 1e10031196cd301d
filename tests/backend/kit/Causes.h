#pragma once

#include "core/errors/Errors.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

/// The failure itself or the first behind it that is a T; else null.
template <class T>
const T* CauseOf(const std::exception_ptr& failure) {
    if (const T* found = FailureAs<T>(failure)) return found;
    const auto* known = FailureAs<Exception>(failure);
    return known ? CauseOf<T>(known->Inner()) : nullptr;
}

/// The message of what lies at the bottom of it.
inline std::string InnermostMessage(const std::exception_ptr& failure) {
    const auto* known = FailureAs<Exception>(failure);
    return known && known->Inner() ? InnermostMessage(known->Inner()) : failure ? MessageOf(failure) : "";
}

}  // namespace OvrinNet
