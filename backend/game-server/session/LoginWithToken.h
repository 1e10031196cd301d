/*
 * Declares the login by token: a request with account and token, a response with result and salt,
 * and the coroutine that runs the exchange on a given endpoint.
 */
#pragma once

#include "backend/sfc/messages/SfcRequest.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

class AccountInformation;
class SfcEndpoint;
class SfcToken;

struct LoginWithTokenResponse : SfcResponse {
    enum class ResultKind { SuccessfulLogin, InvalidToken, ExpiredToken, UserAlreadyLoggedIn };
    // In the order of `ResultKind`: `ExpiredToken` is third and "E", `UserAlreadyLoggedIn` is
    // fourth and "D". Extend both lists at the same position.
    friend constexpr auto WireTexts(ResultKind) { return std::array{"S", "I", "E", "D"}; }

    bool IsValid() override;
    FieldTable Parameters() override {
        // The salt is optional on the wire but a plain string here, so an absent one leaves the
        // member empty.
        return {{"r", Result}, {"sa", Salt, Field::Optional | Field::Secret}};
    }

    ResultKind Result = ResultKind::SuccessfulLogin;
    std::string Salt;
};

struct LoginWithTokenRequest : SfcRequest<LoginWithTokenResponse> {
    LoginWithTokenRequest() : SfcRequest({.Id = "c.lz", .IsLogin = true}) {}
    FieldTable Parameters() override { return {{"a", AccountId}, {"t", Token, Field::Secret}}; }

    std::int64_t AccountId = 0;
    std::string Token;
};

/// How the endpoints of chat and matchmaking join the session that the main one has opened.
Task<> LoginWithToken(Ref<AccountInformation> account, Ref<SfcEndpoint> endpoint, Ref<SfcToken> token);

}  // namespace OvrinNet
