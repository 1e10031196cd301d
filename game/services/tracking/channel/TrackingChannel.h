#pragma once

#include <array>
#include <functional>
#include <vector>

#include "data/logging/HvLogger.h"
#include "game/services/tracking/channel/CustomData.h"
#include "sdk/analytics/AnalyticsService.h"

namespace Havrel {

/// The one way from the facades to the SDK. Nothing that goes wrong on it reaches the game. Until it is
/// opened it drops all but what is queued. For the main thread.
class TrackingChannel final : public Trackable {
public:
    /// In the order in which they are flushed.
    enum class Queue { Custom, Interactions, ItemActions };

    void Open(Talvera::AnalyticsService& service, std::string environment);
    void Disable();
    /// From then on nothing waits any more.
    void SendAllDelayedEvents();

    /// Runs the work of making and sending events, unless they would go nowhere.
    template <std::invocable Work>
    EventId Attempt(Work work) noexcept {
        if (!_service) return std::nullopt;
        try {
            return work();
        } catch (...) {
            HvLogger::LogException(std::current_exception());
            return std::nullopt;
        }
    }

    template <Talvera::GameEvent T>
    EventId Send(T event, CustomData data = {}) noexcept {
        return Attempt([&] {
            event.CustomData = std::move(data.Set("collectedEnvironment", _environment).Entries);
            return _service->Builder(std::move(event)).Send();
        });
    }

    void SendOrQueue(Queue queue, std::function<EventId()> send);

private:
    Ref<Talvera::AnalyticsService> _service;
    std::string _environment;
    bool _queues = true;
    std::array<std::vector<std::function<EventId()>>, 3> _delayed;
};

}  // namespace Havrel
