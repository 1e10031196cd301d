/*
 * Pairs the texts, image and countdown of a limited offer with up to two presets, each with its
 * own rewards, cost and purchase limit. Fields passes a preset to the visitor as one value, and
 * the preset's own Fields lists what is inside it. The base event's fields come last.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RewardObject.h"
#include "data/live-events/shop/ShopPriceObject.h"

namespace Havrel {

struct CharacterUpgradeOfferObject {
    std::vector<RewardObject> GenericRewards;
    int GearTierTarget = 0;
    std::string ValueMultiplier;
    // One single cost rather than a ShopPriceObject with alternatives, so nothing is chosen by
    // what the player holds.
    std::optional<ShopCostObject> Cost;
    int PurchaseLimit = 1;

    static void Fields(auto& self, auto&& field) {
        field("genericrewards", self.GenericRewards);
        field("geartiertarget", self.GearTierTarget);
        // Unlike the other keys here, this one contains a blank, and the data has to spell it the
        // same way.
        field("value multiplier", self.ValueMultiplier);
        field("cost", self.Cost);
        field("purchaseLimit", self.PurchaseLimit);
    }
};

/// What is offered, for some hours, to a player who has just recruited a character of four or five stars.
struct CharacterUpgradeOfferEvent : HvFimbrelEvent {
    std::string TitleLoc;
    std::string DescriptionLoc;
    int CountdownTime = 0;
    std::string ImagePath;
    std::optional<CharacterUpgradeOfferObject> FourStarPreset;
    std::optional<CharacterUpgradeOfferObject> FiveStarPreset;
    std::optional<SaleObjectToken> SaleToken;

    static void Fields(auto& self, auto&& field) {
        field("title", self.TitleLoc);
        field("description", self.DescriptionLoc);
        field("countdowntimer", self.CountdownTime);
        field("characterimagepath", self.ImagePath);
        field("fourstarpreset", self.FourStarPreset);
        field("fivestarpreset", self.FiveStarPreset);
        field("saletoken", self.SaleToken);
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
