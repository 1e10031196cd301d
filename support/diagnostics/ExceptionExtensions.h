#pragma once

#include <exception>

#include "core/Namespaces.h"

namespace Ovrin {

/// The one failure inside an `AggregateException` that holds no other; else the failure itself.
std::exception_ptr Unwrap(const std::exception_ptr& failure);

}  // namespace Ovrin
