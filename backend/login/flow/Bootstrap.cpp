#include "backend/login/flow/Bootstrap.h"

#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/information/IDeviceInformation.h"
#include "backend/core/platform/HardwareProfiler.h"
#include "backend/core/session/SfcToken.h"
#include "backend/core/tasks/PostLoginTasks.h"
#include "backend/game-server/IGameServer.h"
#include "backend/game-server/session/SfcTokenController.h"
#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/login/connectors/FacebookTirro1Authenticator.h"
#include "backend/login/flow/BootstrapException.h"
#include "backend/login/flow/LoginPreferences.h"
#include "backend/login/gates/Legislation.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/services/manifest/Manifest.h"
#include "backend/services/status/Status.h"

namespace OvrinNet {
namespace {

/// Holds a flag up for as long as it exists, also in a routine that is dropped half-way.
class Raised {
public:
    Raised(const Trackable& owner, bool& flag) : _owner(owner), _flag(flag) { _flag = true; }
    Raised(const Raised&) = delete;
    ~Raised() {
        if (_owner.IsAlive()) _flag = false;
    }

private:
    const LifeRef _owner;
    bool& _flag;
};

}  // namespace

Bootstrap::Bootstrap(Ref<CacheLibrary> cache, Ref<Connectivity> connectivity, Ref<IDeviceInformation> device,
                     Ref<IGameServer> gameServer, Ref<LoginPreferences> preferences,
                     Ref<SfcTokenController> tokenController, Ref<SfcToken> token,
                     Ref<CredentialManager> credentials, Ref<Coppa> coppa, Ref<Gdpr> gdpr,
                     Ref<WebServices::Status> status, Ref<WebServices::StatusInfo> statusInfo,
                     Ref<WebServices::ManifestFactory> manifestFactory, Ref<TermsOfService> terms,
                     Ref<PostLoginTasks> postLogin, Ref<FacebookTirro1Authenticator> facebook,
                     Ref<RequestDispatcher> dispatcher)
    : _cache(cache),
      _connectivity(connectivity),
      _device(device),
      _gameServer(gameServer),
      _preferences(preferences),
      _tokenController(tokenController),
      _token(token),
      _credentials(credentials),
      _status(status),
      _statusInfo(statusInfo),
      _manifestFactory(manifestFactory),
      _terms(terms),
      _postLogin(postLogin),
      _facebook(facebook),
      _dispatcher(dispatcher),
      _gates{{{coppa, &IBootstrapListener::OnCoppaGate, &IBootstrapListener::OnCoppaServerReset,
               std::make_exception_ptr(BootstrapCoppaException())},
              {gdpr, &IBootstrapListener::OnGdprGate, &IBootstrapListener::OnGdprServerReset,
               std::make_exception_ptr(BootstrapGdprException())}}} {
    _gameServer->Disconnected += Bind<&Bootstrap::OnDisconnected>(this);
}

Routine Bootstrap::Run(Args args) {
    const std::function<void(bool)> callback = args.Callback ? args.Callback : [](bool) {};
    if (_connectivity->GetState(Backend::Tirro1) != ConnectivityState::Disconnected)
        co_return callback(false);
    if (_isInRun) throw InvalidOperationException("Cannot launch a task already running");

    _args = std::move(args);
    {
        const Raised inRun(*this, _isInRun);
        co_yield GuardedTask::Run();
    }

    // Whoever hears of the outcome may end the backend.
    const Ref self(this);
    const bool hasSucceeded = Continue();
    if (!hasSucceeded) _gameServer->Disconnect(std::make_exception_ptr(DisconnectionException(Error())));
    callback(hasSucceeded);
    if (!self || !hasSucceeded) co_return;
    SendLegislations();
    OnSuccessEvent();
}

void Bootstrap::Cancel() {
    GuardedTask::Cancel();
    if (_isInRun) CancelParts();
}

std::int64_t Bootstrap::GetLastAccountId() const { return _preferences->GetLastAccountId(); }

Routine Bootstrap::Body() {
    if (!_args.Listener) throw BootstrapListenerException();
    _success = false;
    _hasDeviceChanged = false;
    _manifest = _manifestFactory->Create();
    _preferences->Initialize(_args.PreferenceNumber);
    if (!HardwareProfiler::DoesHaveEnoughSpace()) throw PreferencesInsufficientSpaceException();

    static constexpr std::pair<std::string_view, Routine (Bootstrap::*)()> stages[] = {
        {"PreLogin", &Bootstrap::PreLogin},
        {"PreLoginLegislation", &Bootstrap::PreLoginLegislation},
        {"TermsOfService", &Bootstrap::AgreeToTerms},
        {"InitFacebook", &Bootstrap::InitFacebook},
        {"Login", &Bootstrap::Login},
        {"Token", &Bootstrap::WaitForToken},
        {"RequestManagerInitialization", &Bootstrap::InitializeRequestManagers},
        {"PostLoginLegislation", &Bootstrap::PostLoginLegislation},
        {"GetCredentials", &Bootstrap::GetCredentials},
        {"SecondaryCredentials", &Bootstrap::SecondaryCredentials},
        {"PostLogin", &Bootstrap::PostLogin},
    };
    for (const auto& [name, stage] : stages) {
        _currentProcess = name;
        co_yield (this->*stage)();
        CheckPreferences();
        if (!Continue()) co_return;
    }

    _success = true;
    _preferences->SaveLastAccountId(_response->AccountId);
    CheckPreferences();
    if (Continue()) OnPostLoginEvent();
}

Routine Bootstrap::PreLogin() {
    co_yield RunPart(_status);
    if (Continue() && _args.Manifest) co_yield RunPart(_manifest.get());
}

Routine Bootstrap::PreLoginLegislation() {
    co_yield CheckLegislations();
    for (Gate& gate : _gates)
        gate.BeforeLogin = gate.Law->CurrentState();
}

Routine Bootstrap::CheckLegislations() {
    for (const Gate& gate : _gates) {
        if (!gate.Law->RequiresGate()) continue;
        _terms->Update(TosUrl());
        std::invoke(gate.Open, *_args.Listener, gate.Law->ChildLegalAgeLimit());
        co_yield WaitUntil([&] { return gate.Law->CurrentState() != LegislationState::Unknown; });
        if (!Continue()) co_return;
        if (gate.Law->RequiresGate()) std::rethrow_exception(gate.Unanswered);
        if (gate.Law->CurrentState() != LegislationState::Inactive) _terms->Agree();
    }
}

Routine Bootstrap::AgreeToTerms() {
    if (_terms->Agreed()) co_return;
    _terms->Update(TosUrl());
    if (_terms->Result() == TermsOfServiceResult::NoNeedToShowTos) co_return;
    if (!_terms->RequiresGate()) throw BootstrapTermsOnlineOptionException(EnumName(_terms->Result()));

    _args.Listener->OnTermsOfServiceGate(_terms->Result());
    co_yield WaitUntil([this] { return _terms->Agreed(); });
    if (Continue() && _terms->Result() != TermsOfServiceResult::NoNeedToShowTos)
        throw BootstrapTermsUnchangedException();
}

Routine Bootstrap::InitFacebook() {
    const Task<> initializing = _facebook->InitializeAsync();
    co_yield WaitUntil([&] { return initializing.IsCompleted(); });
}

Routine Bootstrap::Login() {
    Ref<LoginService>& method = _args.LoginMethod;
    if (method && !method->IsValid()) method = nullptr;
    const std::optional<std::string> primary = _credentials->GetPrimaryMethod();
    if (!method && primary) method = _credentials->GetLoginMethod(*primary);

    if (const Ref<LoginService> candidate =
            method || primary ? nullptr : _credentials->GetAutoLoginMethod()) {
        co_yield TryLogin(candidate);
        if (Continue() && candidate->LoginTask().Continue()) {
            method = candidate;
            co_return OnLoggedIn();
        }
    }
    if (Continue() && !method) co_yield ChooseLoginMethod();
    if (!Continue()) co_return;

    _currentProcess = "Login";
    co_yield TryLogin(method);
    if (Continue() && !method->LoginTask().Continue() && !method->LoginTask().Retriable())
        co_yield FallBack();
    if (Continue()) CopyTaskState(method->LoginTask());
    if (Continue()) OnLoggedIn();
}

Routine Bootstrap::ChooseLoginMethod() {
    _currentProcess = "Login method selection";
    _args.Listener->OnLoginMethodRequired(
        {_credentials->GetAvailableLoginMethods(), Bind<&Bootstrap::SetLoginService>(this)});
    co_yield WaitUntil([this] { return _args.LoginMethod != nullptr; });
    if (!Continue()) co_return;
    if (!_credentials->GetLoginMethod(_args.LoginMethod->Identifier()))
        throw BootstrapLoginMethodException("Please register your login method");
    if (!_args.LoginMethod->IsValid())
        throw BootstrapLoginMethodException("Please check that your login method is valid before using it");
}

Routine Bootstrap::TryLogin(Ref<LoginService> method) {
    _lostWhileLoggingIn = nullptr;
    {
        const Raised loggingIn(*this, _isLoggingIn);
        co_yield method->LoginTask().Run(_args.ThirdPartyIdentifierProvider, _args.DI2SessionId);
    }
    if (Continue() && method->LoginTask().Continue() && _lostWhileLoggingIn) Fail(_lostWhileLoggingIn);
}

Routine Bootstrap::FallBack() {
    if (_credentials->GetSecondaryMethods().empty())
        co_return _credentials->ClearPrimaryMethodAndSecondaryCredentials();
    _credentials->RemoveCredential(_args.LoginMethod->Identifier());
    const Ref<LoginService> promoted =
        _credentials->GetLoginMethod(_credentials->GetPrimaryMethod().value_or(""));
    if (!promoted) co_return;
    _args.LoginMethod = promoted;
    co_yield TryLogin(promoted);
}

void Bootstrap::OnLoggedIn() {
    _response = _args.LoginMethod->LoginTask().LastResponse();
    if (!_response) throw InvalidOperationException("The connection was opened by another login.");
    _credentials->SetPrimaryMethod(_args.LoginMethod->Identifier());
    _hasAccountChanged = GetLastAccountId() != _response->AccountId;
    _hasDeviceChanged = _response->LastDeviceUid != _device->DeviceUid();
}

Routine Bootstrap::WaitForToken() {
    const Task<TokenResult> token = _tokenController->WaitForTokenAsync();
    co_yield AwaitOrFail(token, "A task was canceled.");
    if (Continue() && token.Result().ThirdPartyBumped)
        throw DisconnectionThirdPartyException(_args.LoginMethod->Identifier());
}

Routine Bootstrap::InitializeRequestManagers() {
    if (_hasAccountChanged || _hasDeviceChanged) _cache->Purge(CachePurge::Disk);
    co_yield AwaitOrFail(_dispatcher->InitializeSubscriberAsync(),
                         "The request manager registration was canceled.");
}

Routine Bootstrap::PostLoginLegislation() {
    if (_response->AgeStatus == LegislationState::Unknown) {
        const bool isOtherAccount = GetLastAccountId() != 0 && _hasAccountChanged;
        for (const Gate& gate : _gates) {
            const bool wasAnswered = gate.BeforeLogin == LegislationState::Underage ||
                                     gate.BeforeLogin == LegislationState::Overage;
            if (isOtherAccount) {
                gate.Law->ResetStateAfterAccountSwitch();
            } else if (wasAnswered && gate.Law->RequiresGate()) {
                std::invoke(gate.TellOfReset, *_args.Listener, gate.BeforeLogin);
            }
        }
    }
    co_yield CheckLegislations();
}

Routine Bootstrap::GetCredentials() {
    constexpr const char* cancelled = "The get credentials request was canceled.";
    co_yield AwaitOrFail(_credentials->GetCredentialsAsync(), cancelled);
    if (!Continue()) co_return;
    const GetCredentialsRequest& fetch = *_credentials->LastGetCredentials();
    if (fetch.IsError() && !fetch.IsCancelled()) std::rethrow_exception(fetch.Error());
    if (fetch.IsCancelled() || !fetch.Response()) throw TaskCanceledException(cancelled);
}

Routine Bootstrap::SecondaryCredentials() {
    return _credentials->LogSecondaryCredentials([this] { return Continue(); });
}

Routine Bootstrap::PostLogin() { return RunPart(_postLogin); }

Routine Bootstrap::AwaitOrFail(Task<> task, const char* whenCancelled) {
    co_yield WaitUntil([&] { return task.IsCompleted(); });
    if (Continue() && task.IsCanceled()) throw TaskCanceledException(whenCancelled);
    co_yield Await(task);
}

std::string Bootstrap::TosUrl() const { return _statusInfo->Info() ? _statusInfo->Info()->TosUrl : ""; }

void Bootstrap::CheckPreferences() {
    if (Continue() && _preferences->LastSaveError()) Fail(_preferences->LastSaveError());
}

void Bootstrap::SendLegislations() {
    // The server has one date of birth for both laws. A child's answer comes first.
    const auto first = [&](LegislationState state) {
        return std::ranges::find(_gates, state, [](const Gate& gate) { return gate.Law->CurrentState(); });
    };
    auto chosen = first(LegislationState::Underage);
    if (chosen == _gates.end()) chosen = first(LegislationState::Overage);
    for (const Gate& gate : _gates)
        gate.Law->OnBootstrapSuccess(chosen == _gates.end() || &gate == &*chosen);
}

void Bootstrap::OnDisconnected(const std::exception_ptr& exception) {
    if (!_isInRun) {
        _status->Cancel();
        _postLogin->Cancel();
        if (_success) _isFirstBoot = false;
        return Disconnected(exception);
    }
    const std::exception_ptr reason =
        exception ? exception : std::make_exception_ptr(DisconnectionException());
    if (_isLoggingIn) {
        _lostWhileLoggingIn = reason;
    } else if (Continue()) {
        Fail(reason);
        CancelParts();
    }
}

void Bootstrap::CancelParts() {
    std::vector<LegacyTask*> parts{_status.Get(), _manifest.get(), _postLogin.Get()};
    for (LoginService* method : _credentials->LoginMethods())
        parts.insert(parts.end(),
                     {&method->LoginTask(), &method->AddCredentialTask(), method->AuthenticationTask()});
    for (LegacyTask* part : parts) {
        if (part && part->IsRunning()) part->Cancel();
    }
}

Routine Bootstrap::ReconnectWithToken(std::string statusToken, std::shared_ptr<TaskResult<>> result) {
    if (_connectivity->GetState(Backend::Tirro1) == ConnectivityState::Disconnected) co_return;
    _gameServer->Disconnect(std::make_exception_ptr(DisconnectionInternalAccountSwitchException()));
    _token->Set(std::move(statusToken));
    for (const Ref<LegacyTask>& step :
         {Ref<LegacyTask>(_status), Ref<LegacyTask>(&_args.LoginMethod->LoginTask())}) {
        co_yield step->Run();
        if (step->Continue()) continue;
        result->Error = step->IsError() ? step->Error() : std::make_exception_ptr(TaskCanceledException());
        co_return;
    }
}

}  // namespace OvrinNet
