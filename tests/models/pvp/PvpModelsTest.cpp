/*
 * Checks what the PvP models work out from a design and a player's state built in memory: trophies
 * for a win, tier counts, opponents, defense logs and the change of profile after a battle. The
 * fixture brings the database, the roster and the Pvp settings through SmallPlayer. A test fills
 * these first and then hands them to the code under test; where the player's own characters
 * matter, it recruits them and calls Start before the model is built.
 */
#include <array>
#include <gmock/gmock.h>
#include <memory>
#include <vector>

#include "data/BattleEnemyData.h"
#include "data/CharacterBattleEndHealthLeft.h"
#include "data/CharacterState.h"
#include "data/DataReference.h"
#include "data/PvpDefenseLogPayload.h"
#include "data/PvpDefenseLogsState.h"
#include "data/PvpLeagueData.h"
#include "data/PvpPlayerProfile.h"
#include "data/PvpTierLeagueData.h"
#include "models/pvp/MatchedOpponentModel.h"
#include "models/pvp/PvpDefenseLogModel.h"
#include "models/pvp/PvpModel.h"
#include "models/pvp/PvpUtil.h"
#include "tests/data/kit/Make.h"
#include "tests/models/kit/SmallDesign.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

class PvpModelsTest : public testing::Test, protected SmallPlayer {
protected:
    PvpModelsTest() { SmallDesign::AddHero("hero"); }

    // Tests hold the returned reference while they add another league, so records in the database
    // must not move.
    const PvpLeagueData& AddLeague(const char* uid, std::initializer_list<int> tiers) {
        auto& league = Database.Add<PvpLeagueData>(uid);
        for (const int trophies : tiers)
            league.Tiers.push_back(
                Make<PvpTierLeagueData>([&](auto& tier) { tier.NbMinTrophyRequirement = trophies; }));
        return league;
    }

    static std::shared_ptr<const BattleEnemyData> Enemy(const char* uid) {
        return Make<BattleEnemyData>([&](auto& enemy) { enemy.EnemyCharacterRef = DataReference(uid); });
    }
};

TEST_F(PvpModelsTest, GivesMoreTrophiesForStrongerOpponents) {
    // Each row is the player's trophies, the opponent's and the reward. At 16 trophies, opponents
    // from 12 to 20 give 40, so a distance of 4 still counts as even on both sides; 11 drops to 30
    // and 21 rises to 60.
    const std::array<int, 3> cases[] = {{16, 11, 30}, {16, 12, 40}, {16, 20, 40},   {16, 21, 60},
                                        {0, 0, 30},   {0, 5, 60},   {400, 250, 32}, {400, 270, 34}};
    for (const auto& [player, opponent, trophies] : cases)
        EXPECT_EQ(MatchedOpponentModel::GetTrophyRewarded(player, opponent, Pvp), trophies)
            << player << " against " << opponent;

    // Neither the player's 0 trophies nor the minimum now gives the range any width, yet a
    // stronger opponent must still bring 60.
    Pvp.MinimumTrophyRange = 0;
    EXPECT_EQ(MatchedOpponentModel::GetTrophyRewarded(0, 5, Pvp), 60);
}

TEST_F(PvpModelsTest, CountsTiersOverAllLeaguesAndBeyondThem) {
    const auto& silver = AddLeague("silver", {300, 400, 500});
    const auto& bronze = AddLeague("bronze", {10, 100, 200});
    EXPECT_EQ(PvpUtil::GetLeagueTierIndex(250, &bronze, Database), 3);
    // The 3 bronze tiers count in full, and 350 reaches the first silver one: 3 + 1 = 4.
    EXPECT_EQ(PvpUtil::GetLeagueTierIndex(350, &silver, Database), 4);
    EXPECT_EQ(PvpUtil::GetLeagueTierIndex(5, &bronze, Database), 3)
        << "below the first tier the later leagues count";
    EXPECT_EQ(PvpUtil::GetLeagueTierIndex(700, &silver, Database), 6);
    Pvp.CasualEndlessTrophyNumber = 100;
    // 700 is 200 above the last tier at 500, and each full 100 adds one: 6 + 2 = 8.
    EXPECT_EQ(PvpUtil::GetLeagueTierIndex(700, &silver, Database), 8);
}

