#pragma once

#include <cstddef>

/// How often this thread has allocated memory with `new` so far. Take the difference over the code in
/// question.
std::size_t AllocationCount() noexcept;
