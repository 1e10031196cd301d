/*
 * Turns what happened to a link into an event. The senders take a common base from
 * BuildBasicContent and add what their kind needs: nothing for a reward, the location for a
 * redirection, the inviter and a level condition for an invitation. A reward link brings a result
 * code, which GetResult reads; the others are reported as successes outright.
 */
#include "game/services/tracking/facades/DeepLinkDi2Analytics.h"

#include "sdk/events/DeepLink.h"

namespace Havrel {
namespace {

using LinkResult = Tracked::DeepLinkExecutionResult;
using LinkData = Tracked::DeepLinkDataType;

// Several codes may share one result, as "D" and "R" do. The comparison is exact, so "s" or an
// empty text ends as Unknown.
LinkResult GetResult(std::string_view code) {
    if (code == "S") return LinkResult::Success;
    if (code == "E") return LinkResult::BeforeValidDate;
    if (code == "L") return LinkResult::AfterValidDate;
    if (code == "D" || code == "R") return LinkResult::Disabled;
    if (code == "A" || code == "B" || code == "C") return LinkResult::ServiceUnavailable;
    return code == "N" ? LinkResult::LinkNotFound : LinkResult::Unknown;
}

Tracked::DeepLink BuildBasicContent(const std::string& id, const std::string& templateId, LinkResult result,
                                    Tracked::DeepLinkInteractionType interaction, LinkData data) {
    // Type and completion are derived here so that they can't contradict the other fields: a Gift
    // with code "E" becomes Static, BeforeValidDate and not complete. The invocation id is new at
    // each call.
    return {.LinkId = id,
            .LinkInvocationUUID = Tracked::UUID::Create(),
            .LinkTemplateId = templateId,
            .LinkType = data == LinkData::FriendInvite ? Tracked::DeepLinkType::Dynamic
                                                       : Tracked::DeepLinkType::Static,
            .ExecutionResult = result,
            .Complete = result == LinkResult::Success,
            .InteractionType = interaction,
            .DataType = data};
}

}  // namespace

EventId DeepLinkDi2Analytics::SendRedeemRewardLinkEvent(const std::string& id, const std::string& templateId,
                                                        std::string_view result) {
    return _channel->Send(
        BuildBasicContent(id, templateId, GetResult(result), Interaction::Reward, LinkData::Gift));
}

EventId DeepLinkDi2Analytics::SendInGameRedirectionLinkEvent(const std::string& destination) {
    // The destination doubles as the link id. "R" is the template id here and never passes through
    // GetResult.
    auto event =
        BuildBasicContent(destination, "R", LinkResult::Success, Interaction::Open, LinkData::Location);
    event.LocationContent = Tracked::DeepLinkLocationContent{destination};
    return _channel->Send(std::move(event));
}

EventId DeepLinkDi2Analytics::SendFriendInviteEvent(const std::string& id, std::int64_t inviterAccountId,
                                                    int completionLevel, Interaction type) {
    auto event = BuildBasicContent(id, "R", LinkResult::Success, type, LinkData::FriendInvite);
    event.ProducerId = Tracked::Identifier{Tracked::IdType::PlayerId, ToText(inviterAccountId)};
    return _channel->Send(std::move(event),
                          CustomData().Set("condition", "reach_account_level_" + ToText(completionLevel)));
}

}  // namespace Havrel
