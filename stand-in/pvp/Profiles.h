#pragma once

#include <memory>

#include "data/time/TimeUtil.h"
#include "stand-in/world/Call.h"

namespace Havrel {
struct PvpPlayerProfile;
}

namespace StandIn {

class Commands;

/// Seasons follow each other without a gap.
inline constexpr std::int64_t PvpSeasonLength = 28 * TimeUtil::DaysToMsLong;

/// Of a player who has been to the arena.
struct PvpStanding {
    FieldTable Fields() {
        return {{"account", AccountId}, {"trophies", Trophies}, {"attacked", WasAttacked}};
    }

    std::int64_t AccountId = 0;
    int Trophies = 0;
    /// Since the log was last seen.
    bool WasAttacked = false;
};

/// A new one has the trophies that all begin with.
PvpStanding& StandingOf(Call& call, std::int64_t accountId);
/// Those in the league of so many trophies, residents included, the best first. Of equals, players stand
/// above residents, and who came to the arena earlier above others. The place is the rank.
std::vector<const PvpStanding*> LeagueTable(Call& call, int trophies);

/// As others meet the player: with the defence team as it has been trained by now.
std::shared_ptr<const PvpPlayerProfile> PvpProfileOf(Call& call, std::int64_t accountId);
/// In the order of the slots. Refuses who isn't recruited.
void SetDefenseTeam(Call& call, const std::vector<std::string>& characterUids);
bool HasUnclaimedTiers(Call& call);

/// The profile, the defence with its log and winnings, the rewards of the tiers, seasons and the leaderboard.
void AddPvpProfileCommands(Commands& commands);
/// Sends what the ranks of a day or a season have earned, once that is over.
void AddRankingRewards(Commands& commands);

}  // namespace StandIn
