// How a battle ends, and the ways out of it.

#include "game/features/battle/RuntimeBattleContext.h"

#include "battle/rules/BattleController.h"
#include "data/BattleResults.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/database/DataExtensionMethods.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/ui/Canvas.h"
#include "game/features/battle/play/BattlePlay.h"
#include "game/features/battle/server/BattleEnd.h"
#include "game/features/battle/server/BattleExchange.h"
#include "game/services/app-core/diagnostics/CrashKeys.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/services/tracking/battles/BattleEndTracking.h"
#include "game/ui/cinematics/CinematicHandler.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/navigation/switches/IContextSwitches.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/battle/BattleModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

// Where a battle leads when no place was chosen. The kind of its details decides, and whatever is
// no raid, event or duel goes to the map.
ContextId GetNextContextId(const BattleDetailsBase& details) {
    if (RecordCast<RaidBossBattleDetails>(&details)) return ContextId::Guild;
    // Below the event's screen, which opens there again.
    if (RecordCast<MissionEventBattleDetails>(&details)) return ContextId::MainHub;
    return RecordCast<PvpBattleDetails>(&details) ? ContextId::PvpCasual : ContextId::LivingWorld;
}

/// Null unless it is one of the map's.
const LivingWorldMissionModel* MissionOf(const BattleDetailsBase& details, const LivingWorldModel& world) {
    // Null can arise at each step: details of another kind, a node the world doesn't find, or a
    // mission the node doesn't find. Callers have to check.
    const auto* const map = RecordCast<LivingWorldBattleDetails>(&details);
    const LivingWorldNodeModel* const node = map ? world.GetNode(map->NodeUid) : nullptr;
    return node ? node->GetMission(map->MissionUid) : nullptr;
}

/// By the name of the value, or its number.
std::optional<ContextId> TryParseContextId(std::string_view text) {
    // The position in this list becomes the value, so the order has to follow the enum.
    constexpr std::array Names{"None",     "Roster",        "Quests",    "LivingWorld", "Guild",  "ItemShop",
                               "EventHub", "PvpEntryPoint", "PvpCasual", "Gacha",       "MainHub"};
    // Compares only the counts, 11 names against MainHub's value of 10 plus one. Two names in the
    // wrong order would still compile.
    static_assert(Names.size() == static_cast<std::size_t>(ContextId::MainHub) + 1);
    for (std::size_t value = 0; value < Names.size(); ++value) {
        // "Guild" and "4" both give ContextId::Guild, while "guild" and "04" match nothing, as the
        // texts are compared whole.
        if (text == Names[value] || text == std::to_string(value)) return static_cast<ContextId>(value);
    }
    return std::nullopt;
}

}  // namespace

void RuntimeBattleContext::WatchResults() {
    const auto* const mission = MissionOf(*_launch.Details, *GetBinding<LivingWorldModel>());
    // A launch that carries a won battle comes from a replay and brings the answer along.
    // Otherwise a mission already completed on Normal counts as told, and a battle without a
    // mission of the map gives false.
    _isStoryTold =
        _launch.Won ? _launch.IsStoryTold : mission && mission->IsCompleted(MissionDifficulty::Normal);
    // The play's end makes OnBattleEnded send the result, and the exchange then reports back
    // through one of the three events below.
    _play->Ended += Bind<&RuntimeBattleContext::OnBattleEnded>(this);
    _exchange->EndAnswered += {this, [this](const BattleEndResponse* response) {
                                   ApplyBattleEnd(*response, *_battle->Model(), *_view, *this);
                               }};
    _exchange->EndFailed += Bind<&RuntimeBattleContext::ShowBattleEndError>(this);
    _exchange->EndMissed += Bind<&RuntimeBattleContext::ShowBattleEndMissed>(this);

    // The lambda is needed because LeaveBattle takes a place and these events bring none. It
    // passes the default, None, and the battle's kind then decides.
    const Handler<> leave{this, [this] { LeaveBattle(); }};
    _view->Flee += Bind<&RuntimeBattleContext::AskToFlee>(this);
    _view->OnFtueMainBattleDone += leave;
    BattleResultScreens& results = _view->Results();
    results.IsPvpCasual = true;
    results.GetMultiplierForReward =
        std::bind_front(&ResourceUtil::GetMultiplierForReward, GetBinding<ResourceUtil>().Get());
    results.VictoryScreenContinueButtonPressed += leave;
    results.DefeatScreenExitButtonPressed += leave;
    // Replay is a task and the button doesn't wait for it, so it is started and left to run.
    results.VictoryScreenReplayButtonPressed += {this, [this] { Forget(Replay()); }};
    results.DefeatScreenContextualButtonPressed +=
        Bind<&RuntimeBattleContext::OnDefeatScreenContextualButtonPressed>(this);
}

