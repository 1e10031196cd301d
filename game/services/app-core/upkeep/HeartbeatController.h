#pragma once

#include "core/life/Ref.h"

namespace Havrel {

class ServerDispatcher;

/// Tells the game server once a minute that the player is still there.
class HeartbeatController final : public Trackable {
public:
    static constexpr double HeartbeatTime = 60;

    explicit HeartbeatController(Ref<ServerDispatcher> dispatcher);

private:
    void Update();

    const Ref<ServerDispatcher> _dispatcher;
    double _elapsedSinceLastHearbeat = 0;
};

}  // namespace Havrel
