/*
 * Finds the characters or tiles that an effect works on. A run remembers what was resolved last,
 * and an effect can take that over, either because its record says so or because a condition has
 * marked it. Otherwise a target graph is searched, with taunt and stealth narrowing the opposing
 * team beforehand where the effect heeds them. What is remembered here is what the next effect may
 * take over, so the order of the calls matters.
 */
#include "battle/rules/abilities/EffectTargeting.h"

#include <algorithm>

#include "battle/rules/BattleState.h"
#include "data/StealthEffect.h"
#include "data/TargetableEffect.h"
#include "data/TauntEffect.h"
#include "models/battle/raid-boss/RaidBossPartModel.h"

namespace Havrel::Rules {
namespace {

/// Only those who taunt can be chosen, else only those who don't hide. When all hide, none does.
Characters FindAvailable(AbilityPayload& run, const TargetGraph* graph, TargetProcessorInput input,
                         const TargetableEffect& effect) {
    // The dead don't count as taunting, so a fallen taunter doesn't keep the others from being
    // chosen.
    const auto taunts = [&](const Character* each) {
        return effect.IsAffectedByTaunt && IsAlive(each) && Has<TauntEffect>(each);
    };
    const auto hides = [&](const Character* each) {
        return effect.IsAffectedByStealth && IsAlive(each) && Has<StealthEffect>(each);
    };

    auto available = CopyOf(input.OpposingTeam);
    if (std::ranges::any_of(available, taunts)) {
        std::erase_if(available, std::not_fn(taunts));
    } else if (std::ranges::all_of(available, hides)) {
        // The team stays whole here, but the focus is dropped, so that a hidden character isn't
        // singled out. An empty team comes this way too.
        input.FocusedCharacter = nullptr;
    } else {
        std::erase_if(available, hides);
    }
    input.OpposingTeam = available;
    return run.FindCharacters(graph, input);
}

/// Null unless there are characters to take over. Those without health are gone from them for good.
const Characters* TakeOverLiving(AbilityPayload& run, bool isWanted) {
    Characters* const last = isWanted ? run.LastCharacters() : nullptr;
    if (!last) return nullptr;
    // Comes after the null check, so a run with nothing to take over skips it. Callers work out
    // isWanted before the call, and so before this reset.
    run.ResetResolvedFromCondition();
    std::erase_if(*last, IsDead);
    return last;
}

bool IsUnspawned(const Character* character) { return !character->IsSpawned; }

}  // namespace

// Tries the sources in a fixed order: characters resolved earlier, the target of a sub-cast, the
// target of a battle item, then the graph. Only the graph's result is remembered.
Characters EvaluateCharacterTargets(AbilityPayload& run, const CompiledEffect& effect,
                                    bool includeHiddenEnemies) {
    const auto& record = effect.As<TargetableEffect>();
    const Characters* const last = run.LastCharacters();
    if (last && (record.UsePreviousEffectsTargets || run.UseResolvedTargetsFromCondition)) {
        // A copy, so removing characters here leaves the remembered list as it was, unlike in
        // TakeOverLiving.
        Characters targets = *last;
        std::erase_if(targets, IsUnspawned);
        // A series of hits is played to its end.
        if (!(effect.IsDamage && run.IsMultiAttack && record.UsePreviousEffectsTargets))
            std::erase_if(targets, IsDead);
        return targets;
    }

    const ActiveCast& cast = *run.Cast;
    // Returned without checking whether the target lives. A sub-cast without a target goes on to
    // the steps below.
    if (cast.IsSubCast() && cast.Target()) return {cast.Target()};
    // One copy of the target or none, so a missing target gives an empty list instead of a null
    // entry.
    if (cast.AbilityType() == AbilityType::BattleItem)
        return Characters(cast.Target() ? 1 : 0, cast.Target());

    TargetProcessorInput input = run.CreateTargetProcessorInput();
    input.EffectTags = effect.Tags;
    Characters targets = FindAvailable(run, effect.Graph, input, record);
    std::erase_if(targets, IsDead);
    if (effect.IsDamage || std::holds_alternative<DamageInfo>(run.Trigger))
        std::erase_if(targets, IsUnspawned);
    // Added after the filters, so neither the graph nor taunt, stealth or health has a say in
    // these parts. They are remembered with the rest.
    if (includeHiddenEnemies && !run.IsOfPlayer())
        std::ranges::copy(run.Battle.Model.EnemyTeam.GetUntargetableParts(), std::back_inserter(targets));
    run.LastResolvedTargets = targets;
    return targets;
}

std::vector<TilePtr> EvaluateTileTargets(AbilityPayload& run, const CompiledEffect& effect) {
    using Tiles = std::vector<TilePtr>;
    const bool takesOver =
        effect.As<TargetableEffect>().UsePreviousEffectsTargets || run.UseResolvedTargetsFromCondition;
    // Characters may have been remembered instead of tiles. Searching then also makes sure that
    // the std::get below finds tiles.
    if (!takesOver || !std::holds_alternative<Tiles>(run.LastResolvedTargets))
        run.LastResolvedTargets = run.FindTiles(effect.Graph);

    Tiles tiles;
    for (const TilePtr& chosen : std::get<Tiles>(run.LastResolvedTargets)) {
        // The board may have changed since the tile was chosen, so what counts is the tile now at
        // its coordinates. Empty places are left out, and two choices with the same coordinates
        // give one tile.
        const TilePtr& tile = run.Battle.Board.TileGrid[chosen->Coordinates()];
        if (tile && std::ranges::count(tiles, tile) == 0) tiles.push_back(tile);
    }
    return tiles;
}

// Without heeding, taunt and stealth play no part. The result isn't remembered; that is left to
// the caller.
Characters FindLiving(AbilityPayload& run, const TargetGraph* graph, const TargetableEffect* heeding) {
    const TargetProcessorInput input = run.CreateTargetProcessorInputFromAsset(graph);
    Characters found =
        heeding ? FindAvailable(run, graph, input, *heeding) : run.FindCharacters(graph, input);
    std::erase_if(found, IsDead);
    return found;
}

// Sources are searched without regard to taunt and stealth, while final targets are searched with
// it.
Characters EvaluateSources(AbilityPayload& run, const CompiledEffect& effect) {
    const Characters* const last = TakeOverLiving(
        run, effect.As<TargetableEffect>().UsePreviousEffectsTargets || run.UseResolvedSourcesFromCondition);
    return last ? *last : FindLiving(run, effect.Graph);
}

Characters EvaluateFinalTargets(AbilityPayload& run, const CompiledEffect& effect,
                                const std::optional<DataReference>& graph, bool usePreviousEffectsTargets) {
    const Characters* const last =
        TakeOverLiving(run, usePreviousEffectsTargets || run.UseResolvedTargetsFromCondition);
    return last ? *last : FindLiving(run, run.Battle.Design.GetGraph(graph), &effect.As<TargetableEffect>());
}

void RememberFinalTargets(AbilityPayload& run, const Characters& targets) {
    // No targets are stored as the default value, not as an empty list of characters.
    run.LastResolvedTargets = targets.empty() ? ResolvedTargets() : targets;
}

// The list mustn't be empty. A single character is taken without drawing a random number, so the
// sequence for later draws stays the same.
Character& PickOne(const Characters& characters, Random& random) {
    return *characters[characters.size() > 1 ? random.Next(static_cast<int>(characters.size())) : 0];
}

}  // namespace Havrel::Rules
