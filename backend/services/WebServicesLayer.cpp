#include "backend/services/WebServicesLayer.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/configuration/NetworkBehaviorInformation.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/http/protocols/IHttpProtocol.h"
#include "backend/services/chain/RequestManagers.h"
#include "backend/services/gamer-ids/GamerIdInformationCache.h"
#include "backend/services/manifest/Manifest.h"
#include "backend/services/rules/CommandRules.h"
#include "backend/services/status/Status.h"

namespace OvrinNet {

std::vector<ServiceDefinition> WebServicesLayer() {
    using namespace WebServices;
    return {
        Service<RequestManagers>()
            .Needs<RequestDispatcher, IHttpProtocol, ValidatorLibrary, CacheController, Connectivity,
                   SfcToken, AccountInformation, TirroTime, BackendClock, Configuration, BuildInformation,
                   NetworkInformation, NetworkBehaviorInformation>(),
        ServiceOf<CommandRules, ValidatorLibrary, CacheController, AccountInformation, GamerIdInformation>(),
        ServiceOf<GamerIdInformation>(),
        Service<GamerIdInformationCache>()
            .Needs<Configuration, DirectoryManager, Connectivity, AccountInformation, GamerIdInformation>(),
        ServiceOf<StatusInfo, DisabledServices>(),
        ServiceOf<Status, IHttpProtocol, LanguageInformation, NetworkBehaviorInformation, NetworkInformation,
                  SfcToken, StatusInfo>(),
        ServiceOf<ManifestCache, CacheLibrary, StatusInfo, NetworkInformation>(),
        ServiceOf<ManifestFactory, IHttpProtocol, ManifestCache, IPlatformInformation, BuildInformation,
                  NetworkInformation>(),
    };
}

}  // namespace OvrinNet
