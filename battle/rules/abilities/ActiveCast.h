#pragma once

#include <memory>
#include <string_view>

#include "battle/rules/Characters.h"
#include "data/TriggerType.h"
#include "models/battle/abilities/CastAbility.h"

namespace Havrel::Rules {

struct CompiledAbility;

/// An ability that is about to be cast.
struct AbilityCastInfo {
    const CompiledAbility* Ability = nullptr;
    Character* Caster = nullptr;
    int AbilityLevel = 1;
    Havrel::AbilityType AbilityType = Havrel::AbilityType::PowerMove;
    Character* Target = nullptr;
    /// The trigger that the cast runs for itself.
    TriggerType Trigger = TriggerType::OnCast;
    bool IsPartOfSynergy = false;
    std::string_view AnimationTrigger{};
};

/// A cast as the rules make it. All casts of a battle are such.
class ActiveCast final : public CastAbility {
public:
    ActiveCast(const AbilityCastInfo& info, Havrel::AbilityOrigin origin);

    const CompiledAbility& Ability;
    /// That it was cast at. Its triggers run at the level that its caster has.
    const int Level;
};

using CastPtr = std::shared_ptr<ActiveCast>;

inline CastPtr OwnerOf(const StatusEffect& effect) noexcept {
    return std::static_pointer_cast<ActiveCast>(effect.Owner());
}

}  // namespace Havrel::Rules
