#include "backend/login/methods/CredentialManager.h"

#include "backend/game-server/IGameServer.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/login/proofs/CredentialSecurity.h"
#include "backend/services/account/AccountCredentialsRequest.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/storage/Preferences.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {
namespace {

constexpr std::string_view LoginMethodKey = "LoginMethod";
constexpr std::string_view SecondaryCredentialsKey = "SecondaryCredentials";
constexpr std::string_view AutoLoginAttemptedKey = "AutoLoginAttempted";

bool Contains(const CredentialManager::Identifiers& list, std::string_view id) {
    return std::ranges::find(list, id) != list.end();
}

std::shared_ptr<GetCredentialsResponse> Translate(const WebServices::AccountCredentialsResponse& web) {
    auto credentials = std::make_shared<GetCredentialsResponse>();
    credentials->Ok = true;
    if (web.social)
        credentials->FacebookCredential = {web.social->id, web.social->firstName, web.social->lastName,
                                           web.social->email};
    if (web.gameCenter) credentials->GameCenterCredential = {web.gameCenter->id};
    if (web.gPlay) credentials->GoogleCredential = {web.gPlay->id};
    if (web.signInApple) credentials->AppleCredential = {web.signInApple->id, web.signInApple->refreshToken};
    if (web.visitor) credentials->VisitorCredential = {web.visitor->name, web.visitor->secretKey};
    return credentials;
}

/// False when the step has failed or was cancelled, as the whole fetch then is.
bool PassOn(const auto& step, GetCredentialsRequest& outcome) {
    if (step.Continue()) return true;
    step.IsCancelled() ? outcome.SetCancelled() : outcome.Fail(step.Error());
    return false;
}

}  // namespace

CredentialManager::CredentialManager(Ref<Preferences> preferences, Ref<SfcEndpoint> endpoint,
                                     Ref<IGameServer> gameServer, Ref<CredentialSecurity> security)
    : _preferences(std::move(preferences)),
      _gameServer(std::move(gameServer)),
      _security(std::move(security)) {
    endpoint->ConnectivityChanged() += Bind<&CredentialManager::OnConnectivityChanged>(this);
}

std::vector<Ref<LoginService>> CredentialManager::GetAvailableLoginMethods() const {
    std::vector<Ref<LoginService>> valid;
    std::ranges::copy_if(_loginMethods, std::back_inserter(valid), &LoginService::IsValid);
    return valid;
}

Ref<LoginService> CredentialManager::GetLoginMethod(std::string_view id) const {
    for (LoginService* method : _loginMethods) {
        if (method->Identifier() == id && method->IsValid()) return method;
    }
    if (id == Visitor::Id) throw ArgumentNullException("id");
    return nullptr;
}

Ref<LoginService> CredentialManager::GetAutoLoginMethod() {
    Identifiers attempted = ReadList(AutoLoginAttemptedKey);
    Ref<LoginService> chosen;
    for (LoginService* method : _loginMethods) {
        if (method->IsValid() && method->CanAutoLogin() && !Contains(attempted, method->Identifier()))
            chosen = method;
    }
    if (!chosen && attempted.empty()) chosen = GetLoginMethod(Visitor::Id);
    if (chosen) {
        attempted.push_back(chosen->Identifier());
        WriteList(AutoLoginAttemptedKey, attempted);
    }
    return chosen;
}

std::optional<std::string> CredentialManager::GetPrimaryMethod() const {
    return _preferences->TryGet<std::string>(LoginMethodKey);
}

auto CredentialManager::GetSecondaryMethods() const -> Identifiers {
    return ReadList(SecondaryCredentialsKey);
}

auto CredentialManager::GetAllMethods() const -> Identifiers {
    Identifiers all = GetSecondaryMethods();
    if (const auto primary = GetPrimaryMethod(); primary && !primary->empty())
        all.insert(all.begin(), *primary);
    return all;
}

bool CredentialManager::IsMethodSaved(std::string_view id) const { return Contains(GetAllMethods(), id); }

void CredentialManager::SetPrimaryMethod(std::string id) {
    _preferences->Set(LoginMethodKey, id);
    RemoveSecondaryMethod(id);
    _preferences->SaveToDisk();
}

void CredentialManager::RemovePrimaryMethod() {
    _preferences->Remove(LoginMethodKey);
    _preferences->SaveToDisk();
}

void CredentialManager::AddSecondaryMethod(std::string id) {
    Identifiers secondary = GetSecondaryMethods();
    if (Contains(secondary, id)) return;
    secondary.push_back(std::move(id));
    WriteList(SecondaryCredentialsKey, secondary);
}

