/*
 * Checks the ranking of players by raid damage, the damage total of a boss tier and the next
 * reward tier to claim. Ranking and totals both read the contributions of one tier, keyed by
 * account id, which Contributions builds from short rows. Claims are read from the guild's current
 * and previous raid states instead.
 */
#include <gtest/gtest.h>

#include "core/errors/Errors.h"
#include "data/GuildState.h"
#include "data/RaidBossResult.h"
#include "data/RaidBossTierContributions.h"
#include "data/RaidDamageContribution.h"
#include "data/RaidState.h"
#include "data/raids/RaidProgress.h"
#include "data/raids/RaidRanking.h"

namespace Havrel {
namespace {

// The order of the fields matters, as the rows below are written without names: {2, 900, 5} is
// account 2 with 900 damage at time 5.
struct Damage {
    std::int64_t AccountId;
    int Done;
    std::int64_t Time;
};

std::shared_ptr<RaidBossTierContributions> Contributions(std::initializer_list<Damage> damages) {
    auto contributions = std::make_shared<RaidBossTierContributions>();
    for (const auto& [accountId, done, time] : damages) {
        auto contribution = std::make_shared<RaidDamageContribution>();
        contribution->DamageDone = done;
        contribution->TimestampMs = time;
        contributions->AccountIdToDamageContribution.Add(accountId, contribution);
    }
    return contributions;
}

TEST(RaidRanking, PutsTheMostDamageFirstThenTheLatest) {
    const RaidRanking ranking(
        *Contributions({{1, 500, 10}, {2, 900, 5}, {3, 500, 20}, {4, 500, 10}, {5, -1, 30}}));
    // Account 2 leads with 900. Accounts 1, 3 and 4 tie at 500: 3 comes first with the later time
    // 20, and 1 stays ahead of 4, as both have time 10. A damage of -1 is still ranked, at the
    // end.
    const std::int64_t accounts[] = {2, 3, 1, 4, 5};
    for (int rank = 0; rank < 5; ++rank)
        EXPECT_EQ(ranking.GetRank(accounts[rank]), rank);
    // Ranks start at 0, so an account that didn't contribute gets -1.
    EXPECT_EQ(ranking.GetRank(6), -1);
}

TEST(RaidProgress, SumsTheDamageToTheCurrentTier) {
    RaidBossResult result;
    // A result without any tiers adds up to 0 and doesn't throw.
    EXPECT_EQ(GetTotalDamageDoneToCurrentTier(result), 0);
    result.ContributionsPerTier = {Contributions({{1, 7, 0}}),
                                   Contributions({{1, 100, 0}, {2, 200, 0}, {3, 300, 0}})};
    // Selects the second list: 100 + 200 + 300 = 600, without the 7 of the first tier.
    result.CurrentTierZeroBased = 1;
    EXPECT_EQ(GetTotalDamageDoneToCurrentTier(result), 600);
    // A tier past the end simply has no contributions yet, while a negative index is an error.
    EXPECT_TRUE(GetContributions(result, 5).AccountIdToDamageContribution.empty());
    EXPECT_THROW(GetContributions(result, -1), IndexOutOfRangeException);

    // The first amount is the largest int, so adding 1 has to throw and not wrap around to a
    // negative total.
    result.ContributionsPerTier[1] = Contributions({{1, 2147483647, 0}, {2, 1, 0}});
    EXPECT_THROW(GetTotalDamageDoneToCurrentTier(result), OverflowException);
}

TEST(RaidProgress, KnowsTheRewardsOfTheCurrentAndThePreviousRaid) {
    GuildState guild;
    EXPECT_EQ(GetNextTierToClaimForEvent(guild, "raid"), 0);
    guild.PreviousRaidState = std::make_shared<RaidState>();
    guild.PreviousRaidState->EventTrackingId = "raid";
    guild.PreviousRaidState->NextTierToClaim = 3;
    EXPECT_EQ(GetNextTierToClaimForEvent(guild, "raid"), 3);
    // The copy has the same tracking id, so both states match "raid" now. The current one takes
    // precedence: 1, not 3.
    guild.CurrentRaidState = std::make_shared<RaidState>(*guild.PreviousRaidState);
    guild.CurrentRaidState->NextTierToClaim = 1;
    EXPECT_EQ(GetNextTierToClaimForEvent(guild, "raid"), 1);
}

}  // namespace
}  // namespace Havrel
