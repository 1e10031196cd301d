/*
 * Builds the two shops from live events and the player's ShopState, and sends purchases and tab
 * refreshes to the server. A reply is applied to ShopState, which is then handed to
 * PlayerStateService; UpdateShops listens there and carries the state into the models, so the
 * purchase code doesn't change the models itself. Commands go through Spending, which applies the
 * amounts and gives back a Receipt. UpdateShopModels needs a ShopState to be there already.
 * Opening a shop stores the entry first and then asks the screens, if there are any, to go there.
 */
#include "game/services/economy/shop/ShopService.h"

#include <fmt/format.h>

#include "data/CharacterData.h"
#include "data/CurrencyRessource.h"
#include "data/ShopBuyOfferRequest.h"
#include "data/ShopBuyOfferResponse.h"
#include "data/ShopOfferState.h"
#include "data/ShopRefreshTabRequest.h"
#include "data/ShopRefreshTabResponse.h"
#include "data/ShopState.h"
#include "data/ShopTabState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/shop/ShopTabEvent.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/shop/CharacterUpgradeOffers.h"
#include "game/services/economy/shop/ShopEvaluation.h"
#include "game/services/economy/shop/ShopPopups.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/characters/CharacterDi2Analytics.h"
#include "models/events/EventModel.h"
#include "models/events/EventsModel.h"
#include "models/requirements/RequirementService.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ConfirmPurchasePopupInfo.h"
#include "models/shop/ShopTabModel.h"
#include "models/shop/catalog/ShopCatalog.h"
#include "models/shop/catalog/ShopTabData.h"
#include "models/state/PlayerStateService.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using enum Receipt::Outcome;

/// The player stays at the tab where he is.
template <class TabEvent>
void UpdateShopModel(ShopModel& shop, Context& root, const ShopState& state) {
    const auto database = root.GetBinding<IDatabaseService>();
    const auto liveEvents = root.GetBinding<FimbrelService>();
    const auto tabs = liveEvents->GetEvents<TabEvent>(Temporality::Present);
    const ShopCatalog catalog = CreateTabDataFromFimbrel(
        std::vector<std::shared_ptr<const BaseShopTabEvent>>(tabs.begin(), tabs.end()),
        liveEvents->GetEvents<ShopOverrideTabEvent>(Temporality::Present), &state, *database);
    // The next assignment replaces the whole content of the shop, though not the object, so
    // whoever holds the model sees the new content. EntryInfo has to be taken out before that and
    // put back after, or the place of entry would be lost.
    ShopEntryDetails entry = std::move(shop.EntryInfo);
    shop = ShopModel(catalog, root.GetBinding<ResourceModel>(), database, state);
    shop.EntryInfo = std::move(entry);
    auto& shopEvents = root.GetBinding<EventsModel>()->ShopEvents;
    shopEvents.clear();
    for (const ShopCatalog::Tab& tab : catalog.Tabs)
        shopEvents.push_back(std::make_shared<ShopEventModel>(tab.Event));
}

// By the whole key: an offer's id may stand in several tabs, and a tab's in several events.
auto KeyOf(const ShopOfferState& state) {
    // The tuple refers to the strings in the state, so compare it at once and don't keep it longer
    // than the state.
    return std::tie(state.EventTrackingId, state.TabId, state.OfferId);
}
auto KeyOf(const ShopTabState& state) { return std::tie(state.EventTrackingId, state.TabId); }

// Swaps in the changed state for the one with the same key, or adds it when there is none. It ends
// up last, so the order of the list means nothing. A null leaves the list as it was.
template <class State>
void Replace(std::vector<std::shared_ptr<const State>>& states, const std::shared_ptr<const State>& changed) {
    if (!changed) return;
    std::erase_if(states, [&](const auto& state) { return KeyOf(*state) == KeyOf(*changed); });
    states.push_back(changed);
}

