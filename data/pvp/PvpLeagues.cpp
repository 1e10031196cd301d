/*
 * Answers questions about a league from its uid and from the trophy thresholds of its tiers, which
 * are expected in ascending order.
 */
#include "data/pvp/PvpLeagues.h"

#include <algorithm>

#include "data/LeagueData.h"
#include "data/PvpLeagueData.h"
#include "data/PvpTierLeagueData.h"

namespace Havrel {

bool IsCosmic(const LeagueData& league) noexcept { return league.Uid == CosmicLeagueUid; }

int GetLeagueMinTrophyRequirement(const PvpLeagueData& league) noexcept {
    return league.Tiers.empty() ? 0 : league.Tiers.front()->NbMinTrophyRequirement;
}
int GetLeagueLastTrophyRequirement(const PvpLeagueData& league) noexcept {
    return league.Tiers.empty() ? 0 : league.Tiers.back()->NbMinTrophyRequirement;
}

// The index of the first tier out of reach equals the number of tiers before it. With thresholds
// 0, 100 and 250, 120 trophies stop at index 2, so the result is 2; 250 reach the end and give 3.
int GetTierNumber(const PvpLeagueData& league, int playerTrophy) noexcept {
    const auto outOfReach = std::ranges::find_if(
        league.Tiers, [&](const auto& tier) { return tier->NbMinTrophyRequirement > playerTrophy; });
    return static_cast<int>(outOfReach - league.Tiers.begin());
}

}  // namespace Havrel
