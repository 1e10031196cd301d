#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimerData.h"
#include "models/shop/catalog/ShopPriceData.h"
#include "models/shop/catalog/ShopSaleData.h"
#include "models/shop/catalog/ShopSectionData.h"

namespace Havrel {

class IDatabaseService;
struct BaseShopTabEvent;
struct Requirement;
struct ShopRefreshTimerObject;
struct ShopState;

/// How often a tab gets new offers, and what it costs to have them sooner.
struct ShopRefreshTimerData : TimerData {
    ShopRefreshTimerData(const ShopRefreshTimerObject& object, const IDatabaseService& database);

    ShopPriceData Cost;  // of the first refresh
    int PriceMultiplierCap;
};

/// A tab of a shop as its event, and the overrides of that, make it.
struct ShopTabData {
    /// The state may be null.
    ShopTabData(const BaseShopTabEvent& event, const ShopState* state, const IDatabaseService& database);

    /// Takes over the priority, and the title, refresh and valid sections if the override has any. It adds no
    /// sections. Tells whether any was changed.
    bool ModifyData(const BaseShopTabEvent& event, const ShopState* state, const IDatabaseService& database);
    bool IsRefreshable() const noexcept { return ShopRefreshTimer.has_value(); }

    std::string Id;
    std::string LastEventTrackingId;  // under which the server files its state
    std::optional<ShopTabTypeReference> TabType;
    int Priority = 0;  // the lowest wins
    bool IsDefaultTab = false;
    std::string TitleLocId;
    std::string FXId;
    std::string IconId;
    std::optional<ShopRefreshTimerData> ShopRefreshTimer;
    std::vector<std::shared_ptr<ShopSectionData>> Sections;
    std::vector<std::shared_ptr<const Requirement>> Requirements;

private:
    /// Gives the origin of the event's offers.
    OfferOrigin TakeSettings(const BaseShopTabEvent& event, const IDatabaseService& database);
};

/// `Invalid` for a tab without a type.
PseudoEnums::ShopTab TypeOf(const ShopTabData& tab);

}  // namespace Havrel
