/*
 * Builds the game content that the arena tests share: the project's own content folder with the
 * arena leagues' tiers and the ranking payouts replaced by figures fixed here. Leagues and reward
 * tables come from the sample content as shared constant objects, so each is copied before it is
 * changed and the copy is then set in the new content.
 */
#include "tests/game/features/pvp/kit/OwnArena.h"

#include <fmt/format.h>

#include "data/LeaderboardReward.h"
#include "data/LeaderboardRewardResource.h"
#include "data/LeaderboardRewardsData.h"
#include "data/PvpLeagueData.h"
#include "data/PvpTierLeagueData.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"

namespace Havrel {
namespace {

std::shared_ptr<const PvpTierLeagueData> TierFrom(int trophies) {
    const auto tier = std::make_shared<PvpTierLeagueData>();
    tier->Uid = fmt::format("tier-from-{}", trophies);
    tier->NbMinTrophyRequirement = trophies;
    tier->ResourceUid =
        DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::HC_Gems)));
    tier->RewardAmount = 30;
    return tier;
}

/// The highest rank comes first.
std::shared_ptr<const LeaderboardRewardsData> WithPay(const LeaderboardRewardsData& rewards, int step) {
    // Copying the table copies only pointers to its rewards, and a reward's copy only pointers to
    // its resources. So each level is copied before the amount is written, or the sample content
    // would change too.
    const auto own = std::make_shared<LeaderboardRewardsData>(rewards);
    // Three groups and a step of 20 pay 60, 40 and 20.
    int amount = step * static_cast<int>(own->Rewards.size());
    for (auto& reward : own->Rewards) {
        const auto ownReward = std::make_shared<LeaderboardReward>(*reward);
        for (auto& resource : ownReward->ResourceRewards) {
            const auto ownResource = std::make_shared<LeaderboardRewardResource>(*resource);
            ownResource->Amount = amount;
            resource = ownResource;
        }
        amount -= step;
        reward = ownReward;
    }
    return own;
}

}  // namespace

const GameContent& ContentWithOwnArena() {
    static const auto content = [] {
        auto own = std::make_unique<GameContent>(ProjectFolder() / "content");
        const std::vector<int> tiers[] = {{0, 30, 100, 250}, {400, 600}, {900, 1200}};
        const auto leagues = SampleContent().Design().GetAll<PvpLeagueData>();
        for (std::size_t number = 0; number < std::size(tiers); ++number) {
            // Throws if the sample content has fewer than three leagues.
            const auto league = std::make_shared<PvpLeagueData>(*leagues.at(number));
            league->Tiers.clear();
            for (const int trophies : tiers[number])
                league->Tiers.push_back(TierFrom(trophies));
            own->Design().Set(league);
        }
        for (const auto& rewards : SampleContent().Design().GetAll<LeaderboardRewardsData>())
            own->Design().Set(
                WithPay(*rewards, rewards->RewardType == LeaderboardRewardType::Daily ? 20 : 300));
        return own;
    }();
    return *content;
}

}  // namespace Havrel