// The section id must be in lower case, as the search is case-sensitive. The first word found
// wins: "daily_pvp" gives "daily_shop", since "daily" is tried before "pvp". An id with none of
// the words gives an empty context.
std::string TrackingContextOf(std::string_view sectionId) {
    constexpr std::pair<std::string_view, const char*> shops[] = {
        {"daily", "daily_shop"}, {"pvp", "assault_shop"}, {"hero", "upgrades_shop"}, {"guild", "guild_shop"}};
    for (const auto& [word, context] : shops) {
        if (sectionId.find(word) != sectionId.npos) return context;
    }
    return {};
}

// Needs the roster to be updated already, because the recruits are looked up there and one that
// isn't found is passed over. The purchase event goes first, since its id links the recruitment
// events to it. Section "daily_1" and offer "gold" are sent as "daily_1_gold".
void Report(Context& root, const Receipt& receipt, const std::string& sectionId, const std::string& offerId) {
    const EventId action = root.GetBinding<ItemActionDi2Analytics>()->SendBuyItemEvent(
        TrackingContextOf(sectionId), {}, sectionId + "_" + offerId, receipt.Deltas);
    const auto analytics = root.GetBinding<CharacterDi2Analytics>();
    for (const std::string& uid : receipt.Recruits) {
        if (const auto recruit = root.GetBinding<RosterModel>()->GetCharacter(uid))
            analytics->SendCharacterRecruitmentEvent(
                analytics->CreateUniquePlayerItemFromRosterCharacterModel(*recruit), action);
    }
}

// Compares what the player pays and gets, not the models. Rewards are compared in order by
// resource and amount, so the same rewards in another order count as a changed deal.
bool IsSameDeal(const ConfirmPurchasePopupInfo& shown, const ConfirmPurchasePopupInfo& now) {
    const auto itemOf = [](const ShopItemData& item) { return std::pair(item.Resource, item.Amount); };
    return shown.CostType == now.CostType && shown.CostAmount == now.CostAmount &&
           shown.ProductKey == now.ProductKey && shown.IsFree == now.IsFree &&
           std::ranges::equal(shown.RewardsList, now.RewardsList, {}, itemOf, itemOf);
}

template <class Offer>
std::vector<std::shared_ptr<Offer>> AvailableOffers(const ShopModels& shops) {
    std::vector<std::shared_ptr<Offer>> found;
    for (const auto& shop : {shops.OfferShopModel, shops.ItemShopModel}) {
        for (const auto& [id, offer] : shop->AvailableOffers) {
            if (auto typed = std::dynamic_pointer_cast<Offer>(offer)) found.push_back(std::move(typed));
        }
    }
    return found;
}

}  // namespace

ShopService::ShopService(Ref<Context> root, Ref<ShopModels> shops, Ref<PlayerStateService> states,
                         Ref<Spending> spending, Ref<UpsellService> upsells)
    : _root(std::move(root)),
      _shops(std::move(shops)),
      _states(std::move(states)),
      _spending(std::move(spending)),
      _upsells(std::move(upsells)) {
    // From here on a change of ShopState reaches the models through this listener; code that
    // changes the state has to announce it.
    _states->RegisterUpdateListener<ShopState>(Bind<&ShopService::UpdateShops>(this));
}

void ShopService::UpdateShopModels() {
    // Checked outside the try block, so that a missing state reaches the caller and leaves both
    // shops as they are, instead of emptying them.
    const auto state = _states->Get<ShopState>();
    ThrowIfNull(state, "shopState");
    try {
        UpdateShopModel<ItemShopTabEvent>(*_shops->ItemShopModel, *_root, *state);
        UpdateShopModel<OfferShopTabEvent>(*_shops->OfferShopModel, *_root, *state);
        _root->GetBinding<CharacterUpgradeOffers>()->CreateModels(*state);
    } catch (const std::exception&) {
        HvLogger::LogHvError(fmt::format("Exception caught; ShopModel is not populated correctly.\n{}",
                                         Describe(std::current_exception())));
        *_shops->ItemShopModel = *_shops->OfferShopModel = ShopModel();
    }
    // Called directly, as the models are new while the state hasn't changed. It also runs after a
    // failure, then on two empty shops.
    UpdateShops(state);
}

