#pragma once

#include "backend/login/flow/IBootstrap.h"
#include "backend/login/flow/IBootstrapListener.h"
#include "backend/login/methods/LoginService.h"

namespace OvrinNet::WebServices {
class Manifest;
class ManifestFactory;
class Status;
class StatusInfo;
}  // namespace OvrinNet::WebServices

namespace OvrinNet {

class CacheLibrary;
class Connectivity;
class Coppa;
class CredentialManager;
class FacebookTirro1Authenticator;
class Gdpr;
class IDeviceInformation;
class IGameServer;
class Legislation;
class LoginPreferences;
class PostLoginTasks;
class RequestDispatcher;
class SfcToken;
class SfcTokenController;

/// The login flow: from no connection, past the gates, to a session in which everything can be used.
///
///     co_yield bootstrap->Run({.Listener = this});
///     if (bootstrap->IsCancelled()) ...    // run it again
///     if (bootstrap->IsError()) ...        // the cause is innermost
///
/// A run that doesn't succeed leaves the game server disconnected.
class Bootstrap final : public GuardedTask, public IBootstrap {
public:
    struct Args {
        /// Without one: the stored method, else one that needs no asking, else the player's choice.
        Ref<LoginService> LoginMethod{};
        /// Also fetches the manifest of the assets.
        bool Manifest = false;
        /// Called once, with whether the run has succeeded.
        std::function<void(bool)> Callback{};
        int PreferenceNumber = 0;
        Ref<IBootstrapListener> Listener{};
        LoginThirdPartyIdentifierProvider ThirdPartyIdentifierProvider{};
        std::optional<Guid> DI2SessionId{};
    };

    Bootstrap(Ref<CacheLibrary> cache, Ref<Connectivity> connectivity, Ref<IDeviceInformation> device,
              Ref<IGameServer> gameServer, Ref<LoginPreferences> preferences,
              Ref<SfcTokenController> tokenController, Ref<SfcToken> token,
              Ref<CredentialManager> credentials, Ref<Coppa> coppa, Ref<Gdpr> gdpr,
              Ref<WebServices::Status> status, Ref<WebServices::StatusInfo> statusInfo,
              Ref<WebServices::ManifestFactory> manifestFactory, Ref<TermsOfService> terms,
              Ref<PostLoginTasks> postLogin, Ref<FacebookTirro1Authenticator> facebook,
              Ref<RequestDispatcher> dispatcher);

    /// While there is a session, it does nothing but report that it has failed.
    Routine Run(Args args);
    void Cancel() override;

    void SetLoginService(Ref<LoginService> service) { _args.LoginMethod = std::move(service); }
    /// Of the latest run.
    const std::shared_ptr<WebServices::Manifest>& Manifest() const noexcept { return _manifest; }

    Ref<LoginService> GetCurrentLoginMethod() const override { return _args.LoginMethod; }
    std::int64_t GetLastAccountId() const override;
    std::string_view CurrentProcess() const override { return _currentProcess; }
    bool HasAccountChanged() const override { return _hasAccountChanged; }
    bool HasDeviceChanged() const override { return _hasDeviceChanged; }
    bool IsFirstBoot() const override { return _isFirstBoot; }
    Routine ReconnectWithToken(std::string statusToken, std::shared_ptr<TaskResult<>> result) override;

private:
    /// One law, with what the flow does about it.
    struct Gate {
        Ref<Legislation> Law;
        void (IBootstrapListener::*Open)(int ageLimit);
        void (IBootstrapListener::*TellOfReset)(LegislationState previous);
        std::exception_ptr Unanswered;
        LegislationState BeforeLogin = LegislationState::Unknown;
    };

    Routine Body() override;

    // The stages, in their order.
    Routine PreLogin();
    Routine PreLoginLegislation();
    Routine AgreeToTerms();
    Routine InitFacebook();
    Routine Login();
    Routine WaitForToken();
    Routine InitializeRequestManagers();
    Routine PostLoginLegislation();
    Routine GetCredentials();
    Routine SecondaryCredentials();
    Routine PostLogin();

    Routine CheckLegislations();
    Routine ChooseLoginMethod();
    Routine TryLogin(Ref<LoginService> method);
    Routine FallBack();
    void OnLoggedIn();
    /// Like `Await`, but a cancellation that the flow hasn't asked for is this error.
    Routine AwaitOrFail(Task<> task, const char* whenCancelled);
    std::string TosUrl() const;

    void CheckPreferences();
    void SendLegislations();
    void OnDisconnected(const std::exception_ptr& exception);
    void CancelParts();

    const Ref<CacheLibrary> _cache;
    const Ref<Connectivity> _connectivity;
    const Ref<IDeviceInformation> _device;
    const Ref<IGameServer> _gameServer;
    const Ref<LoginPreferences> _preferences;
    const Ref<SfcTokenController> _tokenController;
    const Ref<SfcToken> _token;
    const Ref<CredentialManager> _credentials;
    const Ref<WebServices::Status> _status;
    const Ref<WebServices::StatusInfo> _statusInfo;
    const Ref<WebServices::ManifestFactory> _manifestFactory;
    const Ref<TermsOfService> _terms;
    const Ref<PostLoginTasks> _postLogin;
    const Ref<FacebookTirro1Authenticator> _facebook;
    const Ref<RequestDispatcher> _dispatcher;
    std::array<Gate, 2> _gates;

    Args _args;
    std::shared_ptr<WebServices::Manifest> _manifest;
    std::shared_ptr<BaseLoginResponse> _response;
    std::string_view _currentProcess;
    /// Unlike `IsRunning`, until the run has really ended.
    bool _isInRun = false;
    /// While a login task runs, the end of the connection is for that to report.
    bool _isLoggingIn = false;
    std::exception_ptr _lostWhileLoggingIn;
    bool _success = false;
    bool _hasAccountChanged = false;
    bool _hasDeviceChanged = false;
    bool _isFirstBoot = true;
};

}  // namespace OvrinNet
