#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/events/Handler.h"
#include "data/analytics/ClientContext.h"
#include "data/rewards/Reward.h"

namespace Havrel {

class UpsellModel;
struct ConfirmPurchasePopupInfo;

/// What the economy has to show. Without anybody who does, it shows nothing.
class IEconomyScreens {
public:
    virtual ~IEconomyScreens() = default;

    virtual void GoToItemShop() = 0;
    virtual void GoToOfferShop() = 0;

    /// A forced one is for a player who has asked for more, and lacks nothing. It buys with
    /// `UpsellService::BuyUpsell`.
    virtual void ShowUpsellPopup(std::shared_ptr<UpsellModel> upsell, bool isForcedUpsell,
                                 ClientContext context, std::string subContext) = 0;
    /// Its button leads to `ShopService::OpenGemsShop`.
    virtual void ShowInsufficientResourcesPopup(std::shared_ptr<const ResourceData> resource,
                                                std::int64_t missingAmount) = 0;
    /// Its callback runs if the player agrees.
    virtual void ShowPriceQuestion(ConfirmPurchasePopupInfo question) = 0;
    virtual void ShowRewardPopup(std::string_view titleKey, std::string_view confirmKey,
                                 std::vector<Reward> rewards) = 0;
    /// One after the other, whatever the player is doing. Calls back once he has seen them, or at once where
    /// they can't be shown.
    virtual void ShowRecruits(std::vector<std::string> characterUids, Handler<> seen) = 0;
    virtual void ShowFloatingNotification(std::string text) = 0;
};

}  // namespace Havrel
