#pragma once

#include "core/life/Trackable.h"

namespace Havrel {

/// What the hub remembers while the player is elsewhere.
struct MainHubModel final : Trackable {
    bool NeedToPlayIntroAnimation = true;
};

}  // namespace Havrel
