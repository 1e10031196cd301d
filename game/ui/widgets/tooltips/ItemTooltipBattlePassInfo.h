#pragma once

#include <cstdint>
#include <string>

#include "core/events/Handler.h"

namespace Havrel {

/// What the tooltip of a tier of the pass offers.
struct ItemTooltipBattlePassInfo {
    int TierIndex = 0;
    /// Of skipping to the tier, and what the player has of that currency.
    std::int64_t CostValue = 0;
    std::int64_t CurrentCurrencyAmount = 0;
    /// A key.
    std::string ButtonText;
    bool IsPremium = false;
    bool PremiumUnlocked = false;
    /// With the tier's index.
    Handler<int> ActionButtonPressed;
};

}  // namespace Havrel
