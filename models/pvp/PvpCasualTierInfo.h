#pragma once

#include <memory>
#include <vector>

#include "data/DataReference.h"

namespace Havrel {

class PvpLadder;
struct PvpCasualState;
struct PvpConfig;
struct PvpLeagueData;

enum class PvpCasualTierVisualState {
    /// The top of the track, of which nothing is known above.
    Invalid,
    Completed,
    /// The highest that has been reached.
    Current,
    Next,
    NotAvailable
};

/// One node of the reward track, with the path that leads up to it.
struct PvpCasualTierInfo {
    /// That of the endless tiers.
    static constexpr int MaxLeagueNumber = 20;

    bool IsTrackFirstNode() const noexcept { return TierIndex == 0; }
    bool IsReached() const noexcept {
        return VisualState == PvpCasualTierVisualState::Completed ||
               VisualState == PvpCasualTierVisualState::Current;
    }

    int TierIndex = 0;
    /// The league that begins with it, if any.
    std::shared_ptr<const PvpLeagueData> NewLeague;
    int LeagueNumber = MaxLeagueNumber;
    PvpCasualTierVisualState VisualState = PvpCasualTierVisualState::Invalid;
    /// How far the player has come on the path; negative before its start.
    int RequiredTrophiesCurrent = 0;
    int RequiredTrophiesMax = 0;
    int TrophyRequirement = 0;
    bool RewardClaimed = false;
    DataReference RewardResource;
    int RewardAmount = 0;
};

/// The tiers around so many trophies, the highest first. Empty when the design has none.
std::vector<PvpCasualTierInfo> GetSurroundingTierInfos(int trophies, const PvpLadder& ladder,
                                                       const PvpConfig& config, const PvpCasualState& claims);

}  // namespace Havrel
