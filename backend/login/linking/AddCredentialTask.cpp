#include "backend/login/linking/AddCredentialTask.h"

#include "backend/core/connectivity/Connectivity.h"
#include "backend/core/errors/DisconnectionException.h"
#include "backend/game-server/IGameServer.h"
#include "backend/login/flow/IBootstrap.h"
#include "backend/login/linking/AddCredentialException.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/methods/LoginContext.h"
#include "backend/login/methods/LoginMethods.h"
#include "backend/login/proofs/CredentialSecurity.h"
#include "backend/services/account/AccountCredentialInfosRequest.h"
#include "backend/services/status/Status.h"

namespace OvrinNet {
namespace {

/// Of a request that hasn't succeeded.
std::exception_ptr FailureOf(const auto& request) {
    return request.IsError() ? request.Error() : std::make_exception_ptr(TaskCanceledException());
}

}  // namespace

Routine AddCredentialTask::AddCredential(Ref<ICredentialListener> listener) {
    _listener = std::move(listener);
    co_yield Run();
}

void AddCredentialTask::Cancel() {
    MethodTask::Cancel();
    if (_borrowed) _borrowed->Cancel();
}

std::shared_ptr<AddCredentialBaseResponse> AddCredentialTask::LastResponse() const {
    return _request ? std::dynamic_pointer_cast<AddCredentialBaseResponse>(_request->GetResponse()) : nullptr;
}

bool AddCredentialTask::IsBound() const {
    if (_context.Bootstrap->GetCurrentLoginMethod() == &_method) return true;
    const auto response = LastResponse();
    return response && response->Ok &&
           (response->Result == CredentialResult::Success ||
            response->Result == CredentialResult::AlreadyAdded);
}

template <class Failure>
Routine AddCredentialTask::Send(SfcRequestPtr request) {
    const Task<> sending = _context.GameServer->SendAsync(request);
    co_yield WaitUntil([&] { return sending.IsCompleted(); });
    if (Continue() && (!request->Continue() || !request->GetResponse()))
        FailWith(Failure(FailureOf(*request)));
}

Routine AddCredentialTask::Body() {
    if (!_method.IsValid()) throw AddCredentialInvalidServiceException();
    co_yield Authenticate();
    if (Continue()) co_yield SendAddCredentialRequest();
    _method.OnAddCredentialEnded(*this);
}

Routine AddCredentialTask::SendAddCredentialRequest() {
    co_yield MakeRequest(std::bind_front(&ProofSource::GetNewProofAsync, &_method.Proofs()),
                         MakeAddCredentialRequest);
    if (Continue()) co_yield Send<AddCredentialRequestException>(_request);
    if (!Continue()) co_return;

    switch (const CredentialResult result = LastResponse()->Result) {
        case CredentialResult::Success:
            AddLocally();
            co_yield Await(_context.Credentials->GetCredentialsAsync());
            // While the server limits the command, the answer is one from before the link.
            if (_method.IsConnected()) _method.SetCredentialState(CredentialState::Connected);
            break;
        case CredentialResult::AlreadyAdded:
            co_yield OnAlreadyAdded();
            break;
        case CredentialResult::AlreadyUsed:
            co_yield OnAlreadyUsed();
            break;
        case CredentialResult::ThirdPartyFailed:
            _method.ThirdPartyLogout();
            FailWith(AddCredentialBindingException(result, "An error occurred with the third party."));
            _method.SetCredentialState(CredentialState::Bindable);
            break;
    }
}

void AddCredentialTask::AddLocally() {
    _method.SetCredentialState(CredentialState::Connected);
    _context.Credentials->AddSecondaryMethod(_method.Identifier());
}

Routine AddCredentialTask::OnAlreadyAdded() {
    if (_method.IsSameAccount(_context.Credentials->AccountCredentials())) {
        AddLocally();
        co_return;
    }
    if (!_listener) {
        _method.SetCredentialState(CredentialState::Unbindable);
        _method.Logout();
        FailWith(AddCredentialBindingException(
            CredentialResult::AlreadyAdded,
            "Used credentials are not the same as the credentials linked to your tirro account."));
        co_return;
    }

    SelectedCollisionResolution = CollisionResolution::Invalid;
    _listener->OnCollision({&_method});
    co_yield AwaitChoice([this] { return SelectedCollisionResolution != CollisionResolution::Invalid; });
    if (!Continue()) co_return;
    if (SelectedCollisionResolution == CollisionResolution::Logout) {
        _method.Logout();
    } else {
        co_yield CheckStatus();
        if (Continue()) SwitchAtNextLogin();
    }
}

Routine AddCredentialTask::OnAlreadyUsed() {
    if (!_listener) {
        _method.SetCredentialState(CredentialState::Bindable);
        FailWith(AddCredentialBindingException(CredentialResult::AlreadyUsed,
                                               "Credential is already used by another account."));
        co_return;
    }
    const std::optional<std::int64_t> other = LastResponse()->OtherAccountId;
    if (!other) throw InvalidOperationException("The server hasn't said whose the credential is.");

    const Task<bool> offersSwitch =
        _method.Identifier() == Facebook::Id ? WouldMergeClash(*other) : FromResult(true);
    co_yield Await(offersSwitch);
    if (!Continue()) co_return;
    const auto offered =
        offersSwitch.Result() ? ConflictResolution::SwitchAccount : ConflictResolution::RemoteAccount;

    SelectedConflictResolution = ConflictResolution::Invalid;
    _listener->OnConflict({&_method, *other, {offered, ConflictResolution::Cancel}});
    co_yield AwaitChoice([this] { return SelectedConflictResolution != ConflictResolution::Invalid; });
    if (Continue()) co_yield ResolveConflict(SelectedConflictResolution);
}

Task<bool> AddCredentialTask::WouldMergeClash(std::int64_t otherAccountId) {
    const GetCredentialsResponse& own = _context.Credentials->AccountCredentials();
    const bool isSecure = _context.Security->Enabled();
    std::vector<std::string> keys;
    if (own.GameCenterCredential) keys.push_back(isSecure ? "gameCenterId" : "cp");
    if (own.GoogleCredential) keys.push_back(isSecure ? "gPlayId" : "gi");
    if (own.AppleCredential) keys.push_back(isSecure ? "signInAppleId" : "su");
    if (keys.empty()) co_return false;

    if (isSecure) {
        WebServices::AccountCredentialInfosRequest request({{otherAccountId}, std::move(keys)});
        co_await request.SendAsync();
        if (!request.Continue()) throw AddCredentialRequestException(FailureOf(request));
        co_return !request.Payload->data->credentialInfo.empty();
    }
    const auto request = std::make_shared<CredentialInfoAccountsRequest>();
    request->AccountIds = {otherAccountId};
    request->CredentialInfoKeys = std::move(keys);
    const auto [response, error] = co_await _context.GameServer->SendWithIErrorAsync(request);
    if (error) throw AddCredentialRequestException(FailureOf(*request));
    co_return !response->CredentialInfo.empty();
}

Routine AddCredentialTask::AwaitChoice(std::function<bool()> isMade) {
    const auto isCutOff = [this] { return !_context.Connectivity->IsConnected(Backend::Tirro1); };
    co_yield WaitUntil([&] { return isMade() || isCutOff(); });
    if (Continue() && isCutOff()) FailWith(DisconnectionException("Disconnected."));
}

Routine AddCredentialTask::ResolveConflict(ConflictResolution resolution) {
    if (resolution == ConflictResolution::Cancel) {
        Cancel();
        co_return;
    }
    co_yield CheckStatus();
    if (!Continue()) co_return;
    if (resolution == ConflictResolution::SwitchAccount) SwitchAtNextLogin();
    if (resolution == ConflictResolution::LocalAccount) co_yield KeepLocalAccount();
    if (resolution == ConflictResolution::RemoteAccount) co_yield KeepOtherAccount();
}

// Only the account that is logged in can be stripped. Whatever fails on the way, the next login is to open
// the one that is kept: once the strip is sent, nothing may lead to the other any more.

Routine AddCredentialTask::KeepLocalAccount() {
    const Ref<LoginTask> toLocal = &_context.Bootstrap->GetCurrentLoginMethod()->LoginTask();
    co_yield SwitchTo(&_method.LoginTask());
    if (Continue()) co_yield StripAccount();
    if (_context.GameServer->IsConnected()) co_yield SwitchTo(toLocal);
    if (Continue()) co_yield SendAddCredentialRequest();
}

Routine AddCredentialTask::KeepOtherAccount() {
    CredentialManager& credentials = *_context.Credentials;
    const std::optional<std::string> former = credentials.GetPrimaryMethod();
    credentials.SetPrimaryMethod(_method.Identifier());
    if (former) credentials.AddSecondaryMethod(*former);
    co_yield StripAccount();
    if (!Continue()) {
        const bool isRefused = IsError() && _context.GameServer->IsConnected();
        if (former && isRefused) credentials.SetPrimaryMethod(*former);
        co_return;
    }
    for (LoginService* const method : credentials.LoginMethods())
        method->OnAccountStripped();

    co_yield SwitchTo(&_method.LoginTask());
    if (Continue()) co_yield Await(credentials.GetCredentialsAsync());
    if (Continue()) co_yield SendAddCredentialRequest();
    if (!Continue()) co_return;
    co_yield credentials.AddLocalCredentials(_method.Identifier());
    _context.GameServer->Disconnect(std::make_exception_ptr(DisconnectionManualAccountSwitchException()));
}

Routine AddCredentialTask::StripAccount() {
    const auto strip = std::make_shared<DisableAllCredentialsRequest>();
    if (TimeOut) strip->TimeOut = TimeOut;
    co_yield Send<AddCredentialDisableCredentialsException>(strip);
}

Routine AddCredentialTask::CheckStatus() {
    // Another check begins whenever the player comes back to the game.
    co_yield WaitUntil([this] { return !_context.Status->IsRunning(); });
    if (!Continue()) co_return;
    _borrowed = _context.Status;
    co_yield _context.Status->Run();
    _borrowed = nullptr;
    if (Continue() && !_context.Status->Continue())
        FailWith(AddCredentialStatusException(_context.Status->Error()));
}

Routine AddCredentialTask::SwitchTo(Ref<LoginTask> login) {
    _context.GameServer->Disconnect(std::make_exception_ptr(DisconnectionInternalAccountSwitchException()));
    _borrowed = login;
    co_yield login->Run();
    _borrowed = nullptr;
    if (Continue() && !login->Continue()) FailWith(AddCredentialAccountSwitchException(login->Error()));
}

void AddCredentialTask::SwitchAtNextLogin() {
    _context.Credentials->SetPrimaryMethod(_method.Identifier());
    _context.GameServer->Disconnect(std::make_exception_ptr(DisconnectionManualAccountSwitchException()));
}

}  // namespace OvrinNet
