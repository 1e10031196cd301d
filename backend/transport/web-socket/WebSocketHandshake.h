#pragma once

#include <memory>
#include <utility>

#include "backend/core/diagnostics/DebugEvent.h"
#include "backend/transport/IConnection.h"
#include "support/text/Url.h"
#include "support/time/MonotonicTime.h"

namespace OvrinNet {

using WebSocketHeaders = std::vector<std::pair<std::string, std::string>>;

/// Tells the debugging tools of one connection. Any thread may call it.
using DebugReport = std::function<void(DebugEvent::Kind what)>;

/// Asks the server to go over from HTTP, and checks its answer. A refusal is a `WebSocketProtocolException`.
/// `start` is when the connecting began.
Task<> ShakeHands(std::shared_ptr<IConnection> connection, Url url, WebSocketHeaders headers,
                  DebugReport report, MonotonicTime start);

}  // namespace OvrinNet