void ShopService::UpdateShops(const std::shared_ptr<ShopState>& state) {
    // The state goes in before the evaluation, which asks the sections whether they still have
    // something to purchase.
    _shops->ApplyStateData(*state);
    const auto requirements = _root->GetBinding<RequirementService>();
    EvaluateShopModels(*_shops->ItemShopModel, *requirements);
    EvaluateShopModels(*_shops->OfferShopModel, *requirements);
}

void ShopService::ConfirmPurchase(const std::shared_ptr<BaseSaleModel>& offer, const Handler<>& buy) {
    const ShopCostData* const cost = offer->GetCost();
    // An offer without a cost can't be bought and counts as out of stock, and so does a free one
    // that isn't available now. This comes before the question of what to buy first, so that
    // nobody is sent to buy other offers for one that is gone.
    if (!cost || offer->IsSoldOut() || (cost->IsFree && !IsFreeOfferAvailable(*offer)))
        return ShowOutOfStock(*_root);
    if (ShowWhatToBuyFirst(*_root, *offer)) return;
    const auto screens = _root->TryGetBinding<IEconomyScreens>();
    // Without screens there is nobody to ask, so the purchase goes ahead as if the price wanted no
    // question.
    if (!screens || !offer->Data().Price.IsConfirmPurchase()) return buy();

    screens->ShowPriceQuestion({offer, *cost, [self = Ref(this), offer, buy](const auto& shown) {
                                    // A refresh may have changed it meanwhile.
                                    const ShopCostData* const now = offer->GetCost();
                                    // The cost is fetched anew instead of using the earlier
                                    // pointer. If the player agreed to 100 and the price is now
                                    // 120, nothing is bought: the whole check starts over and asks
                                    // with the new price.
                                    if (now && IsSameDeal(shown, {offer, *now, nullptr})) return buy();
                                    if (self) self->ConfirmPurchase(offer, buy);
                                }});
}

Task<Receipt> ShopService::BuyOffer(const BaseSaleModel& offer, Handler<> recruitsSeen) {
    // Checked here as well, since a caller can come without ConfirmPurchase. A refusal at this
    // point sends nothing to the server.
    if (ShowWhatToBuyFirst(*_root, offer)) return FromResult(Receipt{Refused});
    const ShopCostData* const cost = offer.GetCost();
    // Only a cost in a currency can be checked here. Free offers, and those without a currency
    // resource, go to the server unchecked.
    if (cost && !cost->IsFree && cost->CurrencyRessource &&
        !_upsells->CheckHasEnough(OrEmpty(cost->CurrencyRessource->Uid), cost->Cost, ClientContext::Shop)) {
        return FromResult(Receipt{Refused});
    }
    ShopBuyOfferRequest request;
    request.EventTrackingId = offer.DirectoryInfo().EventTrackingId;
    request.TabId = OrEmpty(offer.DirectoryInfo().TabId);
    request.SectionId = OrEmpty(offer.DirectoryInfo().SectionId);
    request.OfferId = offer.Id();
    // The callback keeps a copy of the request and not the offer, which is only a reference and
    // may be gone when the reply comes.
    return _spending->Send(request, [self = Ref(this), request, recruitsSeen = std::move(recruitsSeen)](
                                        const ShopBuyOfferResponse& reply) {
        // Lower case, so that a section such as "Daily_1" matches the words in TrackingContextOf.
        const Receipt receipt =
            self->ApplyPurchase(reply, ToLower(request.SectionId), ToLower(request.OfferId));
        if (receipt.IsDone()) self->ShowPurchase(receipt, recruitsSeen);
        return receipt;
    });
}

