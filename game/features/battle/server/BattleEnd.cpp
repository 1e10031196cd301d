/*
 * Carries the server's answer to a finished battle into the player's state, the screens and
 * analytics. ApplyBattleEnd handles a guild raid on its own short path; for the rest it applies
 * the progress of the battle's kind, then shows victory or defeat, then tracks, and stores roster
 * and resources last. ResourceModel changes first and is copied into the player state by
 * StoreResources. The order matters throughout, because screens and tracking read models that
 * later steps overwrite.
 */
#include "game/features/battle/server/BattleEnd.h"

#include "data/BattleReportPayload.h"
#include "data/BattleResults.h"
#include "data/BattleSessionState.h"
#include "data/EventsState.h"
#include "data/FtueBattleEndResponse.h"
#include "data/GuildRaidBossBattleEndResponse.h"
#include "data/LivingWorldBattleEndResponse.h"
#include "data/LivingWorldState.h"
#include "data/MatchmakingState.h"
#include "data/MissionEventBattleEndResponse.h"
#include "data/PvpBattleEndResponse.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/analytics/ClientContext.h"
#include "data/battles/BattleDetails.h"
#include "data/campaign/Locations.h"
#include "data/constants/GameConstants.h"
#include "data/constants/StaticDataUids.h"
#include "data/logging/HvLogger.h"
#include "game/features/battle-view/hud/BattleView.h"
#include "game/features/battle/server/TeamRequirements.h"
#include "game/services/app-core/upkeep/OmbrickPromoCodeManager.h"
#include "game/services/tracking/battles/BattleEndTracking.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "game/ui/widgets/transition/TransitionView.h"
#include "models/battle/BattleModel.h"
#include "models/events/EventsModel.h"
#include "models/pvp/PvpModel.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

/// What analytics hear of the answer.
struct Earnings {
    // Stays 0 for events, duels and raids, whose answers set only the other fields.
    int Stars = 0;
    AmountsByUid Deltas{};
    bool LostByTimeout = false;
};

Earnings ApplyProgress(const LivingWorldBattleEndResponse& response, Context& context) {
    const auto states = context.GetBinding<PlayerStateService>();
    const auto world = states->Get<LivingWorldState>();
    // The new location is merged into the state before Set is called with it.
    UpdateLocationState(*world, response.NewLocationState);
    states->Set(world);
    return {response.NumStars, OrEmpty(response.DeltaResources)};
}

// An event's state is replaced only if the answer is of that type and brings one, so a missing
// state never overwrites what the player has.
Earnings ApplyProgress(const MissionEventBattleEndResponse& response, Context& context) {
    const auto states = context.GetBinding<PlayerStateService>();
    const auto events = states->Get<EventsState>();
    if (response.EventType == MissionEventType::ChallengeEvent && response.NewChallengeEventState)
        events->ChallengeEventStates.Set(response.EventUid, response.NewChallengeEventState);
    if (response.EventType == MissionEventType::CharacterEvent && response.NewCharacterEventState)
        events->CharacterEventStates.Set(response.EventUid, response.NewCharacterEventState);
    states->Set(events);
    return {.Deltas = OrEmpty(response.DeltaResources)};
}

// Tracking goes last, when PvpModel has already been given the new profile and flags.
Earnings ApplyProgress(const PvpBattleEndResponse& response, Context& context) {
    context.GetBinding<PlayerStateService>()->Set(response.MatchmakingState);
    const auto pvp = context.GetBinding<PvpModel>();
    pvp->SetPostBattlePlayerProfile(response.PvpProfile);
    pvp->UpdateCasualPvpUnclaimedRewards(response.IsThereUnclaimedRewards);
    pvp->UpdatePlayerWasAttacked(response.IsPlayerWasAttacked);
    context.GetBinding<AnalyticsManager>()->TrackPvpBattleOver();
    return {.Deltas = OrEmpty(response.DeltaResources), .LostByTimeout = response.LostByTimeout};
}

// The cast picks the overload that fits the answer. A tutorial battle changes no progress and
// counts as full stars. An unknown kind is logged and earns nothing, but ApplyBattleEnd goes on
// with its resources and roster all the same.
Earnings ApplyProgressOfItsKind(const BattleEndResponse& response, Context& context) {
    if (const auto* const map = RecordCast<LivingWorldBattleEndResponse>(&response))
        return ApplyProgress(*map, context);
    if (const auto* const event = RecordCast<MissionEventBattleEndResponse>(&response))
        return ApplyProgress(*event, context);
    if (const auto* const duel = RecordCast<PvpBattleEndResponse>(&response))
        return ApplyProgress(*duel, context);
    if (RecordCast<FtueBattleEndResponse>(&response)) return {.Stars = GameConstants::MaxMissionStars};
    HvLogger::LogWarning("Battle type not supported");
    return {};
}

// Changes the ResourceModel only; StoreResources has to follow for the player state to have the
// new amounts. Crafting is simulated only after a victory.
void ApplyResources(const BattleEndResponse& response, Context& context, ClientContext label,
                    bool simulateCrafting) {
    context.GetBinding<ResourceModel>()->ApplyResourceChanges(
        response.NewResourceAmounts, label, context.GetBinding<ArmoryModel>().Get(),
        context.GetBinding<RosterModel>().Get(), response.DeltaResources, simulateCrafting);
}

