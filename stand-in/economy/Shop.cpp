/*
 * Answers the shop's requests: its state, offers, refreshes of tabs and character upgrades. A
 * request names things by id; they are looked up in tabs built from the running events, then
 * checked, paid through the wallet and granted, and a new state replaces the former one.
 * `GetState` also draws the items of new pooled offers, and `PrepareUpgrade` has to name the
 * character before `BuyUpgrade` accepts it. A broken condition goes to `Require`, while sold-out
 * stock or too little money returns early without setting `Success`.
 */
#include "data/CharacterData.h"
#include "data/CharacterShardResource.h"
#include "data/CharacterUpgradeOfferState.h"
#include "data/CurrencyRessource.h"
#include "data/PoolItemData.h"
#include "data/PoolItemEntry.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/ShopBuyCharacterUpgradeNoProductRequest.h"
#include "data/ShopBuyCharacterUpgradeNoProductResponse.h"
#include "data/ShopBuyOfferRequest.h"
#include "data/ShopBuyOfferResponse.h"
#include "data/ShopOfferState.h"
#include "data/ShopPrepareCharacterUpgradePurchaseRequest.h"
#include "data/ShopPrepareCharacterUpgradePurchaseResponse.h"
#include "data/ShopRefreshTabRequest.h"
#include "data/ShopRefreshTabResponse.h"
#include "data/ShopState.h"
#include "data/ShopStateRequest.h"
#include "data/ShopStateResponse.h"
#include "data/ShopTabState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "models/shop/CharacterUpgradeOfferModel.h"
#include "models/shop/catalog/ShopCatalog.h"
#include "models/shop/catalog/ShopSectionData.h"
#include "models/shop/catalog/ShopTabData.h"
#include "stand-in/economy/Economy.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Requirements.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/objectives/ReportProgress.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Refusal.h"
#include "support/random/PickOneFromWeightedList.h"

