#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "data/AbilityType.h"
#include "data/formulas/FormulaVariables.h"
#include "models/battle/abilities/AbilityOrigin.h"
#include "models/battle/abilities/ResolvedTargets.h"

namespace Havrel {

class IBattleCharacterModel;
struct AbilityData;

/// An ability that was cast, for as long as anything of it lasts. Status effects, playback and the ability
/// engine share it; it refers to its characters, which the battle owns.
class CastAbility {
public:
    /// Battle items have no caster.
    CastAbility(std::shared_ptr<const Havrel::AbilityData> ability, IBattleCharacterModel* caster,
                IBattleCharacterModel* target, Havrel::AbilityType type, bool isSubCast = false,
                bool isPartOfSynergy = false, Havrel::AbilityOrigin origin = Havrel::AbilityOrigin::Direct);
    CastAbility(const CastAbility&) = delete;
    CastAbility& operator=(const CastAbility&) = delete;

    const std::shared_ptr<const Havrel::AbilityData>& AbilityData() const noexcept { return _ability; }
    IBattleCharacterModel* Caster() const noexcept { return _caster; }
    IBattleCharacterModel* Target() const noexcept { return _target; }
    void TransferToNewTarget(IBattleCharacterModel& target) noexcept { _target = &target; }

    Havrel::AbilityType AbilityType() const noexcept { return _type; }
    Havrel::AbilityOrigin AbilityOrigin() const noexcept { return _origin; }
    /// Made from within another cast.
    bool IsSubCast() const noexcept { return _isSubCast; }
    bool IsPartOfSynergy() const noexcept { return _isPartOfSynergy; }

    /// What its formulas read, fixed when it was cast.
    const FormulaVariables& Parameters() const noexcept { return _parameters; }
    /// Refuses a name that is there already.
    void PopulateParameters(const FormulaVariables& parameters);
    std::optional<double> TryGetParameterValue(FormulaName name) const { return _parameters.TryGet(name); }
    /// False when there is no such parameter.
    bool TryOverrideParameterValue(FormulaName name, double value);

    /// Durations and the like.
    const OrderedDictionary<std::string, int>& Counters() const noexcept { return _counters; }
    int GetCounter(std::string_view id) const { return TryGetCounter(id).value_or(0); }
    std::optional<int> TryGetCounter(std::string_view id) const { return _counters.TryGet(id); }
    // Each returns the new value.
    int IncrementCounter(std::string_view id, int increment);
    int DecrementCounter(std::string_view id, int decrement);
    int SetCounter(std::string_view id, int value);

    /// Of its own trigger. The ability engine notes them once the cast is made.
    ResolvedTargets FinalOnCastTriggerTargets;

private:
    std::shared_ptr<const Havrel::AbilityData> _ability;
    IBattleCharacterModel* _caster;
    IBattleCharacterModel* _target;
    Havrel::AbilityType _type;
    Havrel::AbilityOrigin _origin;
    bool _isSubCast;
    bool _isPartOfSynergy;
    FormulaVariablesPool::Dictionary _parameters;
    DictionaryPool<std::string, int>::Dictionary _counters;
};

}  // namespace Havrel
