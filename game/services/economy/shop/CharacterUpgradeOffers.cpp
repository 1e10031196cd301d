/*
 * Handles upgrade packs for recruited characters, from picking candidates to booking the purchase.
 * The offers are kept in ShopState by character uid, and UpdateShopState is the path by which both
 * newly started offers and purchase replies reach the shop models and the stored state. Models,
 * candidates, new offers and image loading all depend on a present event. A purchase takes two
 * requests, PrepareCharacterUpgrade and then BuyCharacterUpgrade, both sent through Spending and
 * both ending in a Receipt.
 */
#include "game/services/economy/shop/CharacterUpgradeOffers.h"

#include "data/CharacterData.h"
#include "data/CharacterUpgradeOfferState.h"
#include "data/EquipableItemResource.h"
#include "data/ShopBuyCharacterUpgradeNoProductRequest.h"
#include "data/ShopBuyCharacterUpgradeNoProductResponse.h"
#include "data/ShopPrepareCharacterUpgradePurchaseRequest.h"
#include "data/ShopPrepareCharacterUpgradePurchaseResponse.h"
#include "data/ShopState.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/IEconomyScreens.h"
#include "game/services/economy/shop/ShopPopups.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/characters/CleanCharacterName.h"
#include "models/shop/CharacterUpgradeOfferModel.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

bool CharacterUpgradeOffers::IsCharacterUpgradeOfferFeatureEnabled() const {
    return IsActive(*_root, PseudoEnums::Feature::CharacterUpgradeEvent);
}

bool CharacterUpgradeOffers::CanUseCharacterUpgradeOffers() const {
    return CheckFeature(*_root, PseudoEnums::Feature::CharacterUpgradeEvent);
}

std::shared_ptr<const CharacterUpgradeOfferEvent> CharacterUpgradeOffers::PresentEvent() const {
    const auto events =
        _root->GetBinding<FimbrelService>()->GetEvents<CharacterUpgradeOfferEvent>(Temporality::Present);
    // If several events run at once, the first in the list is used throughout; null means there is
    // none.
    return events.empty() ? nullptr : events.front();
}

void CharacterUpgradeOffers::CreateModels(const ShopState& state) {
    const auto event = PresentEvent();
    if (!event || !IsCharacterUpgradeOfferFeatureEnabled()) return;
    const auto database = _root->GetBinding<IDatabaseService>();
    // The callback holds the event and the database by reference, so it may only be used while
    // this call lasts.
    _root->GetBinding<ShopModels>()->OfferShopModel->CreateCharacterUpgradeModels(
        state, *event, [&](const std::string& characterUid, const auto& offerState) {
            return CreateCharacterUpgradeOfferModel(characterUid, *event, offerState, *database);
        });
}

void CharacterUpgradeOffers::UpdateShopState(std::shared_ptr<ShopState> state) {
    // A reply that brings no shop state leaves both the models and the stored state untouched.
    if (!state) return;
    // This has to come before the state is moved into the store, which leaves the pointer empty.
    CreateModels(*state);
    _root->GetBinding<PlayerStateService>()->Set(std::move(state));
}

std::vector<std::string> CharacterUpgradeOffers::GetCandidates(std::vector<std::string> recruits) const {
    if (!PresentEvent() || !CanUseCharacterUpgradeOffers()) return {};
    const auto state = _root->GetBinding<PlayerStateService>()->Get<ShopState>();
    // An entry of any kind rules a character out, whatever its timestamp, so one that has had an
    // offer doesn't get a second. A missing map counts as empty.
    std::erase_if(recruits, [&](const std::string& uid) {
        return OrEmpty(state->UpgradeOfferStatesByCharacter).Find(uid) != nullptr;
    });
    return recruits;
}

bool CharacterUpgradeOffers::StartOffers(std::span<const std::string> candidates) {
    const auto event = PresentEvent();
    const auto state = _root->GetBinding<PlayerStateService>()->Get<ShopState>();
    // Refers into the state itself, so entries set in the loop are part of what UpdateShopState
    // receives below.
    auto& offers = state->UpgradeOfferStatesByCharacter;
    bool hasStarted = false;
    for (const std::string& uid : candidates) {
        const auto recruit = _root->GetBinding<IDatabaseService>()->Get<CharacterData>(uid);
        // Skips characters that are unknown, have a rarity of 3 or less, or have no preset in the
        // event. Earlier offers aren't checked here; the candidates are expected to come from
        // GetCandidates, which has dropped those.
        if (!event || !recruit || recruit->Rarity < 4 || !GetUpgradePreset(*event, *recruit)) continue;
        const auto offer = std::make_shared<CharacterUpgradeOfferState>();
        offer->TriggerTimestamp = TimeUtil::GetUtcUnixTimestampMs();
        // The map is created only once an offer really starts, so a call without a match leaves
        // the state as it was.
        if (!offers) offers.emplace();
        offers->Set(uid, offer);
        hasStarted = true;
    }
    // Done once after the loop, so that several new offers cost a single rebuild of the models.
    if (hasStarted) UpdateShopState(state);
    return hasStarted;
}

