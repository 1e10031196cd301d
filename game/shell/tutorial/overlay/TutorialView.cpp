/*
 * Shows one step at a time over the current screen, and turns a press on its pointer into a press
 * of the real button. The Show routines all go through InstantiateForcedFlowPrefab, which blocks
 * touches, removes the former flow, loads the new one and wires its button. The block ends when
 * the flow raises ForceFlowActivated, or when nothing usable was loaded. TutorialButtonPressed
 * ends a step: it removes the flow, which gives the real button back, and then calls whoever
 * waits.
 */
#include "game/shell/tutorial/overlay/TutorialView.h"

#include "data/CharacterData.h"
#include "data/ForcedBattleActionTutorialStep.h"
#include "data/GameObjectDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/FindObjects.h"
#include "engine/objects/Instantiate.h"
#include "engine/ui/input/HitArea.h"
#include "engine/ui/input/Input.h"
#include "game/features/battle-view/board/GridView.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

// Half a second at sixty frames a second. After that the step goes on without its target.
constexpr int MostFramesForATarget = 30;

const TutorialButton* FindTarget(std::string_view buttonID) {
    // An empty id means that the step has no target. Without this it could match a button whose
    // own id is empty.
    if (buttonID.empty()) return nullptr;
    const auto buttons = FindComponents<TutorialButton>();
    const auto found = std::ranges::find(buttons, buttonID, &TutorialButton::TutorialButtonID);
    return found == buttons.end() ? nullptr : *found;
}

}  // namespace

void TutorialView::Build(Builder<TutorialView>& ui) {
    // Over the popups that steps point into, and under the modals and the transition.
    ui.Hud(SortingLayer::Popups, 90);
    ui->_contentTransform = ui.Area("Flow").Cover();
    ui->_blockInputOverlay = ui.Area("BlockInput").Cover().With<HitArea>();
}

void TutorialView::Inject(IServiceProvider& services) {
    Fill(services, _navigationManager, _databaseService);
}

void TutorialView::OnBackOut() {
    const auto& views = _navigationManager->Model().ViewStack;
    // Only a hint leaves the screen below in use, so only then does back go there. With three
    // views in the stack that is index 1, the one right under the top.
    if (!_currentForcedFlow || !_currentForcedFlow->IsHint || views.size() < 2)
        return ShowQuitGameModal(*_navigationManager);
    views[views.size() - 2]->OnBackOut();
}

Routine TutorialView::ShowDialog(Step step, Handler<> closeDialogAction) {
    co_yield InstantiateForcedFlowPrefab(step, {});
    if (!OrEmpty(step->DialogKey).empty()) ShowWords(*step, std::move(closeDialogAction));
}

Routine TutorialView::ShowForcedBattleAction(std::shared_ptr<const ForcedBattleActionTutorialStep> step) {
    if (!step->ForcedFlowPrefab && !OrEmpty(step->DialogKey).empty())
        HvLogger::LogError("TutorialView - Step " + OrEmpty(step->FriendlyName) +
                           " has a dialog key but no prefab.");
    co_yield ShowDialog(step, {});

    const GridView* const board = FindComponent<GridView>();
    // Only the board template has a dark hole; with any other prefab just the words are shown.
    if (board && _currentForcedFlow && _currentForcedFlow->DarkHole)
        _currentForcedFlow->DarkHole->Show(*step, *board);
}

Routine TutorialView::ShowForcedFlow(Step step, Handler<> tutorialButtonPressed) {
    // Set before the load, since InstantiateForcedFlowPrefab may itself end the step by calling
    // TutorialButtonPressed when the target never turns up.
    _tutorialButtonPressedAction = std::move(tutorialButtonPressed);
    co_yield InstantiateForcedFlowPrefab(step, OrEmpty(step->ButtonId));
}

Routine TutorialView::ShowDialogForcedFlow(Step step, Handler<> tutorialButtonPressed) {
    co_yield ShowForcedFlow(step, std::move(tutorialButtonPressed));
    ShowWords(*step, {});
}

