/*
 * Carries the player through a tutorial, one step at a time. Events and a check on each update ask
 * whether a step is waiting and whether its trigger and view fit. ActivateCurrentTutorialStep then
 * passes over what is done or can't be done, and Present shows the overlay, starts a battle or
 * plays a scene. A press, a closed dialog or a game event ends the step, and GoToNextTutorialStep
 * moves the model on before it tells the server. The model's CurrentStepActive and the remembered
 * _screen tie these paths together.
 */
#include "game/shell/tutorial/TutorialController.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/DialogForcedFlowTutorialStep.h"
#include "data/DialogTutorialStep.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "data/ForcedFlowTutorialStep.h"
#include "data/NarrativeSequenceTutorialStep.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/StartBattleTutorialStep.h"
#include "data/TutorialData.h"
#include "data/TutorialGetResponse.h"
#include "data/TutorialNextResponse.h"
#include "data/TutorialStateData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/tracking/facades/GameTutorialDi2Analytics.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "game/shell/tutorial/GetCurrentViewAsEnum.h"
#include "game/shell/tutorial/overlay/TutorialView.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {

using namespace StaticDataUids::Tutorial;

TutorialController::TutorialController(Ref<Context> root, Ref<TutorialModel> model,
                                       Ref<NavigationManager> navigation, Ref<ServerDispatcher> dispatcher,
                                       Ref<LoginService> login, Ref<EventBus> bus, Ref<Spending> spending)
    : _root(std::move(root)),
      _model(std::move(model)),
      _overlay(std::move(navigation), _model,
               {this, [this](bool isInteractable) { SetBottomBarInteractableAction(isInteractable); }}),
      _requests(dispatcher, *login) {
    // One generic handler serves both responses, and the type of the response picks the overload
    // of HandleServerResponse.
    const auto handle = [this](const auto& response) { HandleServerResponse(response); };
    dispatcher->OnResponse<TutorialNextResponse>() += {this, handle};
    dispatcher->OnResponse<TutorialGetResponse>() += {this, handle};

    RuntimeHook::OnUpdate += Bind<&TutorialController::FollowPlayer>(this);
    spending->Failed += Bind<&TutorialController::OnCommandFailed>(this);

    const auto closeChoice = [this](const auto&) { CloseChoiceMissionFtue(); };
    bus->Subscribe<ChoiceMissionSideSelectedEvent>({this, closeChoice});
    bus->Subscribe<LeaveChoiceViewEvent>({this, closeChoice});
}

// ---- Starting a step

TutorialModel::Step TutorialController::WaitingStep() const {
    auto step = _model->GetCurrentTutorialStep();
    // A screen that the player has left takes the overlay with it.
    const bool isShown = !RecordCast<VisualTutorialStepData>(step) || _overlay.View() || _overlay.IsLoading();
    // Null while the active step is on screen or loading. A visual step that is active but has
    // lost its overlay counts as waiting, which lets it be shown again.
    return _model->CurrentStepActive && isShown ? nullptr : step;
}

// Starts the waiting step if the trigger fits, and the view too when one is given. The activation
// isn't awaited: the result is what the model says right after it was started.
bool TutorialController::Trigger(TutorialActivationTrigger trigger, std::optional<TutorialViewEnum> view) {
    const auto step = WaitingStep();
    if (!step || step->ActivationTrigger != trigger || (view && step->TutorialView != view)) return false;
    Forget(ActivateCurrentTutorialStep());
    return _model->CurrentStepActive;
}

// Between two steps the player may go anywhere, and open something in the moment before the next one shows.
void TutorialController::FollowPlayer() {
    // The stored depth stays untouched during loading or a change of screen, so a step back made
    // in that time is still noticed afterwards.
    if (_overlay.IsLoading() || _overlay.IsScreenChanging()) return;
    const std::size_t depth = _overlay.Depth();
    // Going from three open screens to two gives true, and 2 is stored. The next update compares 2
    // with 2 and gives false, so each way back is seen once.
    const bool isBack = depth < std::exchange(_depth, depth);
    // The step belongs to the screen it was activated on. Over another screen the overlay is put
    // aside, and the step stays active so that it can return.
    if (_model->CurrentStepActive && _overlay.Screen() != _screen) {
        _overlay.PutAside();
    } else if (_model->CurrentStepActive && WaitingStep()) {
        // Back on its own screen, an active step whose overlay has gone is started again.
        return Forget(ActivateCurrentTutorialStep());
    }
    if (!isBack) return;
    // The map tells by itself where it is looked at again.
    const TutorialViewEnum view = GetCurrentViewAsEnum(_overlay.Screen());
    if (view != TutorialViewEnum::LivingWorldView) SpeakIn(view);
}

