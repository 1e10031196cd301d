/*
 * Lets players invite others by link and rewards them for newcomers who reach an event's level. A
 * link passes through a fixed chain: MakeLink creates its token and records the maker, CreateLink
 * files it under a running event, RegisterLink ties a new player to it, CompleteLink counts that
 * player once the level is reached, and ClaimReward pays the inviter by milestone. RegisterLink
 * and CompleteLink write to the inviter's InviteState as well as the caller's.
 */
#include "backend/services/friends/GetFriendRequestShareableLink.h"
#include "backend/services/friends/SendFriendRequestByToken.h"
#include "data/ClaimInviteRewardRequest.h"
#include "data/ClaimInviteRewardResponse.h"
#include "data/CompleteInviteLinkRequest.h"
#include "data/CompleteInviteLinkResponse.h"
#include "data/CreateInviteLinkRequest.h"
#include "data/CreateInviteLinkResponse.h"
#include "data/InviteEventInfo.h"
#include "data/InviteLinkInfo.h"
#include "data/InviteProgressionInfo.h"
#include "data/InviteState.h"
#include "data/RefreshInviteStateRequest.h"
#include "data/RefreshInviteStateResponse.h"
#include "data/RegisterInviteLinkRequest.h"
#include "data/RegisterInviteLinkResponse.h"
#include "data/RosterState.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/objectives/FriendInviteEvent.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/world/Refusal.h"
#include "support/bytes/Guid.h"

