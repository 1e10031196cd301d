/*
 * Builds a shop's tabs and offers from the catalogue, feeds them the player's state and answers
 * questions about navigation, dependencies and upgrade offers. The private lists keep everything
 * the catalogue gave, while the public unfiltered, available and locked collections are for the
 * service to rearrange. Lookups of sections and dependencies go through the available collections,
 * so they find nothing until those are filled. Upgrade offers are separate:
 * CreateCharacterUpgradeModels must run before their getters have anything to return.
 */
#include "models/shop/ShopModel.h"

#include <algorithm>
#include <fmt/format.h>
#include <optional>

#include "data/ShopOfferState.h"
#include "data/ShopState.h"
#include "data/ShopTabState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/shop/ShopOffers.h"
#include "data/time/TimeUtil.h"
#include "models/shop/BaseSaleModel.h"
#include "models/shop/ShopSectionModel.h"
#include "models/shop/catalog/ShopCatalog.h"
#include "runtime-kit/extensions/DictionaryExtensions.h"
#include "runtime-kit/extensions/ListExtensions.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

using PseudoEnums::ShopTab;

// Sale types that aren't listed belong to no tab, for which GetNavigationIds returns empty ids.
std::optional<ShopTab> TabSelling(SaleType saleType) {
    switch (saleType) {
        case SaleType::Gear:
        case SaleType::BattleItem:
            return ShopTab::ItemDaily;
        case SaleType::Shards:
        case SaleType::Elements:
        case SaleType::SpecialOffer:
            return ShopTab::Offers;
        default:
            return std::nullopt;
    }
}

}  // namespace

ShopModel::ShopModel(const ShopCatalog& catalog, const Ref<const ResourceModel>& resources,
                     Ref<const IDatabaseService> database, const ShopState& state)
    : _database(std::move(database)), _defaultTabId(catalog.DefaultTabId) {
    for (const auto& tab : catalog.Tabs)
        AddTab(std::make_shared<ShopTabModel>(tab.Data, resources, state, *_database));
    // These are copies of the lists, sharing the same models. Removing an entry from them leaves
    // _tabs and _offers whole, so ApplyStateData still reaches every model.
    UnfilteredTabs = _tabs;
    UnfilteredOffers = _offers;
}

void ShopModel::AddTab(const std::shared_ptr<ShopTabModel>& tab) {
    _tabs.push_back(tab);
    for (const auto& [id, section] : tab->UnfilteredSections()) {
        std::ranges::copy(section->GetAllSales(), std::back_inserter(_offers));
        if (section->Data().SectionType != SaleType::None)
            _sectionsByType.Set(section->Data().SectionType, id);
    }
    if (tab->Data().TabType) {
        // A kind seen for the first time starts out null and takes this tab. The strict comparison
        // keeps the earlier tab on a tie: priorities 2, 1, 1 leave the second one.
        auto& best = _tabsByType.GetOrAdd(TypeOf(tab->Data()));
        if (!best || tab->Data().Priority < best->Data().Priority) best = tab;
    }
}

void ShopModel::ApplyStateData(const ShopState& state) {
    for (const auto& tabState : state.TabStates) {
        for (const auto& tab : _tabs) {
            // Both ids have to match, so a state saved under another event doesn't touch the tab.
            if (tab->Data().Id == tabState->TabId &&
                tab->Data().LastEventTrackingId == tabState->EventTrackingId)
                tab->ApplyStateData(*tabState);
        }
    }
    // Also those that no screen lists: an interstitial may sell them.
    for (const auto& offer : _offers) {
        // An offer without a state of its own is skipped, not reset: it keeps the count it had.
        if (const auto own = GetShopOfferState(state, offer->DirectoryInfo(), offer->Id()))
            offer->ApplyStateData(*_database, own.get());
    }
}

ShopNavigationIds ShopModel::GetNavigationIds(SaleType saleType) const {
    const auto kind = TabSelling(saleType);
    const auto* tab = kind ? _tabsByType.FindObject(*kind) : nullptr;
    if (!tab) return {};
    return {tab->Data().Id, GetValueOrDefault(_sectionsByType, saleType)};
}

