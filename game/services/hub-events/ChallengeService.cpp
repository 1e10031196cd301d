/*
 * Wins challenge missions by a request and brings the reply into the player's state. The price is
 * checked before anything is sent. The reply then replaces the event's stored state, goes to
 * spending for a receipt, and is reported to tracking. That order matters, as tracking needs the
 * count of wins from before the change and the receipt from after it.
 */
#include "game/services/hub-events/ChallengeService.h"

#include "data/ChallengeEventAutoWinRequest.h"
#include "data/ChallengeEventState.h"
#include "data/EventsState.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/analytics/ClientContext.h"
#include "data/live-events/missions/MissionEvent.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/battles/BattleAutoWinTracker.h"
#include "game/services/tracking/battles/UpiGameplayEpisodeDi2Analytics.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"
#include "models/state/PlayerStateService.h"
#include "support/collections/Empty.h"

namespace Havrel {

Task<Receipt> ChallengeService::AutoWin(std::shared_ptr<ChallengeHubEvent> challenge, int missionIndex,
                                        int amount) {
    const EntryCost cost = challenge->Data().GetEntryCost(missionIndex);
    // A cost without a resource is not checked. Otherwise the price of all the wins is asked for
    // at once: 3 wins at 5 each need 15. Too little ends in Refused, with no request sent.
    if (!cost.ResourceUid.empty() &&
        !_upsells->CheckHasEnough(cost.ResourceUid, cost.Amount * amount, ClientContext::ChallengeEvent))
        co_return Receipt{Receipt::Outcome::Refused};

    ChallengeEventAutoWinRequest request;
    request.EventId = challenge->Model().Id();
    request.MissionIndex = missionIndex;
    request.Amount = amount;
    // The callback holds its own share of the challenge, so the event is still there when the
    // reply comes, even if others have let go of it.
    co_return co_await _spending->Send(request, [this, challenge, missionIndex](const auto& reply) {
        return ApplyAutoWin(reply, *challenge, missionIndex);
    });
}

Receipt ChallengeService::ApplyAutoWin(const ChallengeEventAutoWinResponse& reply,
                                       ChallengeHubEvent& challenge, int missionIndex) {
    // Read before the new state is stored, because the difference is the number of wins to report:
    // 5 before and 2 in the reply make 3.
    const int winsBefore = challenge.Model().GetWinsRemaining();
    const auto states = _root->GetBinding<PlayerStateService>();
    const auto events = states->Get<EventsState>();
    events->ChallengeEventStates.Set(reply.EventId, reply.NewEventState);
    states->Set(events);
    const Receipt receipt = _spending->ApplyReply(reply, ClientContext::AutoWin);

    const auto& mission = challenge.MissionAt(missionIndex).MissionData();
    BattleAutoWinTracker::SendAutoWinTrackerEvent(*_root->GetBinding<ItemActionDi2Analytics>(),
                                                  *_root->GetBinding<UpiGameplayEpisodeDi2Analytics>(),
                                                  {.BattleType = "challenge",
                                                   .BattleId = mission ? OrEmpty(mission->FriendlyName) : "",
                                                   .BattleSource = "liveops_hub",
                                                   .Difficulty = MissionDifficulty::Invalid,
                                                   .Mission = mission},
                                                  winsBefore - reply.NewEventState->WinsRemaining,
                                                  challenge.Model().GetWinsRemaining(), receipt.Deltas);
    return receipt;
}

}  // namespace Havrel
