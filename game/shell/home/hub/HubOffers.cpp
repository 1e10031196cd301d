/*
 * Fills the hub's offer badges and keeps their timers going. SetupOfferBadges matches the buttons
 * of the hub event with the sales the player has already seen, and stores each match in _offers at
 * the index of its badge. The countdown and the press handler both use that index as the slot, so
 * _offers and the badges have to be filled together. The setup runs again when an interstitial has
 * been seen or the followed service reports, and is also called from outside on entering the hub.
 */
#include "game/shell/home/hub/HubOffers.h"

#include "data/SpriteDataRef.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/screens/MainHubEvent.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/shop/CharacterUpgradeOffers.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/shell/home/interstitials/InterstitialService.h"
#include "game/shell/home/interstitials/ShowInterstitialPopup.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "support/text/LetterCase.h"

namespace Havrel {

HubOffers::HubOffers(Ref<Context> hub, Ref<MainHubView> view, std::shared_ptr<const MainHubEvent> hubEvent)
    : _hub(std::move(hub)), _view(std::move(view)), _event(std::move(hubEvent)) {
    _view->DailyOfferPressed =
        Handler<>(this, [this] { _hub->GetBinding<ShopService>()->OpenOfferShop("MainHub"); });
    _view->LiveOpsOfferPressed = Handler<std::size_t>(Bind<&HubOffers::OnLiveOpsOfferButtonPressed>(this));
    _hub->GetBinding<InterstitialService>()->Seen += Bind<&HubOffers::SetupOfferBadges>(this);
    _hub->GetBinding<FimbrelService>()->Follow(Bind<&HubOffers::SetupOfferBadges>(this));
    _hub->GetBinding<CharacterUpgradeOffers>()->PreLoadCharacterUpgradeOffersImages();
    RuntimeHook::StartCoroutine(CountDown());
}

std::vector<std::shared_ptr<InterstitialModel>> HubOffers::ShownOffers() const {
    auto offers = _hub->GetBinding<InterstitialsModel>()->GetPurchasableInterstitials();
    std::erase_if(offers, [](const auto& offer) { return !offer->HasBeenShown(); });
    return offers;
}

void HubOffers::SetupOfferBadges() {
    _view->ResetOfferBadges();
    _offers.clear();
    // Without a hub event no badge is shown, not even the daily offer, and _offers stays empty.
    if (!_event) return;
    _view->ShowDailyOffer();

    const auto shown = ShownOffers();
    for (const MainHubOfferObject& button : _event->OfferButtons) {
        const auto offer = std::ranges::find_if(shown, [&](const auto& each) {
            return EqualsIgnoreCase(GetTrackingId(each->Data().TrackingId), button.Event);
        });
        // Slots are filled without gaps: if the second of three buttons has no matching sale, the
        // third takes slot 1. Once the slots are full, further buttons are passed over, so the
        // event's order decides who gets one.
        if (offer == shown.end() || _offers.size() == MainHubView::MaxNbLiveopsOffers) continue;
        const OfferBadge& badge = _view->LiveopsOffer(_offers.size());
        badge.Show(true);
        badge.Setup(button.TextLocalizationKey, SpriteBundledRef(button.Icon.Asset),
                    SpriteBundledRef(button.Background.Asset));
        badge.SetTimerComponent((*offer)->GetTimeRemaining(), (*offer)->GetMaxTime());
        _offers.push_back(*offer);
    }
}

Routine HubOffers::CountDown() {
    while (true) {
        co_yield WaitForSeconds(1);
        // Asked anew each second, since a sale can be bought up between two ticks.
        const auto shown = ShownOffers();
        for (std::size_t slot = 0; slot < _offers.size(); ++slot) {
            const InterstitialModel& offer = *_offers[slot];
            // Compares pointers, so the sale has to be the very same object. Hiding a badge leaves
            // its entry in _offers, because erasing it would shift the later slots away from their
            // badges.
            if (std::ranges::count(shown, _offers[slot]) == 0) {
                _view->LiveopsOffer(slot).Show(false);
            } else if (offer.GetTimeRemaining() > 0) {
                _view->LiveopsOffer(slot).SetTimerComponent(offer.GetTimeRemaining(), offer.GetMaxTime());
            } else if (offer.GetMaxTime() > 0) {  // one that never ends has no whole time either
                _view->LiveopsOffer(slot).Show(false);
            }
        }
    }
}

void HubOffers::OnLiveOpsOfferButtonPressed(std::size_t slot) {
    // The call to at throws for a slot that holds no offer, which also covers the plain index
    // below.
    if (std::ranges::count(ShownOffers(), _offers.at(slot)) > 0) {
        ShowInterstitialPopup({_hub->GetBinding<AHomeContext>(), _offers[slot], GameNoticeLocation::MainHub});
        return;
    }
    // It has been sold out, or its time is over, since the badge was last looked at.
    HvLogger::LogHvWarning("OnLiveOpsOfferButtonPressed - No sale interstitial to show.");
    _view->LiveopsOffer(slot).Show(false);
}

}  // namespace Havrel