std::shared_ptr<ShopSectionModel> ShopModel::GetSectionModel(const DirectoryInfo& directory) const {
    // The tab must be among the available ones, but the section is looked up among all of that
    // tab's sections. That is why its own availability is checked at the end.
    const auto* tab = AvailableTabs.FindObject(OrEmpty(directory.TabId));
    const auto section =
        tab ? GetValueOrDefault(tab->UnfilteredSections(), OrEmpty(directory.SectionId)) : nullptr;
    return section && section->IsAvailable() ? section : nullptr;
}

bool ShopModel::IsValidOfferModel(const BaseSaleModel& offer) const {
    const auto section = GetSectionModel(offer.DirectoryInfo());
    // Offers are compared by address, so another model with the same id doesn't pass.
    return section && std::ranges::any_of(section->GetAllSales(),
                                          [&](const Offer& each) { return each.get() == &offer; });
}

bool ShopModel::AreAllDependenciesPurchased(const BaseSaleModel& offer) const {
    return UnboughtDependencies(offer, "IsAvailableForPurchase").empty();
}

// The result holds the offers that this one depends on and that are still to be bought, not the
// offers that depend on it.
std::vector<ShopModel::Offer> ShopModel::GetDependantSales(const BaseSaleModel& offer) const {
    return UnboughtDependencies(offer, "GetDependantSales");
}

std::vector<ShopModel::Offer> ShopModel::UnboughtDependencies(const BaseSaleModel& offer,
                                                              std::string_view asker) const {
    std::vector<Offer> unbought;
    // One purchase is enough to satisfy a dependency. With A bought once, B never bought and C not
    // available, the result is B alone, and C is only logged. The asker serves just to tell the
    // callers apart in the log.
    for (const std::string& id : offer.Data().SaleDependencies) {
        const auto* dependency = AvailableOffers.Find(id);
        if (!dependency) {
            HvLogger::LogWarning(
                fmt::format("ShopModel - {} - Can't find offer with TokenId: {}", asker, id));
        } else if ((*dependency)->PurchaseCount() < 1) {
            unbought.push_back(*dependency);
        }
    }
    return unbought;
}

void ShopModel::CreateCharacterUpgradeModels(const ShopState& state,
                                             const CharacterUpgradeOfferEvent& upgradeEvent,
                                             const UpgradeOfferFactory& factory) {
    // Earlier offers are dropped first, so a repeated call replaces them and doesn't add
    // duplicates. The duration is set before the loop, which needs it to leave out what has run
    // out.
    _upgradeOffers.clear();
    _upgradeOfferMaxDuration = upgradeEvent.CountdownTime;
    for (const auto& [characterUid, offerState] : OrEmpty(state.UpgradeOfferStatesByCharacter)) {
        // An offer exactly at the limit is still created here, but IsPurchasable, with its strict
        // comparison, already refuses one whose countdown is that long.
        if (TimeUtil::GetElapsedMs(offerState->TriggerTimestamp) >
            _upgradeOfferMaxDuration * TimeUtil::HoursToMsLong)
            continue;
        AddIfNotNull(_upgradeOffers, factory(characterUid, offerState));
    }
}

std::vector<ShopModel::UpgradeOffer> ShopModel::GetPurchasableUpgradeOffers() const {
    std::vector<UpgradeOffer> purchasable;
    std::ranges::copy_if(_upgradeOffers, std::back_inserter(purchasable),
                         &CharacterUpgradeOfferModel::IsPurchasable);
    return purchasable;
}

std::int64_t ShopModel::GetCharacterUpgradeOfferShortestTimeRemaining() const {
    const auto offers = GetPurchasableUpgradeOffers();
    if (offers.empty()) return 0;
    // One duration applies to all, so the offer triggered first ends first. With 24 hours and
    // offers triggered 20 and 5 hours ago, 4 hours remain.
    const auto earliest =
        std::ranges::min(offers, {}, &CharacterUpgradeOfferModel::TriggerTimestamp)->TriggerTimestamp();
    // The clock is read again after the offers were filtered, so the last one may have run out in
    // between; the lower bound then gives 0 instead of a negative time.
    return std::max<std::int64_t>(
        _upgradeOfferMaxDuration * TimeUtil::HoursToMsLong - TimeUtil::GetElapsedMs(earliest), 0);
}

}  // namespace Havrel
