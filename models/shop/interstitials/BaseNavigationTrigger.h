#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/GameModeOutcomeSubTrigger.h"
#include "data/GameModeSubTrigger.h"
#include "data/NavigationTrigger.h"
#include "data/ShopSubTrigger.h"

namespace Havrel {

/// Where the player has just been, or where an interstitial wants the player to have been. `Any` leaves a
/// thing open.
struct BaseNavigationTrigger {
    NavigationTrigger TriggerType = NavigationTrigger::Any;

    // For a shop
    ShopSubTrigger ShopSubTriggerType = ShopSubTrigger::Any;

    // For a game mode
    GameModeSubTrigger SubTriggerType = GameModeSubTrigger::Any;
    GameModeOutcomeSubTrigger OutcomeSubTriggerType = GameModeOutcomeSubTrigger::Any;
    std::vector<std::string> NewCharacters = {};  // the uids of those that are still to be revealed

    static BaseNavigationTrigger ForShop(ShopSubTrigger subTrigger) {
        return {NavigationTrigger::Shop, subTrigger};
    }
    static BaseNavigationTrigger ForGameMode(GameModeSubTrigger mode, GameModeOutcomeSubTrigger outcome,
                                             std::vector<std::string> newCharacters = {}) {
        return {NavigationTrigger::GameMode, ShopSubTrigger::Any, mode, outcome, std::move(newCharacters)};
    }

    /// Whether that is what this one wants.
    bool IsTriggered(const BaseNavigationTrigger& visit) const noexcept;
    /// Whether any of them is. `Any` needs none.
    bool IsTriggered(std::span<const BaseNavigationTrigger> visits) const noexcept;
    /// Takes in a later one of the same type; false for any other.
    bool Update(const BaseNavigationTrigger& later);
    void ClearShownCharacters() noexcept { NewCharacters.clear(); }

    friend bool operator==(const BaseNavigationTrigger&, const BaseNavigationTrigger&) = default;
};

}  // namespace Havrel
