#pragma once

#include <string>

#include "data/LivingWorldNodeIconType.h"
#include "data/LivingWorldNodeType.h"
#include "data/pseudo-enums/PseudoEnums.h"

namespace Havrel {

struct BattleDetailsBase;

/// How reports name the kind of a battle, and the place from which the player came to it.
namespace BattleTrackingHelper {

std::string_view GetBattleSourceTrackingName(const BattleDetailsBase& details);
std::string GetBattleTypeTrackingName(LivingWorldNodeType nodeType, LivingWorldNodeIconType icon,
                                      PseudoEnums::Faction faction);

}  // namespace BattleTrackingHelper

}  // namespace Havrel
