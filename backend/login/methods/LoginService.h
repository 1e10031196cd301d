#pragma once

#include "backend/login/linking/AddCredentialTask.h"
#include "backend/login/messages/CredentialCommands.h"
#include "backend/login/methods/AuthenticationTask.h"
#include "backend/login/methods/LoginTask.h"
#include "backend/login/proofs/ProofSource.h"

namespace OvrinNet {

struct SfcConnectivityStateArgs;

/// One way of telling the game server who the player is, with the tasks that use it. It is known to the
/// `CredentialManager` for as long as it exists.
class LoginService : public Trackable {
public:
    ~LoginService() override;

    /// As it is stored on the device.
    const std::string& Identifier() const noexcept { return _identifier; }
    /// Whether it may be offered, on this device and to this player.
    virtual bool IsValid() const = 0;
    /// Whether a first start may try it unasked.
    virtual bool CanAutoLogin() const { return false; }
    /// Whether every account has to have it.
    virtual bool IsMandatory() const { return false; }
    /// Whether somebody is signed in to the outside service.
    bool IsConnected() const { return !_connector || _connector->IsConnected(); }

    OvrinNet::CredentialState CredentialState() const { return _proofs->CredentialState; }
    void SetCredentialState(OvrinNet::CredentialState state) { _proofs->CredentialState = state; }
    void DetectCredentialState(const GetCredentialsResponse& credentials);
    /// Whether the account's credential of this kind is that of the user who is signed in.
    bool IsSameAccount(const GetCredentialsResponse& credentials) const;

    /// Signs out, and takes the method off those that the device logs in with. The account keeps it.
    void Logout();
    /// Only signs out.
    void ThirdPartyLogout();

    OvrinNet::LoginTask& LoginTask() noexcept { return _login; }
    OvrinNet::AddCredentialTask& AddCredentialTask() noexcept { return _addCredential; }
    /// Null without an outside service.
    OvrinNet::AuthenticationTask* AuthenticationTask() noexcept { return _authentication.get(); }

    // For those tasks.
    ProofSource& Proofs() const { return *_proofs; }
    virtual void OnLoginEnded(const OvrinNet::LoginTask&) {}
    virtual void OnAddCredentialEnded(const OvrinNet::AddCredentialTask&) {}
    /// The account that the device has come from has lost all its credentials.
    virtual void OnAccountStripped() {}

protected:
    LoginService(Ref<LoginContext> context, std::string identifier, Ref<ProofSource> proofs);
    LoginService(Ref<LoginContext> context, Ref<ProofSource> proofs, Ref<IThirdPartyAuthenticator> connector,
                 const OvrinNet::AuthenticationTask::Wording& wording);

    /// Whose the account's credential of this kind is; none when it has none.
    virtual std::optional<std::string> UserOf(const GetCredentialsResponse& credentials) const = 0;
    virtual void OnFound(const GetCredentialsResponse&) {}

    /// Whether no law for the protection of children applies, as far as is known.
    bool IsOfAge() const;

private:
    void OnConnectivityChanged(const SfcConnectivityStateArgs& change);
    void MarkSignedOut();

    const LoginContext& _context;
    const std::string _identifier;
    const Ref<ProofSource> _proofs;
    Ref<IThirdPartyAuthenticator> _connector;
    std::unique_ptr<OvrinNet::AuthenticationTask> _authentication;
    OvrinNet::LoginTask _login{_context, *this};
    OvrinNet::AddCredentialTask _addCredential{_context, *this};
};

}  // namespace OvrinNet
