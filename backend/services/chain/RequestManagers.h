#pragma once

#include "core/life/Ref.h"

namespace OvrinNet {
class AccountInformation;
class BackendClock;
class BuildInformation;
class CacheController;
class Configuration;
class Connectivity;
class IHttpProtocol;
class NetworkBehaviorInformation;
class NetworkInformation;
class RequestDispatcher;
class SfcToken;
class TirroTime;
class ValidatorLibrary;
}  // namespace OvrinNet

namespace OvrinNet::WebServices {

/// Gives the dispatcher the chains of the routes that are served. Calls are signed with the setting
/// "WebServicesHashWord".
class RequestManagers final : public Trackable {
public:
    RequestManagers(Ref<RequestDispatcher> dispatcher, Ref<IHttpProtocol> protocol,
                    Ref<ValidatorLibrary> validators, Ref<CacheController> cache,
                    Ref<Connectivity> connectivity, Ref<SfcToken> token, Ref<AccountInformation> account,
                    Ref<TirroTime> time, Ref<BackendClock> clock, Ref<Configuration> configuration,
                    Ref<BuildInformation> build, Ref<NetworkInformation> network,
                    Ref<NetworkBehaviorInformation> behavior);
    /// The chains go before the services that they use.
    ~RequestManagers() override;

private:
    const Ref<RequestDispatcher> _dispatcher;
};

}  // namespace OvrinNet::WebServices
