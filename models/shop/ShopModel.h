#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "data/SaleType.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "models/shop/CharacterUpgradeOfferModel.h"
#include "models/shop/ShopTabModel.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class BaseSaleModel;
class IDatabaseService;
class ResourceModel;
class ShopSectionModel;
struct CharacterUpgradeOfferEvent;
struct CharacterUpgradeOfferState;
struct DirectoryInfo;
struct ShopCatalog;
struct ShopState;

/// How the player came into a shop.
struct ShopEntryDetails {
    std::string From;
    std::string Reason;
    std::string TabId;
    std::string SectionId;
};

/// A tab and a section of it; empty where there is none.
struct ShopNavigationIds {
    std::string TabId;
    std::string SectionId;

    friend bool operator==(const ShopNavigationIds&, const ShopNavigationIds&) = default;
};

/// One of the two shops. It evaluates no requirements: its service moves tabs and offers from the unfiltered
/// ones to the available or the locked ones.
class ShopModel {
public:
    using Offer = std::shared_ptr<BaseSaleModel>;
    using UpgradeOffer = std::shared_ptr<CharacterUpgradeOfferModel>;
    /// May give null, for no offer.
    using UpgradeOfferFactory = std::function<UpgradeOffer(
        const std::string& characterUid, const std::shared_ptr<const CharacterUpgradeOfferState>& state)>;

    /// One without anything for sale.
    ShopModel() = default;
    ShopModel(const ShopCatalog& catalog, const Ref<const ResourceModel>& resources,
              Ref<const IDatabaseService> database, const ShopState& state);

    /// Tabs and offers take only what is filed under the event that has last changed them.
    void ApplyStateData(const ShopState& state);

    const std::string& DefaultTabId() const noexcept { return _defaultTabId; }
    /// Of each kind, the one with the lowest priority.
    const OrderedDictionary<PseudoEnums::ShopTab, std::shared_ptr<ShopTabModel>>& TabTypeMap()
        const noexcept {
        return _tabsByType;
    }
    /// Where such goods are sold.
    ShopNavigationIds GetNavigationIds(SaleType saleType) const;
    /// Null unless it and its tab are available.
    std::shared_ptr<ShopSectionModel> GetSectionModel(const DirectoryInfo& directory) const;
    /// Whether it is in such a section of this shop.
    bool IsValidOfferModel(const BaseSaleModel& offer) const;

    bool IsAvailableForPurchase(const BaseSaleModel& offer) const {
        return !offer.IsSoldOut() && AreAllDependenciesPurchased(offer);
    }
    // Of the offers to buy first, those that aren't available are logged and don't count.
    bool AreAllDependenciesPurchased(const BaseSaleModel& offer) const;
    std::vector<Offer> GetDependantSales(const BaseSaleModel& offer) const;

    /// Of all that haven't run out.
    void CreateCharacterUpgradeModels(const ShopState& state, const CharacterUpgradeOfferEvent& upgradeEvent,
                                      const UpgradeOfferFactory& factory);
    const std::vector<UpgradeOffer>& UpgradeOffers() const noexcept { return _upgradeOffers; }
    std::vector<UpgradeOffer> GetPurchasableUpgradeOffers() const;
    /// In hours.
    std::int64_t UpgradeOfferMaxDuration() const noexcept { return _upgradeOfferMaxDuration; }
    /// In milliseconds; 0 when none can be bought.
    std::int64_t GetCharacterUpgradeOfferShortestTimeRemaining() const;

    std::vector<std::shared_ptr<ShopTabModel>> UnfilteredTabs;
    OrderedDictionary<std::string, std::shared_ptr<ShopTabModel>> AvailableTabs;
    std::vector<Offer> UnfilteredOffers;
    OrderedDictionary<std::string, Offer> LockedOffers;
    OrderedDictionary<std::string, Offer> AvailableOffers;

    ShopEntryDetails EntryInfo;

private:
    void AddTab(const std::shared_ptr<ShopTabModel>& tab);
    std::vector<Offer> UnboughtDependencies(const BaseSaleModel& offer, std::string_view asker) const;

    Ref<const IDatabaseService> _database;
    std::vector<std::shared_ptr<ShopTabModel>> _tabs;
    std::vector<Offer> _offers;
    std::string _defaultTabId;
    OrderedDictionary<PseudoEnums::ShopTab, std::shared_ptr<ShopTabModel>> _tabsByType;
    OrderedDictionary<SaleType, std::string> _sectionsByType;
    std::vector<UpgradeOffer> _upgradeOffers;
    std::int64_t _upgradeOfferMaxDuration = 0;
};

}  // namespace Havrel
