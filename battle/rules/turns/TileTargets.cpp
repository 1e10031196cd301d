/*
 * Decides which enemy a tile hits. A plain tile takes the enemy in its column and turns to the
 * nearest other one if that enemy can't be singled out, while a homing tile goes by the player's
 * focus or by a targeting graph for its colour. Both ways keep to CanBeSingledOut, and ties and
 * free choices are drawn from battle.Random().
 */
#include "battle/rules/turns/TileTargets.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "battle/rules/BattleState.h"
#include "data/BattleReportPayload.h"
#include "data/StealthEffect.h"
#include "data/TauntEffect.h"
#include "data/constants/StaticDataUids.h"

namespace Havrel::Rules {
namespace {

/// By the colour of the homing tile.
constexpr std::array TargetEnemyTeamByColor{
    StaticDataUids::TargetingAssets::Blue, StaticDataUids::TargetingAssets::Green,
    StaticDataUids::TargetingAssets::Purple, StaticDataUids::TargetingAssets::Red,
    StaticDataUids::TargetingAssets::Yellow};

ListPool<Character*>::List Targetable(const EnemyTeamModel& team) {
    auto enemies = CopyOf(team.Active());
    std::erase_if(enemies, [&](Character* enemy) {
        return IsDead(enemy) || !CanBeSingledOut(team, *enemy->AsEnemy());
    });
    return enemies;
}

// The list must not be empty.
IEnemyModel* GetClosestEnemy(ListPool<Character*>::List enemies, int column, Random& random) {
    const auto distance = [&](Character* enemy) {
        const EnemyPosition& position = enemy->AsEnemy()->Position;
        // Measures to the nearer edge. An enemy in columns 1 to 3 (column 1, span 3) is 2 away
        // from column 5: 1 - 5 + 2 is -2. One that starts at column 4 is 2 away from column 2,
        // whatever its span.
        return std::abs(position.Column - column + (position.Column > column ? 0 : position.Span - 1));
    };
    const int least = distance(std::ranges::min(enemies, {}, distance));
    std::erase_if(enemies, [&](Character* enemy) { return distance(enemy) > least; });
    // Draws only on a tie, so a single nearest enemy uses up no random number.
    return enemies[enemies.size() == 1 ? 0 : random.Next(static_cast<int>(enemies.size()))]->AsEnemy();
}

}  // namespace

bool CanBeSingledOut(const EnemyTeamModel& team, const IEnemyModel& enemy) {
    // Taunt overrides stealth: an enemy with both can be singled out.
    if (team.GetActiveCharacterWithEffect<TauntEffect>()) return Has<TauntEffect>(&enemy);
    // Stealth stops helping once each living enemy has it; the dead don't count as visible.
    return !Has<StealthEffect>(&enemy) || std::ranges::all_of(team.Active(), [](const Character* each) {
        return IsDead(each) || Has<StealthEffect>(each);
    });
}

TileTarget TryFindActiveTargetEnemy(BattleState& battle, const BaseTile& tile) {
    const EnemyTeamModel& team = battle.Model.EnemyTeam;
    IEnemyModel* const inColumn = team.GetEnemyForColumn(tile.Coordinates().X);
    if (!inColumn) {
        ++battle.Report().NbBlankMatches;
        return {};
    }
    if (CanBeSingledOut(team, *inColumn)) return {inColumn};
    return {GetClosestEnemy(Targetable(team), tile.Coordinates().X, battle.Random()), true};
}

IEnemyModel* ChooseTargetForHomingTile(BattleState& battle, const BaseTile& tile) {
    const auto candidates = Targetable(battle.Model.EnemyTeam);
    IEnemyModel* const focused = battle.Model.FocusedEnemy;
    // The player's focus gives way to taunt and stealth, as it has to be among the candidates.
    if (focused && std::ranges::count(candidates, static_cast<Character*>(focused)) > 0) return focused;

    const auto color = static_cast<std::size_t>(tile.TypeIndex());
    // The colour is an index into the array, so the array's order must follow the values of the
    // colour type. A colour past its end finds nobody.
    if (candidates.empty() || color >= TargetEnemyTeamByColor.size()) return nullptr;
    const TargetValue* const found = battle.Targeting.Process(
        battle.Design.GetGraph(TargetEnemyTeamByColor[color]),
        {.OpposingTeam = candidates, .ShufflesTeams = false}, battle.Draws(battle.Random()));
    if (!found || found->Is != TargetValue::Kind::CharacterList) return nullptr;

    const auto draw = [&](const auto& list) {
        return list[battle.Random().Next(0, static_cast<int>(list.size()))];
    };
    // If the graph selects nobody, one of the candidates is drawn instead; that list is known not
    // to be empty here.
    return (found->Items.empty() ? draw(candidates) : draw(found->Items).Character)->AsEnemy();
}

}  // namespace Havrel::Rules
