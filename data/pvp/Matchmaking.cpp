/*
 * Prices a refresh of the casual opponents from the configured cost list, the number of refreshes
 * so far and the time since the first one.
 */
#include "data/pvp/Matchmaking.h"

#include <algorithm>

#include "data/PvpConfig.h"
#include "data/time/TimeUtil.h"

namespace Havrel {

int GetRefreshCasualMatchmakingCosts(const PvpConfig& config, int nbRefresh,
                                     std::int64_t firstRefreshTimestamp) {
    const auto& costs = config.MatchmakingRefreshCosts;
    const std::int64_t period = config.RefreshTimerInHours * TimeUtil::HoursToMsLong;
    if (TimeUtil::GetElapsedMs(firstRefreshTimestamp) >= period) return 0;
    // Both checks protect the index below: a negative count would turn into a huge unsigned
    // number, and so would the size of an empty list less 1.
    if (nbRefresh <= 0 || costs.empty()) return 0;
    // Past the end the last cost goes on applying: with costs 0, 50 and 100, one refresh so far
    // gives 50, two give 100, and so do seven.
    return costs[std::min<std::size_t>(nbRefresh, costs.size() - 1)];
}

}  // namespace Havrel
