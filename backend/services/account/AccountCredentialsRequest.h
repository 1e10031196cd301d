#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AccountCredentialSocial {
    std::string id{};
    std::optional<std::string> firstName{};
    std::optional<std::string> lastName{};
    std::optional<std::string> email{};

    FieldTable Fields() {
        return {{"id", id},
                {"firstName", firstName, Field::Optional},
                {"lastName", lastName, Field::Optional},
                {"email", email, Field::Optional}};
    }
};

struct AccountCredentialGameCenter {
    std::string id{};

    FieldTable Fields() { return {{"id", id}}; }
};

struct AccountCredentialGooglePlay {
    std::string id{};

    FieldTable Fields() { return {{"id", id}}; }
};

struct AccountCredentialApple {
    std::string id{};
    std::string refreshToken{};

    FieldTable Fields() { return {{"id", id}, {"refreshToken", refreshToken, Field::Secret}}; }
};

struct AccountCredentialVisitor {
    std::string name{};
    std::string secretKey{};

    FieldTable Fields() { return {{"name", name}, {"secretKey", secretKey, Field::Secret}}; }
};

struct AccountCredentialsBody {
    std::string uuid{};

    FieldTable Fields() { return {{"uuid", uuid, Field::Secret}}; }
};

struct AccountCredentialsResponse {
    std::optional<AccountCredentialSocial> social{};
    std::optional<AccountCredentialGameCenter> gameCenter{};
    std::optional<AccountCredentialGooglePlay> gPlay{};
    std::optional<AccountCredentialApple> signInApple{};
    std::optional<AccountCredentialVisitor> visitor{};

    FieldTable Fields() {
        return {{"social", social, Field::Optional},
                {"gameCenter", gameCenter, Field::Optional},
                {"gPlay", gPlay, Field::Optional},
                {"signInApple", signInApple, Field::Optional},
                {"visitor", visitor, Field::Optional}};
    }
};

/// The account's credentials, for a one-time id that the game server has given out.
using AccountCredentialsRequest =
    Get<"accountCredential", AccountCredentialsBody, AccountCredentialsResponse>;

}  // namespace OvrinNet::WebServices
