/*
 * Builds the list of this layer's service definitions: `ConnectionManager` stands alone, while
 * `WebSocketProtocol` is listed with three further types, `ConnectionManager` among them.
 */
#include "backend/transport/TransportServices.h"

#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/information/IUserAgentProvider.h"
#include "backend/transport/ConnectionManager.h"
#include "backend/transport/web-socket/WebSocketProtocol.h"

namespace OvrinNet {

std::vector<ServiceDefinition> TransportServices() {
    return {
        ServiceOf<ConnectionManager>(),
        ServiceOf<WebSocketProtocol, ConnectionManager, IUserAgentProvider, DebugEventMediator>(),
    };
}

}  // namespace OvrinNet