Receipt ShopService::ApplyPurchase(const ShopBuyOfferResponse& reply, const std::string& sectionId,
                                   const std::string& offerId) {
    // A refusal ends here: no amounts, no shop state, no analytics and no Purchased event.
    if (!reply.Success) {
        ShowRefusal(*_root, reply.RemainingStock, reply.MissingResourceCost);
        return {Refused};
    }
    // The order matters. Amounts and roster come first, so that the requirements are evaluated
    // against them when the shop state is announced. Report then finds the recruits in the roster,
    // and listeners of Purchased run last, when all of it is in place.
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Shop, reply.RosterState);
    Replace(_states->Get<ShopState>()->OfferStates, reply.ShopOfferState);
    // The list was changed in place, so the listeners have to be called explicitly.
    _states->InvokeUpdate<ShopState>();
    Report(*_root, receipt, sectionId, offerId);
    Purchased();
    return receipt;
}

void ShopService::ShowPurchase(const Receipt& receipt, const Handler<>& recruitsSeen) const {
    std::vector<std::string> gains;
    for (const Reward& gain : _spending->ToRewards(receipt.Deltas))
        gains.push_back(fmt::format(
            "{} x{}", LocalizationUtil::Localize(OrEmpty(gain.Resource->LocalizationKey)), gain.Amount));
    const auto screens = _root->TryGetBinding<IEconomyScreens>();
    // Without recruits, or without a screen to show them, the popup comes at once and recruitsSeen
    // isn't called.
    if (receipt.Recruits.empty() || !screens) return ShowPurchaseSuccessfulPopup(*_root, gains);
    screens->ShowRecruits(receipt.Recruits, {this, [this, recruitsSeen, gains] {
                                                 ShowPurchaseSuccessfulPopup(*_root, gains);
                                                 recruitsSeen();
                                             }});
}

Task<Receipt> ShopService::BuyTabRefresh(const ShopTabModel& tab, bool isPurchase) {
    const auto [currency, amount] = tab.GetRefreshCost();
    // A refresh that isn't a purchase skips the check, so a player short of the currency still
    // gets it.
    if (isPurchase && currency &&
        !_upsells->CheckHasEnough(OrEmpty(currency->Uid), amount, ClientContext::Shop))
        return FromResult(Receipt{Refused});
    ShopRefreshTabRequest request;
    request.EventTrackingId = tab.Data().LastEventTrackingId;
    request.TabId = tab.Data().Id;
    request.IsPurchase = isPurchase;
    const auto apply = [self = Ref(this)](const ShopRefreshTabResponse& reply) {
        return self->ApplyRefresh(reply);
    };
    // The last argument says whether amounts change. A refresh for free doesn't, so the receipts
    // of later commands needn't wait for it.
    return _spending->Send(request, apply, {}, isPurchase);
}

Receipt ShopService::ApplyRefresh(const ShopRefreshTabResponse& reply) {
    if (reply.MissingResourceCost) {
        ShowInsufficientResources(*_root);
        return {Refused};
    }
    const auto state = _states->Get<ShopState>();
    Replace(state->TabStates, reply.TabState);
    for (const auto& offer : reply.AffectedOfferStates) {
        // It may have been bought since, and that answer have come first.
        const auto isNewer = [&](const auto& present) {
            // With a refresh at 900, an offer bought at 1000 keeps its present state, while one
            // bought at 800 takes the state from the reply. When the reply has no tab state there
            // is no time to compare, and the reply's offer state is taken.
            return reply.TabState && KeyOf(*present) == KeyOf(*offer) &&
                   present->LastPurchaseUtcTimestampMillis > reply.TabState->LastRefreshUtcTimestampMillis;
        };
        if (std::ranges::none_of(state->OfferStates, isNewer)) Replace(state->OfferStates, offer);
    }
    _states->Set(state);
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Shop);
    _root->GetBinding<ItemActionDi2Analytics>()->SendSpendHcRefreshDailyShopEvent(receipt.Deltas);
    return receipt;
}

