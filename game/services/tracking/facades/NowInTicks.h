#pragma once

#include <cstdint>

#include "data/time/TimeUtil.h"

namespace Havrel {

/// The time as the reports of offers carry it, though their fields say milliseconds: in ticks of 100
/// nanoseconds since the year 1.
inline std::int64_t NowInTicks() {
    constexpr std::int64_t MsBefore1970 = 62'135'596'800'000;
    constexpr std::int64_t TicksPerMs = 10'000;
    return (TimeUtil::GetUtcUnixTimestampMs() + MsBefore1970) * TicksPerMs;
}

}  // namespace Havrel
