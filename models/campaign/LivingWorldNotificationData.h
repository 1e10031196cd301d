#pragma once

#include <cstdint>
#include <string>

#include "data/live-events/shop/ShopSaleObject.h"

namespace Havrel {

/// The bubble on the map that advertises a bundle.
struct LivingWorldNotificationData {
    explicit LivingWorldNotificationData(const LivingWorldNotificationObject& object)
        : Priority(object.Priority), CdnLink(object.CdnLink), Timeleft(object.TimeLeft) {}

    int Priority;
    std::string CdnLink;
    std::int64_t Timeleft;
};

}  // namespace Havrel
