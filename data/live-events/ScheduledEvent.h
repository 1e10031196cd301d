#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "serialization/loose/LooseValue.h"
#include "support/bytes/Guid.h"

namespace Havrel {

/// A live event as the server's schedule lists it. Times are in milliseconds.
struct ScheduledEvent {
    Guid Type;
    std::string Name;
    LooseValue Data;

    std::int64_t Start = 0;
    std::int64_t End = 0;
    // For this player; they hold unless both are 0.
    std::int64_t AdjustedStart = 0;
    std::int64_t AdjustedEnd = 0;
    std::optional<std::int64_t> Acquired;
    std::optional<std::int64_t> SpinUp;
    std::optional<std::int64_t> Decay;

    std::string TrackingId;
    std::int64_t Revision = 0;
    std::string TemporalName;
};

}  // namespace Havrel
