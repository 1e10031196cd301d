#pragma once

#include <vector>

#include "backend/core/session/LegislationState.h"
#include "backend/login/gates/TermsOfService.h"
#include "core/events/Handler.h"

namespace OvrinNet {

class LoginService;

struct LoginMethodRequiredArgs {
    std::vector<Ref<LoginService>> AvailableServices;
    /// To be called with one of them.
    Handler<Ref<LoginService>> SetLoginService;
};

/// What the login flow asks of the player. It waits for as long as he takes; a listener that can't ask
/// cancels the flow.
class IBootstrapListener {
public:
    virtual ~IBootstrapListener() = default;

    virtual void OnLoginMethodRequired(const LoginMethodRequiredArgs& args) = 0;
    /// Answered with `SetState` on `Coppa` or `Gdpr`. That also agrees to the terms.
    virtual void OnCoppaGate(int ageLimit) = 0;
    virtual void OnGdprGate(int ageLimit) = 0;
    /// Answered with `TermsOfService::Agree`.
    virtual void OnTermsOfServiceGate(TermsOfServiceResult result) = 0;

    /// The server no longer knows an answer that the player has given. Its gate follows.
    virtual void OnCoppaServerReset(LegislationState previous) = 0;
    virtual void OnGdprServerReset(LegislationState previous) = 0;
};

}  // namespace OvrinNet
