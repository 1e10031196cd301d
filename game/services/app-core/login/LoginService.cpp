/*
 * Runs the boot steps of a login and links or unlinks sign-in methods. `ExecuteLogin` repeats the
 * backend's flow until it yields a session, then records the account and raises a response for it;
 * `ExecuteInitializeSession` introduces the client to the game server, and `PostLogin` reports the
 * method and notes the time. `Reconnection` shares these steps: while it is logging in, failures
 * go to it instead of to an error popup. The account id of the first login is the reference: a
 * later login to another one restarts the client.
 */
#include "game/services/app-core/login/LoginService.h"

#include <algorithm>

#include "backend/core/information/LanguageInformation.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/game-server/session/NetworkTimeManager.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/flow/Bootstrap.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/services/status/StatusException.h"
#include "backend/storage/Preferences.h"
#include "data/LoginResponse.h"
#include "data/PostLoginRequest.h"
#include "data/PostLoginResponse.h"
#include "data/SessionInitRequest.h"
#include "data/SessionInitResponse.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/app-core/login/AccountConflicts.h"
#include "game/services/app-core/login/ConnectionExceptions.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/IGamerIdSource.h"
#include "game/services/app-core/login/LastLoginInfo.h"
#include "game/services/app-core/login/LoginGates.h"
#include "game/services/app-core/login/LoginStepTimer.h"
#include "game/services/app-core/login/NewAccountNotice.h"
#include "game/services/app-core/login/Reconnection.h"
#include "game/services/app-core/popups/NetworkPopupController.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "models/profile/AppModel.h"
#include "runtime-kit/tasks/Delay.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace Havrel {
namespace {

using OvrinNet::Bootstrap;

/// The innermost cause, but for those whose own causes say less: without a network every address is unknown.
std::exception_ptr CauseOf(const std::exception_ptr& failure) {
    if (IsAnyOf<OvrinNet::PreferencesException, OvrinNet::WebServices::StatusException,
                OvrinNet::TaskTimeoutException>(failure))
        return failure;
    // Wrappers come off first, then the inner exceptions are followed. Each level goes through the
    // list above again, so a timeout inside two wrappers is returned itself, not what caused it.
    if (const std::exception_ptr only = Unwrap(failure); only != failure) return CauseOf(only);
    const auto* const exception = FailureAs<Exception>(failure);
    return exception && exception->Inner() ? CauseOf(exception->Inner()) : failure;
}

Ref<OvrinNet::LoginService> LinkableServiceOf(Context& root, LoginType type) {
    if (type == LoginType::Visitor) ThrowNotSupported(type);
    return SignInServiceOf(root, type);
}

/// Whether the server may have linked the method already. Before that, the player is signing in to it.
bool IsBeingLinked(OvrinNet::LoginService& service) {
    // A method may have no authentication task, hence the null check. While that task runs the
    // player is still at the provider's sign-in, so `AddCredential` may cancel it and begin again.
    const auto* const signIn = service.AuthenticationTask();
    return service.AddCredentialTask().IsRunning() && !(signIn && signIn->IsRunning());
}

void CancelIfBusy(OvrinNet::LoginService& service) {
    const std::array<OvrinNet::LegacyTask*, 3> tasks{&service.AddCredentialTask(),
                                                     service.AuthenticationTask(), &service.LoginTask()};
    // If just one of them runs, all are cancelled, so that no remainder of the earlier attempt
    // meets the new one. Idle tasks are left untouched.
    if (std::ranges::none_of(tasks, [](const auto* task) { return task && task->IsRunning(); })) return;
    for (OvrinNet::LegacyTask* const task : tasks) {
        if (task) task->Cancel();
    }
}

void AskForPublicProfile(OvrinNet::FacebookTirro1Authenticator& facebook) {
    if (std::ranges::count(facebook.ReadPermissions, "public_profile") == 0)
        facebook.ReadPermissions.emplace_back("public_profile");
}

}  // namespace

// `_gates` takes a reference to `_lastLogins`, which must therefore stay declared before it in the
// header: members are initialised in that order.
LoginService::LoginService(Ref<Context> root, Ref<ServerDispatcher> dispatcher,
                           Ref<NetworkPopupController> popups)
    : _root(root),
      _dispatcher(dispatcher),
      _popups(popups),
      _lastLogins(std::make_unique<LastLoginInfo>(root->GetBinding<OvrinNet::DirectoryManager>())),
      _newAccounts(std::make_unique<NewAccountNotice>(root, popups)),
      _gates(std::make_unique<LoginGates>(root, popups, _lastLogins.get())),
      _conflicts(std::make_unique<AccountConflicts>(root, dispatcher, popups)),
      _reconnection(std::make_unique<Reconnection>(root, dispatcher, popups)) {
    root->GetBinding<OvrinNet::NetworkTimeManager>()->SyncEveryLogin = true;
    AskForPublicProfile(*root->GetBinding<OvrinNet::FacebookTirro1Authenticator>());
}

