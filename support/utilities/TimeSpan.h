#pragma once

#include <chrono>
#include <cstdint>

#include "core/Namespaces.h"

namespace Ovrin {

/// A length of time, counted in ticks of 100 nanoseconds.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

}  // namespace Ovrin
