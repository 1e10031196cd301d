#pragma once

#include <exception>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "game/services/app-core/popups/NetworkError.h"

namespace Havrel {

class Context;

struct AgeGateAnswer {
    OvrinNet::LegislationState State;
    /// The limit, or a year less: the player isn't asked for more.
    int AgeInput;
};

/// The popups of login and connection, each as a task that ends when the player has answered it.
class NetworkPopupController final : public Trackable {
public:
    explicit NetworkPopupController(Ref<Context> root) : _root(std::move(root)) {}

    /// Early in a start there are neither texts nor navigation. Fails when they don't come within ten
    /// seconds.
    Task<> ReadyToDisplayPopup();

    Task<LoginType> ExecuteMultiLoginPopup(ISystemPopups::LastLogins lastLogins);
    Task<AgeGateAnswer> ExecuteAgeGatePopup(int ageLimit);
    Task<> ExecuteLegalPopup(OvrinNet::LegislationState state);
    Task<AccountChoice> ExecuteAccountConflictPopup(AccountInfo local, AccountInfo remote);
    /// Ends when the player goes on with his new account. Fails with a `DoNotReconnectException` when he
    /// switches to another: the client then starts anew.
    Task<> ExecuteNewAccountPopup(std::int64_t formerAccountId);
    OpenPopup ShowReconnectPopup();

    /// Whichever popup fits the failure. Fails with a `DoNotReconnectException` when the player has been put
    /// out by another device: the client then starts anew, with his account or another.
    Task<> ExecuteErrorPopup(const std::exception_ptr& failure);
    Task<> ExecuteErrorPopup(NetworkError error);

private:
    Task<> ShowAppUpdatePopup();
    Task<> ShowMaintenancePopup();
    Task<> ShowFolderPopup();
    Task<> ShowBumpPopup();
    Task<> ShowErrorPopup(ModalConfirmPopupInfo info, bool isOverlayPopup);
    void SwitchAccounts(const TaskCompletionSource<>& question);
    void Restart(const TaskCompletionSource<>& question);
    Ref<ISystemPopups> Popups() const;
    bool IsReady() const;

    const Ref<Context> _root;
};

}  // namespace Havrel
