/*
 * Mails ranking rewards when a day or a season has passed. There is no timer: a hook that runs
 * before a player's state is served compares the stored periods with the clock, and a change sets
 * off the payment. Each league's table is then walked from the top, a reward is looked up for each
 * place, and players get it by mail.
 */
#include "data/LeaderboardReward.h"
#include "data/LeaderboardRewardRankData.h"
#include "data/LeaderboardRewardResource.h"
#include "data/LeaderboardRewardsData.h"
#include "data/PvpLeagueData.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/pvp/PvpLeagues.h"
#include "data/time/TimeUtil.h"
#include "models/pvp/PvpLadder.h"
#include "stand-in/platform/Mail.h"
#include "stand-in/pvp/Profiles.h"
#include "stand-in/social/Residents.h"
#include "stand-in/world/World.h"

namespace StandIn {
namespace {

/// The day and the season that run, counted from 1970.
struct RankingPeriods {
    FieldTable Fields() { return {{"day", Day}, {"season", Season}}; }

    // Zero stands for a period not yet recorded, for which PayRankings pays nothing.
    std::int64_t Day = 0;
    std::int64_t Season = 0;
};

/// Null where none is listed.
std::shared_ptr<const LeaderboardRewardsData> RewardsOf(Call& call, LeaderboardRewardType type,
                                                        const PvpLeagueData& league) {
    for (auto& rewards : call.Design().GetAll<LeaderboardRewardsData>()) {
        if (rewards->RewardType == type && UidOf(rewards->League) == UidOf(league)) return rewards;
    }
    return nullptr;
}

/// That of the last group that has begun by then. Positions count from 0.
const LeaderboardReward* RewardAt(Call& call, int position, const LeaderboardRewardsData& rewards) {
    const LeaderboardReward* found = nullptr;
    // Below every position, so that a group beginning at 0 can be chosen.
    int begin = -1;
    for (const auto& reward : rewards.Rewards) {
        const auto group = call.Design().Get<LeaderboardRewardRankData>(UidOf(reward->RankGroup));
        // Keeps the latest beginning that isn't past the position, whatever the order of the list,
        // and passes over groups given as a percentage. With groups at 0, 1 and 10, position 5
        // gets the one at 1 and position 10 the one at 10.
        if (!group || group->Perc || group->Rank > position || group->Rank <= begin) continue;
        found = reward.get();
        begin = group->Rank;
    }
    return found;
}

void SendReward(Call& call, std::int64_t accountId, int rank, std::string_view title,
                const LeaderboardReward& reward) {
    // Adds up items of the same resource, so 50 and 25 of one become a single gift of 75.
    OrderedDictionary<std::string, std::int64_t> amounts;
    for (const auto& item : reward.ResourceRewards)
        amounts.GetOrAdd(UidOf(item->Resource)) += item->Amount;
    SendGifts(call, accountId,
              {{"type", LeaderboardMail},
               {"messageType", "IDS_MAIL_TYPE_GIFT"},
               {"title", title},
               {"message", "IDS_MAIL_RANKING_DESC"},
               {"rank", rank}},
              amounts);
}

void PayAll(Call& call, LeaderboardRewardType type) {
    if (call.All<PvpStanding>().empty()) return;
    SettleResidents(call);
    const bool isDaily = type == LeaderboardRewardType::Daily;
    const PvpLadder ladder(call.Design());
    const auto& leagues = ladder.GetOrderedPvpLeagueData();
    for (const auto& league : leagues) {
        // Those of a season are the same for all, and filed under the lowest league.
        const auto rewards = RewardsOf(call, type, isDaily ? *league : *leagues.front());
        if (!rewards) continue;
        int position = 0;
        for (const PvpStanding* const standing : LeagueTable(call, GetLeagueMinTrophyRequirement(*league))) {
            // The lookup gets the position from 0, and the increment leaves the rank from 1 for
            // the mail. Residents move it on too: they hold their places but get no mail.
            const auto* const reward = RewardAt(call, position++, *rewards);
            if (reward && !call.Find<ResidentStanding>(standing->AccountId))
                SendReward(call, standing->AccountId, position,
                           isDaily ? "IDS_MAIL_RANKING_DAY_TITLE" : "IDS_MAIL_RANKING_SEASON_TITLE", *reward);
        }
    }
}

/// The ranks are still those of the evening when the next day's first player comes.
void PayRankings(Call& call) {
    // Leaves before the periods are touched, so a payment that is due waits for a later call.
    if (!call.World.Content) return;
    RankingPeriods& paid = call.Shared<RankingPeriods>();
    const auto pay = [&](std::int64_t& period, std::int64_t length, LeaderboardRewardType type) {
        // Stores the new period before paying. A change from day 100 to day 103 pays once, not
        // three times.
        const std::int64_t before = std::exchange(period, call.Now / length);
        if (before != 0 && before != period) PayAll(call, type);
    };
    pay(paid.Day, TimeUtil::DaysToMsLong, LeaderboardRewardType::Daily);
    pay(paid.Season, PvpSeasonLength, LeaderboardRewardType::Monthly);
}

}  // namespace

void AddRankingRewards(Commands& commands) { commands.BeforePlayerState.push_back(PayRankings); }

}  // namespace StandIn
