/*
 * Turns a league's cached board into the flat list of headers and rows that the screen shows. A
 * fetched board that lacks the player first goes through GenerateFakeLeaderboardData;
 * GenerateHeaders works out the reward groups, and ListEntries merges both by position. Nothing is
 * kept between calls, and only the board passed in is changed. RealCache and FakeCache run side by
 * side, so both must have the same length throughout.
 */
#include "game/features/pvp/leaderboard/LeaderboardEntries.h"

#include <algorithm>
#include <cmath>
#include <fmt/core.h>

#include "data/LeaderboardData.h"
#include "data/LeaderboardReward.h"
#include "data/LeaderboardRewardRankData.h"
#include "data/LeaderboardRewardResource.h"
#include "data/LeaderboardRewardsData.h"
#include "data/PvpLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "data/pvp/PvpLeagues.h"

namespace Havrel {

namespace {

// Both the number of positions that ListEntries walks and the scale on which trophies are spread
// over a league.
constexpr int Positions = 1000;
constexpr int LeastRows = 50;

struct RankReward {
    std::shared_ptr<const LeaderboardRewardRankData> Group;
    std::shared_ptr<const LeaderboardReward> Reward;
};

std::vector<RankReward> RewardsByRank(const PvpLeagueData& league, LeaderboardRewardType type,
                                      const IDatabaseService& database) {
    std::vector<RankReward> rewards;
    for (const auto& data : database.GetAll<LeaderboardRewardsData>()) {
        if (data->RewardType != type || UidOf(data->League) != UidOf(league)) continue;
        for (const auto& reward : data->Rewards) {
            // Rewards without a known rank group are left out, so the sort and GenerateHeaders can
            // use Group without a check.
            if (auto group = database.Get<LeaderboardRewardRankData>(UidOf(reward->RankGroup)))
                rewards.push_back({std::move(group), reward});
        }
        // Only the first matching record counts.
        break;
    }
    std::ranges::stable_sort(rewards, {}, [](const RankReward& each) { return each.Group->Rank; });
    return rewards;
}

PvPLeaderboardHeader::Amounts AmountsOf(const LeaderboardReward* reward, std::string_view kind) {
    const std::size_t count = reward ? reward->ResourceRewards.size() : 0;
    // Takes the first two in their stored order; any further ones are ignored. With fewer, the
    // header shows zeros and the gap is logged.
    if (count >= 2) return {reward->ResourceRewards[0]->Amount, reward->ResourceRewards[1]->Amount};
    HvLogger::LogError(fmt::format("{} Rewards are missing, require 2 and found {}", kind, count));
    return {};
}

}  // namespace

int GetTopPercent(int position, int rowCount) noexcept {
    // With one row the division below would be by zero.
    if (rowCount < 2) return 1;
    // At position 12 of 50 this gives 120 / 4.9, about 24.5. Adding 10 and cutting to whole tens
    // makes it 30. The first row gets 10.
    const float percentile = static_cast<float>(position) * 10 / (static_cast<float>(rowCount - 1) / 10);
    return std::max(static_cast<int>((percentile + 10) / 10) * 10, 1);
}

// Needs FakeCache to be as long as RealCache on entry, since made-up rows are appended to both.
int GenerateFakeLeaderboardData(LeaderboardLeagueCache& board, const PvpLeagueData& league,
                                const PvpLeagueData* nextLeague, const LeaderboardData& player,
                                const std::function<FakeAccountData()>& makeUp) {
    const int lowest = GetLeagueMinTrophyRequirement(league);
    // Trophies fall evenly with the rank from the next league's bound to this one's. Between 1000
    // and 1400, rank 500 drops by 200 to 1200. Rank 1 drops by less than one, which is cut to 0,
    // so the cap at next - 1 gives 1399 and keeps it inside the league.
    const auto bound = [&](int rank) {
        if (!nextLeague) return lowest;
        const int next = GetLeagueMinTrophyRequirement(*nextLeague);
        const float drop =
            std::floor(static_cast<float>(rank) / Positions * static_cast<float>(std::abs(next - lowest)));
        return std::max(lowest, std::min(next - static_cast<int>(drop), next - 1));
    };
    auto& rows = board.RealCache;
    for (int rank = 1; rank <= std::max<int>(LeastRows, static_cast<int>(rows.size())); ++rank) {
        const bool isMadeUp = rank > std::ssize(rows);
        if (isMadeUp) {
            rows.emplace_back(std::make_shared<LeaderboardData>())->AccountId =
                PvPLeaderboardItem::MadeUpAccount;
            board.FakeCache.push_back(makeUp());
        }
        rows[rank - 1]->Rank = rank;
        // In the highest league real rows keep their trophies, and made-up ones get the league's
        // minimum.
        if (isMadeUp || nextLeague) rows[rank - 1]->Trophies = bound(rank);
    }

    const bool isOnBoard = player.Rank >= 1 && player.Rank <= std::ssize(rows);
    // Rank 12 replaces the row at index 11. A rank of 0, or one beyond the last row, puts the
    // player after all the others: on 50 rows rank 300 lands at index 50 and still reads 300.
    const auto index = static_cast<std::size_t>(isOnBoard ? player.Rank - 1 : std::ssize(rows));
    rows.resize(std::max(rows.size(), index + 1));
    board.FakeCache.resize(rows.size());
    rows[index] = std::make_shared<LeaderboardData>(player);
    // The row may have been a made-up one, whose invented details must not stay with the player.
    board.FakeCache[index] = {};
    return static_cast<int>(index);
}

LeaderboardHeaders GenerateHeaders(const PvpLeagueData& league, const PvpLeagueData& lowestLeague,
                                   const IDatabaseService& database) {
    const auto daily = RewardsByRank(league, LeaderboardRewardType::Daily, database);
    const auto monthly = RewardsByRank(lowestLeague, LeaderboardRewardType::Monthly, database);
    LeaderboardHeaders headers;
    // The first header at a position wins. An index past the last group adds nothing, as happens
    // after a final group by percentage.
    const auto add = [&](int position, std::size_t index) {
        if (index >= daily.size() ||
            std::ranges::count(headers, position, &LeaderboardHeaders::value_type::first) > 0)
            return;
        const LeaderboardRewardRankData& group = *daily[index].Group;
        headers.push_back(
            {position,
             {group.LocId, group.DisplayedPercentage.value_or(group.Rank),
              AmountsOf(daily[index].Reward.get(), "Daily"),
              AmountsOf(index < monthly.size() ? monthly[index].Reward.get() : nullptr, "Monthly")}});
    };
    // A group by percentage tells where it ends, so there the next one begins.
    if (!daily.empty() && daily.front().Group->Perc) add(0, 0);
    for (std::size_t index = 0; index < daily.size(); ++index) {
        const LeaderboardRewardRankData& group = *daily[index].Group;
        group.Perc ? add(group.Rank / 100, index + 1) : add(group.Rank, index);
    }
    return headers;
}

std::vector<LeaderboardEntry> ListEntries(const LeaderboardLeagueCache& board, int playerIndex,
                                          const LeaderboardHeaders& headers) {
    const int rowCount = static_cast<int>(board.RealCache.size());
    std::vector<LeaderboardEntry> entries;
    // Goes on past the last row, so headers further down are listed even on an empty board. A
    // player beyond the usual end makes the walk longer, so that the own row is reached.
    for (int position = 0; position < std::max(Positions, playerIndex + 1); ++position) {
        if (const auto header = std::ranges::find(headers, position, &LeaderboardHeaders::value_type::first);
            header != headers.end())
            entries.emplace_back(header->second);
        if (position >= rowCount) continue;
        const LeaderboardData& row = *board.RealCache[position];
        PvPLeaderboardItem item{
            row.Rank, row.AccountId, row.Trophies, board.FakeCache[position], position == playerIndex, {}};
        if (item.Mine) item.TopPercent = GetTopPercent(position, rowCount);
        entries.emplace_back(std::move(item));
    }
    return entries;
}

}  // namespace Havrel