// Defined here because the header only forward-declares the types that the `unique_ptr` members
// delete.
LoginService::~LoginService() = default;

// With `_accountId` at 7, a login that ends on account 9 restarts the client and throws.
// `OnLoggedIn` is then skipped, so nothing is told of account 9 and `_accountId` stays 7. The
// first login finds 0 and passes.
Task<> LoginService::ExecuteLogin() {
    co_await LogIn();
    const std::int64_t accountId = _root->GetBinding<OvrinNet::AccountInformation>()->AccountId();
    if (_accountId != 0 && _accountId != accountId) {
        // All that the game shows is the other account's.
        _root->GetBinding<IStartUp>()->ReBootstrap();
        throw DoNotReconnectException();
    }
    OnLoggedIn();
}

// Each round shows its failure and waits until the popup is dismissed. The notice of a new account
// comes only after a login has succeeded.
Task<> LoginService::LogIn() {
    while (const std::exception_ptr failure = co_await RunLoginFlow()) {
        // That tries again by itself, or tells the player.
        if (_reconnection->IsLoggingIn()) std::rethrow_exception(failure);
        co_await _popups->ReadyToDisplayPopup();
        co_await _popups->ExecuteErrorPopup(failure);
    }
    co_await _newAccounts->ShowIfDue();
}

Task<std::exception_ptr> LoginService::RunLoginFlow() {
    const Ref<Bootstrap> flow = _root->GetBinding<Bootstrap>();
    const LoginStepTimer timer("ovrinnet bootstrap");
    while (true) {
        co_await RunLoginFlowOnce();
        // The server says so only once, also to a login that then fails.
        if (_reconnection->IsLoggingIn() && flow->HasDeviceChanged())
            _root->GetBinding<IStartUp>()->CatchUp();
        // A flow that ended without an error but can't continue was cancelled, for instance by
        // `LoginGates`. That and a closed Apple sheet run the flow again; other errors leave the
        // loop and reach the caller.
        if (flow->Continue() || (flow->IsError() && !HasAppleAuthorizationFailed())) break;
        if (!flow->IsError()) HvLogger::LogHvError("Login was cancelled");
        // Gives the frame back between rounds, so that a flow that is cancelled at once doesn't
        // spin.
        co_await DelayOneFrame();
    }
    // One event covers all rounds, as the timer was started before the loop: its duration includes
    // the cancelled ones.
    timer.SendBootstrapStepEvent(!flow->IsError());
    co_return flow->IsError() ? CauseOf(flow->Error()) : nullptr;
}

Task<> LoginService::RunLoginFlowOnce() {
    const Ref<Bootstrap> flow = _root->GetBinding<Bootstrap>();
    co_await RunRoutine(flow->Run({.Listener = _gates.get()}));
    // Until `PostLogin` overwrites it, `_lastLogins` still holds the account from before this
    // login, which is what the notice compares with.
    _newAccounts->Note(_lastLogins->AccountId());
}

// That is how the system reports a player who has closed its sheet.
bool LoginService::HasAppleAuthorizationFailed() const {
    // Where Apple sign-in isn't bound, this is false and each error counts as a real one.
    const auto apple = _root->TryGetBinding<OvrinNet::Apple>();
    return apple &&
           apple->GetError().find("com.apple.AuthenticationServices.AuthorizationError error 1000") !=
               std::string::npos;
}

void LoginService::OnLoggedIn() {
    const auto session = _root->GetBinding<OvrinNet::SessionInformation>();
    LoginResponse response;
    // A session without an id gives 0, which `ExecuteLogin` takes to mean that there was no
    // earlier login.
    _accountId = response.AccountId = session->AccountId().value_or(0);
    _isFirstLogin = response.NewUser = session->Current().NewAccount.value_or(false);
    CrashReporter::Current().SetUserId(std::to_string(_accountId));
    if (const auto id = session->Current().SessionId) CrashKeys::SetSessionID(std::to_string(*id));
    // The response is put together here and not received through `Send`, so both events are raised
    // by hand: one for listeners to logins, one for those to any response.
    _dispatcher->OnResponse<LoginResponse>()(response);
    _dispatcher->OnResponse<BaseResponse>()(response);
}

