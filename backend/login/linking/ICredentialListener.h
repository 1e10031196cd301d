#pragma once

#include <cstdint>
#include <vector>

#include "core/life/Ref.h"

namespace OvrinNet {

class LoginService;

enum class ConflictResolution {
    Invalid,
    /// Keeps the account that is logged in. The other loses all its credentials.
    LocalAccount,
    /// Keeps the other account, and moves this device's credentials there. This one loses them all.
    RemoteAccount,
    /// Ends the session, so that the next login is to the other account. Both stay as they are.
    SwitchAccount,
    Cancel
};

enum class CollisionResolution { Invalid, SwitchAccount, Logout };

/// The credential belongs to another account.
struct ConflictArgs {
    void Resolve(ConflictResolution resolution) const;

    Ref<LoginService> Service;
    std::int64_t OtherAccountId = 0;
    std::vector<ConflictResolution> AvailableResolutions;
};

/// The account has another credential of this kind.
struct CollisionArgs {
    void Resolve(CollisionResolution resolution) const;

    Ref<LoginService> Service;
};

/// Asks the player what is to be done, and calls `Resolve` then or any number of frames later.
class ICredentialListener {
public:
    virtual ~ICredentialListener() = default;
    virtual void OnConflict(const ConflictArgs& args) = 0;
    virtual void OnCollision(const CollisionArgs& args) = 0;
};

}  // namespace OvrinNet
