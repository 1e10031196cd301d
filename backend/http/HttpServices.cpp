/*
 * Lists the services that handle HTTP, each with the types it needs, for the injection container
 * to build. The protocol and the user agent are offered under their interfaces, the others under
 * their own class.
 */
#include "backend/http/HttpServices.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/IPlatformInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/time/BackendClock.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/http/policies/PolicyRegistry.h"
#include "backend/http/policies/Tirro2ClassicPolicy.h"
#include "backend/http/protocols/OstrelHttpProtocol.h"
#include "backend/http/protocols/UserAgentProvider.h"
#include "backend/http/validation/ValidatorLibrary.h"

namespace OvrinNet {

// The entries are linked by type: `OstrelHttpProtocol` needs `IUserAgentProvider`, not
// `UserAgentProvider`, so another provider can take its place by changing one entry.
// `BackendClock`, `Connectivity` and the information types are needed but not offered here, so
// this list has to be combined with definitions that offer them.
std::vector<ServiceDefinition> HttpServices() {
    return {
        Service<UserAgentProvider>()
            .As<IUserAgentProvider>()
            .Needs<BuildInformation, NetworkInformation, IDeviceInformation, IPlatformInformation>(),
        Service<OstrelHttpProtocol>()
            .As<IHttpProtocol>()
            .Needs<IUserAgentProvider, Configuration, BackendClock, DebugEventMediator>(),
        ServiceOf<RequestDispatcher, NetworkBehaviorInformation, DisabledServices, BackendClock>(),
        ServiceOf<ValidatorLibrary>(),
        ServiceOf<PolicyRegistry>(),
        Service<Tirro2ClassicPolicy>().Needs<PolicyRegistry, Connectivity, BackendClock>(),
    };
}

}  // namespace OvrinNet
