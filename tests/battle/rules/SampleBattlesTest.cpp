#include <gmock/gmock.h>
#include <thread>

#include "data/BattleResults.h"
#include "models/battle/BattleModel.h"
#include "tests/battle/rules/kit/SampleBattles.h"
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