// Offers a view the chance to start its step. In the main tutorial the model may first turn to
// what belongs to this view, if a step waits or a visual one was activated on another screen.
// Without such a turn, the current step is tried right away.
void TutorialController::SpeakIn(TutorialViewEnum view) {
    const Ref<NavigationView> screen = _overlay.Screen();
    const bool isSaidElsewhere =
        screen != _screen && RecordCast<VisualTutorialStepData>(GetCurrentTutorialStep());
    const bool mayTurn = _model->IsInTutorial(FtueMain) && (WaitingStep() || isSaidElsewhere);
    if (!mayTurn || !_model->TurnTo(view)) {
        Trigger(TutorialActivationTrigger::EnterView, view);
        return;
    }
    // What was about another screen may just have come, and would swallow all touches.
    _overlay.Remove();
    // The map reports itself, and then the chapter that is open there.
    RuntimeHook::ExecuteNextFrame({this, [this, view, screen] {
                                       // By the next frame the player may have gone on. The step
                                       // starts if the same screen is still in front, and
                                       // otherwise this call is dropped.
                                       if (_overlay.Screen() == screen)
                                           Trigger(TutorialActivationTrigger::EnterView, view);
                                   }});
}

// A battle shows one after the other, and only the first tutorial speaks there.
bool TutorialController::OnAnimationDone() {
    const bool isFirst = _model->IsInTutorial(FtueMain);
    // A player who has left the first one's path may have seen that of another screen.
    const bool isItsScreen =
        isFirst ? IsButtonThere(GetCurrentTutorialStep().get()) : AHomeContext::Current() != nullptr;
    return isItsScreen && Trigger(TutorialActivationTrigger::AnimationDone);
}

void TutorialController::OnEnterView(TutorialViewEnum view) {
    // Stored before anything can start, because OnViewStillShown later enters this view again.
    _model->CurrentTutorialView = view;
    // Who goes back to the town in the middle of a later tutorial has seen enough.
    if (view == TutorialViewEnum::MainHubView && _model->GetPreviousTutorialStep()) EndLaterTutorial();
    // The living world has to be loaded before its steps may start. Other views speak at once.
    if (view != TutorialViewEnum::LivingWorldView || _model->LivingWorldLoaded) SpeakIn(view);
}

void TutorialController::OnLeaveView(TutorialViewEnum view) {
    Trigger(TutorialActivationTrigger::LeaveView, view);
}

// For steps that are started by name. An id that doesn't match the waiting step is ignored.
void TutorialController::TriggerUniqueStep(std::string_view id) {
    if (const auto step = WaitingStep(); step && step->UniqueTriggerId == id)
        Forget(ActivateCurrentTutorialStep());
}

// The checks run from cheap to final: nothing to show, already done, pointing at nothing, not
// doable. What passes them all is marked active, counted, shown and then reported to the server.
Task<> TutorialController::ActivateCurrentTutorialStep() {
    // A second trigger while the overlay still loads would start the same step twice.
    const bool isOnItsWay = _model->CurrentStepActive && _overlay.IsLoading();
    if (isOnItsWay || !_model->IsSwitchedOn()) co_return;
    const auto section = _model->GetCurrentTutorialStateData();
    const auto step = _model->GetCurrentTutorialStep(section.get());
    const auto tutorial = _model->GetCurrentTutorialData(section.get());
    if (!step || !tutorial) co_return;
    // Steps whose goal the player has already reached are ended together, and the view is then
    // tried again for what comes after them.
    if (const auto last = LastStepOfWhatIsDone()) {
        EndStepsUpTo(*last);
        co_return OnViewStillShown();
    }
    if (PointsAtNothing(*step)) co_return EndLaterTutorial();
    if (!CanBeDone(*step)) {
        // Moving on changes the current step, so the call below checks the next one from the
        // start. It may pass over several steps in a row this way.
        GoToNextTutorialStep();
        co_return co_await ActivateCurrentTutorialStep();
    }

    _model->ActivateCurrentTutorialStep();
    _root->GetBinding<GameTutorialDi2Analytics>()->SendEvent(
        OrEmpty(step->FriendlyName), _model->GetStepNumber(UidOf(*step), UidOf(*tutorial)),
        std::to_string(section->TutorialVersion), section->Status == TutorialActiveStatus::Skipped,
        OrEmpty(tutorial->FriendlyName));
    // FollowPlayer compares later screens with this one to see whether the player has left the
    // step.
    _screen = _overlay.Screen();
    // Shown before the request is awaited, so that the player doesn't wait for the server.
    Present(step);
    co_await _requests.ActivateTutorialStep(UidOf(*tutorial));
}

