/*
 * Picks, once and at construction, the special offer that gets the map's badge, and passes it to
 * the view. The shop's offers are boiled down to plain records, the most urgent is kept in
 * `_offer`, and the badge is made at once or after its picture has loaded. The steps that come
 * later, for the picture, the badge and the tap, read `_offer`, so it has to be set before they
 * can run.
 */
#include "game/features/campaign/overlay/LivingWorldNotificationController.h"

#include <algorithm>

#include "data/logging/HvLogger.h"
#include "data/time/TimeUtil.h"
#include "engine/application/PlayerSettings.h"
#include "game/features/campaign/overlay/LivingWorldNotificationView.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/shop/ShopService.h"
#include "models/events/EventModel.h"
#include "models/events/EventsModel.h"
#include "models/shop/BaseSaleModel.h"
#include "models/shop/ShopModels.h"
#include "support/text/Numbers.h"

namespace Havrel {
namespace {

/// When the player first saw that offer on the map: its time runs on while the map is closed.
std::int64_t FirstShown(const std::string& offer) {
    // One pair of settings serves a single offer, so a change from A to B and back to A starts A's
    // time anew.
    const std::string offerKey = "MapOffer";
    const std::string sinceKey = "MapOfferSince";
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    if (PlayerSettings::GetString(offerKey) != offer) {
        PlayerSettings::SetString(offerKey, offer);
        PlayerSettings::SetString(sinceKey, std::to_string(now));
    }
    // A text that doesn't parse counts as now, and that isn't written back.
    return TryParse<std::int64_t>(PlayerSettings::GetString(sinceKey)).value_or(now);
}

}  // namespace

LivingWorldNotificationController::LivingWorldNotificationController(Ref<Context> context,
                                                                     Ref<LivingWorldNotificationView> view)
    : _shop(context->GetBinding<ShopService>()),
      _shops(context->GetBinding<ShopModels>()),
      _events(context->GetBinding<EventsModel>()),
      _view(std::move(view)) {
    std::vector<SpecialOffer> offers;
    for (const auto& offer : _shop->FetchAllSpecialOffers()) {
        if (const auto& badge = offer->Data().LivingWorldNotificationObject)
            offers.push_back(
                {LivingWorldNotificationData(*badge), offer->Id(), OrEmpty(offer->DirectoryInfo().TabId),
                 OrEmpty(offer->DirectoryInfo().SectionId), offer->DirectoryInfo().EventTrackingId});
    }
    const SpecialOffer* const urgent = FindMostUrgentSpecialOffer(offers);
    if (!urgent) return;

    // A copy, since `urgent` points into the local list, which is gone by the time a loaded
    // picture arrives.
    _offer = *urgent;
    if (_offer->Notification.CdnLink.empty()) {
        CreateNotification(nullptr);
    } else {
        context->GetBinding<CdnLoader>()->LoadImage(
            _offer->Notification.CdnLink, Bind<&LivingWorldNotificationController::OnImageLoaded>(this));
    }
}

auto LivingWorldNotificationController::FindMostUrgentSpecialOffer(std::span<const SpecialOffer> offers)
    -> const SpecialOffer* {
    // The more urgent counts as the smaller here: priorities 2, 5, 5 with 10, 90, 30 left give the
    // third.
    const auto isMoreUrgent = [](const LivingWorldNotificationData& left,
                                 const LivingWorldNotificationData& right) {
        return left.Priority != right.Priority ? left.Priority > right.Priority
                                               : left.Timeleft < right.Timeleft;
    };
    // The pointer leads into the caller's span and is good for no longer than that.
    return offers.empty() ? nullptr
                          : &*std::ranges::min_element(offers, isMoreUrgent, &SpecialOffer::Notification);
}

void LivingWorldNotificationController::OnImageLoaded(const std::shared_ptr<const Sprite>& image) {
    // When the load fails there is no badge at all, while an empty link gives one without a
    // picture.
    if (image) return CreateNotification(image);
    HvLogger::LogHvError("Failed to load Living world notification Icon with cdn link : [" +
                         _offer->Notification.CdnLink);
}

void LivingWorldNotificationController::CreateNotification(std::shared_ptr<const Sprite> image) {
    if (!_view) return;
    const auto event = _events->GetShopEvent(_offer->EventId);
    // The empty handler means that nothing is done here on expiry. The key joins both ids, as in
    // "E1/7", so the same offer in another event gets its own start.
    _view->CreateNewNotification(
        Bind<&LivingWorldNotificationController::AccessOffer>(this), {}, _offer->Notification,
        _offer->OfferId, FirstShown(_offer->EventId + "/" + _offer->OfferId),
        event ? std::optional(event->Event()->Actual.UtcEndAt()) : std::nullopt, std::move(image));
}

// The id that comes with the tap isn't used, as `_offer` holds the one on show. Availability is
// looked up at the tap, and an offer not found then leads to the item shop.
void LivingWorldNotificationController::AccessOffer(const std::string&) const {
    const auto open = _shops->OfferShopModel->AvailableOffers.Find(_offer->OfferId)
                          ? &ShopService::OpenOfferShop
                          : &ShopService::OpenItemShop;
    ((*_shop).*open)("LivingWorldNotificationController", _offer->TabId, _offer->SectionId,
                     "AccessLivingWorldNotification");
}

}  // namespace Havrel
