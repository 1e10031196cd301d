#include <gmock/gmock.h>
#include <thread>

#include "battle/rules/BattleLogger.h"
#include "data/BattleData.h"
#include "data/BattleEnemyData.h"
#include "data/BattleResults.h"
#include "data/PhaseData.h"
#include "data/constants/AbilityTags.h"
#include "data/constants/GameConstants.h"
#include "models/battle/BattleModel.h"
#include "tests/battle/rules/kit/SampleBattles.h"
#include "tests/content/reader/kit/SampleContent.h"
#include "tests/data/kit/RecordedReports.h"

namespace Havrel {
namespace {

using namespace testing;

std::string Play(std::string_view uid, int seed) {
    BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
    battle.Start();
    AutoplayToTheEnd(battle);
    return StateOf(battle);
}

TEST(SampleBattles, AllComeToAnEndWithoutAComplaint) {
    constexpr int Seeds = 12;
    // Homing tiles and the later casts of a synergy, once the last enemy of a wave has fallen
    const auto findsNobodyLeft =
        AnyOf(HasSubstr("No available enemy"), HasSubstr("initial inputs do not correspond"),
              Eq("Cannot resolve type for processed targets: "));
    UseSampleDesign();
    RecordedReports reports;
    for (const std::string& uid : SampleBattleUids()) {
        int wins = 0;
        for (int seed = 0; seed < Seeds; ++seed) {
            BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
            ASSERT_TRUE(battle.Start());
            AutoplayToTheEnd(battle);
            const auto results = battle.Model()->BattleResults;
            ASSERT_TRUE(results) << uid << ", seed " << seed << "\n" << StateOf(battle);
            wins += results->BattleWon;
        }
        EXPECT_GT(wins, 0) << uid;

        auto lines = reports.Take();
        std::erase_if(lines, Matches(AnyOf(StartsWith("player_team="), findsNobodyLeft)));
        EXPECT_THAT(lines, IsEmpty()) << uid;
    }
}

TEST(SampleBattles, UseTheirHomingTilesPassivesAndBosses) {
    UseSampleDesign();
    RecordedReports reports;
    BattleLogger logger;
    for (const std::string& uid : SampleBattleUids()) {
        for (int seed = 0; seed < 6; ++seed) {
            BattleController battle(SampleBattleDesign(), SampleBattleSetup(uid, seed));
            battle.AddListener(logger);
            battle.Start();
            AutoplayToTheEnd(battle);
        }
    }
    for (const char* const line :
         {"homes in", "casts raid-stun", "casts raid-revive", "casts watch-volley", "casts trick-juggle",
          "casts trick-conduct", "casts trick-shuffle", "casts trick-encore", "casts trick-hush",
          "casts trick-heckle", "casts trick-grudge", "casts trick-confetti", "StatUpEffect", "ExpireEffect"})
        EXPECT_NE(logger.Text().find(line), std::string::npos) << line;
}

TEST(SampleBattles, PlaceNoEnemyBeyondTheBoardOrInAnother) {
    for (const auto& battle : SampleContent().Design().GetAll<BattleData>()) {
        for (const auto& phase : battle->PhasesData) {
            std::set<std::pair<int, int>> taken;
            for (const auto& enemy : phase->Enemies) {
                const int span = std::max(GameConstants::MaxEnemySpan - enemy->Row, 1);
                for (int column = enemy->Column; column < enemy->Column + span; ++column)
                    EXPECT_TRUE(column < GameConstants::NumEnemyColumns &&
                                taken.emplace(enemy->Row, column).second)
                        << *battle->Uid << ", row " << enemy->Row << ", column " << column;
            }
        }
    }
}

TEST(SampleBattles, AStatusLastsItsTurnsAndGoes) {
    UseSampleDesign();
    BattleSetup setup = SampleBattleSetup("battle-siege", 0);
    setup.Heroes = {BuildOf(*SampleBattleDesign(), "olvessa", 60)};
    BattleController battle(SampleBattleDesign(), setup);
    battle.Start();
    IBattleCharacterModel &hero = *battle.PortraitOrder()[0], &enemy = *battle.Model()->EnemyTeam.Active()[0];
    enemy.Health().SetMax(1'000'000);
    enemy.Health().Set(1'000'000);
    hero.Special().SetCurrent(hero.Special().Max());
    ASSERT_TRUE(battle.UsePowerMove(hero));

    int turns = 0;
    for (; enemy.StatusEffectsModel().AllTags().Contains(AbilityTags::NegativeHash) && turns < 9; ++turns)
        ASSERT_TRUE(battle.Swap(battle.FindHint().value()));
    EXPECT_EQ(turns, 3);
}

TEST(SampleBattles, ComeOutAlikeOnAnyThreadAndInAnyOrder) {
    constexpr std::size_t Threads = 8;
    UseSampleDesign();
    RecordedReports reports;
    const auto uids = SampleBattleUids();
    const auto play = [&](std::size_t index) {
        return Play(uids[index % uids.size()], static_cast<int>(index));
    };

    std::vector<std::string> alone(3 * uids.size()), together(alone.size());
    for (std::size_t index = 0; index < alone.size(); ++index)
        alone[index] = play(index);
    {
        std::vector<std::jthread> threads;
        for (std::size_t thread = 0; thread < Threads; ++thread) {
            threads.emplace_back([&, thread] {
                for (std::size_t index = alone.size(); index-- > 0;) {
                    if (index % Threads == thread) together[index] = play(index);
                }
            });
        }
    }
    EXPECT_EQ(together, alone);
    EXPECT_NE(alone[0], alone[uids.size()]);
}

}  // namespace
}  // namespace Havrel
