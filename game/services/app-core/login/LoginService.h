#pragma once

#include <cstdint>
#include <memory>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/app-core/login/LoginType.h"

namespace Havrel {

class AccountConflicts;
class Context;
class LastLoginInfo;
class LoginGates;
class NetworkPopupController;
class NewAccountNotice;
class Reconnection;
class ServerDispatcher;

/// The player's login and session, and the ways in which he can sign in.
class LoginService final : public Trackable {
public:
    LoginService(Ref<Context> root, Ref<ServerDispatcher> dispatcher, Ref<NetworkPopupController> popups);
    ~LoginService() override;

    /// After every login that has led to a session, also a repeated one.
    Event<> Connected;

    /// 0 before the first login.
    std::int64_t AccountId() const noexcept { return _accountId; }
    bool IsFirstLogin() const noexcept { return _isFirstLogin; }
    /// These two are known after `PostLogin`.
    bool IsFirstLoginToday() const noexcept { return _isFirstLoginToday; }
    LoginType LoginMethod() const noexcept { return _loginMethod; }

    // The boot steps, in their order.

    /// Tells the player of each failure, and tries again when he has dismissed it. While reconnecting, it
    /// fails instead.
    Task<> ExecuteLogin();
    Task<> ExecuteInitializeSession();
    void NotifyConnectionListeners() { Connected(); }
    Task<> PostLogin();

    /// Links the method to the account, or signs out of it when it is linked already. The client restarts if
    /// the player goes over to another account on the way. While the server is linking it, nothing happens.
    /// Neither takes `Visitor`.
    Task<> AddCredential(LoginType type);
    /// Whether `AddCredential` is at work, which may be on another account meanwhile.
    bool IsLinking() const;
    void RemoveCredential(LoginType type);
    void RemoveAllCredentials();

private:
    Task<> LogIn();
    /// What has kept the backend's flow from logging in, or none.
    Task<std::exception_ptr> RunLoginFlow();
    Task<> RunLoginFlowOnce();
    bool HasAppleAuthorizationFailed() const;
    void OnLoggedIn();

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    const Ref<NetworkPopupController> _popups;
    const std::unique_ptr<LastLoginInfo> _lastLogins;
    const std::unique_ptr<NewAccountNotice> _newAccounts;
    const std::unique_ptr<LoginGates> _gates;
    const std::unique_ptr<AccountConflicts> _conflicts;
    const std::unique_ptr<Reconnection> _reconnection;
    std::int64_t _accountId = 0;
    bool _isFirstLogin = false;
    bool _isFirstLoginToday = false;
    LoginType _loginMethod = LoginType::Visitor;
};

}  // namespace Havrel
