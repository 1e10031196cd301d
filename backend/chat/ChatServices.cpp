/*
 * Registers the chat client as a service, subject to the `OstrelPlayer` condition.
 */
#include "backend/chat/ChatServices.h"

#include "backend/chat/ChatClient.h"
#include "backend/core/connectivity/ConnectivityController.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/services/Condition.h"
#include "backend/core/session/SfcToken.h"
#include "backend/core/tasks/PostLoginTasks.h"
#include "backend/game-server/IGameServer.h"
#include "backend/sfc/SfcContext.h"

namespace OvrinNet {

// The types after `ChatClient` stand in the order of its constructor's parameters, so a change to
// that list has to be made here too.
std::vector<ServiceDefinition> ChatServices() {
    return {
        ServiceOf<ChatClient, SfcContext, LanguageInformation, NetworkInformation, SfcToken, Connectivity,
                  ConnectivityController, IGameServer, PostLoginTasks>()
            .OnlyIf(Condition::OstrelPlayer),
    };
}

}  // namespace OvrinNet
