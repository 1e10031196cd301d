#pragma once

#include "backend/core/errors/DisconnectionException.h"
#include "backend/login/messages/CredentialCommands.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

class CredentialSecurity;
class IGameServer;
class LoginService;
class Preferences;
class SfcEndpoint;
struct SfcConnectivityStateArgs;

class AllCredentialRemovedException : public DisconnectionException {
public:
    AllCredentialRemovedException()
        : DisconnectionException("There is no login method left. Disconnect the game server.") {}
};

/// The device's memory of how the player logs in: the primary method, which the next login uses, and the
/// secondary ones, which lead to the same account. Each change is saved at once.
class CredentialManager final : public Trackable {
public:
    using Identifiers = std::vector<std::string>;

    CredentialManager(Ref<Preferences> preferences, Ref<SfcEndpoint> endpoint, Ref<IGameServer> gameServer,
                      Ref<CredentialSecurity> security);

    void AddLoginMethod(LoginService* method) { _loginMethods.push_back(method); }
    void RemoveLoginMethod(LoginService* method) { std::erase(_loginMethods, method); }
    const std::vector<LoginService*>& LoginMethods() const noexcept { return _loginMethods; }
    /// Those that are valid.
    std::vector<Ref<LoginService>> GetAvailableLoginMethods() const;
    /// Empty unless it is valid. The guest always has to be.
    Ref<LoginService> GetLoginMethod(std::string_view id) const;
    /// One that may be tried unasked and never was; on the very first start, failing that, the guest. It
    /// counts as tried from now on.
    Ref<LoginService> GetAutoLoginMethod();

    std::optional<std::string> GetPrimaryMethod() const;
    Identifiers GetSecondaryMethods() const;
    /// The primary one first.
    Identifiers GetAllMethods() const;
    bool IsMethodSaved(std::string_view id) const;

    void SetPrimaryMethod(std::string id);
    void RemovePrimaryMethod();
    void AddSecondaryMethod(std::string id);
    void RemoveSecondaryMethod(std::string_view id);
    void ClearPrimaryMethodAndSecondaryCredentials();
    /// A secondary method takes the primary's place. When none is left, the session ends.
    void RemoveCredential(std::string_view id);

    /// Fetches the account's credentials, and lets each method find out how it stands. `LastGetCredentials`
    /// tells whether the fetch has worked.
    Task<> GetCredentialsAsync();
    const std::shared_ptr<GetCredentialsRequest>& LastGetCredentials() const noexcept {
        return _lastGetCredentials;
    }
    /// What the latest fetch has brought. An `InvalidOperationException` when it has brought nothing.
    const GetCredentialsResponse& AccountCredentials() const;

    /// After a login: gives the account a guest if it has none, signs in to the stored methods, and forgets
    /// those that don't lead to this account. It stops between methods once `goesOn` says no.
    Routine LogSecondaryCredentials(std::function<bool()> goesOn);
    /// Adds the device's other methods to the account that `currentService` has just led to.
    Routine AddLocalCredentials(std::string currentService);

private:
    Task<> FetchOverTheWeb(std::shared_ptr<GetCredentialsRequest> outcome);
    Identifiers ReadList(std::string_view key) const;
    void WriteList(std::string_view key, const Identifiers& list);
    void OnConnectivityChanged(const SfcConnectivityStateArgs& change);

    const Ref<Preferences> _preferences;
    const Ref<IGameServer> _gameServer;
    const Ref<CredentialSecurity> _security;
    std::vector<LoginService*> _loginMethods;
    std::shared_ptr<GetCredentialsRequest> _lastGetCredentials;
};

}  // namespace OvrinNet
