#include "backend/matchmaking/MatchmakingCommands.h"

#include <fmt/format.h>

namespace OvrinNet {

std::exception_ptr MatchmakingMakeRequest::Check() const {
    if (MatchPointsSelf < MatchPointsLow || MatchPointsSelf > MatchPointsHigh) {
        return std::make_exception_ptr(MatchmakingScoreOutOfRangeException(
            fmt::format("MMR {} must be within range ({} - {} inclusive)", MatchPointsSelf, MatchPointsLow,
                        MatchPointsHigh)));
    }
    if (MatchSize && (*MatchSize < MatchSizeMin || *MatchSize > MatchSizeMax)) {
        return std::make_exception_ptr(MatchmakingMatchSizeOutOfRangeException(
            fmt::format("Match size {} must be within range ({} - {} inclusive)", *MatchSize, MatchSizeMin,
                        MatchSizeMax)));
    }
    if (ExcludedIds && ExcludedIds->size() > ExcludedIdsMax) {
        return std::make_exception_ptr(MatchmakingExcludedIdsException(
            fmt::format("Number of excluded Ids {} cannot exceed {}.", ExcludedIds->size(), ExcludedIdsMax)));
    }
    return nullptr;
}

}  // namespace OvrinNet
