// WILD_ACTIONS and WILD_SEED in the environment make a longer run, or another one.

#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include "support/text/Numbers.h"
#include "tests/app/kit/PlayMap.h"
#include "tests/app/kit/PreparedRoster.h"
#include "tests/app/kit/WildPlayer.h"

namespace Havrel {
namespace {

constexpr int ActionsBetweenVisits = 100;

// An unset variable gives the usual value. One that is set has to parse as a number, for there is
// no fallback to the usual one.
int Setting(const char* name, int usual) {
    const char* const text = std::getenv(name);
    return text ? TryParse<int>(text).value() : usual;
}

// Seed is added to WILD_SEED, so one value of the variable shifts all the runs together.
struct Run {
    int Seed;
    bool InStorm;
    bool OnSlowLine = false;
};

/// What a replay's energy has counted for is told with the next battle: its own answer has no room for that.
bool IsReplayLatest(const StandIn::Journal& journal) {
    const auto names = journal.Names();
    // Looks from the newest call backwards and skips the battle items: after "hv.battle.restart"
    // and "hv.battle.battleItem" it still finds the restart. Without any battle call the answer is
    // false.
    const auto latest = std::find_if(names.rbegin(), names.rend(), [](const std::string& name) {
        return name.starts_with("hv.battle.") && !name.ends_with("battleItem");
    });
    return latest != names.rend() && *latest == "hv.battle.restart";
}

class AWildPlayer : public testing::TestWithParam<Run> {};

TEST_P(AWildPlayer, BreaksNothingAndAlwaysGetsHome) {
    const int seed = Setting("WILD_SEED", 0) + GetParam().Seed;
    PreparedRoster game;
    game.Prepare({{"gems", 20'000}, {"credits", 500'000}}, 10,
                 [](StandIn::Call& call) { WinMissionsBefore(call, "mission-market-3"); });
    game.ScriptsPopups = false;
    game.ShowsShellPopups = true;
    game.Start();
    // Comes after Start, so the start-up itself isn't slowed down.
    if (GetParam().OnSlowLine) game.Server.Faults.Delay(std::chrono::milliseconds(700));
    const std::int64_t account = game.AccountId();

    WildPlayer player(game, seed, GetParam().InStorm);
    // Streamed into the assertions, it runs only when one fails, so a passing run saves no
    // picture.
    const auto report = [&] {
        return fmt::format("Seed {}. {}\nPicture: {}", seed, player.LastActions(),
                           game.Play().SavePicture(fmt::format("failed/wild-{}", seed)));
    };
    // Counting from 1 puts the visits home after actions 100 and 200 in the usual run. With
    // WILD_ACTIONS at 250, the last 50 are played without a visit.
    for (int done = 1; done <= Setting("WILD_ACTIONS", 2 * ActionsBetweenVisits); ++done) {
        const auto errors = player.Act();
        ASSERT_TRUE(errors.empty()) << fmt::format("At action {}: {}\n", done, fmt::join(errors, "\n"))
                                    << report();
        if (done % ActionsBetweenVisits != 0) continue;

        ASSERT_TRUE(player.FindTheWayHome()) << report();
        if (GetParam().InStorm) game.TakeErrors();
        ASSERT_EQ(game.AccountId(), account) << report();
        // After a replay the comparison is left to a later visit, when another battle call has
        // been the latest.
        if (!IsReplayLatest(game.Server.Journal)) {
            ASSERT_EQ(game.OnClient(), game.OnServer()) << report();
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, AWildPlayer,
                         testing::Values(Run{1, false}, Run{2, false}, Run{3, true}, Run{4, true},
                                         Run{5, false, true}),
                         [](const auto& info) {
                             // The seed keeps the names apart, as GoogleTest demands: Run{5,
                             // false, true} is called "Slow5".
                             return fmt::format("{}{}",
                                                info.param.InStorm      ? "Storm"
                                                : info.param.OnSlowLine ? "Slow"
                                                                        : "Calm",
                                                info.param.Seed);
                         });

}  // namespace
}  // namespace Havrel
