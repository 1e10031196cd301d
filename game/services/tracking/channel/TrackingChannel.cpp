/*
 * Opens and closes the way to the SDK and holds back queued sends until they are released.
 */
#include "game/services/tracking/channel/TrackingChannel.h"

#include <utility>

namespace Havrel {

void TrackingChannel::Open(Talvera::AnalyticsService& service, std::string environment) {
    _service = &service;
    _environment = std::move(environment);
}

void TrackingChannel::Disable() {
    _service = nullptr;
    _queues = false;
    _delayed = {};
}

void TrackingChannel::SendAllDelayedEvents() {
    _queues = false;
    // The queues are emptied before the first send, so a callback that reaches this channel cannot
    // disturb the loop.
    for (const auto& queue : std::exchange(_delayed, {})) {
        for (const auto& send : queue)
            Attempt(send);
    }
}

void TrackingChannel::SendOrQueue(Queue queue, std::function<EventId()> send) {
    if (_queues)
        _delayed[static_cast<std::size_t>(queue)].push_back(std::move(send));
    else
        Attempt(send);
}

}  // namespace Havrel
