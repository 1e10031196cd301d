#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>

#include "client-kit/atlas/Sprite.h"
#include "core/life/Ref.h"
#include "models/campaign/LivingWorldNotificationData.h"

namespace Havrel {

class Context;
class EventsModel;
class LivingWorldNotificationView;
class ShopService;
struct ShopModels;

/// Gives the most urgent of the shops' special offers a badge on the map. No other follows when that is
/// over.
class LivingWorldNotificationController final : public Trackable {
public:
    struct SpecialOffer {
        LivingWorldNotificationData Notification;
        std::string OfferId;
        std::string TabId;
        std::string SectionId;
        std::string EventId;
    };

    LivingWorldNotificationController(Ref<Context> context, Ref<LivingWorldNotificationView> view);

    /// The highest priority, then the least time, then the first. Null when there are none.
    static const SpecialOffer* FindMostUrgentSpecialOffer(std::span<const SpecialOffer> offers);

private:
    void OnImageLoaded(const std::shared_ptr<const Sprite>& image);
    void CreateNotification(std::shared_ptr<const Sprite> image);
    void AccessOffer(const std::string& offerId) const;

    const Ref<ShopService> _shop;
    const Ref<ShopModels> _shops;
    const Ref<EventsModel> _events;
    const Ref<LivingWorldNotificationView> _view;
    std::optional<SpecialOffer> _offer;
};

}  // namespace Havrel
