/*
 * Brings a player of level four into the hub and lets tests change the server's state with the
 * client following. Start writes the level on the server and waits until the hub's events are
 * complete. Achieve hands the server's response to the client's own handler, and Release waits
 * until held answers have been worked off. WinChallenge writes to the server's state only, so it
 * belongs in the function given to Start, before the client reads that state.
 */
#include "tests/game/services/hub-events/kit/Veteran.h"

#include <algorithm>

#include "data/ChallengeEventState.h"
#include "data/EventsState.h"
#include "data/HeartbeatRequest.h"
#include "data/HeartbeatResponse.h"
#include "data/MissionState.h"
#include "data/ObjectivesChangesPayload.h"
#include "data/PlayerLevelConfig.h"
#include "data/PublicPlayerState.h"
#include "data/QuestsResetResponse.h"
#include "data/ResourceState.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/player/PlayerLevels.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/hub-events/HubEventStore.h"
#include "models/characters/AgnosticStatusEffectParameters.h"
#include "stand-in/state/DocumentText.h"

namespace Havrel {

void Veteran::Start(const Amounts& amounts, const std::function<void(StandIn::Call&)>& more) {
    StartWith(amounts, [more](StandIn::Call& call) {
        constexpr int Level = 4;
        // The index counts from zero, so level 4 is index 3. It goes with the experience set
        // below, so that no reached level is left unclaimed.
        call.Own<PublicPlayerState>().LastClaimedLevelIndex = Level - 1;
        call.Own<ResourceState>().Resources.Set(
            PseudoEnumConverter::GetUid(PseudoEnums::Milestone::XP_Player),
            GetCumulativeXpForLevel(*call.Design().GetConfig<PlayerLevelConfig>(), Level));
        // Runs last, so that a test's own settings win over these; the default is an empty
        // function, which must not be called.
        if (more) more(call);
    });
    // An event whose picture fails would keep this waiting, so tests of such events use StartWith.
    Play().WaitUntil("the events have their pictures", [&] {
        return std::ranges::all_of(Game.Get<HubEventStore>()->All(), [](const auto& event) {
            return event->EventSprite() && event->BadgeSprite();
        });
    });
}

void Veteran::Achieve(ObjectiveActionType action, int count, const StandIn::Facts& facts) {
    const std::string json = Game.Server.Run(Game.AccountId(), [&](StandIn::Call& call) {
        QuestsResetResponse response;
        StandIn::ReportProgress(call, response, action, count, facts);
        // The response travels as text and is read anew, so the client's objects share nothing
        // with the server's.
        return StandIn::ToDocumentText(response);
    });
    const auto reply = StandIn::FromDocumentText<QuestsResetResponse>(json);
    Game.Get<ObjectiveService>()->HandleServerResponse(reply.ObjectivesChangesPayload.get());
    Play().Step(2);
}

void Veteran::Open(ScreenRequest request) {
    Ways()->GoTo(std::move(request));
    Settle();
    Play().Step(3);
}

void Veteran::CloseRewards() {
    Play().Tap("RewardPopupView/Confirm");
    Play().WaitUntilGone("RewardPopupView");
}

// The heartbeat goes out after the release, so once it is answered the released answers have
// arrived too. Settle then lets what they set off come to rest.
void Veteran::Release(const std::string& command) {
    Game.Server.Faults.Release(command);
    // Answers come in order.
    static_cast<void>(Game.Ended(Game.Get<ServerDispatcher>()->Send(HeartbeatRequest())));
    Settle();
}

void WinChallenge(StandIn::Call& call, const std::string& eventId, int missions, int winsRemaining) {
    const auto events = StandIn::LiveEvents<MissionEvent>(call);
    // The event must be among the live ones, since the result is used without a check.
    const MissionEvent& event = **std::ranges::find(events, eventId, &MissionEvent::Id);
    const auto state = std::make_shared<ChallengeEventState>();
    state->StartTimestamp = event.Actual.UtcBeginAt();
    state->WinsRemaining = winsRemaining;
    for (const MissionContainerObject& container : *event.MissionContainers) {
        const auto& mission = state->MissionStates.emplace_back(std::make_shared<MissionState>());
        mission->MissionUid = container.Mission->MissionDataReference.Reference()->Uid;
        // The new state is already counted here. With `missions` at 1, the first makes the size 1
        // and is won; the second makes it 2 and keeps only its uid.
        if (std::ssize(state->MissionStates) > missions) continue;
        mission->IsCompleted = true;
        mission->StarsEarned = 3;
        mission->LastWinTimestamp = call.Now;
    }
    // Replaces whatever state the player had for this event.
    call.Own<EventsState>().ChallengeEventStates.Set(eventId, state);
}

}  // namespace Havrel
