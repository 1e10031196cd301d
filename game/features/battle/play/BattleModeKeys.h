#pragma once

#include <optional>
#include <string>

// The player's settings remember autoplay and speed for each kind of battle.

namespace Havrel {

class IBattleDataWrapper;

std::string GetAutoPlayKey(const IBattleDataWrapper& data);
/// None where the speed can't be changed.
std::optional<std::string> GetBattleSpeedKey(const IBattleDataWrapper& data);

}  // namespace Havrel
