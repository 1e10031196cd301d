#pragma once

#include "backend/sfc/messages/SfcRequest.h"
#include "backend/storage/cache/CacheBehavior.h"

namespace OvrinNet {

struct CredentialFacebook {
    std::string Id{};
    std::optional<std::string> FirstName{};
    std::optional<std::string> LastName{};
    std::optional<std::string> Email{};

    FieldTable Fields() {
        return {{"fi", Id},
                {"ff", FirstName, Field::Optional},
                {"fl", LastName, Field::Optional},
                {"fm", Email, Field::Optional}};
    }
};

struct CredentialApple {
    std::string Id{};
    std::string RefreshToken{};

    FieldTable Fields() { return {{"su", Id}, {"sr", RefreshToken, Field::Secret}}; }
};

struct CredentialGameCenter {
    std::string Id{};

    FieldTable Fields() { return {{"cp", Id}}; }
};

struct CredentialGoogle {
    std::string Id{};

    FieldTable Fields() { return {{"gi", Id}}; }
};

struct CredentialVisitor {
    std::string Name{};
    std::string SecretKey{};

    FieldTable Fields() { return {{"vn", Name}, {"vs", SecretKey, Field::Secret}}; }
};

/// An account has at most one credential of each kind.
struct GetCredentialsResponse : SfcResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnThrottled,
                                             std::chrono::minutes(15)};

    FieldTable Parameters() override {
        return {{"cf", FacebookCredential, Field::Optional},
                {"cs", AppleCredential, Field::Optional},
                {"cc", GameCenterCredential, Field::Optional},
                {"cg", GoogleCredential, Field::Optional},
                {"cv", VisitorCredential, Field::Optional}};
    }

    std::optional<CredentialFacebook> FacebookCredential;
    std::optional<CredentialApple> AppleCredential;
    std::optional<CredentialGameCenter> GameCenterCredential;
    std::optional<CredentialGoogle> GoogleCredential;
    std::optional<CredentialVisitor> VisitorCredential;
};

struct GetCredentialsRequest : SfcRequest<GetCredentialsResponse> {
    GetCredentialsRequest() : SfcRequest({"c.ea"}) {}
};

struct GetCredentialsUuidResponse : SfcResponse {
    FieldTable Parameters() override { return {{"u", Uuid, Field::Secret}}; }

    std::string Uuid;
};

/// For the one-time id with which the web services give out the credentials instead.
struct GetCredentialsUuidRequest : SfcRequest<GetCredentialsUuidResponse> {
    GetCredentialsUuidRequest() : SfcRequest({"c.eau"}) {}
};

struct CredentialInfo {
    std::int64_t AccountId = 0;
    GameServerMap CredentialInfoKeyToValue{};

    FieldTable Fields() { return {{"a", AccountId}, {"i", CredentialInfoKeyToValue}}; }
};

struct CredentialInfoAccountsResponse : SfcResponse {
    FieldTable Parameters() override { return {{"c", CredentialInfo}}; }

    std::vector<OvrinNet::CredentialInfo> CredentialInfo;
};

/// Which of some kinds of credential other accounts have. A kind is named by the key of its id.
struct CredentialInfoAccountsRequest : SfcRequest<CredentialInfoAccountsResponse> {
    CredentialInfoAccountsRequest() : SfcRequest({"c.ei"}) {}
    FieldTable Parameters() override { return {{"a", AccountIds}, {"k", CredentialInfoKeys}}; }

    std::vector<std::int64_t> AccountIds;
    std::vector<std::string> CredentialInfoKeys;
};

struct DisableAllCredentialsResponse : SfcResponse {};

/// After this nobody can log in to the account.
struct DisableAllCredentialsRequest : SfcRequest<DisableAllCredentialsResponse> {
    DisableAllCredentialsRequest() : SfcRequest({"c.ez"}) {}
};

}  // namespace OvrinNet
