#include "backend/services/chain/RequestManagers.h"

#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/BuildInformation.h"
#include "backend/core/information/NetworkInformation.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/http/validation/ValidationHandler.h"
#include "backend/services/chain/CheckConnectivityTirro1.h"
#include "backend/services/chain/CookieHandler.h"
#include "backend/services/chain/OutsideServicesProtocolHandler.h"
#include "backend/services/chain/PayloadCacheHandler.h"
#include "backend/services/chain/PayloadValidationHandler.h"
#include "backend/services/chain/SendingQueue.h"
#include "backend/services/request/Routes.h"

namespace OvrinNet::WebServices {

RequestManagers::RequestManagers(Ref<RequestDispatcher> dispatcher, Ref<IHttpProtocol> protocol,
                                 Ref<ValidatorLibrary> validators, Ref<CacheController> cache,
                                 Ref<Connectivity> connectivity, Ref<SfcToken> token,
                                 Ref<AccountInformation> account, Ref<TirroTime> time,
                                 Ref<BackendClock> clock, Ref<Configuration> configuration,
                                 Ref<BuildInformation> build, Ref<NetworkInformation> network,
                                 Ref<NetworkBehaviorInformation> behavior)
    : _dispatcher(dispatcher) {
    const OutsideServicesProtocolHandler::Caller caller{
        network->RootUrl, configuration->GetRequired("WebServicesHashWord"), account, token, time};

    for (const auto& [name, route] : {std::pair("OutsideServicesRequestManager", &Routes::OutsideServices),
                                      std::pair("MatchmakingRequestManager", &Routes::Matchmaking)}) {
        auto manager = std::make_unique<HttpRequestManager>(name, *route, build->IsDevelopment);
        manager->Extend<ValidationHandler>(validators)
            .Extend<PayloadCacheHandler>(cache)
            .Extend<PayloadValidationHandler>(validators)
            .Extend<CheckConnectivityTirro1>(connectivity, token)
            .Extend<SendingQueue>(*route, time, clock, behavior)
            .Extend<CookieHandler>()
            .Extend<OutsideServicesProtocolHandler>(protocol, caller);
        dispatcher->AddSubscriber(std::move(manager));
    }

    auto status =
        std::make_unique<HttpRequestManager>("StatusRequestManager", Routes::Status, build->IsDevelopment);
    status->Extend<CheckConnectivityTirro1>(connectivity, token)
        .Extend<StatusProtocolHandler>(protocol, caller);
    dispatcher->AddSubscriber(std::move(status));
}

RequestManagers::~RequestManagers() { _dispatcher->Dispose(); }

}  // namespace OvrinNet::WebServices
