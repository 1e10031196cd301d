#include "backend/login/methods/LoginMethods.h"

#include "backend/login/connectors/AppleTirro1Authenticator.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/connectors/GameCenterTirro1Authenticator.h"
#include "backend/login/connectors/GoogleTirro1Authenticator.h"
#include "backend/login/messages/LoginRequest.h"
#include "backend/login/proofs/LoginServiceVisitor.h"
#include "backend/login/proofs/OutsideProofSources.h"
#include "runtime-kit/tasks/Forget.h"
#include "runtime-kit/tasks/TaskEnumerator.h"

namespace OvrinNet {
namespace {

using Reason = ThirdPartyAuthenticationErrorReason;

constexpr AuthenticationTask::Wording FacebookWording{
    .Identifier = Facebook::Id,
    .LoginFailed = "Facebook LogInWithReadPermissions failed.",
    .Initialization = Reason::NotInitialized,
    .InitializationFailed = "Facebook failed to initialize."};
constexpr AuthenticationTask::Wording GoogleWording{
    .Identifier = Google::Id,
    .Initialization = Reason::Token,
    .Otherwise = "Unexpected error while trying to authenticate with GooglePlayGames."};

std::optional<std::string> IdOf(const auto& credential) {
    return credential ? std::optional(credential->Id) : std::nullopt;
}

}  // namespace

Visitor::Visitor(Ref<LoginContext> context, Ref<LoginServiceVisitor> proofs)
    : LoginService(std::move(context), Id, proofs), _visitor(proofs) {}

void Visitor::OnAccountStripped() { _visitor->ClearCredentials(); }

std::optional<std::string> Visitor::UserOf(const GetCredentialsResponse& credentials) const {
    return credentials.VisitorCredential ? std::optional(credentials.VisitorCredential->Name) : std::nullopt;
}

void Visitor::OnFound(const GetCredentialsResponse& credentials) {
    _visitor->SetCredentials(credentials.VisitorCredential->Name, credentials.VisitorCredential->SecretKey);
}

Facebook::Facebook(Ref<LoginContext> context, Ref<LoginServiceFacebook> proofs,
                   Ref<FacebookTirro1Authenticator> connector)
    : LoginService(std::move(context), proofs, connector, FacebookWording) {}

std::optional<std::string> Facebook::UserOf(const GetCredentialsResponse& credentials) const {
    return IdOf(credentials.FacebookCredential);
}

Google::Google(Ref<LoginContext> context, Ref<LoginServiceGoogle> proofs,
               Ref<GoogleTirro1Authenticator> connector)
    : LoginService(std::move(context), proofs, connector, GoogleWording) {
    Forget(connector->InitializeAsync());
}

std::optional<std::string> Google::UserOf(const GetCredentialsResponse& credentials) const {
    return IdOf(credentials.GoogleCredential);
}

GameCenter::GameCenter(Ref<LoginContext> context, Ref<LoginServiceGameCenter> proofs,
                       Ref<GameCenterTirro1Authenticator> connector)
    : LoginService(std::move(context), proofs, connector, {Id}), _gameCenter(connector) {
    Forget(connector->InitializeAsync());
}

bool GameCenter::IsValid() const { return _gameCenter->IsAvailable(); }

std::optional<std::string> GameCenter::UserOf(const GetCredentialsResponse& credentials) const {
    return IdOf(credentials.GameCenterCredential);
}

Apple::Apple(Ref<LoginContext> context, Ref<LoginServiceApple> proofs,
             Ref<AppleTirro1Authenticator> connector)
    : LoginService(std::move(context), proofs, connector, {Id}), _apple(connector) {
    Forget(connector->InitializeAsync());
}

bool Apple::IsValid() const { return _apple->IsAvailable() && IsOfAge(); }

AuthenticationState Apple::AuthenticationState() const { return _apple->Bridge().AuthenticationState; }

std::string Apple::GetError() const { return _apple->Bridge().GetError(); }

Routine Apple::GetAuthenticationState(std::string userId) {
    if (IsValid()) co_yield Enumerator(_apple->FetchAuthenticationStateAsync(std::move(userId)));
}

std::optional<std::string> Apple::UserOf(const GetCredentialsResponse& credentials) const {
    return IdOf(credentials.AppleCredential);
}

void Apple::OnLoginEnded(const OvrinNet::LoginTask& login) {
    if (login.IsError()) return _apple->SaveAppleInfo({});
    const auto request = std::dynamic_pointer_cast<LoginAppleRequest>(login.Request());
    if (request && request->Response())
        _apple->SaveSignIn(request->UserId, request->Response()->RefreshToken);
}

void Apple::OnAddCredentialEnded(const OvrinNet::AddCredentialTask& adding) {
    const auto request = std::dynamic_pointer_cast<AddCredentialAppleRequest>(adding.Request());
    if (request && request->Response())
        _apple->SaveSignIn(request->UserId, request->Response()->RefreshToken);
}

}  // namespace OvrinNet
