#pragma once

#include "battle/rules/abilities/AbilityPayload.h"

// How effects find their targets.

namespace Havrel {
struct TargetableEffect;
}

namespace Havrel::Rules {

/// Those of the effect before, the one that the cast is aimed at, or the living ones of the effect's graph.
/// Hidden enemies are the parts of a raid boss that have withdrawn.
Characters EvaluateCharacterTargets(AbilityPayload& run, const CompiledEffect& effect,
                                    bool includeHiddenEnemies = false);

/// The tiles that stand in the chosen cells, each once.
std::vector<TilePtr> EvaluateTileTargets(AbilityPayload& run, const CompiledEffect& effect);

/// The living ones of a graph, which gets no more than it says that it aims at. With an effect given, taunt
/// and stealth count as that says.
Characters FindLiving(AbilityPayload& run, const TargetGraph* graph,
                      const TargetableEffect* heeding = nullptr);

// For effects that go from some characters to others. The first are those of the effect's own graph.
Characters EvaluateSources(AbilityPayload& run, const CompiledEffect& effect);
Characters EvaluateFinalTargets(AbilityPayload& run, const CompiledEffect& effect,
                                const std::optional<DataReference>& graph, bool usePreviousEffectsTargets);
/// Keeps them for the effects after, or nothing when there are none.
void RememberFinalTargets(AbilityPayload& run, const Characters& targets);

/// Draws only when there is a choice.
Character& PickOne(const Characters& characters, Random& random);

}  // namespace Havrel::Rules
