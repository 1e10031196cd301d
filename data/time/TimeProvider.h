#pragma once

#include "data/time/ITimeProvider.h"
#include "support/time/WallClock.h"

namespace Havrel {

/// The game goes by the device's clock.
class TimeProvider final : public ITimeProvider {
public:
    std::int64_t GetUtcUnixTimestampMs() const override { return WallClock::NowMs(); }
};

}  // namespace Havrel
