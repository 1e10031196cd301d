#pragma once

#include "backend/http/connections/HttpConnection.h"

namespace OvrinNet {

/// Sends a request through the rest of the chain.
using PolicyContinuation = std::function<Task<ResponseInstruction>(RequestInstruction, CancellationToken)>;

/// Decides whether a request is sent, and how often.
using Policy =
    std::function<Task<ResponseInstruction>(RequestInstruction, CancellationToken, PolicyContinuation)>;

}  // namespace OvrinNet
