/*
 * Fills the custom data at the moment of the report and leaves the sending to a callable given to
 * the channel. An event that has waited thus still describes the time when it was reported.
 */
#include "game/services/tracking/facades/GameCustomDi2Analytics.h"

#include <fmt/format.h>

#include "sdk/events/GameCustom.h"

namespace Havrel {

void GameCustomDi2Analytics::SendOrQueueBootstrapEvent(std::string_view stepName, int durationMs, bool result,
                                                       int attempt) {
    CustomData data;
    data.SetNumber("bootstrap_duration_ms", durationMs)
        .SetNumber("bootstrap_attempt_nb", attempt)
        .SetUnlessEmpty("bootstrap_step_name", stepName)
        .Set("result", result ? "success" : "failure");
    SendOrQueueEvent("bootstrap_step", data);
}

void GameCustomDi2Analytics::SendOrQueueLongServerCallEvent(std::string_view requestType) {
    // By this name the collector's reports know it.
    SendOrQueueEvent(
        "long_server_call",
        CustomData().Set("request_type", fmt::format("Havrel.Data.Server.Requests.{}", requestType)));
}

void GameCustomDi2Analytics::SendOrQueueEvent(std::string name, const CustomData& data) {
    // The callable owns copies of the channel reference, the name and the data, because it may run
    // after this method has returned and the caller's data is gone.
    _channel->SendOrQueue(TrackingChannel::Queue::Custom, [channel = _channel, name = std::move(name), data] {
        return channel->Send(Tracked::GameCustom{.EventName = name}, data);
    });
}

}  // namespace Havrel
