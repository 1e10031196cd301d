#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "serialization/records/RecordCast.h"

namespace Havrel {

struct AbilityData;
struct AbilityEffect;

using AbilityEffectList = std::vector<std::shared_ptr<const AbilityEffect>>;

/// The effects of one kind under all triggers of the ability, those of nested groups before those of the
/// groups around them. With targeting graphs given, only effects that choose their targets by one of them, or
/// that choose none.
AbilityEffectList GetEffects(const AbilityData& ability, bool (*isOfKind)(const AbilityEffect&),
                             std::span<const std::string> validTargetGraphs = {});

template <class Effect>
AbilityEffectList GetEffects(const AbilityData& ability,
                             std::span<const std::string> validTargetGraphs = {}) {
    return GetEffects(ability, &Is<Effect, AbilityEffect>, validTargetGraphs);
}

/// Whether the effect, once it lies on an enemy, also lies on the equipment that the enemy carries.
bool IsApplyOnEquipment(const AbilityEffect& effect) noexcept;

}  // namespace Havrel
