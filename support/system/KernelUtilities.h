#pragma once

#include <cstdint>
#include <unistd.h>

#include "core/Namespaces.h"

namespace Ovrin::KernelUtilities {

inline std::uint32_t GetProcessId() noexcept { return static_cast<std::uint32_t>(getpid()); }

/// The kernel's number for the calling thread.
inline std::uint32_t GetThreadId() noexcept { return static_cast<std::uint32_t>(gettid()); }

}  // namespace Ovrin::KernelUtilities
