#include "backend/login/methods/LoginService.h"

#include "backend/core/errors/DisconnectionException.h"
#include "backend/login/gates/Legislation.h"
#include "backend/login/methods/CredentialManager.h"
#include "backend/login/methods/LoginContext.h"
#include "backend/sfc/SfcEndpoint.h"
#include "backend/sfc/messages/FrameworkMessages.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {

LoginService::LoginService(Ref<LoginContext> context, std::string identifier, Ref<ProofSource> proofs)
    : _context(*context), _identifier(std::move(identifier)), _proofs(std::move(proofs)) {
    _context.Endpoint->RegisterEventCallback<ThirdPartyBumpResponse>(
        {this, [this](const auto&) { ThirdPartyLogout(); }});
    _context.Endpoint->ConnectivityChanged() += Bind<&LoginService::OnConnectivityChanged>(this);
    _context.Credentials->AddLoginMethod(this);
}

LoginService::LoginService(Ref<LoginContext> context, Ref<ProofSource> proofs,
                           Ref<IThirdPartyAuthenticator> connector,
                           const OvrinNet::AuthenticationTask::Wording& wording)
    : LoginService(std::move(context), wording.Identifier, std::move(proofs)) {
    _connector = std::move(connector);
    _authentication = std::make_unique<OvrinNet::AuthenticationTask>(_connector, wording);
}

LoginService::~LoginService() { _context.Credentials->RemoveLoginMethod(this); }

void LoginService::DetectCredentialState(const GetCredentialsResponse& credentials) {
    using enum OvrinNet::CredentialState;
    if (!IsValid()) return SetCredentialState(NotAvailable);
    if (!UserOf(credentials)) return SetCredentialState(Bindable);
    OnFound(credentials);
    if (!IsConnected()) return SetCredentialState(Disconnected);
    SetCredentialState(IsSameAccount(credentials) ? Connected : Unbindable);
}

bool LoginService::IsSameAccount(const GetCredentialsResponse& credentials) const {
    if (!_connector) return true;
    const std::optional<std::string> user = UserOf(credentials);
    return user && user == _connector->UserId();
}

void LoginService::Logout() {
    ThirdPartyLogout();
    _context.Credentials->RemoveCredential(_identifier);
    MarkSignedOut();
}

void LoginService::ThirdPartyLogout() {
    if (_connector) _connector->Logout();
}

bool LoginService::IsOfAge() const { return _context.Coppa->IsDisabled() && _context.Gdpr->IsDisabled(); }

void LoginService::OnConnectivityChanged(const SfcConnectivityStateArgs& change) {
    if (change.State != SfcConnectivityState::Disconnected ||
        !FailureAs<DisconnectionManualException>(change.Exception))
        return;
    ThirdPartyLogout();
    MarkSignedOut();
}

void LoginService::MarkSignedOut() {
    using enum OvrinNet::CredentialState;
    if (CredentialState() == Connected || CredentialState() == Unbindable) SetCredentialState(Disconnected);
}

}  // namespace OvrinNet
