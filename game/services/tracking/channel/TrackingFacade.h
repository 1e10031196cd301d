#pragma once

#include "game/services/tracking/channel/TrackingChannel.h"

namespace Havrel {

/// What features report one kind of event through.
class TrackingFacade : public Trackable {
public:
    explicit TrackingFacade(Ref<TrackingChannel> channel) : _channel(std::move(channel)) {}

protected:
    const Ref<TrackingChannel> _channel;
};

}  // namespace Havrel