// The kind of the step decides how it appears. A step of none of these kinds has nothing to wait
// for and is passed at once.
void TutorialController::Present(const TutorialModel::Step& step) {
    if (auto visual = RecordCast<VisualTutorialStepData>(step)) {
        RuntimeHook::StartCoroutine(Show(std::move(visual)));
    } else if (const auto battle = RecordCast<StartBattleTutorialStep>(step)) {
        StartBattle(*battle);
    } else if (const auto scene = RecordCast<NarrativeSequenceTutorialStep>(step)) {
        ShowNarrativeSequence(*scene);
    } else {
        GoToNextTutorialStep();
    }
}

Routine TutorialController::Show(std::shared_ptr<const VisualTutorialStepData> step) {
    co_yield _overlay.ShowTutorialView();
    const Ref<TutorialView> view = _overlay.View();
    // A battle goes on while the overlay loads, and may have ended the step.
    if (GetCurrentTutorialStep() != step) co_return CloseTutorialView();
    if (!view) {
        // Without a view the step can't be seen. Clearing the flag makes it wait again, so that a
        // later trigger can try once more.
        _model->CurrentStepActive = false;
        co_return;
    }

    const Handler<> pressed = Bind<&TutorialController::OnTutorialButtonPressed>(this);
    if (RecordCast<ForcedFlowTutorialStep>(step)) {
        co_yield view->ShowForcedFlow(step, pressed);
        // Leaves before the end of the method, so a plain forced flow plays no voice-over from
        // here.
        co_return UpdatePlayerIsFreeInBattle();
    }
    if (RecordCast<DialogForcedFlowTutorialStep>(step)) {
        co_yield view->ShowDialogForcedFlow(step, pressed);
        UpdatePlayerIsFreeInBattle();
    } else if (const auto move = RecordCast<ForcedBattleActionTutorialStep>(step)) {
        co_yield view->ShowForcedBattleAction(move);
    } else {
        co_yield view->ShowDialog(step, Bind<&TutorialController::OnCloseDialog>(this));
    }
    _root->GetBinding<HvSoundController>()->Play(step->VoiceOver, false, SoundType::VoiceOver);
}

// ---- Ending it

void TutorialController::OnCloseDialog() {
    // The close may arrive late or come from an event, so it counts when the active step is a
    // dialog and is ignored otherwise.
    if (!_model->CurrentStepActive || !RecordCast<DialogTutorialStep>(GetCurrentTutorialStep())) return;
    EndCurrentTutorialStep();
    CloseTutorialView();
}

void TutorialController::OnTutorialButtonPressed() {
    const auto step = GetCurrentTutorialStep();
    const bool isForcedFlow =
        RecordCast<ForcedFlowTutorialStep>(step) || RecordCast<DialogForcedFlowTutorialStep>(step);
    if (!_model->CurrentStepActive || !isForcedFlow) return;
    EndCurrentTutorialStep();
    CloseTutorialView();
}

void TutorialController::CloseChoiceMissionFtue() {
    // The events about choice missions also come outside the tutorial. They count as closing the
    // dialog at the step about choosing a side, and nowhere else.
    if (_model->IsAtStep(FtueChoiceMissions, FtueChoiceMissionsSideSelection)) OnCloseDialog();
}

