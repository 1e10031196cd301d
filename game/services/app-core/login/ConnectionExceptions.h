#pragma once

#include "backend/core/errors/DisconnectionException.h"
#include "core/Namespaces.h"

namespace Havrel {

/// The reason to hang up with when client and server no longer agree: the client then restarts.
class GameOutOfSyncException : public OvrinNet::DisconnectionException {
public:
    using DisconnectionException::DisconnectionException;
};

/// The client starts anew, so that nothing may log in again before.
class DoNotReconnectException : public Exception {
public:
    DoNotReconnectException() : Exception("The client is about to restart.") {}
};

}  // namespace Havrel
