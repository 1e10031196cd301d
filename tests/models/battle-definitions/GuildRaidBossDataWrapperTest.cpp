/*
 * Checks which phases a guild raid battle gets when it starts at a given tier. The wrapper strings
 * together up to five tiers as phases, first the listed ones and then the extended ones, which
 * exist only as stats. MakeProgression numbers these stats and Describe turns each phase into a
 * short text, so that an expected battle reads as a list of words. Problems show either as a
 * report or as an exception from the constructor.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "data/BattleEnemyData.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/PhaseData.h"
#include "data/RaidBossData.h"
#include "data/RaidBossPartData.h"
#include "data/TimeLimitMechanic.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {
namespace {

/// Five tiers, of which each has one mechanic more than the one before, and the stats of some more for a boss
/// of three parts, whose health counts up from 100.
std::shared_ptr<const GuildRaidBossProgressionData> MakeProgression(int extendedTiers) {
    const auto progression = std::make_shared<GuildRaidBossProgressionData>();
    for (int i = 0; i < 5; ++i) {
        const auto tier = std::make_shared<GuildRaidBossProgressionTierData>();
        tier->RaidBossData = DataReference("boss");
        tier->Enemies = {std::make_shared<BattleEnemyData>()};
        // The tier's index is also its number of mechanics, which lets a test tell from the count
        // which tier they came from.
        tier->BattleMechanicList.assign(i, std::make_shared<TimeLimitMechanic>());
        progression->Tiers.push_back(tier);
    }
    // The list is flat, with three entries in a row for each extended tier, one for each part of
    // the boss. The first part of extended tier n therefore has a health of 100 + 3 * n.
    for (int i = 0; i < 3 * extendedTiers; ++i) {
        progression->ExtendedStats.push_back(std::make_shared<OrderedDictionary<CharacterStatType, double>>(
            OrderedDictionary<CharacterStatType, double>{{CharacterStatType::Health, 100 + i}}));
    }
    return progression;
}

/// The health of the first part in a phase of an extended tier, or that of the boss where it is given.
std::string Describe(const PhaseData& phase) {
    // Comes before the health override, so a phase with both is described as extended.
    if (phase.StatsOverrideForExtendedTier) {
        EXPECT_EQ(phase.StatsOverrideForExtendedTier->size(), 3u);
        EXPECT_TRUE(phase.Enemies.empty());
        const auto& stats = *phase.StatsOverrideForExtendedTier->front();
        return fmt::format("extended {}", stats[CharacterStatType::Health]);
    }
    return phase.RaidBossHealthOverride ? fmt::format("left {}", *phase.RaidBossHealthOverride) : "normal";
}

// Tiers 0 to 4 are listed, so tier 5 is the first extended one. Starting at 7 skips two groups of
// three stats and begins with 100 + 3 * 2 = 106. Ten extended tiers end with tier 14, which is why
// a start at 13 leaves two phases and one at 15 none. Only the first phase takes the 42 health
// that is left.
TEST(GuildRaidBossDataWrapper, GoesOnWithExtendedTiersAfterTheLast) {
    SmallDesign design;
    design.Database.Add<RaidBossPartData>("head");
    design.Database.Add<RaidBossData>("boss").Parts = {DataReference("head"), DataReference("head"),
                                                       DataReference("head")};
    const struct {
        int ExtendedTiers;
        int Tier;
        std::vector<std::string> Phases;
        bool IsReported = false;
    } cases[] = {
        {10, 0, {"left 42", "normal", "normal", "normal", "normal"}},
        {10, 3, {"left 42", "normal", "extended 100", "extended 103", "extended 106"}},
        {10, 7, {"extended 106", "extended 109", "extended 112", "extended 115", "extended 118"}},
        {10, 13, {"extended 124", "extended 127"}},
        {10, 15, {}, true},
        {0, 0, {"left 42", "normal", "normal", "normal", "normal"}},
        {0, 4, {"left 42"}, true},
    };
    RecordedReports reports;
    for (const auto& [extendedTiers, tier, expected, isReported] : cases) {
        const GuildRaidBossDataWrapper battle(MakeProgression(extendedTiers), tier, 42, design.Database);
        std::vector<std::string> phases;
        for (const auto& phase : battle.PhasesData())
            phases.push_back(Describe(*phase));
        EXPECT_EQ(phases, expected) << tier;
        // Extended tiers keep the four mechanics of the last listed tier, even where no phase is
        // left.
        EXPECT_EQ(battle.BattleMechanics()->size(), std::min(tier, 4)) << tier;
        if (!phases.empty()) {
            EXPECT_EQ(battle.PhasesData()[0]->BattleMechanicList, *battle.BattleMechanics()) << tier;
            EXPECT_EQ(battle.PhasesData()[0]->PhaseType, PhaseType::Static) << tier;
        }
        // Must run in each case, because Take also clears the reports: the case after a reported
        // one expects none.
        EXPECT_EQ(!reports.Take().empty(), isReported) << tier;
    }
}

TEST(GuildRaidBossDataWrapper, EndsBeforeABossThatTheDesignLacks) {
    SmallDesign design;
    design.Database.Add<RaidBossPartData>("head");
    design.Database.Add<RaidBossData>("boss").Parts = {DataReference("head")};
    design.Database.Add<RaidBossData>("boss without a tail").Parts = {DataReference("head"),
                                                                      DataReference("tail")};
    design.Database.Add<RaidBossData>("boss without a body");
    const RecordedReports reports;
    // The three differ in what is lacking: the boss itself, one of its parts, or an entry in its
    // list of parts.
    for (const char* const missing : {"nobody", "boss without a tail", "boss without a body"}) {
        // The copy shares its tiers with the original, so the slot is given a new tier instead of
        // changing the shared one.
        const auto progression = std::make_shared<GuildRaidBossProgressionData>(*MakeProgression(0));
        const auto tier = std::make_shared<GuildRaidBossProgressionTierData>();
        tier->RaidBossData = DataReference(missing);
        progression->Tiers[2] = tier;
        // From tier 0 the phases of tiers 0 and 1 remain. From tier 2 there would be no phase at
        // all, and the constructor throws.
        EXPECT_EQ(GuildRaidBossDataWrapper(progression, 0, 42, design.Database).PhasesData().size(), 2u);
        EXPECT_THROW(GuildRaidBossDataWrapper(progression, 2, 42, design.Database), Exception);
    }
}

}  // namespace
}  // namespace Havrel