// The voice-over stops even when the model doesn't let the step end.
void TutorialController::EndCurrentTutorialStep() {
    if (_model->CanEndCurrentTutorialStep()) GoToNextTutorialStep();
    _root->GetBinding<HvSoundController>()->StopLayerPlayingSounds("VoiceOver");
}

void TutorialController::GoToNextTutorialStep() {
    // The step and its tutorial are fetched before the model moves on, since afterwards the model
    // would give the next ones. The quest correction and the request below need those that ended.
    const auto section = _model->GetCurrentTutorialStateData();
    const auto ended = _model->GetCurrentTutorialStep(section.get());
    const auto tutorial = _model->GetCurrentTutorialData(section.get());
    if (!ended || !tutorial) return;

    bool isCompleted = false;
    const auto next = _model->GoToNextTutorialStep(isCompleted);
    if (next) InteractiveButton::ToggleLongPressEnabled(!next->IsDisablingLongPress);
    if (isCompleted) OnTutorialCompleted(*tutorial);
    CorrectQuestStateIfNeeded(UidOf(*ended));
    // With tutorials switched off, the progress stays on the device: no next step is triggered and
    // no request is sent.
    if (!_model->IsSwitchedOn()) return;

    if (next) {
        UpdatePlayerIsFreeInBattle();
        // A step that follows directly is triggered one frame later, when the caller has finished
        // closing the overlay of the step before.
        if (next->ActivationTrigger == TutorialActivationTrigger::PreviousStepEnd)
            RuntimeHook::ExecuteNextFrame(
                {this, [this] { Trigger(TutorialActivationTrigger::PreviousStepEnd); }});
    }
    Forget(_requests.GoToNextTutorialStep(UidOf(*tutorial), UidOf(*ended)));
}

void TutorialController::OnTutorialCompleted(const TutorialData& tutorial) const {
    const auto notices = _root->GetBinding<GameNoticeManager>();
    // The main tutorial has a notice location and a tracking event of its own. Another one reports
    // its notice as done, provided it has a notice type.
    if (tutorial.Uid == FtueMain) {
        notices->RaisePopupAtLocation(GameNoticeLocation::TutorialComplete);
        _root->GetBinding<AnalyticsManager>()->TrackTutorialMainEnd();
    } else if (tutorial.NoticeType.value_or(GameNoticeType::None) != GameNoticeType::None) {
        // The press on a building leads away.
        const bool isLedAway = _model->CurrentStepActive && _overlay.View();
        notices->PopupExecutionComplete(*tutorial.NoticeType, true, isLedAway);
    }
    if (const auto home = AHomeContext::Current()) home->ConsumeLastReceivedDeeplink();
}

// The script shows the first quest open and then done, whatever the player has won by then.
void TutorialController::CorrectQuestStateIfNeeded(std::string_view endedStepUid) const {
    QuestModel* const quest = _root->GetBinding<QuestsModel>()->AllQuestModelsById().FindObject(FtueQuestId);
    if (!quest) return;
    const bool isClaimable = quest->GetStateType() == ObjectiveStateType::Claimable;
    // After the step before claiming, a quest that isn't claimable is made so. After either of the
    // steps that lead to it, a claimable quest is set back to in progress. The quest thus fits
    // what the next step says.
    if (endedStepUid == PreFtueDailyQuestClaimStep && !isClaimable) quest->Progress().ForceToClaimable();
    if ((endedStepUid == PreFtueDailyQuestGoStep1 || endedStepUid == PreFtueDailyQuestGoStep2) && isClaimable)
        quest->Progress().ForceToInProgress();
}

// ---- The overlay

void TutorialController::CloseTutorialView() {
    // Callers end the step before they close the overlay, so the one that has just ended is the
    // previous step by now. If it blocks input until the next one, the overlay stays as a block
    // and isn't removed.
    const auto ended = _model->GetPreviousTutorialStep();
    if (ended && ended->BlockInputUntilNextStep) return _overlay.KeepBlocking();
    _overlay.Remove();
}

void TutorialController::TutorialButtonPressed() {
    if (_overlay.View()) _overlay.View()->TutorialButtonPressed();
}

// Without an overlay view there is nothing that could block, and the call does nothing.
void TutorialController::BlockInput(bool active) {
    if (_overlay.View()) _overlay.View()->BlockInput(active);
}

}  // namespace Havrel
