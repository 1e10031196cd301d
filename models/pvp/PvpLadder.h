#pragma once

#include <memory>
#include <vector>

#include "core/Namespaces.h"

namespace Havrel {

class IDatabaseService;
struct PvpLeagueData;
struct PvpTierLeagueData;

/// The leagues from the lowest to the highest, and their tiers, which are counted on from league to league.
/// Beyond the last of them there is an endless one for each so many trophies.
class PvpLadder {
public:
    using League = std::shared_ptr<const PvpLeagueData>;

    struct Tier {
        std::shared_ptr<const PvpTierLeagueData> Data;
        /// From 1.
        int LeagueNumber = 0;
        bool IsFirstOfLeague = false;
    };

    explicit PvpLadder(const IDatabaseService& database);
    PvpLadder(std::vector<League> leagues, int endlessStep);

    const std::vector<League>& GetOrderedPvpLeagueData() const noexcept { return _leagues; }
    const std::vector<Tier>& Tiers() const noexcept { return _tiers; }

    /// From 1.
    int GetPvpLeagueRank(const PvpLeagueData& league) const noexcept;
    /// The highest that has been reached, or else the lowest. Null when there are none.
    League LeagueOf(int trophies) const;

    /// How many tiers have been reached, which is the index of the next.
    int TiersReached(int trophies) const noexcept;
    /// The number that the player sees, from 1.
    int GetPvpLeagueTierAbsolute(int trophies) const noexcept;
    /// Also of an endless tier.
    int TrophyRequirement(int tierIndex) const noexcept;

private:
    std::vector<League> _leagues;
    std::vector<Tier> _tiers;
    int _endlessStep;
};

}  // namespace Havrel
