#pragma once

#include <chrono>
#include <cstdint>
#include <string>

#include "core/Namespaces.h"

namespace Ovrin {

/// A length of time, counted in ticks of 100 nanoseconds.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

/// Hours, minutes and seconds, with the days and the fraction only if there are any: 1.02:03:04.0500000.
std::string ToText(TimeSpan span);

}  // namespace Ovrin
