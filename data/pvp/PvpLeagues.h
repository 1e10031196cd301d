#pragma once

#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct LeagueData;
struct PvpLeagueData;

inline constexpr std::string_view CosmicLeagueUid = "wg6rntmm";

bool IsCosmic(const LeagueData& league) noexcept;

/// The trophies that it takes to reach the first and the last tier; 0 for a league without tiers.
int GetLeagueMinTrophyRequirement(const PvpLeagueData& league) noexcept;
int GetLeagueLastTrophyRequirement(const PvpLeagueData& league) noexcept;

/// How many tiers of the league a player with so many trophies has reached.
int GetTierNumber(const PvpLeagueData& league, int playerTrophy) noexcept;

}  // namespace Havrel
