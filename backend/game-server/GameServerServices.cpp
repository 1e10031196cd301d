/*
 * Builds the definitions from which GameServer and its helpers are constructed. An entry names a
 * service and then the types that it needs; GameServer is offered as IGameServer too, which is how
 * RequestExtensions resolves it. The list isn't complete in itself: SfcEndpoint and TirroTime, for
 * instance, are needed here but have no entry.
 */
#include "backend/game-server/GameServerServices.h"

#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/connectivity/ConnectivityController.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/ILoginPreferences.h"
#include "backend/core/session/ISfcConnectionService.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/game-server/GameServer.h"
#include "backend/game-server/commands/OperationCounters.h"
#include "backend/game-server/session/LoginRequestHelper.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/game-server/session/SessionOpener.h"
#include "backend/game-server/session/SfcTokenController.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/storage/Preferences.h"

namespace OvrinNet {

std::vector<ServiceDefinition> GameServerServices() {
    // The types within Needs stand in the order of GameServer's constructor parameters, so change
    // both together. OperationCounters needs nothing, but its counts tell requests apart only as
    // long as all commands resolve the same instance.
    return {
        Service<GameServer>()
            .As<IGameServer>()
            .Needs<ConnectivityController, NetworkBehaviorInformation, Optional<ISfcConnectionService>,
                   SessionOpener, SfcCriticalRetry, SfcEndpoint>(),
        ServiceOf<SessionOpener, AccountInformation, NetworkTimeManager, SessionInformation, SfcCriticalRetry,
                  SfcEndpoint>(),
        ServiceOf<LoginRequestHelper, BuildInformation, IDeviceInformation, LanguageInformation,
                  NetworkInformation, Optional<ILoginPreferences>>(),
        ServiceOf<NetworkTimeManager, TirroTime, SfcEndpoint>(),
        ServiceOf<OperationCounters>(),
        ServiceOf<SfcTokenController, BackendClock, NetworkBehaviorInformation, Preferences, SfcEndpoint,
                  SfcToken>(),
    };
}

}  // namespace OvrinNet