TEST_F(PvpModelsTest, GivesEachKnownCharacterOfAnOpponentItsOwnGear) {
    const auto profile = std::make_shared<PvpPlayerProfile>();
    profile->Characters = {Enemy("unknown"), Enemy("hero"), Enemy("hero")};
    // Two gear lists face three characters. They go by position with the unknown character
    // counted, so the first hero wears both items and the second, left without a list, must be the
    // weaker one.
    profile->GearsEquippedPerCharacters = {
        {std::make_shared<std::vector<bool>>(2, false), std::make_shared<std::vector<bool>>(2, true)}};

    const MatchedOpponentModel opponent(profile, 10, &Database);
    const auto& team = opponent.OpponentCharacterModels;
    ASSERT_EQ(team.size(), 2u);
    EXPECT_EQ(opponent.OpponentEnemyModels.size(), 2u);
    EXPECT_GT(team[0]->GetPowerRating(), team[1]->GetPowerRating());
    EXPECT_EQ(opponent.OpponentTeamPowerScore, team[0]->GetPowerRating() + team[1]->GetPowerRating());
}

TEST_F(PvpModelsTest, ListsAttacksByTimeWithThoseWhoAreKnownAndHaveAHealth) {
    const auto health = std::make_shared<CharacterBattleEndHealthLeft>();
    PvpDefenseLogsState state;
    for (const int time : {30, 10, 20}) {
        state.DefenseLogs.push_back(Make<PvpDefenseLogPayload>([&](auto& log) {
            log.AttackerProfile = std::make_shared<PvpPlayerProfile>();
            log.AttackTime = time;
            log.AttackerCharacters = {{"hero", std::make_shared<CharacterState>()},
                                      {"unknown", std::make_shared<CharacterState>()}};
            log.AttackerHpLeft = {{"hero", health}, {"unknown", health}};
            // DefenderHpLeft stays empty, so this hero is left out of the log although the design
            // knows him.
            log.DefenderCharacters = {{"hero", Enemy("hero")}};
        }));
    }

    const auto logs = PvpDefenseLogModel(state, Roster, &Database).DefenseLogs;
    const auto at = [](int time) { return testing::Field(&PvpDefenseLogData::AttackTime, time); };
    EXPECT_THAT(logs, testing::ElementsAre(at(10), at(20), at(30)));
    ASSERT_EQ(logs[0].AttackerCharacters.size(), 1u);
    EXPECT_EQ(logs[0].AttackTeamPower, logs[0].AttackerCharacters[0].Character->GetPowerRating());
    EXPECT_TRUE(logs[0].DefenderCharacters.empty());
}

TEST_F(PvpModelsTest, ADefenderInTheLogWearsWhatHeStillWearsInItsTier) {
    CharacterState& hero = Recruit("hero");
    hero.GearItemsEquipped = {true, true};
    Start();
    PvpDefenseLogsState state;
    // A log from another tier must show none of the two items the hero wears now. Neither log sets
    // a time, so the expected 0 and 2 also need logs of equal time to keep their order.
    for (const int tier : {hero.GearTier + 1, hero.GearTier}) {
        state.DefenseLogs.push_back(Make<PvpDefenseLogPayload>([&](auto& log) {
            log.AttackerProfile = std::make_shared<PvpPlayerProfile>();
            log.DefenderCharacters = {{"hero", Make<BattleEnemyData>([&](auto& enemy) {
                                           enemy.EnemyCharacterRef = DataReference("hero");
                                           enemy.GearTier = tier;
                                       })}};
            log.DefenderHpLeft = {{"hero", std::make_shared<CharacterBattleEndHealthLeft>()}};
        }));
    }
    std::vector<std::size_t> worn;
    // The temporary model lives through the loop only because DefenseLogs is a data member; before
    // C++23, a getter returning a reference would leave it dangling.
    for (const auto& log : PvpDefenseLogModel(state, Roster, &Database).DefenseLogs)
        worn.push_back(std::ranges::count(
            log.DefenderCharacters.at(0).Character->RemoteCharacterState()->GearItemsEquipped, true));
    EXPECT_THAT(worn, testing::ElementsAre(0, 2));
}

TEST_F(PvpModelsTest, KeepsTheProfileFromBeforeABattleUntilTheChangeHasBeenShown) {
    const auto before = std::make_shared<PvpPlayerProfile>();
    const auto after = std::make_shared<PvpPlayerProfile>();
    PvpModel model;
    model.SetPlayerProfile(before);
    model.SetPostBattlePlayerProfile(after);
    EXPECT_EQ(model.PvpPlayerProfile(), before);
    // The second call has no further profile to take over and must leave the current one in place.
    model.UpdatePlayerProfile();
    model.UpdatePlayerProfile();
    EXPECT_EQ(model.PvpPlayerProfile(), after);
}

}  // namespace
}  // namespace Havrel