namespace StandIn {
namespace {

using Tab = std::shared_ptr<ShopTabData>;

// A sale or a bundle in one shape. It refers to the tab's data without owning it, so the tab must
// be held for as long as its offers are used.
struct Offer {
    const BaseSaleData& Data;
    std::span<const ShopItemData> Items;
    SaleType Kind = SaleType::SpecialOffer;
};

// The tabs are built anew for each call. The returned pointer keeps the found one alive after the
// list is gone.
Tab FindTab(Call& call, std::string_view id) {
    const std::vector<Tab> tabs = ShopTabs(call);
    const auto found = std::ranges::find(tabs, id, &ShopTabData::Id);
    Require(found != tabs.end(), "FailToFindOffer");
    return *found;
}

std::vector<Offer> OffersOf(const ShopTabData& tab) {
    std::vector<Offer> offers;
    for (const auto& section : tab.Sections) {
        // A sale has a single item, shown as a span of one.
        for (const auto& sale : section->SaleObjects)
            offers.push_back({*sale, {&sale->Item, 1}, sale->OfferType});
        // Bundles give no sale type here and count as `SpecialOffer`, the default.
        for (const auto& bundle : section->BundleObjects)
            offers.push_back({*bundle, bundle->Items});
    }
    return offers;
}

/// Stores a state in place of the offer's present one, and gives it to be filled: a copy of that, or a new
/// one.
std::shared_ptr<ShopOfferState> Rewrite(Call& call, const DirectoryInfo& directory,
                                        const std::string& offerId) {
    ShopState& shop = call.Own<ShopState>();
    const auto former = GetShopOfferState(shop, directory, offerId);
    // A copy, so that whoever still holds the former state doesn't see it change.
    const auto state =
        former ? std::make_shared<ShopOfferState>(*former) : std::make_shared<ShopOfferState>();
    state->EventTrackingId = directory.EventTrackingId;
    state->TabId = directory.TabId;
    state->OfferId = offerId;
    // Taken out before the new one goes in, so the offer doesn't end up with two states.
    std::erase(shop.OfferStates, former);
    shop.OfferStates.push_back(state);
    return state;
}

void Draw(Call& call, const PoolItemData& pool, ShopOfferState& state) {
    const auto drawn = PickOneFromWeightedList(
        pool.ResourcePool, [](const auto& entry) { return entry->Weight; }, call.Chance());
    // When nothing is drawn, the resource that the state was copied with stays.
    if (drawn) state.PooledResourceUid = (*drawn)->Resource.Uid;
}

// Makes the offer's full stock available again and draws its pooled items anew. The time of the
// last purchase is carried over by the copy in `Rewrite`.
std::shared_ptr<const ShopOfferState> Restock(Call& call, const Offer& offer) {
    const auto state = Rewrite(call, offer.Data.DirectoryInfo, offer.Data.Id);
    state->TimesPurchased = 0;
    for (const ShopItemData& item : offer.Items) {
        if (item.PoolData) Draw(call, *item.PoolData, *state);
    }
    return state;
}

/// From the event itself: until its item has been drawn, an offer is in no catalogue.
void DrawNewPools(Call& call, const BaseShopTabEvent& tab) {
    // The section can stay empty, since `Rewrite` stores just the tracking id, the tab and the
    // offer.
    const DirectoryInfo directory{std::string(GetTrackingId(tab.TrackingId)), IdOf(tab.Token), std::nullopt};
    for (const ShopSectionObject& section : OrEmpty(tab.Sections)) {
        for (const ShopSaleObject& sale : section.SaleObjects) {
            const auto pool = sale.Item ? sale.Item->Pool.GetData(call.Design()) : nullptr;
            // An offer that has a state keeps its item, so asking for the shop again doesn't draw
            // again.
            if (pool && !GetShopOfferState(call.Own<ShopState>(), directory, IdOf(sale.Token)))
                Draw(call, *pool, *Rewrite(call, directory, IdOf(sale.Token)));
        }
    }
}

/// False, with what is missing in the response, when the player hasn't enough.
bool Pay(Wallet& wallet, const ShopCostData* cost, int times, auto& response) {
    // A free cost needs no currency; any other must name one, and a missing cost is refused.
    Require(cost && (cost->IsFree || cost->CurrencyRessource), "InvalidResources");
    if (cost->IsFree) return true;
    const std::string& currency = *cost->CurrencyRessource->Uid;
    // Widened before the multiplication, so that a high cost times a high multiplier doesn't
    // overflow an int.
    const std::int64_t price = std::int64_t{cost->Cost} * times;
    if (wallet.Amount(currency) < price) {
        response.MissingResourceUid = currency;
        // The whole price, not the difference: with 200 in the wallet and a price of 300, this
        // says 300.
        response.MissingResourceCost = price;
        return false;
    }
    wallet.Spend(currency, price);
    return true;
}

// Looks at the offer id alone, whatever the tab or event. As `Restock` sets the count back to 0, a
// refreshed offer no longer counts as bought.
bool HasBought(Call& call, std::string_view offerId) {
    return std::ranges::any_of(call.Own<ShopState>().OfferStates, [&](const auto& state) {
        return state->OfferId == offerId && state->TimesPurchased > 0;
    });
}

void GetState(Call& call, const ShopStateRequest&, ShopStateResponse& response) {
    // Drawing comes before the snapshot, so that the client gets the states made here.
    for (const auto& tab : LiveEvents<BaseShopTabEvent>(call))
        DrawNewPools(call, *tab);
    response.ShopState = Snapshot<ShopState>(call);
}

// Checks in order that the offer exists, that requirements and dependencies are met, that there is
// stock and that it can be paid, then grants the items and counts the purchase.
void BuyOffer(Call& call, const ShopBuyOfferRequest& request, ShopBuyOfferResponse& response) {
    const Tab tab = FindTab(call, request.TabId);
    const std::vector<Offer> offers = OffersOf(*tab);
    const DirectoryInfo directory{request.EventTrackingId, request.TabId, request.SectionId};
    const auto offer = std::ranges::find_if(offers, [&](const Offer& each) {
        // Tracking id, tab and section must fit too, so the same offer id in another place isn't
        // sold by mistake.
        return each.Data.Id == request.OfferId && each.Data.DirectoryInfo == directory;
    });
    Require(offer != offers.end(), "FailToFindOffer");
    Require(AreRequirementsMet(call, tab->Requirements) && AreRequirementsMet(call, offer->Data.Requirements),
            "RequirementFailed");
    for (const std::string& id : offer->Data.SaleDependencies)
        Require(HasBought(call, id), "RequirementFailed");

    const auto former = GetShopOfferState(call.Own<ShopState>(), directory, request.OfferId);
    const bool isLimited = offer->Data.Stock != BaseSaleData::UnlimitedStock;
    // With a stock of 3 and 1 bought, 2 remain, and 1 after this purchase. More purchases than
    // stock give 0 rather than a negative number.
    response.RemainingStock = isLimited
                                  ? std::max(offer->Data.Stock - (former ? former->TimesPurchased : 0), 0)
                                  : BaseSaleData::UnlimitedStock;
    const ShopCostData* const cost = offer->Data.Price.GetPrioritizedCost(call.Own<ResourceState>());
    const bool isRecharging = cost && cost->IsFree && !cost->IsAvailable(former.get());
    Wallet wallet(call, response);
    // `Pay` stands last because it takes the money: a sold-out or recharging offer must return
    // before it.
    if (response.RemainingStock == 0 || isRecharging || !Pay(wallet, cost, 1, response)) return;

    for (const ShopItemData& item : offer->Items) {
        Require(item.IsValid(), "InvalidResources");
        wallet.Grant(*item.Resource->Uid, item.Amount);
        // Shards of a character also recruit that character, on top of the shards granted above.
        if (const auto shards = RecordCast<CharacterShardResource>(item.Resource))
            Recruit(call, response, shards->Character.Uid);
    }
    Facts facts{Fact(ObjectiveParameterType::Purchase, offer->Kind)};
    // The tab's type becomes a fact only when the tab refers to one, so objectives that ask for it
    // aren't given an empty id.
    if (const auto type = tab->TabType ? tab->TabType->Reference() : std::nullopt)
        facts.push_back({ObjectiveParameterType::ShopTabType, type->Uid});
    ReportProgress(call, response, ObjectiveActionType::Purchase, 1, facts);

    const auto state = Rewrite(call, directory, request.OfferId);
    ++state->TimesPurchased;
    state->LastPurchaseUtcTimestampMillis = call.Now;
    response.Success = true;
    // The flag counts as 1 or 0, so unlimited stock keeps its special value.
    response.RemainingStock -= isLimited;
    response.ShopOfferState = state;
    response.RosterState = Snapshot<RosterState>(call);
}

void RefreshTab(Call& call, const ShopRefreshTabRequest& request, ShopRefreshTabResponse& response) {
    const Tab tab = FindTab(call, request.TabId);
    // A tab id alone isn't enough: a request that names an earlier event of the same tab is
    // refused.
    Require(tab->IsRefreshable() && tab->LastEventTrackingId == request.EventTrackingId, "FailedToFindData");
    auto& states = call.Own<ShopState>().TabStates;
    const auto isOfTab = [&](const auto& state) {
        return state->TabId == request.TabId && state->EventTrackingId == request.EventTrackingId;
    };
    const auto former = std::ranges::find_if(states, isOfTab);
    // Again a copy, which enters the list only further down. When the player can't pay, the stored
    // state stays as it was.
    const auto state =
        former != states.end() ? std::make_shared<ShopTabState>(**former) : std::make_shared<ShopTabState>();
    state->EventTrackingId = request.EventTrackingId;
    state->TabId = request.TabId;

    const ShopRefreshTimerData& timer = *tab->ShopRefreshTimer;
    Wallet wallet(call, response);
    if (request.IsPurchase) {
        // The price grows with each paid refresh up to the cap: after 2 refreshes and with a cap
        // of 5 it is tripled, after 7 it is five times the cost. A cap of 0 still charges once.
        const int times = std::max(1, std::min(state->TimesManuallyRefreshed + 1, timer.PriceMultiplierCap));
        if (!Pay(wallet, timer.Cost.GetPrioritizedCost(call.Own<ResourceState>()), times, response)) return;
        ++state->TimesManuallyRefreshed;
    } else {
        // Without payment the timer must have run out. The count then starts over, so the next
        // paid refresh costs the single price again.
        Require(call.Now >= timer.GetEndTimestamp(state->LastRefreshUtcTimestampMillis), "InvalidState");
        state->TimesManuallyRefreshed = 0;
    }
    // Set for paid refreshes as well, so these restart the timer too.
    state->LastRefreshUtcTimestampMillis = call.Now;
    // `former` points into this list and is invalid from here on.
    std::erase_if(states, isOfTab);
    response.TabState = states.emplace_back(state);
    for (const Offer& offer : OffersOf(*tab))
        response.AffectedOfferStates.push_back(Restock(call, offer));
}

// Remembers the character whose upgrade is about to be bought; `BuyUpgrade` refuses a request for
// another one.
void PrepareUpgrade(Call& call, const ShopPrepareCharacterUpgradePurchaseRequest& request,
                    ShopPrepareCharacterUpgradePurchaseResponse& response) {
    response.PurchasingCharacterUid = call.Own<ShopState>().PurchasingCharacterUid =
        request.PurchasingCharacterUid;
}

void BuyUpgrade(Call& call, const ShopBuyCharacterUpgradeNoProductRequest& request,
                ShopBuyCharacterUpgradeNoProductResponse& response) {
    ShopState& shop = call.Own<ShopState>();
    const std::string character = OrEmpty(request.PurchasingCharacterUid);
    const auto events = LiveEvents<CharacterUpgradeOfferEvent>(call);
    const auto former = OrEmpty(shop.UpgradeOfferStatesByCharacter).TryGet(character);
    // Needs a running event, an offer already started for this character, and the same character
    // named by `PrepareUpgrade`.
    Require(!events.empty() && former && shop.PurchasingCharacterUid == character, "InvalidState");
    const auto offer = CreateCharacterUpgradeOfferModel(character, *events.front(), *former, call.Design());
    Require(offer != nullptr, "FailedToFindData");
    const auto& price = GetUpgradePreset(*events.front(), *call.Design().Get<CharacterData>(character))->Cost;
    Require(price.has_value(), "FailedToFindData");

    Wallet wallet(call, response);
    const ShopCostData cost(*price, call.Design());
    // An offer that can't be bought counts as having nothing left, and so ends below without
    // payment.
    response.RemainingStock = offer->IsPurchasable() ? offer->PurchaseLeft() : 0;
    if (response.RemainingStock == 0 || !Pay(wallet, &cost, 1, response)) return;
    for (const auto& [resource, amount] : offer->Resources)
        wallet.Grant(*resource->Uid, amount);
    const auto state = std::make_shared<CharacterUpgradeOfferState>(**former);
    ++state->PurchaseCount;
    // The map surely exists here, as `former` was found in it.
    shop.UpgradeOfferStatesByCharacter->Set(character, state);
    response.Success = true;
    --response.RemainingStock;
    response.ShopOfferState = Snapshot<ShopState>(call);
}

}  // namespace

std::vector<std::shared_ptr<ShopTabData>> ShopTabs(Call& call) {
    auto events = LiveEvents<BaseShopTabEvent>(call);
    // The list of the base type can hold overrides too. They are handed over separately below and
    // must not become tabs of their own.
    std::erase_if(events,
                  [](const auto& event) { return dynamic_cast<const ShopOverrideTabEvent*>(event.get()); });
    std::vector<Tab> tabs;
    for (const auto& tab : CreateTabDataFromFimbrel(events, LiveEvents<ShopOverrideTabEvent>(call),
                                                    &call.Own<ShopState>(), call.Design())
                               .Tabs)
        tabs.push_back(tab.Data);
    return tabs;
}

void AddShopCommands(Commands& commands) {
    commands.Add(GetState);
    commands.Add(BuyOffer);
    commands.Add(RefreshTab);
    commands.Add(PrepareUpgrade);
    commands.Add(BuyUpgrade);
}

}  // namespace StandIn
