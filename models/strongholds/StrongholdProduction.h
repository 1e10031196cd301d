#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Havrel {

struct StrongholdResourceGenerationTierInfo;
struct StrongholdState;

/// A run of a stronghold's production at one moment.
class StrongholdProduction {
public:
    StrongholdProduction(const StrongholdResourceGenerationTierInfo& tier, const StrongholdState& state,
                         std::int64_t now);

    // In milliseconds
    std::int64_t TotalDurationMs() const noexcept { return _duration; }
    std::int64_t GetTimeRemaining() const noexcept { return _remaining; }

    /// 1 when nothing is being produced.
    double GetGenerationElapsedTimeRatio() const noexcept;
    bool IsCollectable() const noexcept { return GetGenerationElapsedTimeRatio() >= _nextCollectRatio; }

    int GetTotalResourceAmount() const noexcept { return _total; }
    /// What has been produced so far.
    int GetFullAvailableResourceAmount() const noexcept;
    /// The same without what has been collected or stolen.
    int GetAvailableResourceAmount() const noexcept { return GetFullAvailableResourceAmount() - _extracted; }
    int GetCollectableResourceAmount() const noexcept {
        return IsCollectable() ? GetAvailableResourceAmount() : 0;
    }
    int GetSpeedUpResourceAmount() const noexcept { return _total - GetFullAvailableResourceAmount(); }
    int GetSpeedUpCost() const noexcept { return 2 * GetSpeedUpResourceAmount(); }

private:
    std::int64_t _duration;
    std::int64_t _remaining;
    int _total;
    int _extracted;
    float _nextCollectRatio;
};

}  // namespace Havrel