void StoreResources(Context& context) {
    context.GetBinding<PlayerStateService>()->Set(context.GetBinding<ResourceModel>()->ResourceState());
}

void Track(const Earnings& earnings, BattleModel& battle, Context& context) {
    // Written into the report first, since the tracking event is given the whole battle.
    battle.BattleReportPayload->NumBattleStarEarned = earnings.Stars;
    context.GetBinding<BattleEndTracking>()->SendBattleEndTrackingEvent(battle, earnings.Deltas,
                                                                        earnings.LostByTimeout);
}

void Celebrate(const BattleEndResponse& response, BattleView& view, Context& context) {
    using namespace StaticDataUids::Tutorial;
    const auto tutorial = context.TryGetBinding<ITutorial>();
    const auto progress = context.GetBinding<TutorialModel>();
    // The step moves on before the victory screen is told of the win, so the tutorial is already
    // past the synergy battle by then.
    if (tutorial && progress->IsAtStep(FtueMain, FtueMission0Synergy)) tutorial->GoToNextTutorialStep();

    // Before the rewards are applied: the screen counts up from what the player had.
    if (view.OnMatchVictory(&response, context.GetBinding<PvpModel>().Get()))
        context.GetBinding<NavigationManager>()->GetTransitionView().SetIsDarkscreen(true);
    ApplyResources(response, context, ClientContext::Battle, true);
    // Asked once the rewards are in, so that requirements are judged with them. The result isn't
    // waited for.
    if (tutorial && !progress->IsInTutorial()) Forget(tutorial->OnRequirementChanged());
    OmbrickPromoCodeManager::TrySendPromoCodeByMail(context);
}

/// Those whom the player has, in the order of the roster. Nobody where the battle takes anybody.
CharacterList ProposalsFor(const BattleModel& battle, const BattleEndResponse& response, Context& context) {
    RosterModel& roster = *context.GetBinding<RosterModel>();
    // Sorted first, because the list of sorted characters is what the matches are counted against.
    roster.SortCharacters();
    CharacterList meeting =
        GetCharactersMeetingRequirements(battle, roster, *context.GetBinding<EventsModel>(), response);
    // If 40 of 40 characters qualify, the battle makes no demands and there is nobody to propose;
    // if 12 do, the recruited ones among them are. The comparison has to come before the
    // unrecruited are removed, or a battle open to all would look restricted.
    if (meeting.size() == roster.SortedCharacters().size()) return {};
    std::erase_if(meeting, [](const auto& character) { return !character->IsRecruited(); });
    return meeting;
}

}  // namespace

void ApplyBattleEnd(const BattleEndResponse& response, BattleModel& battle, BattleView& view,
                    Context& context) {
    view.HidePauseMenu();
    context.GetBinding<ITooltipService>()->CloseCharacterTooltip();
    // Handled before ApplyProgressOfItsKind, which has no branch for raids. This path leaves the
    // battle session and roster state alone and sends no outcome to navigation.
    if (RecordCast<GuildRaidBossBattleEndResponse>(&response)) {
        ApplyResources(response, context, ClientContext::Raid, false);
        StoreResources(context);
        view.OnGuildRaidBossEnded();
        return Track({.Deltas = OrEmpty(response.DeltaResources)}, battle, context);
    }

    // Comes before the screens, so that they open on progress that is already up to date.
    const Earnings earnings = ApplyProgressOfItsKind(response, context);
    context.GetBinding<PlayerStateService>()->Set(response.BattleSession);
    if (battle.BattleResults->BattleWon) {
        Celebrate(response, view, context);
    } else {
        // After a defeat the resources go in before the screen is shown, the other way round from
        // Celebrate.
        ApplyResources(response, context, ClientContext::Battle, false);
        view.OnMatchDefeat(response, ProposalsFor(battle, response, context));
    }
    Track(earnings, battle, context);
    // Before the roster knows of those whom the battle has brought.
    TrackBattleOutcome(battle, context, &response);
    context.GetBinding<PlayerStateService>()->Set(response.RosterState);
    // Last, when either branch has applied the resources to the model.
    StoreResources(context);
}

// The answer may be null, in which case the outcome is recorded without new characters. With an
// answer, the roster must not have been updated yet, or those just won would no longer count as
// unrecruited.
void TrackBattleOutcome(const BattleModel& battle, Context& context, const BattleEndResponse* response) {
    const auto navigation = context.TryGetBinding<NavigationTrackingService>();
    // Navigation tracking is optional, and without it there is nothing to record.
    if (!navigation) return;
    std::vector<std::string> newCharacters;
    if (response)
        newCharacters =
            context.GetBinding<RosterModel>()->GetUnrecruitedCharacters(OrEmpty(response->DeltaResources));
    navigation->UpdateOrAddTrigger(BaseNavigationTrigger::ForGameMode(
        GetGameModeNavigationTrigger(*battle.BattleDetails),
        battle.BattleResults->BattleWon ? GameModeOutcomeSubTrigger::Win : GameModeOutcomeSubTrigger::Loss,
        std::move(newCharacters)));
}

}  // namespace Havrel