Task<> LoginService::ExecuteInitializeSession() {
    const LoginStepTimer timer("session init");
    // A relogin whose connection is gone again fails here rather than sending, so that the
    // reconnection can count the try as failed.
    if (_reconnection->IsLoggingIn() && !_dispatcher->IsConnected()) throw OvrinNet::DisconnectionException();
    SessionInitRequest request;
    const auto names = _root->TryGetBinding<IGamerIdSource>();
    request.GamerId =
        names ? names->DisplayGamerId() : LocalizationUtil::Localize("IDS_NAMEGEN_DEFAULT_TITLE");
    request.Version = AppContext::AppVersion();
    request.IsCoppa = CoppaGdprUtil::GetIsGdprOrCoppa();
    // A failed request throws here, so neither the server version nor the step event is recorded
    // for it.
    const auto response = (co_await _dispatcher->Send(request)).Require();

    HvLogger::LogHvInfo("Connected to: " + response->Server);
    _root->GetBinding<AppModel>()->ServerExtensionVersion = response->Server;
    CrashKeys::SetServerVersion(response->Server);
    timer.SendBootstrapStepEvent();
}

Task<> LoginService::PostLogin() {
    PostLoginRequest request;
    // Without a primary method the server receives the text "null", and `LoginTypeOf` below is
    // given the same text.
    request.LoginMethod =
        _root->GetBinding<OvrinNet::CredentialManager>()->GetPrimaryMethod().value_or("null");
    request.Language = _root->GetBinding<OvrinNet::LanguageInformation>()->GetISO639_1();
    (co_await _dispatcher->Send(request, {.RetryCount = RequestRetryCount})).Require();

    _loginMethod = LoginTypeOf(request.LoginMethod);
    const auto dayOf = [](DateTime time) { return std::chrono::floor<std::chrono::days>(time); };
    // Must be worked out before `Note` replaces the stored time. Calendar days count, not hours:
    // 23:50 and then 00:10 is a new day, 08:00 and then 20:00 is not. A method never used on this
    // device compares with the earliest date, which gives true. As times are kept by method,
    // changing the method can make it true twice in a day.
    _isFirstLoginToday =
        dayOf(WallClock::Now()) > dayOf(_lastLogins->Of(_loginMethod).value_or(EarliestDateTime));
    _lastLogins->Note(_loginMethod, _accountId);
}

Task<> LoginService::AddCredential(LoginType type) {
    const Ref<OvrinNet::LoginService> service = LinkableServiceOf(*_root, type);
    if (IsBeingLinked(*service)) co_return;
    if (service->CredentialState() == OvrinNet::CredentialState::Connected) co_return service->Logout();

    const auto account = _root->GetBinding<OvrinNet::AccountInformation>();
    // Read before linking starts, since a conflict may move the player to another account; the
    // comparison below depends on the old value.
    const std::int64_t accountId = account->AccountId();
    CancelIfBusy(*service);
    OvrinNet::AddCredentialTask& adding = service->AddCredentialTask();
    co_await RunRoutine(adding.AddCredential(_conflicts.get()));
    if (!_dispatcher->IsConnected()) {
        // Only one login at a time: a connection that was lost by chance is being restored already.
        co_await (_reconnection->IsUnderWay() ? _dispatcher->WhenConnected() : LogIn());
    }
    if (account->AccountId() != accountId) co_return _root->GetBinding<IStartUp>()->ReBootstrap();
    // Reached only if the account is unchanged. On a restart the cover stays up, so the old
    // account's screen isn't uncovered.
    _conflicts->Settling.Close();
    // The server may have linked it, and only its answer have been lost.
    const bool isLinked = service->CredentialState() == OvrinNet::CredentialState::Connected;
    if (adding.IsError() && !isLinked) std::rethrow_exception(CauseOf(adding.Error()));
}

bool LoginService::IsLinking() const {
    using enum LoginType;
    // Asks the tasks themselves instead of keeping a flag, so it also holds while `AddCredential`
    // is waiting for the player. `Visitor` is left out because it can't be linked.
    return std::ranges::any_of(
        std::array{Facebook, GooglePlay, GameCenter, SignInWithApple},
        [this](LoginType type) { return SignInServiceOf(*_root, type)->AddCredentialTask().IsRunning(); });
}

void LoginService::RemoveCredential(LoginType type) { LinkableServiceOf(*_root, type)->Logout(); }

void LoginService::RemoveAllCredentials() {
    using enum LoginType;
    // Goes past `LinkableServiceOf`, which would throw for `Visitor`: here the guest has to be
    // signed out as well.
    for (const LoginType type : {Facebook, GooglePlay, GameCenter, SignInWithApple, Visitor})
        SignInServiceOf(*_root, type)->Logout();
}

}  // namespace Havrel
