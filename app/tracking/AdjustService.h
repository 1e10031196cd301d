/*
 * Declares the attribution service, which reaches its settings and the login through the root
 * context and the SDK through the kit.
 */
#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/services/tracking/attribution/AttributionKit.h"
#include "game/services/tracking/attribution/IAdjustService.h"

namespace Havrel {

/// Attributes installs, but never those of children.
class AdjustService final : public Trackable, public IAdjustService {
public:
    AdjustService(Ref<Context> root, Ref<AttributionKit> kit)
        : _root(std::move(root)), _kit(std::move(kit)) {}

    void Initialize(const AnalyticsModel& model) override;
    void TrackEvent(std::string_view eventToken) override;

private:
    const Ref<Context> _root;
    const Ref<AttributionKit> _kit;
    // Set at the end of a successful Initialize and not cleared again; TrackEvent drops events
    // until then.
    bool _initialized = false;
};

}  // namespace Havrel
