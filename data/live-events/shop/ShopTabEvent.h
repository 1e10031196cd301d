/*
 * Describes the tabs of a shop as a tree: a tab holds sections, and a section holds its sales and
 * bundles by value. The base tab carries all data and the common rules, and the derived tabs
 * differ only in type and in how they validate. They inherit Fields unchanged, so all kinds of tab
 * are read with the same keys. Refresh data is optional, and asking for a refresh price without it
 * throws.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "data/SaleType.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/payloads/Required.h"
#include "data/live-events/shop/ShopPriceObject.h"
#include "data/live-events/shop/ShopSaleObject.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

// Sales and bundles are kept in separate lists because they are different types held by value.
// GetAllSaleObjects joins them for code that needs only what they share. A section has to have a
// title and a token to be valid.
struct ShopSectionObject {
    std::optional<ShopSectionToken> Token;
    SaleType SectionType{};
    std::vector<RequirementObject> Requirements;
    std::vector<ShopSaleObject> SaleObjects;
    std::vector<ShopBundleObject> BundleObjects;
    std::string TitleLocKey;
    bool IsInfoButtonAvailable = false;
    std::string FXId;
    bool IsSpecialOffersStacked = false;
    bool IsFeatured = false;
    bool IsAutoScroll = false;
    int AutoScrollTime = 0;

    /// The sales, then the bundles.
    std::vector<const BaseShopSaleObject*> GetAllSaleObjects() const;
    bool IsValid(std::string& error) const;

    static void Fields(auto& self, auto&& field) {
        field("token", self.Token, Required{"Token"});
        field("type", self.SectionType);
        field("requirements", self.Requirements);
        field("saleobj", self.SaleObjects);
        field("bundleobj", self.BundleObjects);
        field("title", self.TitleLocKey);
        field("isinfoavailable", self.IsInfoButtonAvailable);
        field("fxid", self.FXId);
        field("isstackedoffers", self.IsSpecialOffersStacked);
        field("isfeatured", self.IsFeatured);
        field("isautoscroll", self.IsAutoScroll);
        field("autoscrolltime", self.AutoScrollTime);
    }
};

/// A tab of a shop, with its sections of offers.
struct BaseShopTabEvent : HvFimbrelEvent {
    std::optional<ShopTabToken> Token;
    std::optional<ShopTabTypeReference> TabType;
    bool IsDefaultTab = false;
    // Without it, or without a cost in it, GetRefreshCost throws InvalidOperationException, so
    // test for both before asking for a price.
    std::optional<ShopRefreshTimerObject> RefreshInfo;
    std::vector<RequirementObject> Requirements;
    // Optional around the list so that missing sections, which make the tab invalid, differ from
    // an empty list, which does not.
    std::optional<std::vector<ShopSectionObject>> Sections;
    std::string TitleLocKey;
    std::string IconId;
    std::string FxId;
    int Priority = 0;

    /// The uid of a currency and the change of its amount, which is negative. Fails without a price for it.
    /// Players see, and pay, what the tab's model says.
    std::pair<std::string, int> GetRefreshCost(const OrderedDictionary<std::string, std::int64_t>& resources,
                                               int timesManuallyRefreshed) const;
    // The common rules for all tabs. Overrides call this one too, or the checks of token, sections
    // and refresh are lost for their kind.
    bool IsContentValid(std::string& error) const override;

    // The derived tabs define no Fields of their own, so a key added here applies to each of them.
    // The base event's fields follow at the end.
    static void Fields(auto& self, auto&& field) {
        field("token", self.Token, Required{"Token"});
        field("tab_type", self.TabType, Required{"TabType"});
        field("isdefault", self.IsDefaultTab);
        field("refresh", self.RefreshInfo);
        field("requirements", self.Requirements);
        field("sections", self.Sections, Required{"Sections"});
        field("title", self.TitleLocKey);
        field("iconid", self.IconId);
        field("fxid", self.FxId);
        field("priority", self.Priority);
        HvFimbrelEvent::Fields(self, field);
    }
};

// Adds one rule to the common ones: the tab needs a title or an icon, and either is enough.
struct ItemShopTabEvent : BaseShopTabEvent {
    bool IsContentValid(std::string& error) const override;
};

// Has the same header rule as ItemShopTabEvent, while an override tab keeps to the common check
// and may lack both title and icon.
struct OfferShopTabEvent : BaseShopTabEvent {
    bool IsContentValid(std::string& error) const override;
};

/// Changes the tab that has the same token.
struct ShopOverrideTabEvent : BaseShopTabEvent {};

}  // namespace Havrel
