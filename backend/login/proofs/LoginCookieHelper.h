#pragma once

#include "backend/login/proofs/CredentialSecurity.h"
#include "backend/values/Values.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

class IHttpProtocol;
class NetworkBehaviorInformation;
class NetworkInformation;

struct SocialNetworkDataRequest {
    std::string CredentialId{};
    std::string CredentialToken{};

    FieldTable Fields() {
        return {{"credentialId", CredentialId}, {"credentialToken", CredentialToken, Field::Secret}};
    }
};

struct SocialNetworkDataResponse {
    std::string Uuid{};

    FieldTable Fields() { return {{"uuid", Uuid, Field::Secret}}; }
};

/// Leaves the social network's token with the web services, for a cookie that the game server takes instead.
class LoginCookieHelper final : public Trackable {
public:
    LoginCookieHelper(Ref<CredentialSecurity> security, Ref<NetworkInformation> network,
                      Ref<NetworkBehaviorInformation> behavior, Ref<IHttpProtocol> protocol)
        : _security(std::move(security)),
          _network(std::move(network)),
          _behavior(std::move(behavior)),
          _protocol(std::move(protocol)) {}

    /// None while credential security is off.
    Task<std::optional<std::string>> GetCookieAsync(std::string credentialId, std::string credentialToken,
                                                    CancellationToken cancellation);

private:
    const Ref<CredentialSecurity> _security;
    const Ref<NetworkInformation> _network;
    const Ref<NetworkBehaviorInformation> _behavior;
    const Ref<IHttpProtocol> _protocol;
};

}  // namespace OvrinNet