void CredentialManager::RemoveSecondaryMethod(std::string_view id) {
    if (Identifiers secondary = GetSecondaryMethods(); std::erase(secondary, id) > 0)
        WriteList(SecondaryCredentialsKey, secondary);
}

void CredentialManager::ClearPrimaryMethodAndSecondaryCredentials() {
    _preferences->Remove(SecondaryCredentialsKey);
    RemovePrimaryMethod();
}

void CredentialManager::RemoveCredential(std::string_view id) {
    if (GetPrimaryMethod() != id) return RemoveSecondaryMethod(id);
    if (const Identifiers secondary = GetSecondaryMethods(); !secondary.empty())
        return SetPrimaryMethod(secondary.front());
    if (!_gameServer->IsConnected()) return RemovePrimaryMethod();
    _gameServer->Disconnect(std::make_exception_ptr(AllCredentialRemovedException()));
}

Task<> CredentialManager::GetCredentialsAsync() {
    const auto request = _lastGetCredentials = std::make_shared<GetCredentialsRequest>();
    if (_security->Enabled()) {
        co_await FetchOverTheWeb(request);
    } else {
        co_await _gameServer->SendWithIErrorAsync(request);
    }
    if (!request->Continue() || !request->Response()) co_return;
    for (LoginService* method : _loginMethods)
        method->DetectCredentialState(*request->Response());
}

Task<> CredentialManager::FetchOverTheWeb(std::shared_ptr<GetCredentialsRequest> outcome) {
    outcome->Initialize();
    const auto uuid = std::make_shared<GetCredentialsUuidRequest>();
    co_await _gameServer->SendWithIErrorAsync(uuid);
    if (!PassOn(*uuid, *outcome)) co_return;
    if (!uuid->Response()) co_return outcome->SetCancelled();

    WebServices::AccountCredentialsRequest fetch({uuid->Response()->Uuid});
    co_await fetch.SendAsync();
    if (PassOn(fetch, *outcome)) outcome->SetResponse(Translate(*fetch.Payload->data));
}

const GetCredentialsResponse& CredentialManager::AccountCredentials() const {
    if (!_lastGetCredentials || !_lastGetCredentials->Continue() || !_lastGetCredentials->Response())
        throw InvalidOperationException("The account's credentials aren't known.");
    return *_lastGetCredentials->Response();
}

Routine CredentialManager::LogSecondaryCredentials(std::function<bool()> goesOn) {
    const Identifiers saved = GetAllMethods();
    for (const Ref<LoginService> method : std::vector(_loginMethods)) {
        bool isLinked = Contains(saved, method->Identifier());
        if (method->IsMandatory() && method->CredentialState() == CredentialState::Bindable) {
            co_yield method->AddCredentialTask().Run();
        } else if (method->IsMandatory() && !isLinked && method->IsValid()) {
            AddSecondaryMethod(method->Identifier());
            isLinked = true;
        }
        if (goesOn() && isLinked && method->CredentialState() == CredentialState::Disconnected &&
            method->AuthenticationTask()) {
            co_yield method->AuthenticationTask()->Run();
            method->DetectCredentialState(AccountCredentials());
        }
        // A sign-in that was broken off says nothing against the method.
        if (!goesOn()) co_return;
        if (method->CredentialState() != CredentialState::Connected) {
            method->Logout();
        } else if (!isLinked) {
            // It was linked by a request whose answer was lost.
            AddSecondaryMethod(method->Identifier());
        }
    }
}

Routine CredentialManager::AddLocalCredentials(std::string currentService) {
    const Identifiers previous = GetAllMethods();
    // First of all: without one, the next login would open yet another account.
    _preferences->Remove(SecondaryCredentialsKey);
    SetPrimaryMethod(currentService);
    for (const Ref<LoginService> method : std::vector(_loginMethods)) {
        if (method->Identifier() == currentService || !Contains(previous, method->Identifier())) continue;
        co_yield method->AddCredentialTask().Run();
        if (method->AddCredentialTask().Continue()) AddSecondaryMethod(method->Identifier());
    }
}

auto CredentialManager::ReadList(std::string_view key) const -> Identifiers {
    return _preferences->TryGet<Identifiers>(key).value_or(Identifiers());
}

void CredentialManager::WriteList(std::string_view key, const Identifiers& list) {
    _preferences->SetStructure(key, list);
    _preferences->SaveToDisk();
}

void CredentialManager::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
    const bool isLogout = FailureAs<DisconnectionManualException>(change.Exception) ||
                          FailureAs<AllCredentialRemovedException>(change.Exception);
    if (change.State == SfcConnectivityState::Disconnected && isLogout)
        ClearPrimaryMethodAndSecondaryCredentials();
}

}  // namespace OvrinNet
