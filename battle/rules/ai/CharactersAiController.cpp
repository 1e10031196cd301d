/*
 * Picks targets and times power moves by running the targeting graphs of the battle's AI config on
 * the active teams. GraphsOf chooses the lists for the difficulty, and FindFirst tries a list in
 * order until a graph yields somebody. The controller keeps its own random generator and a count
 * of held turns for each caster, so a call can change the outcome of later ones.
 */
#include "battle/rules/ai/CharactersAiController.h"

#include "battle/rules/BattleState.h"
#include "data/BattleAiConfig.h"

namespace Havrel::Rules {
namespace {

struct Graphs {
    std::span<const DataReference> BasicAttack;
    std::span<const DataReference> Allies;
    std::span<const DataReference> Opponents;
};

// Without a difficulty all the lists are empty, so FindFirst finds nobody and a basic attack falls
// back to a random candidate.
Graphs GraphsOf(AiDifficulty difficulty, const BattleAiConfig& config) {
    switch (difficulty) {
        case AiDifficulty::None:
            break;
        case AiDifficulty::Easy:
            return {config.TargetGraphForBasicAttackAiEasy, config.TargetGraphForPowermoveAiAlliesEasy,
                    config.TargetGraphForPowermoveAiOpponentsEasy};
        case AiDifficulty::Medium:
            return {config.TargetGraphForBasicAttackAiMedium, config.TargetGraphForPowermoveAiAlliesMedium,
                    config.TargetGraphForPowermoveAiOpponentsMedium};
        case AiDifficulty::Hard:
            return {config.TargetGraphForBasicAttackAiHard, config.TargetGraphForPowermoveAiAlliesHard,
                    config.TargetGraphForPowermoveAiOpponentsHard};
    }
    return {};
}

// Also runs with a null opponent, which clears the focus left by an earlier decision.
void SetFocusedCharacter(BattleModel& model, const Character& caster, Character* opponent) {
    if (caster.IsOnPlayerTeam()) {
        model.FocusedEnemy = opponent ? opponent->AsEnemy() : nullptr;
    } else {
        model.FocusedPlayerCharacter = opponent;
    }
}

}  // namespace

Character* CharactersAiController::GetBasicAttackTarget(BattleState& battle, Character& caster) {
    const BattleAiConfig& config = *battle.Design.AiConfig;
    // Evaluated even when a graph below makes the choice. Both lookups are given _random, so
    // swapping them could change the sequence of draws.
    const Characters candidates = Find(battle, caster, config.TauntingOrNonStealthEnemiesTargetGraph);
    if (Character* const chosen = FindFirst(battle, caster, GraphsOf(_difficulty, config).BasicAttack))
        return chosen;
    return candidates.empty() ? nullptr : candidates[_random.Next(static_cast<int>(candidates.size()))];
}

bool CharactersAiController::ShouldUsePowermove(BattleState& battle, Character& caster) {
    if (_difficulty == AiDifficulty::None) return true;

    const Graphs graphs = GraphsOf(_difficulty, *battle.Design.AiConfig);
    const bool isNeededByAllies = FindFirst(battle, caster, graphs.Allies) != nullptr;
    Character* const opponent = FindFirst(battle, caster, graphs.Opponents);
    SetFocusedCharacter(battle.Model, caster, opponent);
    // HasHeldLongEnough comes last because it counts a turn each time it is called. The short
    // circuit keeps it from counting turns in which a graph calls for the move.
    return opponent || isNeededByAllies || HasHeldLongEnough(battle, caster);
}

bool CharactersAiController::HasHeldLongEnough(BattleState& battle, const Character& caster) {
    const int held = ++_charactersHoldingPmForTurns.GetOrAdd(&caster);
    if (held < 2) return false;
    // From a count of 2 on, the config may give a chance: with 0.25 a draw of 0.3 holds the move
    // back and 0.2 lets it go. A count without an entry lets it go at once.
    const float* const chance = battle.Design.AiConfig->ChancesToUsePmAfterHoldingForTurns.Find(held);
    if (chance && _random.NextDouble() > *chance) return false;
    _charactersHoldingPmForTurns.Remove(&caster);
    return true;
}

Characters CharactersAiController::Find(BattleState& battle, Character& caster, const DataReference& graph) {
    // The teams are given from the caster's side, so the same graph serves heroes and enemies.
    const bool isHero = caster.IsOnPlayerTeam();
    return battle.Targeting.ProcessForCharacters(battle.Design.GetGraph(graph.Uid),
                                                 {.Source = &caster,
                                                  .CasterTeam = battle.Model.GetTeam(isHero).Active(),
                                                  .OpposingTeam = battle.Model.GetTeam(!isHero).Active()},
                                                 battle.Draws(_random));
}

Character* CharactersAiController::FindFirst(BattleState& battle, Character& caster,
                                             std::span<const DataReference> graphs) {
    for (const DataReference& graph : graphs) {
        const Characters found = Find(battle, caster, graph);
        if (!found.empty()) return found.front();
    }
    return nullptr;
}

}  // namespace Havrel::Rules
