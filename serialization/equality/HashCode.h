#pragma once

#include <cstdint>

#include "core/Namespaces.h"

// Hashes of records are 32 bits wide and wrap around.

namespace Ovrin::HashCode {

/// What a running hash starts with.
inline constexpr std::int32_t Seed = 17;

constexpr std::int32_t Combine(std::int32_t current, std::int32_t input) noexcept {
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(current) * 23 +
                                     static_cast<std::uint32_t>(input));
}

constexpr std::int32_t Fold(std::uint64_t hash) noexcept {
    return static_cast<std::int32_t>(static_cast<std::uint32_t>(hash ^ hash >> 32));
}

}  // namespace Ovrin::HashCode
