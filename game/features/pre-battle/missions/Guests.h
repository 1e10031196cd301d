#pragma once

#include "core/life/Ref.h"

namespace Havrel {

class IDatabaseService;
class LivingWorldModel;
class PreBattleModel;

/// Puts the characters and items that the battle's restrictions lend into the team. In a choice mission they
/// follow the player's strength; one of the player's own who is stronger comes in place of its double. Those
/// for whom there is no slot stay out.
void SetGuests(PreBattleModel& model, const LivingWorldModel& world,
               const Ref<const IDatabaseService>& database);

}  // namespace Havrel
