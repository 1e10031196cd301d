/*
 * Copies the figures of a run when it is constructed and derives progress and amounts from them,
 * so later changes to the state or the clock don't show. The elapsed ratio is the base of the
 * other results.
 */
#include "models/strongholds/StrongholdProduction.h"

#include <algorithm>

#include "data/StrongholdResourceGenerationTierInfo.h"
#include "data/StrongholdState.h"
#include "data/time/TimeUtil.h"
#include "support/text/Numbers.h"

namespace Havrel {

// An end that has passed, or was never set, is clamped to 0 remaining and so reads as a finished
// run.
StrongholdProduction::StrongholdProduction(const StrongholdResourceGenerationTierInfo& tier,
                                           const StrongholdState& state, std::int64_t now)
    : _duration(tier.ProductionDuration * TimeUtil::MinutesToMsLong),
      _remaining(std::max<std::int64_t>(state.ResourceGenerationEndTimestamp - now, 0)),
      _total(tier.TotalGeneratedResourceAmount),
      _extracted(state.ResourceCollectedAmount + state.ResourceStolenAmount),
      _nextCollectRatio(state.NextCollectRatio) {}

// With 60 minutes in total and 15 remaining this gives 0.75; of a total of 200, 150 are then
// produced. The guard avoids dividing by zero.
double StrongholdProduction::GetGenerationElapsedTimeRatio() const noexcept {
    if (_duration <= 0) return 1;
    return static_cast<double>(_duration - _remaining) / static_cast<double>(_duration);
}

int StrongholdProduction::GetFullAvailableResourceAmount() const noexcept {
    return SaturatingCast<int>(GetGenerationElapsedTimeRatio() * _total);
}

}  // namespace Havrel
