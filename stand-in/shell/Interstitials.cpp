/*
 * Counts how often a player has seen an interstitial, notes when, and sends back the updated
 * state. An id is accepted only if it belongs to a past or present event.
 */
#include "data/InterstitialSeenRequest.h"
#include "data/InterstitialSeenResponse.h"
#include "data/InterstitialState.h"
#include "data/InterstitialsState.h"
#include "data/live-events/screens/InterstitialEvent.h"
#include "stand-in/game/LiveEvents.h"
#include "stand-in/game/PlayerStates.h"
#include "stand-in/shell/Shell.h"
#include "stand-in/world/Refusal.h"

namespace StandIn {
namespace {

void CountImpression(Call& call, const InterstitialSeenRequest& request, InterstitialSeenResponse& response) {
    Require(std::ranges::count(LiveEvents<InterstitialEvent>(call, Temporality::Past | Temporality::Present),
                               request.InterstitialUid, &InterstitialEvent::TrackingId) > 0,
            "FailedToFindEvent");
    InterstitialsState& all = call.Own<InterstitialsState>();
    std::shared_ptr<InterstitialState>& state = all.InterstitialStates.GetOrAdd(request.InterstitialUid);
    // GetOrAdd gives a null pointer for an id that is new to this player. As state is a reference
    // into the table, assigning to it stores the new object there.
    if (!state) state = std::make_shared<InterstitialState>();
    ++state->NbImpressions;
    all.LastImpressionTimestamp = state->LastImpressionTimestamp = call.Now;
    response.InterstitialsState = Snapshot<InterstitialsState>(call);
}

}  // namespace

void AddInterstitialCommands(Commands& commands) { commands.Add(CountImpression); }

}  // namespace StandIn
