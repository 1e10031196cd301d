#pragma once

#include <atomic>

#include "data/time/ITimeProvider.h"
#include "support/time/WallClock.h"

namespace Havrel {

/// The device's clock, and what has to be added to it where the player has set that wrong.
class TimeProvider final : public ITimeProvider {
public:
    std::int64_t GetUtcUnixTimestampMs() const override { return WallClock::NowMs() + _offsetMs; }
    std::int64_t GetTimeOffsetMs() const override { return _offsetMs; }
    void SetTimeOffsetMs(std::int64_t offset) override { _offsetMs = offset; }

private:
    std::atomic<std::int64_t> _offsetMs = 0;
};

}  // namespace Havrel
