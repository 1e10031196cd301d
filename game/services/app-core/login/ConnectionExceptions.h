#pragma once

#include "backend/core/errors/DisconnectionException.h"
#include "core/Namespaces.h"

namespace Havrel {

/// The reason to hang up with when client and server no longer agree: the client then restarts.
class GameOutOfSyncException : public OvrinNet::DisconnectionException {
public:
    using DisconnectionException::DisconnectionException;
};

/// The player has chosen to restart with another account, and the old one must not be logged in again.
class DoNotReconnectException : public Exception {
public:
    DoNotReconnectException() : Exception("The player is switching accounts.") {}
};

}  // namespace Havrel
