#pragma once

#include "core/Namespaces.h"

namespace OvrinNet {

/// Where a request stands, to the game server or to a web service.
enum class SendingState {
    Undefined,
    Queued,
    RateLimited,
    DelayTriggered,
    Cancelled,
    Cached,
    ReadyToSend,
    Sending,
    Sent,
    Done
};

}  // namespace OvrinNet
