#pragma once

#include "backend/http/connections/RequestInstruction.h"
#include "backend/http/connections/ResponseInstruction.h"
#include "core/life/Trackable.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// One link of the chain that a request passes on its way to the server.
class HttpConnection : public Trackable {
public:
    /// Makes it ready for a new session.
    virtual Task<> InitializeAsync() { return CompletedTask(); }
    virtual Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) = 0;
};

}  // namespace OvrinNet
