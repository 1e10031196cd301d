#pragma once

#include <cstdint>

#include "stand-in/Namespace.h"

namespace StandIn {

/// The first moment after now at which a period ends, for periods that count from that moment of 1970.
constexpr std::int64_t EndOfPeriod(std::int64_t now, std::int64_t length, std::int64_t offset = 0) noexcept {
    return now + length - (now - offset) % length;
}

}  // namespace StandIn
