#pragma once

#include <memory>

#include "data/InviteState.h"
#include "game/services/hub-events/HubEventKinds.h"

namespace Havrel {

/// On the bus, when the state of the invitations has changed. Their popup hides while characters are
/// revealed.
struct RefreshFriendInvitePopup {
    std::shared_ptr<InviteState> State;
    bool ShouldHide = false;
};

/// The invitations as the list of events sees them. The home binds it.
class IFriendInvites {
public:
    virtual void OpenFriendInvitePopup(std::shared_ptr<FriendInviteHubEvent> event) = 0;

protected:
    ~IFriendInvites() = default;
};

}  // namespace Havrel
