#include "backend/login/methods/AuthenticationTask.h"

#include "backend/login/methods/AuthenticationException.h"

namespace OvrinNet {

Routine AuthenticationTask::Body() {
    const auto signingIn = _connector->AuthenticateAsync();
    co_yield Await(signingIn);
    if (!Continue() || !signingIn.Result()) co_return;

    const ThirdPartyAuthenticationError& error = *signingIn.Result();
    const auto textOr = [&](const char* text) { return text ? text : error.Message; };
    if (error.Reason == ThirdPartyAuthenticationErrorReason::Canceled) {
        Cancel();
    } else if (error.Reason == ThirdPartyAuthenticationErrorReason::Authentication) {
        FailWith(AuthenticationLoginException(textOr(_wording.LoginFailed), _wording.Identifier));
    } else if (error.Reason == _wording.Initialization) {
        FailWith(AuthenticationInitializationException(textOr(_wording.InitializationFailed)));
    } else {
        FailWith(AuthenticationException(_wording.Otherwise));
    }
}

}  // namespace OvrinNet
