#pragma once

#include "core/life/Ref.h"

namespace OvrinNet::WebServices {
class Status;
class StatusInfo;
}  // namespace OvrinNet::WebServices

namespace OvrinNet {

class Connectivity;
class Coppa;
class CredentialManager;
class CredentialSecurity;
class Gdpr;
class IBootstrap;
class IGameServer;
class LoginRequestHelper;
class NetworkInformation;
class SfcEndpoint;

/// What every login method and its tasks work with.
struct LoginContext final : Trackable {
    LoginContext(Ref<IBootstrap> bootstrap, Ref<IGameServer> gameServer, Ref<SfcEndpoint> endpoint,
                 Ref<OvrinNet::Connectivity> connectivity, Ref<LoginRequestHelper> requestHelper,
                 Ref<NetworkInformation> network, Ref<WebServices::Status> status,
                 Ref<WebServices::StatusInfo> statusInfo, Ref<CredentialManager> credentials,
                 Ref<CredentialSecurity> security, Ref<OvrinNet::Coppa> coppa, Ref<OvrinNet::Gdpr> gdpr)
        : Bootstrap(bootstrap),
          GameServer(gameServer),
          Endpoint(endpoint),
          Connectivity(connectivity),
          RequestHelper(requestHelper),
          Network(network),
          Status(status),
          StatusInfo(statusInfo),
          Credentials(credentials),
          Security(security),
          Coppa(coppa),
          Gdpr(gdpr) {}

    const Ref<IBootstrap> Bootstrap;
    const Ref<IGameServer> GameServer;
    const Ref<SfcEndpoint> Endpoint;
    const Ref<OvrinNet::Connectivity> Connectivity;
    const Ref<LoginRequestHelper> RequestHelper;
    const Ref<NetworkInformation> Network;
    const Ref<WebServices::Status> Status;
    const Ref<WebServices::StatusInfo> StatusInfo;
    const Ref<CredentialManager> Credentials;
    const Ref<CredentialSecurity> Security;
    const Ref<OvrinNet::Coppa> Coppa;
    const Ref<OvrinNet::Gdpr> Gdpr;
};

}  // namespace OvrinNet
