/*
 * Sends the inventory as one event whose list is built afresh from the shared CharacterItems at
 * each call.
 */
#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"
#include "game/services/tracking/characters/CharacterItems.h"
#include "sdk/events/UpiInventory.h"

namespace Havrel {

/// Reports every character that the player has recruited.
class UpiInventoryDi2Analytics final : public TrackingFacade {
public:
    UpiInventoryDi2Analytics(Ref<TrackingChannel> channel, Ref<CharacterItems> items)
        : TrackingFacade(std::move(channel)), _items(std::move(items)) {}

    EventId SendEvent() {
        // Recruited is called inside the callable, so building the list falls under Attempt just
        // as the sending does.
        return _channel->Attempt(
            [&] { return _channel->Send(Tracked::UpiInventory{.Inventory = _items->Recruited()}); });
    }

private:
    const Ref<CharacterItems> _items;
};

}  // namespace Havrel
