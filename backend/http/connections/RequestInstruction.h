#pragma once

#include <functional>

#include "backend/http/limits/Limiter.h"
#include "backend/http/messages/HttpRequest.h"

namespace OvrinNet {

/// Why a request has to wait.
struct RequestInformation {
    OvrinNet::LimitState LimitState;
    TimeSpan TimeRemaining;
    int PreviousQueuedRequestCount;
};

using RateLimitCallback = std::function<void(const RequestInformation&)>;

/// A request with all that travels down a chain of connections with it.
struct RequestInstruction {
    LimiterKey Key() const { return {Request.Command, Request.Method}; }

    HttpRequest Request{};
    int SequenceId = 0;
    /// How long the server may be silent.
    std::optional<TimeSpan> Timeout{};
    OvrinNet::RateLimitCallback RateLimitCallback{};
    /// Asked when a rate limit holds the request, which is never sent if this has data for it.
    std::function<std::optional<LooseValue>()> WhenThrottled{};
};

}  // namespace OvrinNet
