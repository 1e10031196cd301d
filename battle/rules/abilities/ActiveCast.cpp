/*
 * Makes a cast from its info and tells the base whether the origin is other than Direct;
 * info.Ability is dereferenced and mustn't be null.
 */
#include "battle/rules/abilities/ActiveCast.h"

#include "battle/rules/abilities/CompiledAbility.h"

namespace Havrel::Rules {

ActiveCast::ActiveCast(const AbilityCastInfo& info, Havrel::AbilityOrigin origin)
    : CastAbility(info.Ability->Record, info.Caster, info.Target, info.AbilityType,
                  origin != Havrel::AbilityOrigin::Direct, info.IsPartOfSynergy, origin),
      Ability(*info.Ability),
      Level(info.AbilityLevel) {}

}  // namespace Havrel::Rules
