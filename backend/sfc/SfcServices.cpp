/*
 * Lists, for the service container, what talking to the main game server takes: the counter of
 * sequence ids, the context of the endpoint, the endpoint itself, and the critical retry that
 * sends through it.
 */
#include "backend/sfc/SfcServices.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/configuration/DisabledServices.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/diagnostics/DebugEventMediator.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/core/time/TirroTime.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/sfc/critical/SfcCriticalRetry.h"
#include "backend/sfc/messages/SequenceCounter.h"
#include "backend/storage/cache/CacheController.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"
#include "backend/transport/ConnectionManager.h"

namespace OvrinNet {

std::vector<ServiceDefinition> SfcServices() {
    // Each entry names a service and then the types it depends on. For SfcCriticalRetry they stand
    // in the order of its constructor's parameters, so a change there has to be made here too.
    return {
        ServiceOf<SequenceCounter>(),
        ServiceOf<SfcContext, AccountInformation, BackendClock, CacheController, Configuration,
                  ConnectionManager, DebugEventMediator, DisabledServices, NetworkBehaviorInformation,
                  SequenceCounter, TirroTime>(),
        ServiceOf<SfcEndpoint, SfcContext>(),
        ServiceOf<SfcCriticalRetry, ApplicationDirectoryManager, IDeviceInformation, SequenceCounter,
                  SessionInformation, SfcEndpoint>(),
    };
}

}  // namespace OvrinNet
