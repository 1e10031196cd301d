#pragma once

#include "backend/login/messages/Proof.h"
#include "backend/login/proofs/CredentialState.h"
#include "core/life/Trackable.h"
#include "core/tasks/CancellationToken.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// The half of a login method that knows nothing of the game server, which can so use it to log in again by
/// itself.
class ProofSource : public Trackable {
public:
    /// For a login. The player has to be signed in already.
    virtual Task<Proof> GetProofAsync(CancellationToken cancellation) = 0;
    /// For adding the credential to an account.
    virtual Task<Proof> GetNewProofAsync(CancellationToken cancellation) {
        return GetProofAsync(std::move(cancellation));
    }

    OvrinNet::CredentialState CredentialState = OvrinNet::CredentialState::Unknown;
};

}  // namespace OvrinNet
