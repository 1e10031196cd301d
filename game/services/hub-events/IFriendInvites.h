#pragma once

#include <memory>

#include "game/services/hub-events/HubEventKinds.h"

namespace Havrel {

/// On the bus: the popup of the invitations hides while characters are revealed.
struct RefreshFriendInvitePopup {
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
