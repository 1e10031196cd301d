#include "game/features/campaign/overlay/LivingWorldNotificationController.h"

#include <algorithm>

#include "data/logging/HvLogger.h"
#include "game/features/campaign/overlay/LivingWorldNotificationView.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/shop/ShopService.h"
#include "models/shop/BaseSaleModel.h"

namespace Havrel {

LivingWorldNotificationController::LivingWorldNotificationController(Ref<Context> context,
                                                                     Ref<LivingWorldNotificationView> view)
    : _shop(context->GetBinding<ShopService>()), _view(std::move(view)) {
    std::vector<SpecialOffer> offers;
    for (const auto& offer : _shop->FetchAllSpecialOffers()) {
        if (const auto& badge = offer->Data().LivingWorldNotificationObject)
            offers.push_back({LivingWorldNotificationData(*badge), offer->Id(),
                              OrEmpty(offer->DirectoryInfo().TabId),
                              OrEmpty(offer->DirectoryInfo().SectionId)});
    }
    const SpecialOffer* const urgent = FindMostUrgentSpecialOffer(offers);
    if (!urgent) return;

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
    const auto isMoreUrgent = [](const LivingWorldNotificationData& left,
                                 const LivingWorldNotificationData& right) {
        return left.Priority != right.Priority ? left.Priority > right.Priority
                                               : left.Timeleft < right.Timeleft;
    };
    return offers.empty() ? nullptr
                          : &*std::ranges::min_element(offers, isMoreUrgent, &SpecialOffer::Notification);
}

void LivingWorldNotificationController::OnImageLoaded(const std::shared_ptr<const Sprite>& image) {
    if (image) return CreateNotification(image);
    HvLogger::LogHvError("Failed to load Living world notification Icon with cdn link : [" +
                         _offer->Notification.CdnLink);
}

void LivingWorldNotificationController::CreateNotification(std::shared_ptr<const Sprite> image) {
    if (_view)
        _view->CreateNewNotification(Bind<&LivingWorldNotificationController::AccessOffer>(this), {},
                                     _offer->Notification, _offer->OfferId, std::move(image));
}

void LivingWorldNotificationController::AccessOffer(const std::string&) const {
    _shop->OpenItemShop("LivingWorldNotificationController", _offer->TabId, _offer->SectionId,
                        "AccessLivingWorldNotification");
}

}  // namespace Havrel
