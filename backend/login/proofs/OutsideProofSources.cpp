#include "backend/login/proofs/OutsideProofSources.h"

#include "backend/login/connectors/AppleTirro1Authenticator.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/connectors/GameCenterTirro1Authenticator.h"
#include "backend/login/connectors/GoogleTirro1Authenticator.h"
#include "backend/login/proofs/LoginCookieHelper.h"
#include "backend/login/proofs/TokenMask.h"

namespace OvrinNet {

template <class TProof>
Task<Proof> LoginServiceFacebook::Prove(std::string userId, std::string token,
                                        CancellationToken cancellation) {
    if (const auto cookie = co_await _cookies->GetCookieAsync(userId, token, cancellation))
        co_return TProof{.Uuid = cookie};
    co_return TProof{{}, userId, _mask->ToMask(token)};
}

Task<Proof> LoginServiceFacebook::GetProofAsync(CancellationToken cancellation) {
    const FacebookAuthenticationInformation user = _connector->GetAuthenticationInformation();
    if (_connector->IsLimitedLogin())
        return Prove<LimitedFacebookProof>(user.ProviderId, user.AuthenticationToken, cancellation);
    return Prove<FacebookProof>(user.ProviderId, user.AccessToken, cancellation);
}

Task<Proof> LoginServiceGoogle::GetProofAsync(CancellationToken cancellation) {
    const GoogleAuthenticationInformation user =
        co_await _connector->GetAuthenticationInformationAsync(cancellation);
    co_return GoogleProof{user.ProviderId, _mask->ToMask(user.AccessToken)};
}

Task<Proof> LoginServiceGameCenter::GetProofAsync(CancellationToken) {
    const IosLoginInfo& user = _connector->GetAuthenticationInformation();
    co_return GameCenterProof{
        {},        user.PublicKeyUrl,       user.Timestamp,       _mask->ToMask(user.Signature),
        user.Salt, user.GameCenterPlayerId, user.BundleIdentifier};
}

Task<Proof> LoginServiceApple::GetProofAsync(CancellationToken) {
    const AppleAuthenticationInformation user = _connector->GetAuthenticationInformation();
    if (!user.RefreshToken.empty())
        co_return AppleProof{.UserId = user.UserId, .RefreshToken = user.RefreshToken};
    co_return AppleProof{user.UserId, user.IdentityToken, user.AuthorizationCode};
}

}  // namespace OvrinNet
