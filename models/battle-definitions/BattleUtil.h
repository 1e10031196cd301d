#pragma once

#include <string_view>

#include "data/pseudo-enums/PseudoEnums.h"

namespace Havrel {

struct BattleDetailsBase;

/// The faction that the player fights as. The details of a match between players hold the opponent's, which
/// is the other one.
PseudoEnums::Faction GetFactionFromBattleDetails(const BattleDetailsBase& details);
std::string_view GetFactionUidFromBattleDetails(const BattleDetailsBase& details);

}  // namespace Havrel
