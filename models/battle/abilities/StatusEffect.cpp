/*
 * Builds a status effect from a cast and an effect record, and solves the record's formula for the
 * character that bears it. One constructor looks up the formula and the inflicted ability, then
 * delegates to the other, which merges the tags. GetModifier later solves the prepared formula
 * against the bearer's values and the parameters of the cast.
 */
#include "models/battle/abilities/StatusEffect.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "core/errors/Errors.h"
#include "data/AbilityData.h"
#include "data/FormulaData.h"
#include "data/FormulaEffect.h"
#include "data/InflictEffect.h"
#include "data/database/DataExtensionMethods.h"
#include "models/battle/abilities/CastAbility.h"
#include "serialization/records/RecordCast.h"
#include "support/random/Random.h"

namespace Havrel {

namespace {

/// A formula may name a value as the caster's or the target's. Here both are the bearer's.
std::string WithoutPrefixes(std::string equation) {
    for (const std::string_view prefix : {"caster.", "target."}) {
        // The search resumes where the text was cut, so repeated prefixes go too: "caster.a +
        // target.b" becomes "a + b".
        for (std::size_t at = 0; (at = equation.find(prefix, at)) != std::string::npos;)
            equation.erase(at, prefix.size());
    }
    return equation;
}

std::shared_ptr<const AbilityData> InflictedAbilityOf(const AbilityEffect& effect,
                                                      const IDatabaseService& database) {
    const auto* const inflict = RecordCast<InflictEffect>(&effect);
    return inflict ? GetData<AbilityData>(inflict->Ability, database) : nullptr;
}

struct BearerAndCast {
    const FormulaValues& Bearer;
    const FormulaVariables& Cast;

    bool TryGet(FormulaName name, double& value) const {
        const double* const ofCast = Cast.Find(name);
        if (ofCast) value = *ofCast;
        // The bearer is asked even when the cast has the name, so that a clash throws instead of
        // one value hiding the other.
        const bool isOfBearer = Bearer.TryGet(name, value);
        if (isOfBearer && ofCast) {
            throw ArgumentException(fmt::format("Both a character and an ability give '{}'.", name.Text()));
        }
        return isOfBearer || ofCast;
    }
};

}  // namespace

// The data is copied, not moved, into the delegated call: the other arguments dereference it, and
// the order in which arguments are evaluated is unspecified.
StatusEffect::StatusEffect(std::shared_ptr<CastAbility> owner, std::shared_ptr<const AbilityEffect> data,
                           const IDatabaseService& database)
    : StatusEffect(std::move(owner), data, ReadFormula(*data, database),
                   InflictedAbilityOf(*data, database)) {}

// The kind is read from _data and the tags from _owner, so those two members must stay declared
// before the others.
StatusEffect::StatusEffect(std::shared_ptr<CastAbility> owner, std::shared_ptr<const AbilityEffect> data,
                           std::optional<Formula> formula,
                           std::shared_ptr<const AbilityData> inflictedAbility)
    : _owner(std::move(owner)),
      _data(std::move(data)),
      _kind(&_data->GetRecordType()),
      _tags(ListPool<std::int32_t>::GetCopy(_owner->AbilityData()->Tags)),
      _formula(formula),
      _inflictedAbility(std::move(inflictedAbility)) {
    // Ability tags 1, 2 and effect tags 2, 3 give 1, 2, 3.
    for (const std::int32_t tag : _data->Tags) {
        if (!HasTag(tag)) _tags.push_back(tag);
    }
}

std::optional<Formula> StatusEffect::ReadFormula(const AbilityEffect& effect,
                                                 const IDatabaseService& database) {
    const auto* const formulaEffect = RecordCast<FormulaEffect>(&effect);
    const auto formula = formulaEffect ? GetFormula(formulaEffect->Formula, database) : nullptr;
    if (!formula) return std::nullopt;

    // The prefixes are taken off a copy, so the looked-up record keeps its own equation.
    FormulaData ofBearer = *formula;
    ofBearer.EquationString = WithoutPrefixes(std::move(ofBearer.EquationString));
    return Formula(ofBearer);
}

bool StatusEffect::HasTag(std::int32_t tag) const noexcept {
    return std::ranges::find(_tags, tag) != _tags.end();
}

bool StatusEffect::IsFromPassive() const noexcept {
    return _owner->AbilityType() == AbilityType::Passive || _owner->AbilityType() == AbilityType::Synergy;
}

bool StatusEffect::IsAffliction() const noexcept { return Is(InflictEffect::WireType); }

// Without a formula the modifier is 0, so sums over effects need no special case.
double StatusEffect::GetModifier(const FormulaValues& bearer, Random& random) const {
    return _formula ? _formula->Solve(BearerAndCast{bearer, _owner->Parameters()}, &random) : 0;
}

void StatusEffect::TransferToNewTarget(IBattleCharacterModel& target) noexcept {
    // The target belongs to the cast, so the other effects with the same owner move along.
    _owner->TransferToNewTarget(target);
}

}  // namespace Havrel
