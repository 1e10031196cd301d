/*
 * Checks the functions that write the events of a battle into a report. Each takes the report as
 * its first argument and adds to its lists, counts and sums, so what a call does can depend on the
 * calls before it, as with chains of cascades or the moves before the first power move. Clear then
 * takes back a part of it and leaves the rest.
 */
#include <gmock/gmock.h>

#include "core/errors/Errors.h"
#include "data/BattleConfig.h"
#include "data/BattleReportPayload.h"
#include "data/EnemyDefeatedData.h"
#include "data/PowerMoveUsedData.h"
#include "data/SynergyUsedData.h"
#include "models/battle/BattleReport.h"
#include "serialization/interop/TirroSerializerInterop.h"
#include "tests/models/kit/SmallBattle.h"

namespace Havrel {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(BattleReport, CountsEnemiesByTheirUid) {
    SmallBattle battle;
    BattleReportPayload report;
    AddDefeatedEnemy(report, battle.AddEnemy("thug"));
    AddDefeatedEnemy(report, battle.AddEnemy("thug"));
    AddDefeatedEnemy(report, battle.Characters.Make<EnemyCharacterModel>(
                                 battle.NextId++, battle.BuildOf("boss"), BattleConfig(),
                                 EnemyTraits{.IsMinionBoss = true}));
    // Every defeat has an entry of its own, while the counts are kept by uid, so the two thugs
    // share one count. That "thug" comes before "boss" shows that the counts keep the order of
    // first defeat rather than of the alphabet.
    ASSERT_EQ(report.DefeatedEnemies.size(), 3);
    EXPECT_FALSE(report.DefeatedEnemies[1]->IsMinionBoss);
    EXPECT_TRUE(report.DefeatedEnemies[2]->IsMinionBoss);
    EXPECT_THAT(report.DefeatedEnemyCounts, ElementsAre(Pair("thug", 2), Pair("boss", 1)));
}

TEST(BattleReport, CountsThePowerMovesOfEachCharacter) {
    BattleReportPayload report;
    AddNbMovesBeforeFirstPowerMove(report);
    AddUsedPowerMove(report, "fire", "hero");
    AddUsedPowerMove(report, "fire", "hero");
    AddUsedPowerMove(report, "fire", "villain");
    // The hero's first use of ice opens a new entry with a count of 1, and that 1 replaces the 2
    // from fire as the hero's number per character. It is not a total, which would be 3.
    AddUsedPowerMove(report, "ice", "hero");
    // Moves are counted only as long as no power move is on record, so this call changes nothing
    // and the number stays at 1.
    AddNbMovesBeforeFirstPowerMove(report);

    EXPECT_EQ(report.NbMovesBeforeFirstPowerMove, 1);
    ASSERT_EQ(report.UsedPowerMoves.size(), 3);
    EXPECT_EQ(report.UsedPowerMoves.front()->Count, 2);
    // Of the power move that it used last.
    EXPECT_THAT(report.NbPowerMoveUsedPerCharacter, ElementsAre(Pair("hero", 1), Pair("villain", 1)));
    // A blank name is refused before anything is written, which the unchanged size confirms.
    EXPECT_THROW(AddUsedPowerMove(report, " ", "hero"), ArgumentException);
    EXPECT_EQ(report.UsedPowerMoves.size(), 3);
}

// A cascade one longer than the last takes that one's place. For 2, 3, 4 the single combo moves up
// until only {4, 1} is left, with no zero entries behind it. For 2, 2, 3 the second 2 begins
// another chain, and the 3 replaces just that one. A lone 3 has nothing to replace.
TEST(BattleReport, CountsAChainOfCascadesOnceAsItsLongest) {
    const struct {
        std::vector<int> Cascades;
        OrderedDictionary<int, int> Combos;
    } cases[] = {
        {{2, 3, 4}, {{4, 1}}},
        {{2, 2, 3}, {{2, 1}, {3, 1}}},
        {{3}, {{3, 1}}},
    };
    for (const auto& [cascades, combos] : cases) {
        BattleReportPayload report;
        for (const int cascade : cascades)
            AddPlayerCombo(report, cascade);
        EXPECT_EQ(report.NbComboExecuted, combos) << testing::PrintToString(cascades);
    }
}

TEST(BattleReport, SumsDamageAndHealingByWhoseTheyAre) {
    BattleReportPayload report;
    const auto powerMove = AbilityType::PowerMove;
    // The fifth value says whether the player's side dealt the damage, the sixth whether a synergy
    // did. The player's total is 10 + 20 + 40 = 70. The synergy's 40 stays out of the player's
    // power move damage, yet counts in the one per character: 20 + 40 = 60.
    AddDamageDealt(report, {"hero", "thug", 10, AbilityType::None, true});
    AddDamageDealt(report, {"hero", "thug", 20, powerMove, true});
    AddDamageDealt(report, {"hero", "thug", 40, powerMove, true, true});
    AddDamageDealt(report, {"thug", "hero", 5, powerMove, false});
    AddHealthGained(report, "hero", powerMove, 7);
    // Healing by a passive ability stays out, so the hero's sum is 7 and not 107.
    AddHealthGained(report, "hero", AbilityType::Passive, 100);
    EXPECT_EQ(report.PlayerDamageDealt, 70);
    EXPECT_EQ(report.PlayerPowerMoveDamageDealt, 20);
    EXPECT_EQ(report.PlayerSynergyMoveDamageDealt, 40);
    EXPECT_THAT(report.TotalDmgTakenPerCharacter, ElementsAre(Pair("thug", 70), Pair("hero", 5)));
    EXPECT_THAT(report.TotalDmgPowerMovePerCharacter, ElementsAre(Pair("hero", 60), Pair("thug", 5)));
    EXPECT_THAT(report.TotalHealPowerMovePerCharacter, ElementsAre(Pair("hero", 7)));
}

TEST(BattleReport, CountsOnlySpecialTiles) {
    BattleReportPayload report;
    for (const auto type : {TileType::None, TileType::Base, TileType::Horizontal, TileType::Square,
                            TileType::Mirethra, TileType::Morvokh}) {
        // None and Base are passed over in both lists. Mirethra and Morvokh are noted when created
        // but not when matched, so the two calls do not accept the same types.
        TryAddCreatedSpecialTile(report, type);
        TryAddMatchedSpecialTile(report, type);
    }
    EXPECT_THAT(report.CreatedSpecialTiles,
                ElementsAre(TileType::Horizontal, TileType::Square, TileType::Mirethra, TileType::Morvokh));
    EXPECT_THAT(report.NbSpecialTilesExecuted,
                ElementsAre(Pair(TileType::Horizontal, 1), Pair(TileType::Square, 1)));
}

TEST(BattleReport, BeginsTheListsAndTheDamageOfThePlayerAnew) {
    BattleReportPayload report;
    AddUsedPowerMove(report, "fire", "hero");
    AddPlayerCombo(report, 2);
    TryAddMatchedSpecialTile(report, TileType::Cross);
    // Taken after the three entries that Clear must keep and before those it must remove.
    // Comparing the whole JSON also catches a field that Clear resets too much or forgets, as far
    // as it is written out.
    const std::string whatStays = TirroSerializerInterop::WriteJson(report);

    SmallBattle battle;
    AddDefeatedEnemy(report, battle.AddEnemy());
    AddUsedSynergy(report, "together", {"hero", "friend"}, true);
    AddUsedSynergy(report, "together", {"hero"}, false);
    AddUsedBattleItem(report, "potion");
    AddUsedBattleItem(report, "potion");
    TryAddCreatedSpecialTile(report, TileType::Cross);
    TryAddCreatedSpecialTile(report, TileType::Cross);
    // Values other than the defaults are needed here, since a field left at its default would look
    // cleared even if Clear skipped it.
    report.PlayerDamageDealt = report.PlayerPowerMoveDamageDealt = report.PlayerSynergyMoveDamageDealt = 5;
    report.HasQuit = true;
    report.NumBattleStarEarned = 3;
    report.BattleDuration = 60;
    EXPECT_TRUE(report.UsedSynergies[0]->IsManual);
    EXPECT_THAT(report.UsedSynergies[0]->Characters, ElementsAre("hero", "friend"));
    EXPECT_THAT(report.UsedSynergyCounts, ElementsAre(Pair("together", 2)));
    EXPECT_THAT(report.UsedBattleItemCounts, ElementsAre(Pair("potion", 2)));
    EXPECT_THAT(report.CreatedSpecialTileCounts, ElementsAre(Pair(TileType::Cross, 2)));

    Clear(report);
    EXPECT_EQ(TirroSerializerInterop::WriteJson(report), whatStays);
}

}  // namespace
}  // namespace Havrel
