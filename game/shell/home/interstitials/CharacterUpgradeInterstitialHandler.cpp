/*
 * Runs the popup that sells upgrade packs, one page of the carousel for each offer. OnShow picks
 * the event, subscribes to the view and has ShowOffers fill the carousel; a change of index then
 * comes back through OnIndexChanged, which draws the page. A purchase locks the arrows, waits for
 * the shop and takes the list of offers afresh, since the sold one may have left it. Each pack
 * shown at the start gets a tracking entry, and OnClose completes them all.
 */
#include "game/shell/home/interstitials/CharacterUpgradeInterstitialHandler.h"

#include "data/CharacterData.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/shop/CharacterUpgradeOffers.h"
#include "game/services/tracking/facades/CrmActionStartDi2Analytics.h"
#include "game/services/tracking/facades/NowInTicks.h"
#include "models/shop/ShopModels.h"
#include "runtime-kit/injection/RootServices.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

std::shared_ptr<const CharacterData> CharacterOf(const CharacterUpgradeOfferModel& offer) {
    return RootServices::Get<IDatabaseService>()->Get<CharacterData>(offer.CharacterUid);
}

}  // namespace

void CharacterUpgradeInterstitialHandler::OnShow() {
    const auto events =
        RootServices::Get<FimbrelService>()->GetEvents<CharacterUpgradeOfferEvent>(Temporality::Present);
    // Nothing is subscribed or tracked yet, so closing here leaves the tracking map empty and
    // _event null.
    if (events.empty()) return static_cast<void>(Close());
    _event = events.front();

    const auto view = PopupView();
    view->ToggleCarousel(true);
    // Subscribed before ShowOffers, because the index it sets has to reach OnIndexChanged for the
    // page to be drawn.
    view->Carousel->IndexChange += Bind<&CharacterUpgradeInterstitialHandler::OnIndexChanged>(this);
    view->ActionPressed += Bind<&CharacterUpgradeInterstitialHandler::OnActionButtonPressed>(this);
    view->ClosePressed += {this, [this](const std::string& buttonId) {
                               _showing.AddInteraction(buttonId);
                               Close();
                           }};
    ShowOffers();

    // Only the offers of this first list are tracked. StartId is kept so that OnClose can tie its
    // completion event to this start event. A character with the friendly name "Rook" gets the
    // trigger "character_upgrade_pack_Rook".
    for (const auto& offer : _upgradeOffers) {
        const auto character = CharacterOf(*offer);
        // ShowOffers has dropped the offers without a preset, so there is one to dereference. Its
        // cost may still be missing, which leaves the product key empty.
        const auto& cost = GetUpgradePreset(*_event, *character)->Cost;
        Shown shown{.TriggerId = "character_upgrade_pack_" + OrEmpty(character->FriendlyName),
                    .ProductKey = cost ? cost->ProductKey : ""};
        shown.StartId = RootServices::Get<CrmActionStartDi2Analytics>()->SendOfferPopupEvent(
            shown.TriggerId, _event->TemporalName, _showing.IsAutoShown);
        _trackingMap.Set(offer->CharacterUid, std::move(shown));
    }
    PopupHandler::OnShow();
}

// Runs at the start and again after each purchase attempt. Offers without a preset in this event
// are dropped first, as the other methods dereference the preset unchecked.
void CharacterUpgradeInterstitialHandler::ShowOffers() {
    _upgradeOffers = RootServices::Get<ShopModels>()->OfferShopModel->GetPurchasableUpgradeOffers();
    std::erase_if(_upgradeOffers,
                  [this](const auto& offer) { return !GetUpgradePreset(*_event, *CharacterOf(*offer)); });
    // This must come before the clamp below: with an empty list, size() - 1 would wrap round to a
    // huge number.
    if (_upgradeOffers.empty()) return static_cast<void>(Close());
    PopupView()->Carousel->SetRadioButtonCount(static_cast<int>(_upgradeOffers.size()));
    // Keeps the player's place where it can. With three offers and index 2, losing one leaves two,
    // and min(2, 1) turns to index 1.
    PopupView()->Carousel->SetIndex(
        static_cast<int>(std::min(_currentOfferIndex, _upgradeOffers.size() - 1)));
}

void CharacterUpgradeInterstitialHandler::OnIndexChanged(int previousIndex, int newIndex) {
    // The last one is sold, and the popup is on its way out.
    if (_upgradeOffers.empty()) return;
    _showing.AddInteraction(newIndex < previousIndex ? "left_arrow" : "right_arrow");
    _currentOfferIndex = static_cast<std::size_t>(newIndex);
    const auto& offer = *_upgradeOffers.at(_currentOfferIndex);
    const auto character = CharacterOf(offer);
    PopupView()->UpdateForCharacter(*_event, *character, *GetUpgradePreset(*_event, *character), offer);
    // One start time serves the whole popup: each turn overwrites it, and OnClose sends the latest
    // with every pack.
    _actionStartMs = NowInTicks();
}

void CharacterUpgradeInterstitialHandler::OnActionButtonPressed(const std::string& buttonId) {
    // One purchase at a time: a second press is ignored until Buy has its answer.
    if (_purchaseInProgress || _upgradeOffers.empty()) return;
    _showing.AddInteraction(buttonId);
    const auto self = PopupView()->CurrentHandler();
    const CharacterUpgradeOfferModel& offer = *_upgradeOffers.at(_currentOfferIndex);
    const auto& cost = GetUpgradePreset(*_event, *CharacterOf(offer))->Cost;
    if (cost) {
        const ShopCostData price(*cost, *RootServices::Get<IDatabaseService>());
        // Set before Close, since OnClose passes the flag on to the showing.
        _isRedirect = InterstitialShowing::IsTooDear(&price);
    }
    if (_isRedirect) Close();
    Forget(Buy(offer.CharacterUid));
}

// Takes the uid by value, so the coroutine has its own copy while ShowOffers replaces the list
// that the offer came from.
Task<> CharacterUpgradeInterstitialHandler::Buy(std::string characterUid) {
    const auto shop = RootServices::Get<CharacterUpgradeOffers>();
    _purchaseInProgress = true;
    PopupView()->ToggleCarousel(false);
    Receipt receipt = co_await shop->PrepareCharacterUpgrade(characterUid);
    // Buying goes out only if the preparation succeeded and the popup is still open. Closing
    // during the first wait stops it here.
    if (receipt.IsDone() && !_isClosed) receipt = co_await shop->BuyCharacterUpgrade(characterUid);
    if (_isClosed) co_return;

    _purchaseInProgress = false;
    PopupView()->ToggleCarousel(true);
    // A pack once bought stays bought, even if a later attempt on it fails. Find may give null,
    // for an offer that wasn't in the first list.
    if (Shown* const shown = _trackingMap.Find(characterUid)) shown->IsBought |= receipt.IsDone();
    ShowOffers();
}

void CharacterUpgradeInterstitialHandler::OnClose() {
    using enum Tracked::CrmActionCompleteState;
    _isClosed = true;
    PopupView()->Carousel->IndexChange.Clear();
    _showing.Complete(_isRedirect);
    const auto analytics = RootServices::TryGet<CrmActionCompletedDi2Analytics>();
    if (!analytics) return;
    // If OnShow found no event the map is empty, so the null _event isn't touched.
    for (const auto& [uid, shown] : _trackingMap) {
        analytics->SendOfferPopupEvent(shown.TriggerId, _event->TemporalName, _showing.UserInteractions,
                                       shown.StartId, _actionStartMs, shown.IsBought ? Completed : Canceled,
                                       shown.ProductKey);
    }
}

}  // namespace Havrel
