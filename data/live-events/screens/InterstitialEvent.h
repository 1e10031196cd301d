/*
 * Holds the data of a popup: what it shows, where the player must have been, and how often it may
 * come. The event keeps the content in a record of its own, apart from the rules for showing it.
 * Both list their payload keys in `Fields`, which is how SerializationParser fills and writes
 * them.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/GameModeOutcomeSubTrigger.h"
#include "data/GameModeSubTrigger.h"
#include "data/InterstitialActionType.h"
#include "data/InterstitialType.h"
#include "data/NavigationTrigger.h"
#include "data/ShopSubTrigger.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/shop/ShopSaleObject.h"

namespace Havrel {

/// Without a discount of its own it shows that of the offer.
struct InterstitialContentObject {
    // Qualified because the member takes the name of its type; from here on the plain name means
    // the member.
    Havrel::InterstitialType InterstitialType{};
    InterstitialActionType ActionType{};
    std::string RedirectionPath;
    std::vector<SaleObjectToken> SaleTokens;
    // Empty if the payload has no discount or a null one, which is the case in which that of the
    // offer is shown.
    std::optional<ShopDiscountObject> Discount;
    std::string TitleLoc;
    std::string SubTitleLoc;
    std::string DescriptionLoc;
    std::string KeyImageLink;
    std::string BackgroundImageLink;
    std::string BackgroundPatternImageLink;

    static void Fields(auto& self, auto&& field) {
        field("interstitialtype", self.InterstitialType);
        field("actiontype", self.ActionType);
        field("redirectionpath", self.RedirectionPath);
        // The key is singular, but it holds a list, and reading throws if its value is neither a
        // list nor null.
        field("sale", self.SaleTokens);
        field("discount", self.Discount);
        field("title", self.TitleLoc);
        field("subtitle", self.SubTitleLoc);
        field("description", self.DescriptionLoc);
        field("keyimage", self.KeyImageLink);
        field("backgroundimage", self.BackgroundImageLink);
        field("backgroundpatternimage", self.BackgroundPatternImageLink);
    }
};

/// A popup that may come after the player has been somewhere. Its cooldown is in hours; with negative
/// impressions it may come any number of times.
struct InterstitialEvent : HvFimbrelEvent {
    // Kept as an optional, so code that shows the popup has to test it first.
    std::optional<InterstitialContentObject> Content;
    std::string DisplayName;
    // Without its key this stays 0, which isn't the same as unlimited: that takes a negative
    // number such as -1.
    int Impressions = 0;
    // A value of 48 means two days.
    int Cooldown = 0;
    int Priority = 0;
    // This and the three triggers below start at the enumerator of value 0 and keep it when their
    // key is missing, so a payload need only name those it uses.
    Havrel::NavigationTrigger NavigationTrigger{};
    Havrel::ShopSubTrigger ShopSubTrigger{};
    Havrel::GameModeSubTrigger GameModeSubTrigger{};
    Havrel::GameModeOutcomeSubTrigger GameModeOutcomeSubTrigger{};
    std::vector<RequirementObject> Requirements;

    static void Fields(auto& self, auto&& field) {
        field("content", self.Content);
        field("displayname", self.DisplayName);
        field("impressions", self.Impressions);
        field("cooldown", self.Cooldown);
        field("priority", self.Priority);
        // The main trigger has the short key, while the three that refine it have longer ones of
        // their own.
        field("trigger", self.NavigationTrigger);
        field("shopsubtrigger", self.ShopSubTrigger);
        field("gamemodesubtrigger", self.GameModeSubTrigger);
        field("gamemodeoutcomesubtrigger", self.GameModeOutcomeSubTrigger);
        field("requirements", self.Requirements);
        // Comes last, so the members of the base follow those of the popup in the walk.
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
