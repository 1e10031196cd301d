#pragma once

#include "core/events/Event.h"
#include "core/tasks/Task.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/economy/spending/Receipt.h"
#include "models/shop/ShopModels.h"

namespace Havrel {

class CharacterUpgradeOffers;
class Context;
class PlayerStateService;
class Spending;
class UpsellService;
struct ShopBuyOfferResponse;
struct ShopRefreshTabResponse;

/// Keeps the two shops up to date, opens them, and buys from them.
class ShopService final : public Trackable {
public:
    /// A tab by its id or its type. Where there is none, the shop's default.
    using Tab = std::variant<std::string, PseudoEnums::ShopTab>;

    ShopService(Ref<Context> root, Ref<ShopModels> shops, Ref<PlayerStateService> states,
                Ref<Spending> spending, Ref<UpsellService> upsells);

    /// Also upgrade offers.
    Event<> Purchased;

    /// Builds both shops anew from the live events that are here. When that fails, both are empty.
    void UpdateShopModels();

    /// For a press on its price: says when it is sold out or needs another first, asks where the price wants
    /// that, and calls back if it is to be bought.
    void ConfirmPurchase(const std::shared_ptr<BaseSaleModel>& offer, const Handler<>& buy);
    /// Tells the player how it went, also one who has left the shop. Characters that have come with it are
    /// shown first; `recruitsSeen` runs after that, and only for these.
    Task<Receipt> BuyOffer(const BaseSaleModel& offer, Handler<> recruitsSeen = {});
    /// One that is no purchase is for a tab whose time has run out.
    Task<Receipt> BuyTabRefresh(const ShopTabModel& tab, bool isPurchase);

    void OpenItemShop(std::string from, const Tab& tab = {}, std::string sectionId = {},
                      std::string reason = {});
    void OpenOfferShop(std::string from, const Tab& tab = {}, std::string sectionId = {},
                       std::string reason = {});
    void OpenGemsShop() { OpenOfferShop("UpsellService", PseudoEnums::ShopTab::Gems); }

    std::shared_ptr<const ShopOfferState> GetShopOfferState(const DirectoryInfo& directory,
                                                            std::string_view offerId) const;
    // Among the available offers, those of the offer shop first.
    std::vector<std::shared_ptr<ShopSaleModel>> FetchResourceOffers(std::string_view resourceUid) const;
    std::vector<std::shared_ptr<ShopBundleModel>> FetchAllSpecialOffers() const;
    bool IsFreeOfferAvailable(const BaseSaleModel& offer) const;
    /// In the offer shop.
    int GetNumberOfFreeOffers() const;

private:
    void UpdateShops(const std::shared_ptr<ShopState>& state);
    Receipt ApplyPurchase(const ShopBuyOfferResponse& reply, const std::string& sectionId,
                          const std::string& offerId);
    void ShowPurchase(const Receipt& receipt, const Handler<>& recruitsSeen) const;
    Receipt ApplyRefresh(const ShopRefreshTabResponse& reply);
    void PrepareEntry(ShopModel& shop, ShopEntryDetails entry, const Tab& tab);

    const Ref<Context> _root;
    const Ref<ShopModels> _shops;
    const Ref<PlayerStateService> _states;
    const Ref<Spending> _spending;
    const Ref<UpsellService> _upsells;
};

/// Of an offer without a title of its own, the name of what it gives.
std::string GetOfferTitle(const BaseSaleModel& offer);

}  // namespace Havrel
