#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"

namespace Havrel {

/// Reports boot steps and slow calls of the server. Both wait for tracking to start.
class GameCustomDi2Analytics final : public TrackingFacade {
public:
    using TrackingFacade::TrackingFacade;

    void SendOrQueueBootstrapEvent(std::string_view stepName, int durationMs, bool result, int attempt);
    void SendOrQueueLongServerCallEvent(std::string_view requestType);

private:
    void SendOrQueueEvent(std::string name, const CustomData& data);
};

}  // namespace Havrel
