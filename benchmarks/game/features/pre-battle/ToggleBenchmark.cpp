/*
 * Times a change to a team together with the new listing of a roster of 200 characters that
 * follows it. The same two kinds of change alternate, so the team doesn't grow.
 */
#include <benchmark/benchmark.h>

#include "game/features/pre-battle/selection/AvailableCharacters.h"
#include "models/teams/PvpCasualDefenseTeamModel.h"
#include "tests/models/kit/SmallPlayer.h"

namespace Havrel {
namespace {

/// Each tap on a character lists the whole roster anew.
void ToggleAmong200(benchmark::State& state) {
    SmallPlayer player;
    for (int number = 0; number < 200; ++number) {
        const std::string uid = "hero" + std::to_string(number);
        // Spreads the rarities evenly from 1 to 5: hero7 gets 1 + 7 % 5 = 3.
        player.AddHero(uid).Rarity = 1 + number % 5;
        player.Recruit(uid);
    }
    player.Start();
    PvpCasualDefenseTeamModel team({}, &player.Roster, &player.Armory);
    const std::string enemies[] = {"hero1", "hero2", "hero3"};
    for (auto _ : state) {
        // What is passed depends on what the last iteration left: hero7 goes in only when the team
        // counts nobody.
        team.AddCharacterToTeam(0, team.CurrentTeamCount() == 0 ? "hero7" : "");
        ListAvailableCharactersAgainst(team, enemies);
    }
}
BENCHMARK(ToggleAmong200)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Havrel
