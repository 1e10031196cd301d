#pragma once

#include "backend/login/linking/ICredentialListener.h"
#include "backend/login/messages/AddCredentialRequest.h"
#include "backend/login/methods/MethodTask.h"

namespace OvrinNet {

class LoginTask;

/// Links one method to the account that is logged in. Where that changes the account, it ends the session:
/// the caller then runs the login flow again. It fails with an `AddCredentialException`, or with what signing
/// in has failed with.
class AddCredentialTask final : public MethodTask {
public:
    using MethodTask::MethodTask;

    /// Without a listener, a dispute over the credential is an error.
    Routine AddCredential(Ref<ICredentialListener> listener);
    void Cancel() override;

    std::shared_ptr<AddCredentialBaseResponse> LastResponse() const;
    bool IsBound() const;

    ConflictResolution SelectedConflictResolution = ConflictResolution::Invalid;
    CollisionResolution SelectedCollisionResolution = CollisionResolution::Invalid;

private:
    Routine Body() override;
    Routine SendAddCredentialRequest();
    Routine OnAlreadyAdded();
    Routine OnAlreadyUsed();
    void AddLocally();

    /// Whether both accounts have a credential of one of the kinds that can't be moved.
    Task<bool> WouldMergeClash(std::int64_t otherAccountId);
    Routine AwaitChoice(std::function<bool()> isMade);
    Routine ResolveConflict(ConflictResolution resolution);
    Routine KeepLocalAccount();
    Routine KeepOtherAccount();
    /// Takes all credentials from the account that is logged in.
    Routine StripAccount();
    Routine CheckStatus();
    Routine SwitchTo(Ref<LoginTask> login);
    void SwitchAtNextLogin();

    /// Fails with a `Failure` around whatever keeps the request from being answered well.
    template <class Failure>
    Routine Send(SfcRequestPtr request);

    Ref<ICredentialListener> _listener;
    /// A task of somebody else's that this one is running.
    Ref<LegacyTask> _borrowed;
};

}  // namespace OvrinNet
