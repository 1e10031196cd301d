#pragma once

#include <optional>
#include <vector>

#include "game/services/app-core/contexts/Context.h"
#include "game/services/invites/IDynamicLinks.h"

namespace Havrel {

struct FriendInviteEvent;
struct InviteState;

/// Makes the player's links, registers one that has brought the player here, and tells the server when such a
/// player has come far enough.
class InviteManager final : public Trackable {
public:
    InviteManager(Ref<Context> root, Ref<IDynamicLinks> links);

    /// Registers the links that have waited for it, and then fetches the state.
    Task<> Initialize();
    /// Whom the player's links have brought, and whether his own is completed.
    Task<> Refresh();
    /// The short one. It is used again for a day.
    Task<std::string> CreateLink(std::string eventId);
    /// Completes the link that has brought the player, if he has come far enough.
    void CompleteLinkIfDue();

    static std::string GetToken(std::string_view longLink);

private:
    void ProcessLink(const std::string& url);
    Task<> SendRegisterInviteLinkRequest(std::string url);
    Task<> CompleteLink();
    std::optional<std::string> TryGetLink(std::string_view eventId) const;
    /// Null unless it runs.
    std::shared_ptr<const FriendInviteEvent> GetEvent(std::string_view eventId) const;
    /// Of the link that has brought the player.
    std::shared_ptr<const FriendInviteEvent> InvitingEvent(const InviteState& state) const;
    void Store(std::shared_ptr<InviteState> state) const;

    const Ref<Context> _root;
    const Ref<IDynamicLinks> _links;
    std::vector<std::string> _invite;
    bool _initialized = false;
};

}  // namespace Havrel
