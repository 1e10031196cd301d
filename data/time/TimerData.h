#pragma once

#include <cstdint>

#include "data/time/TimeUtil.h"
#include "support/text/Numbers.h"

namespace Havrel {

struct TimerData {
    TimerData(std::int32_t duration, std::int64_t startTimestamp)
        : Duration(duration), OriginalStartTimestamp(static_cast<double>(startTimestamp)) {}

    /// When a timer that starts at that moment ends.
    std::int64_t GetEndTimestamp(std::int64_t startTimestamp) const noexcept {
        return SaturatingCast<std::int64_t>(static_cast<double>(startTimestamp) +
                                            Duration * TimeUtil::MinutesToMs);
    }

    std::int32_t Duration;  // in minutes
    double OriginalStartTimestamp;
};

}  // namespace Havrel
