#include "backend/matchmaking/MatchmakingServices.h"

#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/matchmaking/GlobalMatchmaking.h"
#include "backend/matchmaking/OfflineMatchmaking.h"

namespace OvrinNet {

std::vector<ServiceDefinition> MatchmakingServices() {
    return {
        ServiceOf<GlobalMatchmaking, SfcContext, NetworkInformation, SfcToken>(),
        ServiceOf<OfflineMatchmaking, SfcContext, NetworkInformation, SfcToken>(),
    };
}

}  // namespace OvrinNet
