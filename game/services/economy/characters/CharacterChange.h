#pragma once

#include <string>
#include <vector>

#include "data/CharacterStatType.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

/// The stats whose rise is shown, in that order.
using ShownStats = OrderedDictionary<CharacterStatType, int>;

/// What has come of a command for a character.
struct CharacterChange : Receipt {
    /// Why it wasn't sent, where the player is to be told and the upsell hasn't done so.
    std::string Reason{};
    ShownStats Before{};
    ShownStats After{};
    /// Those that it has filled.
    std::vector<int> Slots{};
};

}  // namespace Havrel
