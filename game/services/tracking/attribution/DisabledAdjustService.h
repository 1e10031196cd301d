#pragma once

#include "core/life/Trackable.h"
#include "game/services/tracking/attribution/IAdjustService.h"

namespace Havrel {

/// For a build that attributes nothing.
class DisabledAdjustService final : public Trackable, public IAdjustService {
public:
    void Initialize(const AnalyticsModel&) override {}
    void TrackEvent(std::string_view) override {}
};

}  // namespace Havrel
