#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/services/tracking/channel/CustomData.h"
#include "sdk/events/PlayerState.h"

namespace Havrel {

/// Tells the SDK how the player stands, afresh for each event.
class PlayerStateProvider final {
public:
    explicit PlayerStateProvider(Ref<Context> root) : _root(std::move(root)) {}

    Tracked::PlayerState GetPlayerState() const;
    int GetCurrentPlayerLevel() const;

    std::optional<std::string> CurrentLocation;

private:
    CustomData GetCustomStates() const;

    const Ref<Context> _root;
};

}  // namespace Havrel
