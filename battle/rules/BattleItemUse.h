#pragma once

#include <cstdint>

namespace Havrel {

struct BattleItemResource;

/// A battle item as the player has it.
struct BattleItemUse {
    const BattleItemResource& Item;
    int Rank = 1;
    std::int64_t AmountOwned = 0;
};

}  // namespace Havrel
