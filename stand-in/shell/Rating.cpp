/*
 * Pays the feedback rewards of a rate-the-app event, once for each player and event. The request
 * names the event by its tracking id, and the paid mark is kept under that same id.
 */
#include "data/RateAppClaimRewardsRequest.h"
#include "data/RateAppClaimRewardsResponse.h"
#include "data/live-events/EventIds.h"
#include "data/live-events/screens/RateAppEvent.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/Wallet.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {
namespace {

/// Kept under the event's id.
struct Rating {
    FieldTable Fields() { return {{"paid", IsPaid}}; }
    bool IsPaid = false;
};

void ClaimRewards(Call& call, const RateAppClaimRewardsRequest& request,
                  RateAppClaimRewardsResponse& response) {
    const auto events = LiveEvents<RateAppEvent>(call);
    const auto event = std::ranges::find(events, request.EventTrackingId,
                                         [](const auto& each) { return GetTrackingId(each->TrackingId); });
    Require(event != events.end(), "FailedToFindEvent");
    // The exchange marks the event as paid and yields the former value: the first claim reads
    // false and passes, a second reads true and is refused before the grant.
    Require(!std::exchange(call.Own<Rating>(request.EventTrackingId).IsPaid, true), "AlreadyClaimed");
    Wallet(call, response).Grant((*event)->FeedbackRewards);
}

}  // namespace

void AddRatingCommands(Commands& commands) { commands.Add(ClaimRewards); }

}  // namespace StandIn
