/*
 * An interface without state through which the core reports what happens in it, such as bootstrap
 * steps and energy refills. `EnergyController` looks it up with `TryGetBinding` and skips the
 * report when nothing is bound.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "support/collections/OrderedDictionary.h"

namespace Havrel {

/// What the core has to report. It works without anybody who listens.
class ICoreAnalytics {
public:
    using Amounts = OrderedDictionary<std::string, std::int64_t>;

    virtual ~ICoreAnalytics() = default;

    // The views own no text, so an implementation that keeps an event for later has to copy them.
    virtual void SendOrQueueBootstrapEvent(std::string_view stepName, int durationMs, bool success) = 0;
    virtual void SendOrQueuePopupGateEvent(std::string_view featureId, std::string_view action,
                                           int value) = 0;
    virtual void SendOrQueueLongServerCallEvent(std::string_view requestType) = 0;
    virtual void SendEnergyRefillEvent(std::string_view context, std::string_view reason,
                                       const Amounts& deltas) = 0;
    virtual void SendInitialRewardsEvent(const Amounts& amounts) = 0;
};

}  // namespace Havrel
