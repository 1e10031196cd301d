#pragma once

#include "backend/login/connectors/IThirdPartyAuthenticator.h"
#include "backend/login/flow/GuardedTask.h"

namespace OvrinNet {

/// Signs the player in to an outside service. It fails with an `AuthenticationException`, and is cancelled
/// when the player says no.
class AuthenticationTask final : public GuardedTask {
public:
    /// How one method words its failures. Where it has no text, the connector's is taken.
    struct Wording {
        const char* Identifier;
        const char* LoginFailed = nullptr;
        /// The reason that means that the service isn't set up.
        std::optional<ThirdPartyAuthenticationErrorReason> Initialization{};
        const char* InitializationFailed = nullptr;
        const char* Otherwise = "Service is not connected but returned no error.";
    };

    AuthenticationTask(Ref<IThirdPartyAuthenticator> connector, const Wording& wording)
        : _connector(std::move(connector)), _wording(wording) {}

private:
    Routine Body() override;

    const Ref<IThirdPartyAuthenticator> _connector;
    const Wording _wording;
};

}  // namespace OvrinNet
