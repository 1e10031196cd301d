#pragma once

#include "backend/login/linking/ICredentialListener.h"
#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/app-core/popups/ISystemPopups.h"

namespace Havrel {

class Context;
class NetworkPopupController;
class ServerDispatcher;

/// Has the player decide when a credential that he links leads to another account.
class AccountConflicts final : public Trackable, public OvrinNet::ICredentialListener {
public:
    AccountConflicts(Ref<Context> root, Ref<ServerDispatcher> dispatcher, Ref<NetworkPopupController> popups);

    void OnConflict(const OvrinNet::ConflictArgs& args) override;
    void OnCollision(const OvrinNet::CollisionArgs& args) override;

    /// Covers the screen while his choice is carried out: either account may be the one that is signed in.
    OpenPopup Settling;

private:
    Task<> Settle(OvrinNet::ConflictArgs args);
    Task<OvrinNet::ConflictResolution> AskPlayer(std::int64_t otherAccountId);

    const Ref<Context> _root;
    const Ref<ServerDispatcher> _dispatcher;
    const Ref<NetworkPopupController> _popups;
};

}  // namespace Havrel
