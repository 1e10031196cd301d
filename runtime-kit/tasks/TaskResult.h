#pragma once

#include <exception>

#include "core/Namespaces.h"

namespace Brannoc {

/// How a routine tells whoever waits for it what came of it. The waiting side makes it, shares it with the
/// routine and reads it afterwards.
template <class T = void>
struct TaskResult;

template <>
struct TaskResult<void> {
    std::exception_ptr Error;
};

template <class T>
struct TaskResult : TaskResult<void> {
    T Result{};
};

}  // namespace Brannoc
