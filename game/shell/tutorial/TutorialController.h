#pragma once

#include "data/DataReference.h"
#include "data/TutorialActivationTrigger.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/shell/tutorial/TutorialRequests.h"
#include "game/shell/tutorial/overlay/TutorialOverlay.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {

class EventBus;
class LivingWorldNodeModel;
class Spending;
struct NarrativeSequenceTutorialStep;
struct StartBattleTutorialStep;
struct TutorialNextResponse;
struct VisualTutorialStepData;

/// Leads the player through the tutorials: starts the current step when what it waits for happens, shows it,
/// and goes on when the player has done what it asks. It belongs to the root, and so goes along into battles.
class TutorialController final : public ITutorial {
public:
    TutorialController(Ref<Context> root, Ref<TutorialModel> model, Ref<NavigationManager> navigation,
                       Ref<ServerDispatcher> dispatcher, Ref<LoginService> login, Ref<EventBus> bus,
                       Ref<Spending> spending);

    void OnEnterView(TutorialViewEnum view) override;
    void OnLeaveView(TutorialViewEnum view) override;
    void SetTutorialViewId(TutorialViewEnum view) override { _model->CurrentTutorialView = view; }
    bool OnAnimationDone() override;
    void OnPlayerTurn() override { Trigger(TutorialActivationTrigger::PlayerTurn); }
    void OnNarrativeFinished() override { Trigger(TutorialActivationTrigger::NarrativeFinished); }
    void OnSpeechBubblesFinished() override { Trigger(TutorialActivationTrigger::SpeechBubblesFinished); }
    void TriggerUniqueStep(std::string_view id) override;
    Task<bool> OnRequirementChanged() override;

    TutorialModel::Step GetCurrentTutorialStep() const override { return _model->GetCurrentTutorialStep(); }
    Task<> ActivateCurrentTutorialStep() override;
    void GoToNextTutorialStep() override;
    void EndCurrentTutorialStep() override;
    void UpdateTutorialState(std::shared_ptr<TutorialState> state) override;

    bool IsTutorialViewShown() const override { return _overlay.IsShown(); }
    void BreakOff() override;
    void TutorialButtonPressed() override;
    void SetForcedFlowAction(std::function<void()> action) override {
        _overlay.SetForcedFlowAction(std::move(action));
    }
    void ForceRepositionDynamicElement(float x, float y) override {
        _overlay.ForceRepositionDynamicElement({x, y});
    }
    void BlockInput(bool active) override;

    void OnBattleStarted() override;
    void OnGridAction() override;
    void UpdatePlayerIsFreeInBattle() override;
    bool IsAtSynergyMoveStep(const BattleModel& battle) const override;
    bool IsEpicMorvokhGonnaDie(const IBattleCharacterModel& target, int damage) const override;

private:
    /// The current one, unless it has been activated.
    TutorialModel::Step WaitingStep() const;
    void OnViewStillShown();
    /// Each frame. What is said lies on the screen on which it has begun: it goes with that, and comes back
    /// with it.
    void FollowPlayer();
    /// Starts the step that waits for this view. In the first tutorial that may be another than the current
    /// one, so that a player who has strayed is led on from there.
    void SpeakIn(TutorialViewEnum view);
    /// Whether the current step has begun with that.
    bool Trigger(TutorialActivationTrigger trigger, std::optional<TutorialViewEnum> view = {});
    void Present(const TutorialModel::Step& step);
    Routine Show(std::shared_ptr<const VisualTutorialStepData> step);
    void CloseTutorialView();
    void OnCloseDialog();
    void OnTutorialButtonPressed();
    void OnTutorialCompleted(const TutorialData& tutorial) const;
    void CorrectQuestStateIfNeeded(std::string_view endedStepUid) const;

    /// What the step asks for. The player may have done it by himself, or before a restart that has led back
    /// to the checkpoint, or have spent what it costs: he would be led to it again and again.
    bool CanBeDone(const TutorialStepData& step) const;
    /// It was done, and happens only once: a battle is won, a summon is free, a quest pays.
    bool IsDoneForGood(const TutorialModel::Step& step) const;
    /// The current steps lead to such a thing. This is the last one before the next checkpoint; else null.
    TutorialModel::Step LastStepOfWhatIsDone() const;
    void OnCommandFailed();
    /// The one that it points at, if any.
    static bool IsButtonThere(const TutorialStepData* step);
    /// Of a later tutorial: what should have appeared by now isn't there.
    bool PointsAtNothing(const TutorialStepData& step) const;
    void EndLaterTutorial();
    void EndStepsUpTo(const TutorialStepData& last);

    void HandleServerResponse(const TutorialNextResponse& response);
    void HandleServerResponse(const TutorialGetResponse& response);
    /// The one that has started on the server: one with a notice waits for its turn.
    void TurnToStarted();
    void QueueNotice(const TutorialStateData& section);

    /// Of the map; null for a battle that isn't on it.
    LivingWorldNodeModel* FindNode(const StartBattleTutorialStep& step) const;
    void StartBattle(const StartBattleTutorialStep& step);
    void ShowNarrativeSequence(const NarrativeSequenceTutorialStep& step);
    void OnNarrativeSequenceDone(const DataReference& sequence);
    void CloseChoiceMissionFtue();

    const Ref<Context> _root;
    const Ref<TutorialModel> _model;
    TutorialOverlay _overlay;
    /// On which the current step has begun.
    Ref<NavigationView> _screen;
    /// Of the screens. It shrinks when the player comes back to one.
    std::size_t _depth = 0;
    TutorialRequests _requests;
};

}  // namespace Havrel
