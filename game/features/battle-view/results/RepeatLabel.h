#pragma once

#include <string>
#include <string_view>

namespace Havrel {

class BattleModel;

/// For a button that begins the battle anew: the text of that key, and what it costs. For `SetLocalizedText`.
std::string GetRepeatLabel(std::string_view key, const BattleModel& battle);

}  // namespace Havrel
