/*
 * Starts event missions and carries out auto-wins for the screens that show them. StartMission
 * checks the content and, for challenges, the entry cost, then goes to pre-battle, directly or by
 * way of a narrative sequence. ShowAutoWin fills the panel with a price and passes a confirmed
 * amount to OnChallengeEventAutoWin, which waits for the service. Because the panel can be closed
 * or shown again during that wait, the two share the counter _showing. The requirement view and
 * the visit report are separate helpers.
 */
#include "game/features/events/missions/EventMissions.h"

#include <vector>

#include "data/DataReference.h"
#include "data/LivingWorldNodeType.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/MissionDifficulty.h"
#include "data/NavigationTrigger.h"
#include "data/Requirement.h"
#include "data/TutorialViewEnum.h"
#include "data/analytics/ClientContext.h"
#include "data/live-events/missions/MissionEvent.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Receipt.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/hub-events/ChallengeService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/missions/auto-win/AutoWinPanel.h"
#include "game/ui/missions/requirements/RequirementDetailView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/events/EventMissionModel.h"
#include "models/requirements/RecordsOf.h"
#include "models/requirements/RequirementModel.h"
#include "models/requirements/RequirementService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/NarrativeSequenceModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/collections/Empty.h"

namespace Havrel {

void EventMissions::StartMission(const Subject& event, int missionIndex, const StartOptions& options) const {
    const EventMissionModel& mission = event->MissionAt(missionIndex);
    if (!mission.GetContentForDifficulty(MissionDifficulty::Normal)) return;
    const EntryCost cost = event->Data().GetEntryCost(missionIndex);
    // Only a challenge whose cost names a resource is checked here; if CheckHasEnough declines,
    // the mission isn't started.
    if (event->IsChallenge() && !cost.ResourceUid.empty() &&
        !_context->GetBinding<UpsellService>()->CheckHasEnough(cost.ResourceUid, cost.Amount,
                                                               ClientContext::ChallengeEvent))
        return;

    const auto preBattle = _context->GetBinding<PreBattleService>();
    // The payload is built now and stored in the handler, so a narrative sequence played first
    // doesn't change what pre-battle receives. The options are copied too, as the reference may be
    // gone by then.
    const Handler<> goToPreBattle(
        preBattle.Get(),
        [preBattle, options, payload = event->MakePreBattlePayload(missionIndex, options.IsFromLocator)] {
            preBattle->GoToPreBattle(payload, options.BackoutOfPrebattleAction);
        });
    if (options.SkipNarrativeSequence || mission.NarrativeSequenceStart().empty()) {
        if (const auto canvases = _context->TryGetBinding<CanvasManager>(); canvases && event->IsChallenge())
            canvases->ResetToDefault();
        return goToPreBattle();
    }
    // Pre-battle is not entered here: the handler is passed along for the sequence to continue
    // with.
    RuntimeHook::StartCoroutine(preBattle->GoToNarrativeSequence(
        goToPreBattle, DataReference(mission.NarrativeSequenceStart()),
        {OrEmpty(mission.MissionData()->FriendlyName), NarrativeSequenceTrackingSceneLocation::PreBattle}));
}

void EventMissions::ShowAutoWin(Ref<AutoWinPanel> panel, const Subject& event, int missionIndex,
                                const Handler<>& onWon) {
    const auto challenge = std::dynamic_pointer_cast<ChallengeHubEvent>(event);
    const auto content = event->MissionAt(missionIndex).GetContentForDifficulty(MissionDifficulty::Normal);
    // The cast yields null for a story, which has no auto-win; a mission without Normal content
    // can't be priced either.
    if (!challenge || !content) return;

    // The panel shows a price in energy, and a challenge takes its entry cost in place of the mission's.
    const EntryCost cost = challenge->Data().GetEntryCost(missionIndex);
    const bool costsEnergy =
        cost.ResourceUid == PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);
    // A copy, so that the price set for the panel doesn't alter the mission's own record.
    Mission priced = *content;
    // An entry cost of 6 in campaign energy shows as 6; a cost in any other resource shows as 0.
    priced.BattleCost = costsEnergy ? static_cast<int>(cost.Amount) : 0;

    // Gives this showing its own number, by which a late result can tell whether the panel has
    // since been opened for something else.
    ++_showing;
    Activate(panel);
    panel->Show(priced, challenge->Model().GetWinsRemaining(), "", LivingWorldNodeType::Invalid);
    // The panel is reused, so the handler from its last showing is removed before the new one is
    // added.
    panel->Backout.Clear();
    panel->Backout += {this, [panel] { Activate(panel, false); }};
    panel->AutoWinPressed +=
        {this, [=, this](int amount) {
             Forget(OnChallengeEventAutoWin(panel, challenge, missionIndex, amount, onWon));
         }};
}

// The parameters are taken by value because the coroutine outlives the button handler that starts
// it; references could dangle after the wait.
Task<> EventMissions::OnChallengeEventAutoWin(Ref<AutoWinPanel> panel,
                                              std::shared_ptr<ChallengeHubEvent> challenge, int missionIndex,
                                              int amount, Handler<> onWon) {
    // Read before the wait. If the panel is shown again meanwhile, 1 here meets 2 afterwards, and
    // the new showing is left alone.
    const int showing = _showing;
    const Receipt receipt =
        co_await _context->GetBinding<ChallengeService>()->AutoWin(challenge, missionIndex, amount);
    // An unfinished receipt ends it here: the panel isn't updated and onWon isn't called.
    if (!receipt.IsDone()) co_return;
    if (panel && panel->IsActive() && showing == _showing)
        panel->UpdatePanelWithRewards(challenge->Model().GetWinsRemaining(), receipt.Deltas);
    // Called even if the panel was closed, since the wins are spent either way and the caller has
    // to refresh.
    onWon();
}

void EventMissions::ShowRequirements(RequirementDetailView& view, const EventMissionModel& mission) const {
    const auto requirements = RecordsOf(mission.Requirements);
    // The recommendations are looked up from the records, while the view receives the requirement
    // models themselves.
    view.ShowWithRequirements(
        {.Recommendations =
             _context->GetBinding<RequirementService>()->GetRecommendationsForRequirement(requirements),
         .Requirements = mission.Requirements});
}

void ReportEventHubVisit(Context& context) {
    context.GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger({NavigationTrigger::EventHub});
    context.GetBinding<GameInteractionDi2Analytics>()->SendChallengeClickedEvent();
    // The tutorial is optional, so its absence skips just this step; the tracking trigger and the
    // analytics event have been sent by then.
    if (const auto tutorial = context.TryGetBinding<ITutorial>())
        tutorial->OnEnterView(TutorialViewEnum::EventHubView);
}

}  // namespace Havrel