Routine TutorialView::InstantiateForcedFlowPrefab(Step step, std::string buttonID) {
    // Comes before the removal, as the load can take several frames in which a touch would reach
    // the screen below.
    BlockInput(true);
    RemoveForcedFlow();
    const auto load = GameObjectBundledRef(step->ForcedFlowPrefab).Load();
    if (!load->IsDone()) co_yield load;
    // No flow will appear to raise ForceFlowActivated, so the block has to be lifted here.
    if (!load->Payload()) co_return BlockInput(false);
    if (!load->Payload()->GetComponent<TutorialForcedFlow>()) {
        HvLogger::LogError("No Forced Flow Prefab for step " + OrEmpty(step->FriendlyName));
        co_return BlockInput(false);
    }

    // A list fills in its rows some frames after its screen has opened.
    for (int frame = 0; frame < MostFramesForATarget && !buttonID.empty() && !FindTarget(buttonID); ++frame)
        co_yield NextFrame;
    // The player has gone on by himself. Without a word to say, the pointer would only be in his way.
    const bool pointsAtNothing = !buttonID.empty() && !FindTarget(buttonID) && !_overrideForcedFlowAction;
    if (pointsAtNothing && OrEmpty(step->DialogKey).empty()) co_return TutorialButtonPressed();

    _currentForcedFlow =
        Instantiate(load->Payload().Get(), _contentTransform.Get())->GetComponent<TutorialForcedFlow>();
    // Bound before Show, so that the end of the fade cannot be missed and leave the touches
    // blocked.
    _currentForcedFlow->ForceFlowActivated += Bind<&TutorialView::OnForceFlowActivated>(this);
    _currentForcedFlow->Show();
    // Raised once the member is set: the overlay's listener reaches the new flow through
    // CurrentForcedFlow to move it.
    ForcedFlowInstantiated();
    if (_currentForcedFlow->ForcedFlowButton) WireButton(buttonID);
}

// The real button can only be reached through the flow's. Either press may destroy it, or this view.
void TutorialView::WireButton(std::string_view buttonID) {
    ControlEvent<>& pressed = _currentForcedFlow->ForcedFlowButton->Clicked;
    pressed.RemoveAllListeners();
    const Handler<> complete = Bind<&TutorialView::TutorialButtonPressed>(this);
    const TutorialButton* const target = FindTarget(buttonID);
    // Without a target the press only ends the step, and runs the forced action if there is one.
    if (!target) return pressed += complete;

    _currentForcedFlow->Follow(*target);
    if (const Ref<InteractiveButton> interactive =
            target->GetGameObject()->GetComponentInChildren<InteractiveButton>()) {
        // The exchange switches the button off and keeps its former state, which is put back on
        // release if the button still exists.
        _releaseTarget = [interactive, was = std::exchange(interactive->Interactable, false)] {
            if (interactive) interactive->Interactable = was;
        };
        // Added ahead of the completion, which empties _overrideForcedFlowAction. The other way
        // round, the test below would find no action and the button's own click would run as well.
        pressed += {interactive.Get(), [this, interactive] {
                        Input::PassClickTo(*interactive->GetGameObject());
                        // Else both would open the same screen.
                        if (!_overrideForcedFlowAction) interactive->ClickEvent();
                    }};
        pressed += complete;
    } else if (const Ref<Button> button = target->GetGameObject()->GetComponentInChildren<Button>()) {
        // It keeps its look, as it is what the player is asked to press.
        const bool was = button->IsInteractable();
        button->SetInteractable(true);
        _releaseTarget = [button, was, colors = button->Colors,
                          sprite = std::exchange(button->DisabledSprite, nullptr)] {
            if (!button) return;
            button->Colors = colors;
            button->DisabledSprite = sprite;
            button->SetInteractable(was);
        };
        button->Colors.Disabled = button->Colors.Normal;
        button->SetInteractable(false);
        // Here the completion is added first: it releases the button, which is then itself again
        // when the click is passed on. The second listener captures only the button, as the view
        // may be gone by then.
        pressed += complete;
        pressed += {button.Get(), [button] {
                        Input::PassClickTo(*button->GetGameObject());
                        button->Clicked();
                    }};
    } else {
        // What stands in a scene has no button of its own: the step's forced action does its work.
        pressed += complete;
    }
}

void TutorialView::ShowWords(const VisualTutorialStepData& step, Handler<> closeAction) const {
    // There is no flow when the load failed or the step has already ended.
    if (!_currentForcedFlow) return;
    const auto speaker =
        step.DialogCharacter ? _databaseService->Get<CharacterData>(step.DialogCharacter->Uid) : nullptr;
    _currentForcedFlow->ShowDialog(OrEmpty(step.DialogKey), std::move(closeAction), step.ShowTapToContinue,
                                   speaker ? speaker->RosterPortraitPrefab : nullptr);
}

void TutorialView::ReleaseTarget() {
    // Emptied before it runs, so a second call, such as the one from OnDestroyed, does nothing.
    if (const auto release = std::exchange(_releaseTarget, nullptr)) release();
}

void TutorialView::RemoveForcedFlow() {
    ReleaseTarget();
    if (!_currentForcedFlow) return;
    // Raised while the flow is still there; it is destroyed only afterwards.
    ForcedFlowDestroyed();
    Destroy(std::exchange(_currentForcedFlow, nullptr)->GetGameObject());
}

void TutorialView::TutorialButtonPressed() {
    // Taken out first, so that it serves one press only. The flow goes before either callback,
    // since these may show the next step or destroy this view. After the step's callback only the
    // local copy is used.
    const auto realAction = std::exchange(_overrideForcedFlowAction, nullptr);
    RemoveForcedFlow();
    std::exchange(_tutorialButtonPressedAction, {})();
    if (realAction) realAction();
}

}  // namespace Havrel
