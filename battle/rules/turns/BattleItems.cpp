/*
 * Casts a battle item's ability and works out whom an item may be aimed at. After the cast come
 * the death check, the settling of the board, the portraits and PostSpecial, in that order. The
 * choice of targets changes nothing but two lists in the model: those that the item's graph
 * highlights, and the rest of the team it is meant for.
 */
#include "battle/rules/turns/BattleItems.h"

#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/BattleState.h"
#include "battle/rules/turns/Cascades.h"
#include "battle/rules/turns/PowerMoves.h"
#include "battle/rules/turns/Synergies.h"
#include "data/BattleItemResource.h"
#include "data/logging/HvLogger.h"
#include "models/battle/BattleReport.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

/// Those that have lost their health in another way than by an attack count for the report, too.
void EnemyDeathCheck(BattleState& battle) {
    for (const IEnemyModel* const enemy : battle.Model.EnemyTeam.ActiveEnemies()) {
        // Enemies already marked as dying are passed over.
        if (IsDead(enemy) && !enemy->IsDying) AddDefeatedEnemy(battle.Report(), *enemy);
    }
}

}  // namespace

bool UseBattleItem(BattleState& battle, const BattleItemUse& use, CharacterSpan targets) {
    // Both refusals come before any step is opened, so nothing has been cast when the result is
    // false.
    if (use.AmountOwned < 1) return false;
    const CompiledAbility* const ability = battle.Design.GetAbility(std::optional(use.Item.Ability));
    if (!ability) {
        HvLogger::LogError(fmt::format("There's no ability associated to {}. It can't be cast",
                                       OrEmpty(use.Item.FriendlyName)));
        return false;
    }

    {
        const auto scope = battle.Open(Scopes::Step::Together);
        const bool isForBoard = use.Item.TargetType == BattleItemTargetType::Board;
        // A board item still needs one cast, hence the single null target. With an empty span
        // nothing is cast for the other items, yet the steps below still run.
        for (Character* const target :
             isForBoard ? Characters{nullptr} : Characters(targets.begin(), targets.end()))
            battle.Abilities.CastAbility({ability, nullptr, use.Rank, AbilityType::BattleItem, target});
    }
    EnemyDeathCheck(battle);
    SolveGrid(battle);
    UpdatePortraits(battle, true);
    PostSpecial(battle);
    return true;
}

void UpdateBattleItemTargets(BattleState& battle, const BattleItemResource& item) {
    BattleModel& model = battle.Model;
    // Cleared before the check of the target type, so an item for the board doesn't keep the lists
    // of the item before it.
    model.AvailableBattleItemTargets.clear();
    model.NotTargetableCharacters.clear();
    if (item.TargetType != BattleItemTargetType::Allies && item.TargetType != BattleItemTargetType::Enemies)
        return;

    const TargetProcessorInput input{.FocusedCharacter = model.FocusedEnemy,
                                     .CasterTeam = model.PlayerTeam.All(),
                                     .OpposingTeam = model.EnemyTeam.Active()};
    model.AvailableBattleItemTargets =
        battle.Targeting.ProcessForCharacters(battle.Design.GetGraph(item.HighlightedTargetGraph.Uid), input,
                                              {battle.HintRandom, battle.HintRandom, nullptr});
    std::erase_if(model.AvailableBattleItemTargets, IsDead);
    // If the graph picks heroes A and C out of A, B and C, B lands here. A dead hero that it
    // picked does too, having just been erased above.
    std::ranges::copy_if(
        item.TargetType == BattleItemTargetType::Allies ? input.CasterTeam : input.OpposingTeam,
        std::back_inserter(model.NotTargetableCharacters), [&](const Character* each) {
            return std::ranges::count(model.AvailableBattleItemTargets, each) == 0;
        });
}

}  // namespace Havrel::Rules
