#pragma once

#include <vector>

#include "battle/rules/abilities/ActiveCast.h"
#include "battle/rules/abilities/CompiledAbility.h"
#include "match3/generators/HvTileGenerator.h"

namespace Havrel::Rules {

/// Keeps the generator's weights: those of the phase, with what abilities make of them while they last.
class GemOdds {
public:
    GemOdds(HvTileGenerator& generator, const Random& random) : _generator(generator), _random(random) {}

    /// What abilities have changed only counts again with the next change.
    void ResetToDefault();
    void SetUnmodifiedWeights(GemWeights weights);

    /// Takes the place of what the cast has registered before.
    void Register(CastPtr cast, const CompiledEffect& effect, const ParameterList& parameters);
    /// False when it had registered nothing.
    bool Unregister(const CastAbility& cast);

private:
    struct Modifier {
        CastPtr Cast;
        const CompiledEffect* Effect;
        std::vector<FormulaValue> Parameters;
    };

    GemWeights SumModifiers();
    void UpdateGenerator();

    HvTileGenerator& _generator;
    Random _random;
    GemWeights _unmodifiedWeights = HvTileGenerator::GetDefaultWeights();
    std::vector<Modifier> _modifiers;
};

}  // namespace Havrel::Rules