Task<Receipt> CharacterUpgradeOffers::PrepareCharacterUpgrade(std::string characterUid) {
    const auto event = PresentEvent();
    const auto character = _root->GetBinding<IDatabaseService>()->Get<CharacterData>(characterUid);
    const auto* const preset = event && character ? GetUpgradePreset(*event, *character) : nullptr;
    // Stays empty if the event, character, preset or cost is missing. The check of funds is then
    // skipped and the request still goes out, leaving the decision to the server. If it is set,
    // preset and cost are known to exist, which the next condition relies on.
    const auto currency = preset && preset->Cost ? preset->Cost->CurrencyRessource.Reference() : std::nullopt;
    if (currency && !_root->GetBinding<UpsellService>()->CheckHasEnough(currency->Uid, preset->Cost->Cost,
                                                                        ClientContext::Shop))
        return FromResult(Receipt{Receipt::Outcome::Refused});
    ShopPrepareCharacterUpgradePurchaseRequest request;
    request.PurchasingCharacterUid = std::move(characterUid);
    // The contents of the reply aren't read: its arrival alone yields a default Receipt.
    return _spending->Send(request,
                           [](const ShopPrepareCharacterUpgradePurchaseResponse&) { return Receipt(); });
}

Task<Receipt> CharacterUpgradeOffers::BuyCharacterUpgrade(std::string characterUid) {
    if (characterUid.empty()) return FromResult(Receipt{Receipt::Outcome::Refused});
    ShopBuyCharacterUpgradeNoProductRequest request;
    request.PurchasingCharacterUid = characterUid;
    // The reply comes after this method has returned, so the callback keeps its own Ref and its
    // own copy of the uid, which ApplyPurchase needs for tracking.
    return _spending->Send(
        request, [self = Ref(this), characterUid](const ShopBuyCharacterUpgradeNoProductResponse& reply) {
            return self->ApplyPurchase(reply, characterUid);
        });
}

Receipt CharacterUpgradeOffers::ApplyPurchase(const ShopBuyCharacterUpgradeNoProductResponse& reply,
                                              const std::string& characterUid) {
    // On a refusal nothing is booked and no purchase is tracked; the player is shown the remaining
    // stock or the missing cost.
    if (!reply.Success) {
        ShowRefusal(*_root, reply.RemainingStock, reply.MissingResourceCost);
        return {Receipt::Outcome::Refused};
    }
    // Amounts and roster are booked first, since the popup, the tracking and the returned receipt
    // all draw on the deltas from here.
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::Shop, reply.RosterState);
    UpdateShopState(reply.ShopOfferState);

    // The screens may be absent. Then only the popup is left out, and tracking and the purchase
    // signal still follow.
    const auto screens = _root->TryGetBinding<IEconomyScreens>();
    if (auto rewards = _spending->ToRewards(receipt.Deltas); screens && !rewards.empty()) {
        screens->ShowRewardPopup("IDS_MISSION_REWARDS_TITLE", "IDS_FTUE_CONTINUE_TAP_DESC",
                                 std::move(rewards));
    }
    const auto database = _root->GetBinding<IDatabaseService>();
    AmountsByUid reported;
    for (const auto& [uid, delta] : receipt.Deltas) {
        // Equipable items are kept out of the tracked amounts. With deltas of 500 coins and one
        // such item, only the 500 coins are reported; the receipt keeps both.
        if (!RecordCast<EquipableItemResource>(database->Get<ResourceData>(uid))) reported.Add(uid, delta);
    }
    _root->GetBinding<ItemActionDi2Analytics>()->SendBuyItemEvent(
        "character_upgrade_pack", {}, "character_upgrade_pack_" + characterUid, reported);
    // Raised last, so that listeners find the roster, shop state and models already updated.
    _root->GetBinding<ShopService>()->Purchased();
    return receipt;
}

void CharacterUpgradeOffers::PreLoadCharacterUpgradeOffersImages() const {
    const auto event = PresentEvent();
    if (!event) return;
    for (const auto& offer : _root->GetBinding<ShopModels>()->OfferShopModel->UpgradeOffers()) {
        const std::string name = CleanCharacterName(OrEmpty(
            _root->GetBinding<IDatabaseService>()->Get<CharacterData>(offer->CharacterUid)->FriendlyName));
        // A name that is empty after cleaning would give a path without a file name, so it is
        // skipped. Otherwise an image path of "packs/" and the name "Nova" give "packs/Nova.pvr".
        // The load isn't awaited, so this method returns before the images are there.
        if (!name.empty())
            Forget(_root->GetBinding<CdnLoader>()->LoadImageAsync(event->ImagePath + name + ".pvr"));
    }
}

}  // namespace Havrel
