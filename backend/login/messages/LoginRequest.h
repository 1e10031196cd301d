#pragma once

#include "backend/game-server/session/BaseLoginRequest.h"
#include "backend/login/messages/Proof.h"

namespace OvrinNet {

/// Logs in by one method.
template <class TProof, class TResponse = BaseLoginResponse>
struct LoginRequest : BaseLoginRequest<TResponse>, TProof {
    explicit LoginRequest(TProof proof = {})
        : BaseLoginRequest<TResponse>(TProof::LoginCommand), TProof(std::move(proof)) {}

    bool IsValid() const override { return BaseLoginRequest<TResponse>::IsValid() && TProof::IsComplete(); }
    FieldTable Parameters() override { return this->LoginFields() + TProof::ProofFields(); }
};

struct LoginAppleResponse : BaseLoginResponse {
    FieldTable Parameters() override {
        return BaseLoginResponse::Parameters() +
               FieldTable{{"sr", RefreshToken, Field::Optional | Field::Secret}};
    }

    /// For the next sign-in.
    std::optional<std::string> RefreshToken;
};

using LoginVisitorRequest = LoginRequest<VisitorProof>;
using LoginFacebookRequest = LoginRequest<FacebookProof>;
using LoginLimitedFacebookRequest = LoginRequest<LimitedFacebookProof>;
using LoginGoogleRequest = LoginRequest<GoogleProof>;
using LoginGameCenterRequest = LoginRequest<GameCenterProof>;
using LoginAppleRequest = LoginRequest<AppleProof, LoginAppleResponse>;

/// The login that goes with the proof. It is also `LoginParameters`, which are still to be filled in. It has
/// a `LoginInvalidException` from the start where it is known what the proof lacks.
SfcRequestPtr MakeLoginRequest(Proof proof);

}  // namespace OvrinNet
