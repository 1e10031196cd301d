#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/hub-events/IFriendInvites.h"

namespace Havrel {

class BattleModel;

/// Opens the popup of the invitations, shares the player's link, and claims what friends have earned.
class FriendInviteController final : public Trackable, public IFriendInvites {
public:
    explicit FriendInviteController(Ref<Context> home) : _home(std::move(home)) {}

    void OpenFriendInvitePopup(std::shared_ptr<FriendInviteHubEvent> event) override;
    /// After the first win of a mission that the event names.
    void TryOpenFriendInvitePopupAfterBattle(const BattleModel& battle);

private:
    Task<> CreateInviteLink(std::string eventId);
    Task<> CollectRewards(std::string eventId, int index);
    void RefreshPopup(bool shouldHide) const;

    const Ref<Context> _home;
};

}  // namespace Havrel