namespace StandIn {
namespace {

using namespace WebServices;

/// Kept under its token.
struct FriendLink {
    FieldTable Fields() { return {{"maker", Maker}}; }
    std::int64_t Maker = 0;
};

// An unknown token gives 0, so 0 stands for no maker.
std::int64_t MakerOf(Call& call, const std::string& token) {
    const FriendLink* const link = call.Find<FriendLink>(0, token);
    return link ? link->Maker : 0;
}

void MakeLink(Call& call, const FriendRequestShareableLinkBody&,
              FriendRequestShareableLinkResponse& response) {
    const std::string token = Guid::New().ToString();
    // The link carries just the token; its maker is found through this shared record.
    call.Shared<FriendLink>(token).Maker = call.AccountId;
    response.dynamicLink = "mirovantis://invite/friendRequest/" + token;
}

// Reports the outcome and changes neither account. An unknown token is ruled out before the maker
// is compared with the caller.
void Befriend(Call& call, const SendFriendRequestByTokenBody& body,
              SendFriendRequestByTokenResponse& response) {
    using enum SendFriendRequestByTokenResponse::FailureReasonCode;
    const std::int64_t maker = MakerOf(call, body.token);
    response.friendRequests.push_back({maker, maker == 0                ? BadToken
                                              : maker == call.AccountId ? CallerEqualSender
                                                                        : None});
}

// Refuses instead of returning null, so CreateLink can call it purely as a check and the others
// can use the result at once.
std::shared_ptr<const FriendInviteEvent> RunningEvent(Call& call, std::string_view eventId) {
    for (auto& event : LiveEvents<FriendInviteEvent>(call)) {
        if (GetTrackingId(event->TrackingId) == eventId) return event;
    }
    throw Refusal("FailedToFindEvent");
}

// Adds an entry on first use, so callers go through RunningEvent first; otherwise an unknown id
// would leave an entry behind. The reference leads to an object held by a shared pointer and stays
// valid when the list grows.
InviteEventInfo& OwnInfo(Call& call, const std::string& eventId) {
    auto& events = call.Own<InviteState>().Events;
    const auto found =
        std::ranges::find_if(events, [&](const auto& info) { return info->EventId == eventId; });
    if (found != events.end()) return **found;
    events.push_back(std::make_shared<InviteEventInfo>());
    events.back()->EventId = eventId;
    return *events.back();
}

/// With the id of its event.
std::pair<InviteLinkInfo&, std::string> LinkOf(Call& call, std::int64_t inviter, const std::string& token) {
    // A token is accepted only if this inviter made it and CreateLink has filed it under an event.
    // The link returned belongs to the inviter's state, so changing it changes that account and
    // not the caller's.
    Require(MakerOf(call, token) == inviter, "InvalidInviteLink");
    for (const auto& event : call.Of<InviteState>(inviter).Events) {
        for (const auto& link : event->GeneratedInvitations) {
            if (link->Token == token) return {*link, OrEmpty(event->EventId)};
        }
    }
    throw Refusal("InvalidInviteLink");
}

void CreateLink(Call& call, const CreateInviteLinkRequest& request, CreateInviteLinkResponse& response) {
    response.EventId = OrEmpty(request.EventId);
    RunningEvent(call, response.EventId);
    Require(MakerOf(call, request.Token) == call.AccountId, "InvalidInviteLink");
    const auto link = std::make_shared<InviteLinkInfo>();
    link->Token = request.Token;
    link->ShortLink = request.ShortLink;
    link->LinkGeneratedTimestamp = call.Now;
    OwnInfo(call, response.EventId).GeneratedInvitations.push_back(link);
    response.LinkInfo = link;
    response.InviteState = Snapshot<InviteState>(call);
}

void RegisterLink(Call& call, const RegisterInviteLinkRequest& request,
                  RegisterInviteLinkResponse& response) {
    InviteState& own = call.Own<InviteState>();
    // An account can be invited once, and not by itself. CompleteLink keeps ProgressionInfo, so
    // this holds after completion too.
    Require(!own.ProgressionInfo && request.AccountId != call.AccountId, "AlreadyInvited");
    const auto [link, eventId] = LinkOf(call, request.AccountId, request.Token);
    // One level divides the two steps: with a CompletionLevel of 10, a player at 9 can still
    // register, and must reach 10 before CompleteLink accepts.
    Require(PlayerLevel(call) < RunningEvent(call, eventId)->CompletionLevel, "NotANewPlayer");
    // The pair holds a reference, so the const binding does not prevent this change to the
    // inviter's link. It comes after the checks, so that a refused request adds nobody.
    link.PendingInvitees.push_back(call.AccountId);

    const auto progress = std::make_shared<InviteProgressionInfo>();
    progress->InviterAccountId = request.AccountId;
    progress->Token = request.Token;
    progress->EventId = eventId;
    progress->NewPlayer = true;
    own.ProgressionInfo = progress;
    response.InviteState = Snapshot<InviteState>(call);
}

void CompleteLink(Call& call, const CompleteInviteLinkRequest&, CompleteInviteLinkResponse& response) {
    InviteState& own = call.Own<InviteState>();
    Require(own.ProgressionInfo && !own.ProgressionInfo->Completed, "NothingToComplete");
    // A changed copy replaces the stored object, so a holder of the old one sees no change.
    const auto progress = std::make_shared<InviteProgressionInfo>(*own.ProgressionInfo);
    const auto [link, eventId] = LinkOf(call, progress->InviterAccountId, progress->Token);
    // The event must still be running now, not just when the player registered.
    Require(PlayerLevel(call) >= RunningEvent(call, eventId)->CompletionLevel, "LevelTooLow");
    // Moves the player from pending to eligible, the list that ClaimReward counts.
    std::erase(link.PendingInvitees, call.AccountId);
    link.EligibleInvitees.push_back(call.AccountId);
    progress->Completed = true;
    own.ProgressionInfo = progress;
    response.InviteState = Snapshot<InviteState>(call);
}

void ClaimReward(Call& call, const ClaimInviteRewardRequest& request, ClaimInviteRewardResponse& response) {
    const auto event = RunningEvent(call, request.EventId);
    InviteEventInfo& info = OwnInfo(call, request.EventId);
    // Milestones are claimed in order: with 2 claimed, index 2 is the one accepted, provided that
    // it exists.
    Require(request.RewardIndex == info.MilestoneClaimed &&
                request.RewardIndex < std::ssize(event->CompletionMilestones),
            "InvalidRewardIndex");
    const auto& milestone = event->CompletionMilestones[static_cast<std::size_t>(info.MilestoneClaimed++)];
    std::ptrdiff_t friends = 0;
    // Friends are added up over all links of the event, so 2 on one link and 1 on another meet a
    // milestone of 3. Pending ones do not count.
    for (const auto& link : info.GeneratedInvitations)
        friends += std::ssize(link->EligibleInvitees);
    Require(friends >= milestone.CompletionCount, "NotEnoughFriends");

    Wallet(call, response).Grant(milestone.Rewards);
    response.EventId = request.EventId;
    response.RewardIndex = request.RewardIndex;
    response.InviteState = Snapshot<InviteState>(call);
    response.RosterState = Snapshot<RosterState>(call);
}

}  // namespace

void AddInviteCommands(Commands& commands) {
    // The first two answer web service calls, the rest game requests.
    commands.Web.Add<GetFriendRequestShareableLink>(MakeLink);
    commands.Web.Add<SendFriendRequestByToken>(Befriend);
    commands.Add(CreateLink);
    commands.Add(RegisterLink);
    commands.Add(CompleteLink);
    commands.Add(ClaimReward);
    // Changes nothing itself, but shows the caller what other players' requests have done to their
    // links.
    commands.Add([](Call& call, const RefreshInviteStateRequest&, RefreshInviteStateResponse& response) {
        response.InviteState = Snapshot<InviteState>(call);
    });
}

}  // namespace StandIn
