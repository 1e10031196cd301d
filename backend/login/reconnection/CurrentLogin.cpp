#include "backend/login/reconnection/CurrentLogin.h"

#include "backend/game-server/session/LoginRequestHelper.h"
#include "backend/login/messages/LoginRequest.h"
#include "backend/login/proofs/LoginServiceVisitor.h"
#include "backend/login/proofs/OutsideProofSources.h"

namespace OvrinNet {

CurrentLogin::CurrentLogin(Ref<LoginServiceApple> apple, Ref<LoginServiceFacebook> facebook,
                           Ref<LoginServiceGameCenter> gameCenter, Ref<LoginServiceGoogle> google,
                           Ref<LoginServiceVisitor> visitor, Ref<LoginRequestHelper> requestHelper)
    : _sources{apple, facebook, gameCenter, google, visitor},
      _visitor(visitor),
      _requestHelper(std::move(requestHelper)) {}

Task<SfcRequestPtr> CurrentLogin::GetRequestAsync() {
    const Ref<ProofSource> source = Choose();
    if (!source) throw InvalidOperationException("No login service were used");
    const SfcRequestPtr request = MakeLoginRequest(co_await source->GetProofAsync({}));
    _requestHelper->Fill(dynamic_cast<LoginParameters&>(*request));
    co_return request;
}

Ref<ProofSource> CurrentLogin::Choose() const {
    for (const Ref<ProofSource>& source : _sources) {
        if (source->CredentialState == CredentialState::Connected) return source;
    }
    return _visitor->HasCredentials() ? _visitor : nullptr;
}

}  // namespace OvrinNet
