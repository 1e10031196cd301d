/*
 * Keeps the weights from which gems are drawn: a base, and the changes of the casts registered on
 * it. Each change to the base or the casts rebuilds the generator's weights from the base, so a
 * cast that is removed leaves nothing behind.
 */
#include "battle/rules/turns/GemOdds.h"

#include <algorithm>
#include <ranges>

#include "data/ModifyGemOddEffect.h"

namespace Havrel::Rules {

void GemOdds::ResetToDefault() {
    _generator.ResetWeightsToDefault();
    _unmodifiedWeights = _generator.GetCurrentWeights();
}

void GemOdds::SetUnmodifiedWeights(GemWeights weights) {
    _unmodifiedWeights = std::move(weights);
    UpdateGenerator();
}

void GemOdds::Register(CastPtr cast, const CompiledEffect& effect, const ParameterList& parameters) {
    // Only a pointer to the effect is stored, so the effect must outlive the modifier.
    Modifier modifier{std::move(cast), &effect, {}};
    for (const Formula& formula : effect.Formulas | std::views::transform(&BattleFormula::Plain)) {
        for (const FormulaName name : formula.Names()) {
            if (double value = 0; parameters.TryGet(name, value))
                modifier.Parameters.emplace_back(name, value);
        }
        // One that fails must do so here, within its ability, and not with each later change.
        Random trial = _random;
        // Solved with a copy of _random, so the trial uses up no draws, and before the modifier is
        // stored.
        formula.Solve(std::span<const FormulaValue>(modifier.Parameters), &trial);
    }

    // A cast registered again replaces its earlier entry, so its changes don't add up.
    const auto earlier = std::ranges::find(_modifiers, modifier.Cast, &Modifier::Cast);
    (earlier == _modifiers.end() ? _modifiers.emplace_back() : *earlier) = std::move(modifier);
    UpdateGenerator();
}

bool GemOdds::Unregister(const CastAbility& cast) {
    if (std::erase_if(_modifiers, [&](const Modifier& each) { return each.Cast.get() == &cast; }) == 0)
        return false;
    UpdateGenerator();
    return true;
}

GemWeights GemOdds::SumModifiers() {
    GemWeights sums;
    for (const Modifier& modifier : _modifiers) {
        auto formula = modifier.Effect->Formulas.begin();
        for (const auto& [color, row] : modifier.Effect->As<ModifyGemOddEffect>().GemOddModifiers) {
            for (const auto& [type, text] : *row) {
                // The formulas form one flat list, matched to the table of colours and types by
                // order alone; both must be walked in step.
                const double change = (formula++)->Plain().Solve(std::span(modifier.Parameters), &_random);
                sums.GetOrAdd(color).GetOrAdd(static_cast<TileType>(type)) += static_cast<float>(change);
            }
        }
    }
    return sums;
}

void GemOdds::UpdateGenerator() {
    GemWeights weights = _unmodifiedWeights;
    for (const auto& [color, changes] : SumModifiers()) {
        auto* const row = weights.Find(color);
        for (const auto& [type, change] : changes) {
            // Changes are summed first and then applied as a share: 0.5 and -0.25 turn a weight of
            // 20 into 25. Colours or types that the base lacks are skipped.
            if (float* const weight = row ? row->Find(type) : nullptr) *weight += *weight * change;
        }
    }
    _generator.ChangeWeights(std::move(weights));
}

}  // namespace Havrel::Rules