void ShopService::OpenItemShop(std::string from, const Tab& tab, std::string sectionId, std::string reason) {
    PrepareEntry(*_shops->ItemShopModel,
                 {.From = std::move(from), .Reason = std::move(reason), .SectionId = std::move(sectionId)},
                 tab);
    if (const auto screens = _root->TryGetBinding<IEconomyScreens>()) screens->GoToItemShop();
}

void ShopService::OpenOfferShop(std::string from, const Tab& tab, std::string sectionId, std::string reason) {
    PrepareEntry(*_shops->OfferShopModel,
                 {.From = std::move(from), .Reason = std::move(reason), .SectionId = std::move(sectionId)},
                 tab);
    if (const auto screens = _root->TryGetBinding<IEconomyScreens>()) screens->GoToOfferShop();
}

// Must run before the screen opens, as it stores the tab to enter and computes the character
// needs. An id is taken as given, without a look whether the shop has such a tab; a type is looked
// up among the shop's tabs.
void ShopService::PrepareEntry(ShopModel& shop, ShopEntryDetails entry, const Tab& tab) {
    if (const auto* const id = std::get_if<std::string>(&tab)) {
        entry.TabId = *id;
    } else if (const auto* const ofType = shop.TabTypeMap().FindObject(std::get<PseudoEnums::ShopTab>(tab))) {
        entry.TabId = ofType->Data().Id;
    }
    // Reached with an empty id, which is what a default Tab holds, and with a type that the shop
    // doesn't have.
    if (entry.TabId.empty()) entry.TabId = shop.DefaultTabId();
    shop.EntryInfo = std::move(entry);
    _root->GetBinding<ResourceModel>()->ComputeCharacterNeeds(*_root->GetBinding<RosterModel>());
}

std::shared_ptr<const ShopOfferState> ShopService::GetShopOfferState(const DirectoryInfo& directory,
                                                                     std::string_view offerId) const {
    // Qualified, because the member of the same name hides the free function.
    return Havrel::GetShopOfferState(*_states->Get<ShopState>(), directory, offerId);
}

std::vector<std::shared_ptr<ShopSaleModel>> ShopService::FetchResourceOffers(
    std::string_view resourceUid) const {
    auto sales = AvailableOffers<ShopSaleModel>(*_shops);
    std::erase_if(sales, [&](const auto& sale) { return !sale->GetItem(resourceUid); });
    return sales;
}

std::vector<std::shared_ptr<ShopBundleModel>> ShopService::FetchAllSpecialOffers() const {
    return AvailableOffers<ShopBundleModel>(*_shops);
}

bool ShopService::IsFreeOfferAvailable(const BaseSaleModel& offer) const {
    const ShopCostData* const cost = offer.GetCost();
    // The raw pointer is good only within this expression, since the shared pointer behind it is a
    // temporary.
    return cost &&
           cost->IsCostDataFreeAndAvailable(GetShopOfferState(offer.DirectoryInfo(), offer.Id()).get());
}

int ShopService::GetNumberOfFreeOffers() const {
    int count = 0;
    for (const auto& [id, offer] : _shops->OfferShopModel->AvailableOffers)
        count += IsFreeOfferAvailable(*offer);
    return count;
}

// Falls back step by step: the offer's own title, then for a sale the shard title with the
// character's name, or the item's name if there is no character. An offer that is no sale and has
// no title gives an empty string, so callers must cope with that.
std::string GetOfferTitle(const BaseSaleModel& offer) {
    const std::string& title = offer.Data().TitleLocKey;
    if (!title.empty()) return LocalizationUtil::Localize(title);
    const auto* const sale = dynamic_cast<const ShopSaleModel*>(&offer);
    if (!sale) return {};
    const ShopSaleData& data = sale->Data();
    if (!data.Character) return LocalizationUtil::Localize(OrEmpty(data.Item.Resource->LocalizationKey));
    return LocalizationUtil::SetLocalizationVariable(LocalizationUtil::Localize("IDS_CHAR_SHARD_TITLE"),
                                                     "Character",
                                                     LocalizationUtil::Localize(data.Character->NameKey));
}

}  // namespace Havrel
