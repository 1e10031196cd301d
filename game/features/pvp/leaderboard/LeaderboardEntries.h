#pragma once

#include <array>
#include <functional>
#include <span>
#include <variant>

#include "models/pvp/PvpModel.h"

namespace Havrel {

class IDatabaseService;
struct PvpLeagueData;

/// A player's row.
struct PvPLeaderboardItem {
    static constexpr std::int64_t MadeUpAccount = -1;

    std::int64_t Rank = 0;
    std::int64_t AccountId = MadeUpAccount;
    std::int64_t Trophies = 0;
    /// Only of a row that is made up.
    FakeAccountData Fake;
    bool Mine = false;
    /// Only of the player's own.
    std::optional<int> TopPercent;
};

/// What the rows below it win.
struct PvPLeaderboardHeader {
    /// Coins, and then gems.
    using Amounts = std::array<int, 2>;

    /// A key, whose text may have the variable "percent".
    std::string TopText;
    int Percent = 0;
    Amounts Daily{};
    Amounts Monthly{};
};

using LeaderboardEntry = std::variant<PvPLeaderboardHeader, PvPLeaderboardItem>;
/// Each with the position of the row that it stands before.
using LeaderboardHeaders = std::vector<std::pair<int, PvPLeaderboardHeader>>;

/// Rounded up to the next ten, so that the last row has 110.
int GetTopPercent(int position, int rowCount) noexcept;

/// For a board without the player: spreads its trophies over the league, fills it up to 50 rows, and puts the
/// player's row at its rank. Returns that row's position. The highest league has no next one, and keeps its
/// trophies.
int GenerateFakeLeaderboardData(LeaderboardLeagueCache& board, const PvpLeagueData& league,
                                const PvpLeagueData* nextLeague, const LeaderboardData& player,
                                const std::function<FakeAccountData()>& makeUp);

/// The monthly rewards are those of the lowest league for all.
LeaderboardHeaders GenerateHeaders(const PvpLeagueData& league, const PvpLeagueData& lowestLeague,
                                   const IDatabaseService& database);

/// The player's position is -1 on the boards of other leagues.
std::vector<LeaderboardEntry> ListEntries(const LeaderboardLeagueCache& board, int playerIndex,
                                          const LeaderboardHeaders& headers);

}  // namespace Havrel
