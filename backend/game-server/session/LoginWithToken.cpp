/*
 * Logs an endpoint in with an account id and a token, then gives it the salt from the response.
 */
#include "backend/game-server/session/LoginWithToken.h"

#include "backend/core/errors/LoginException.h"
#include "backend/core/session/AccountInformation.h"
#include "backend/core/session/SfcToken.h"
#include "backend/sfc/SfcEndpoint.h"

namespace OvrinNet {

bool LoginWithTokenResponse::IsValid() {
    // The base check comes first; the result is judged only when that has passed.
    if (!SfcResponse::IsValid()) return false;
    if (Result == ResultKind::SuccessfulLogin) return true;
    Error = std::make_exception_ptr(LoginException("Login with token failed: " + EnumName(Result)));
    return false;
}

Task<> LoginWithToken(Ref<AccountInformation> account, Ref<SfcEndpoint> endpoint, Ref<SfcToken> token) {
    const auto request = std::make_shared<LoginWithTokenRequest>();
    request->AccountId = account->AccountId();
    request->Token = token->Token();
    const auto response = co_await endpoint->SendAsync(request);
    // Must precede the salt: a refused login throws here and leaves the endpoint's salt as it was.
    if (request->IsError()) std::rethrow_exception(request->Error());
    endpoint->SetSalt(response->Salt);
}

}  // namespace OvrinNet
