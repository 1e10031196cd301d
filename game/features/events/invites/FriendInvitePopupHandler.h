#pragma once

#include <memory>
#include <string>

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/events/Handler.h"
#include "game/features/events/invites/FriendInvitePopupView.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/services/hub-events/IFriendInvites.h"

namespace Havrel {

/// Whoever opens it does the inviting and the claiming, and publishes a `RefreshFriendInvitePopup`
/// afterwards.
class FriendInvitePopupHandler final : public PopupHandlerBase<FriendInvitePopupView> {
public:
    /// Both handlers get the event's id, and the second the index of a milestone.
    FriendInvitePopupHandler(std::shared_ptr<FriendInviteHubEvent> event, Handler<std::string> onCreateLink,
                             Handler<std::string, int> onCollectRewards)
        : _event(std::move(event)),
          _onCreateLink(std::move(onCreateLink)),
          _onCollectRewards(std::move(onCollectRewards)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
    void OnShow() override;
    void OnClose() override;

private:
    void OnRewardPressed(int index) const;
    void OnRefreshFriendInvite(const RefreshFriendInvitePopup& refresh) const;

    const std::shared_ptr<FriendInviteHubEvent> _event;
    const Handler<std::string> _onCreateLink;
    const Handler<std::string, int> _onCollectRewards;
};

}  // namespace Havrel