void RuntimeBattleContext::OnBattleEnded() {
    _exchange->SendBattleEnd();
    TrackBattleOutcome(*_battle->Model(), *this);
}

void RuntimeBattleContext::ShowBattleEndError() {
    // The primary button sends the battle's end again. The secondary one gives up on that and goes
    // home directly, past LeaveBattle and the closing story. Without a close button or a way to
    // back out, the player has to pick one of the two.
    ShowTwoChoicesModal(*GetBinding<NavigationManager>(),
                        {.Title = LocalizationUtil::Localize("IDS_BOOT_ERROR_TITLE"),
                         .Description = LocalizationUtil::Localize("IDS_BATTLE_UNSAVED_DESC"),
                         .PrimaryButtonText = LocalizationUtil::Localize("IDS_BOOT_ERROR_BTN"),
                         .SecondaryButtonText = LocalizationUtil::Localize("IDS_CONTINUE_BTN"),
                         .PrimaryCallback = Bind<&BattleExchange::SendBattleEnd>(_exchange.get()),
                         .SecondaryCallback = {this, [this] { ReturnToHome(ContextId::None); }},
                         .ShowClose = false,
                         .CanBackOut = false});
}

// Only a restart fetches what the player has now.
void RuntimeBattleContext::ShowBattleEndMissed() {
    // The callback captures the start-up service instead of this context, so it doesn't depend on
    // the context still being there.
    GetBinding<ISystemPopups>()->ShowConfirmModal(
        {.Title = LocalizationUtil::Localize("IDS_REBOOT_TITLE"),
         .Description = LocalizationUtil::Localize("IDS_BATTLE_MISSED_DESC"),
         .ButtonText = LocalizationUtil::Localize("IDS_REBOOT_BTN"),
         .ConfirmCallback = [startUp = GetBinding<IStartUp>()] { startUp->ReBootstrap(); },
         .CanBackOut = false},
        false);
}

void RuntimeBattleContext::AskToFlee() {
    const BattleDetailsBase* const details = _launch.Details.get();
    // The first match decides what the player is warned of losing; battles that are neither duel
    // nor raid share the last text.
    const char* const loss = RecordCast<PvpBattleDetails>(details)        ? "IDS_BATTLE_FLEE_PVP_DESC"
                             : RecordCast<RaidBossBattleDetails>(details) ? "IDS_BATTLE_FLEE_RAID_DESC"
                                                                          : "IDS_BATTLE_FLEE_DESC";
    // Fighting on is the primary choice and needs no callback; only fleeing has one.
    ShowTwoChoicesModal(*GetBinding<NavigationManager>(),
                        {.Title = LocalizationUtil::Localize("IDS_BATTLE_FLEE_TITLE"),
                         .Description = LocalizationUtil::Localize(loss),
                         .PrimaryButtonText = LocalizationUtil::Localize("IDS_BATTLE_PAUSE_FIGHT_BTN"),
                         .SecondaryButtonText = LocalizationUtil::Localize("IDS_BATTLE_PAUSE_FLEE_BTN"),
                         .SecondaryCallback = Bind<&RuntimeBattleContext::OnFlee>(this),
                         .ShowClose = false});
}

void RuntimeBattleContext::OnFlee() {
    if (!_play->Concede()) {
        // It is decided, and the outcome is only yet to be shown.
        _view->HidePauseMenu();
        _battle->Model()->BattlePaused = false;
        return;
    }
    const BattleDetailsBase* const details = _launch.Details.get();
    // A duel that is fled gets reported like one fought to its end. The player isn't taken out
    // here; that is left to what follows the result.
    if (RecordCast<PvpBattleDetails>(details)) return OnBattleEnded();
    // For these two kinds the tracking event is sent, but no battle end. A raid that is fled sends
    // neither from here and goes straight to LeaveBattle.
    if (RecordCast<LivingWorldBattleDetails>(details) || RecordCast<MissionEventBattleDetails>(details))
        GetBinding<BattleEndTracking>()->SendBattleEndTrackingEvent(*_battle->Model());
    LeaveBattle();
}

void RuntimeBattleContext::OnDefeatScreenContextualButtonPressed(std::string nextContext) {
    // "None" parses as well and leads to the default place. A text that matches nothing is only
    // logged, and the player stays where he is.
    if (const auto place = TryParseContextId(nextContext)) return LeaveBattle(*place);
    HvLogger::LogError("Redirect button with context uid " + nextContext + " is not handled.");
}

