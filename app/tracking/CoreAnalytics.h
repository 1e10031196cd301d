/*
 * Declares one class behind two interfaces, so that start-up and graphics code can report events
 * without depending on the tracking facades.
 */
#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "game/services/graphics/performance/IPerformanceAnalytics.h"

namespace Havrel {

/// Hands what the services below tracking have to report to the facades.
class CoreAnalytics final : public Trackable, public ICoreAnalytics, public IPerformanceAnalytics {
public:
    explicit CoreAnalytics(Ref<Context> root) : _root(std::move(root)) {}

    void SendOrQueueBootstrapEvent(std::string_view stepName, int durationMs, bool success) override;
    void SendOrQueuePopupGateEvent(std::string_view featureId, std::string_view action, int value) override;
    void SendOrQueueLongServerCallEvent(std::string_view requestType) override;
    void SendEnergyRefillEvent(std::string_view context, std::string_view reason,
                               const Amounts& deltas) override;
    void SendInitialRewardsEvent(const Amounts& amounts) override;
    void SendPerformanceData(const PerformanceTrackingMarker& marker, bool fromBootstrap) override;

private:
    // The only dependency taken at construction. The facades are fetched through it on each call,
    // so they need not exist when this object is built, but must be bound by the time something is
    // reported.
    const Ref<Context> _root;
};

}  // namespace Havrel
