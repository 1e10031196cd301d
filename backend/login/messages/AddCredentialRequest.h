#pragma once

#include "backend/login/messages/Proof.h"
#include "backend/sfc/messages/SfcRequest.h"

namespace OvrinNet {

enum class CredentialResult {
    Success,
    /// The account has a credential of this kind: this one or another.
    AlreadyAdded,
    /// It belongs to another account.
    AlreadyUsed,
    ThirdPartyFailed
};

constexpr auto WireTexts(CredentialResult) { return std::array{"S", "C", "U", "T"}; }

struct AddCredentialBaseResponse : SfcResponse {
    FieldTable Parameters() override { return {{"r", Result}, {"oa", OtherAccountId, Field::Optional}}; }

    CredentialResult Result = CredentialResult::Success;
    std::optional<std::int64_t> OtherAccountId;
};

struct AddCredentialAppleResponse : AddCredentialBaseResponse {
    FieldTable Parameters() override {
        return AddCredentialBaseResponse::Parameters() +
               FieldTable{{"sr", RefreshToken, Field::Optional | Field::Secret}};
    }

    std::optional<std::string> RefreshToken;
};

/// Links one more way of logging in to the account.
template <class TProof, class TResponse = AddCredentialBaseResponse>
struct AddCredentialRequest : SfcRequest<TResponse>, TProof {
    explicit AddCredentialRequest(TProof proof = {})
        : SfcRequest<TResponse>({TProof::AddCommand}), TProof(std::move(proof)) {}

    bool IsValid() const override { return TProof::IsComplete(); }
    FieldTable Parameters() override { return TProof::ProofFields(); }
};

using AddCredentialVisitorRequest = AddCredentialRequest<VisitorProof>;
using AddCredentialFacebookRequest = AddCredentialRequest<FacebookProof>;
using AddCredentialLimitedFacebookRequest = AddCredentialRequest<LimitedFacebookProof>;
using AddCredentialGoogleRequest = AddCredentialRequest<GoogleProof>;
using AddCredentialGameCenterRequest = AddCredentialRequest<GameCenterProof>;
using AddCredentialAppleRequest = AddCredentialRequest<AppleProof, AddCredentialAppleResponse>;

SfcRequestPtr MakeAddCredentialRequest(Proof proof);

}  // namespace OvrinNet