// Pays for another go and then has the context reloaded. _isLeaving serves as a lock: it is taken
// at once, so a second press or a call of LeaveBattle does nothing while the payment is pending,
// and it is given back when the payment doesn't go through.
Task<> RuntimeBattleContext::Replay() {
    // Whoever left before the answer would have paid for nothing.
    if (std::exchange(_isLeaving, true)) co_return;
    const auto startUp = GetBinding<IStartUp>();
    // When the client is already behind, the && skips the payment altogether. A completed payment
    // keeps the lock, and any other outcome releases it, so that LeaveBattle below can take it or
    // the player can choose again.
    _isLeaving = !startUp->IsBehind() && (co_await _exchange->PayForReplay()).IsDone();
    // An answer was lost: he may have paid, be it for energy. At home a restart tells; here none could begin.
    if (!_isLeaving && startUp->IsBehind()) co_return LeaveBattle();
    // Not from within the exchange, which goes with this context.
    if (!_isLeaving) co_return;
    // _launch is const, so a copy is changed. It takes the won battle and the story flag along: a
    // player who wins, replays and then loses is still told the closing story on leaving.
    BattleLaunch again = _launch;
    again.Won = WonBattle();
    again.IsStoryTold = _isStoryTold;
    // The copy is captured by value, since this task has ended by the time the next frame runs the
    // handler.
    RuntimeHook::ExecuteNextFrame(
        {this, [this, again] { GetBinding<IContextSwitches>()->ReloadBattleContext(again); }});
}

bool RuntimeBattleContext::HasWon() const {
    // _battle is null when loading failed, and without results nothing is decided yet; both count
    // as not won.
    const auto results = _battle ? _battle->Model()->BattleResults : nullptr;
    return results && results->BattleWon;
}

std::shared_ptr<const BattleModel> RuntimeBattleContext::WonBattle() const {
    // An earlier win goes before this one, even when this battle is won too. Without an earlier
    // win it is this battle if won; if not, _launch.Won is returned, which is null in that case.
    return _launch.Won || !HasWon() ? _launch.Won : _battle->Model();
}

void RuntimeBattleContext::LeaveBattle(ContextId nextContextId) {
    // Replay takes the same flag, so this also does nothing while a replay is being paid for or is
    // about to load.
    if (std::exchange(_isLeaving, true)) return;
    // There is no play when loading failed, and OnLoadingViewFinished leads here in that case too.
    if (_play) _play->Stop();
    RuntimeHook::StartCoroutine(PlayAfterBattleSequence(nextContextId));
}

Routine RuntimeBattleContext::PlayAfterBattleSequence(ContextId nextContextId) {
    // Null when nothing was won, when the story has been told, or when the battle has no mission
    // on the map. Both the story and the cinematic below are then skipped.
    const auto* const model =
        WonBattle() && !_isStoryTold ? MissionOf(*_launch.Details, *GetBinding<LivingWorldModel>()) : nullptr;
    const auto mission = model ? model->Mission() : nullptr;
    if (mission && !IsReferenceNull(mission->NarrativeSequenceMissionCompleted)) {
        // The story has a stage of its own.
        GetBinding<CanvasManager>()->ResetToDefault();
        _scene->GetGameObject()->SetActive(false);
        CrashKeys::SetMissionName("");
        const auto story = AddChildContext<NarrativeSequenceContext>();
        co_yield story->GoToNarrativeSequence(
            *mission->NarrativeSequenceMissionCompleted,
            {{OrEmpty(mission->FriendlyName), NarrativeSequenceTrackingSceneLocation::PostBattle}}, false);
        // The results aren't to come up again when it has ended.
        _view->GetCanvas()->SetEnabled(false);
        // Holds back the cinematic and the way home until the story's context has gone.
        while (story)
            co_yield NextFrame;
    }
    if (mission && IsValidCinematic(mission->CinematicEnd.get())) {
        // Going home is left to the popup's callback, so the routine ends here without switching
        // contexts itself.
        ShowCinematicPopup(*this, mission->CinematicEnd,
                           {this, [this, nextContextId] { ReturnToHome(nextContextId); }});
    } else {
        ReturnToHome(nextContextId);
    }
}

void RuntimeBattleContext::ReturnToHome(ContextId nextContextId) {
    const auto* const ofEvent = RecordCast<MissionEventBattleDetails>(_launch.Details.get());
    // Whoever has chosen another way doesn't want to see the event there.
    if (ofEvent && nextContextId == ContextId::None) {
        // Set before the switch below, so that they are in place when home opens. The hub comes
        // first, as the event is opened by its controller.
        GetBinding<ControllerCommandsModel>()->SetCommands(
            {{CommandTarget::HomeContext, "GoToEventHub"},
             {CommandTarget::EventHubController, "GoToEvent", ofEvent->EventUid}});
    }
    // None is replaced by the place for the battle's kind, such as Guild after a raid. The won
    // battle and the outcome are passed apart because they can differ: after a lost replay the
    // first is the earlier battle, while HasWon gives false.
    GetBinding<IContextSwitches>()->ReturnFromBattleContext(
        nextContextId == ContextId::None ? GetNextContextId(*_launch.Details) : nextContextId, WonBattle(),
        HasWon());
}

}  // namespace Havrel
