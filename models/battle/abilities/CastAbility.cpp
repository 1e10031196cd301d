/*
 * Keeps what changes during the life of a cast: the parameters that its formulas read, and
 * counters by name, which are all written through SetCounter.
 */
#include "models/battle/abilities/CastAbility.h"

#include <utility>

#include "data/AbilityData.h"

namespace Havrel {

CastAbility::CastAbility(std::shared_ptr<const Havrel::AbilityData> ability, IBattleCharacterModel* caster,
                         IBattleCharacterModel* target, Havrel::AbilityType type, bool isSubCast,
                         bool isPartOfSynergy, Havrel::AbilityOrigin origin)
    : _ability(std::move(ability)),
      _caster(caster),
      _target(target),
      _type(type),
      _origin(origin),
      _isSubCast(isSubCast),
      _isPartOfSynergy(isPartOfSynergy) {}

void CastAbility::PopulateParameters(const FormulaVariables& parameters) {
    for (const auto& [name, value] : parameters)
        _parameters.Add(name, value);
}

// Changes only a parameter that is present. An unknown name is not added, so an override can't
// bring in a new variable.
bool CastAbility::TryOverrideParameterValue(FormulaName name, double value) {
    double* const present = _parameters.Find(name);
    if (present) *present = value;
    return present;
}

// A missing counter reads as 0, so a first increment by 2 stores and returns 2.
int CastAbility::IncrementCounter(std::string_view id, int increment) {
    return SetCounter(id, GetCounter(id) + increment);
}

// There is no floor: taking 1 from a missing counter stores -1.
int CastAbility::DecrementCounter(std::string_view id, int decrement) {
    return SetCounter(id, GetCounter(id) - decrement);
}

int CastAbility::SetCounter(std::string_view id, int value) { return _counters.Set(id, value); }

}  // namespace Havrel
