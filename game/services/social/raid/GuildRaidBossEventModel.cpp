/*
 * Works out what a guild has reached in one raid: the health left of the present tier and the
 * points that its members have earned. It pairs the event with the guild's stored result, and
 * neither pointer is checked for null, so both must be set. Tiers count from 0, so
 * CurrentTierZeroBased is also the number of tiers defeated.
 */
#include "game/services/social/raid/GuildRaidBossEventModel.h"

#include <algorithm>

#include "data/GuildRaidBossProgressionData.h"
#include "data/RaidBossTierContributions.h"
#include "data/raids/RaidProgress.h"
#include "data/raids/RaidRanking.h"
#include "data/raids/RaidTiers.h"

namespace Havrel {

std::optional<int> GuildRaidBossEventModel::TierHealth(const IDatabaseService& database) const {
    const auto progression = Event->GuildRaidBossProgressionReference.GetData(database);
    return progression ? GetTierHealth(*progression, Result->CurrentTierZeroBased, database) : std::nullopt;
}

std::optional<int> GuildRaidBossEventModel::HealthLeft(const IDatabaseService& database) const {
    const auto health = TierHealth(database);
    // The stored damage may exceed the health: 500 of health and 620 of damage give 0, not -120.
    return health ? std::optional(std::max(0, *health - GetTotalDamageDoneToCurrentTier(*Result)))
                  : std::nullopt;
}

const GuildRaidTierRewardObject* GuildRaidBossEventModel::RewardsForTier(int tier) const {
    if (!Event->RewardList || Event->RewardList->RewardsPerTier.empty()) return nullptr;
    const GuildRaidTierRewardObject& rewards = Event->RewardList->GetRewardsForTier(std::max(tier, 0));
    // An entry without ranks counts as no rewards, so a caller who gets a pointer has at least one
    // rank to look in.
    return rewards.RewardsPerRank.empty() ? nullptr : &rewards;
}

void GuildRaidBossEventModel::AddGuildPoints(OrderedDictionary<std::int64_t, int>& points) const {
    // Nobody has contributed beyond the stored tiers, however many another guild's storage claims.
    const int tiers = std::min<int>(Result->CurrentTierZeroBased, std::ssize(Result->ContributionsPerTier));
    // The tier still being fought is left out: with CurrentTierZeroBased at 2, tiers 0 and 1
    // count, if both are stored.
    for (int tier = 0; tier < tiers; ++tier) {
        const auto* const rewards = RewardsForTier(tier);
        if (!rewards) continue;
        const RaidBossTierContributions& contributions = GetContributions(*Result, tier);
        const RaidRanking ranking(contributions);
        // Points are added to what the dictionary already holds, so a caller who wants fresh
        // totals must clear it first.
        for (const auto& [accountId, damage] : contributions.AccountIdToDamageContribution)
            points.GetOrAdd(accountId) +=
                rewards->GetRewardForRank(ranking.GetRank(accountId) + 1).GuildPoints;
    }
}

}  // namespace Havrel
