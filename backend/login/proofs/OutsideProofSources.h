#pragma once

#include "backend/login/proofs/ProofSource.h"
#include "core/life/Ref.h"

namespace OvrinNet {

class AppleTirro1Authenticator;
class FacebookTirro1Authenticator;
class GameCenterTirro1Authenticator;
class GoogleTirro1Authenticator;
class LoginCookieHelper;
class TokenMask;

// Each makes a proof of what its connector knows of the player.

/// For the classic login and the limited one alike.
class LoginServiceFacebook final : public ProofSource {
public:
    LoginServiceFacebook(Ref<FacebookTirro1Authenticator> connector, Ref<TokenMask> mask,
                         Ref<LoginCookieHelper> cookies)
        : _connector(std::move(connector)), _mask(std::move(mask)), _cookies(std::move(cookies)) {}

    Task<Proof> GetProofAsync(CancellationToken cancellation) override;

private:
    template <class TProof>
    Task<Proof> Prove(std::string userId, std::string token, CancellationToken cancellation);

    const Ref<FacebookTirro1Authenticator> _connector;
    const Ref<TokenMask> _mask;
    const Ref<LoginCookieHelper> _cookies;
};

class LoginServiceGoogle final : public ProofSource {
public:
    LoginServiceGoogle(Ref<GoogleTirro1Authenticator> connector, Ref<TokenMask> mask)
        : _connector(std::move(connector)), _mask(std::move(mask)) {}

    Task<Proof> GetProofAsync(CancellationToken cancellation) override;

private:
    const Ref<GoogleTirro1Authenticator> _connector;
    const Ref<TokenMask> _mask;
};

class LoginServiceGameCenter final : public ProofSource {
public:
    LoginServiceGameCenter(Ref<GameCenterTirro1Authenticator> connector, Ref<TokenMask> mask)
        : _connector(std::move(connector)), _mask(std::move(mask)) {}

    Task<Proof> GetProofAsync(CancellationToken cancellation) override;

private:
    const Ref<GameCenterTirro1Authenticator> _connector;
    const Ref<TokenMask> _mask;
};

class LoginServiceApple final : public ProofSource {
public:
    explicit LoginServiceApple(Ref<AppleTirro1Authenticator> connector) : _connector(std::move(connector)) {}

    Task<Proof> GetProofAsync(CancellationToken cancellation) override;

private:
    const Ref<AppleTirro1Authenticator> _connector;
};

}  // namespace OvrinNet
