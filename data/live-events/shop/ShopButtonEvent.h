/*
 * Carries the text, timer, image and effect for the shop's button. The event hands its payload to
 * the visitor as one value, followed by the base event's fields.
 */
#pragma once

#include <optional>
#include <string>

#include "data/live-events/HvFimbrelEvent.h"
#include "data/live-events/shop/ShopPriceObject.h"

namespace Havrel {

struct ShopButtonEventObject {
    std::string TextMessage;
    std::optional<ShopRefreshTimerObject> Timer;
    std::string CDNLink;
    std::string FXId;

    static void Fields(auto& self, auto&& field) {
        field("text", self.TextMessage);
        field("timer", self.Timer);
        field("cdnimage", self.CDNLink);
        field("fxid", self.FXId);
    }
};

/// Restyles the shop's button in the bottom bar.
struct ShopButtonEvent : HvFimbrelEvent {
    bool DummyBool = false;
    // Empty means that there is no payload at all, which differs from one whose texts are all
    // empty.
    std::optional<ShopButtonEventObject> Payload;

    static void Fields(auto& self, auto&& field) {
        field("dummy", self.DummyBool);
        field("eventobject", self.Payload);
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
