/*
 * Offers a method for each kind of link and, for invitations, one for each stage. The invite
 * methods differ just in the interaction type that they hand to SendFriendInviteEvent. No state
 * links the stages, so the caller has to pass the same link id each time if they are to be
 * matched.
 */
#pragma once

#include "game/services/tracking/channel/TrackingFacade.h"
#include "sdk/events/DeepLinkInteractionType.h"

namespace Havrel {

/// Reports links that give a reward, lead to a place in the game or invite a friend.
class DeepLinkDi2Analytics final : public TrackingFacade {
public:
    using TrackingFacade::TrackingFacade;

    /// The result is the server's one-letter code.
    EventId SendRedeemRewardLinkEvent(const std::string& id, const std::string& templateId,
                                      std::string_view result);
    // Takes no result and reports a success, so it suits a redirection that has worked.
    EventId SendInGameRedirectionLinkEvent(const std::string& destination);
    EventId SendCreateInviteLinkEvent(const std::string& id, std::int64_t inviterAccountId,
                                      int completionLevel) {
        return SendFriendInviteEvent(id, inviterAccountId, completionLevel, Interaction::Create);
    }
    // Registration is reported as Open. The account id is still the inviter's.
    EventId SendRegisterInviteLinkEvent(const std::string& id, std::int64_t inviterAccountId,
                                        int completionLevel) {
        return SendFriendInviteEvent(id, inviterAccountId, completionLevel, Interaction::Open);
    }
    EventId SendFriendInviteCompletedEvent(const std::string& id, std::int64_t inviterAccountId,
                                           int completionLevel) {
        return SendFriendInviteEvent(id, inviterAccountId, completionLevel, Interaction::Complete);
    }

private:
    using Interaction = Tracked::DeepLinkInteractionType;

    // The alias Interaction has to stand before this declaration, which names it as a parameter
    // type; the inline bodies above may use it earlier because they are compiled as if the class
    // were complete.
    EventId SendFriendInviteEvent(const std::string& id, std::int64_t inviterAccountId, int completionLevel,
                                  Interaction type);
};

}  // namespace Havrel
