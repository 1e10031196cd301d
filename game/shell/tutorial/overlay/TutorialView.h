#pragma once

#include <functional>
#include <memory>

#include "client-kit/components/IInjectableComponent.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/shell/tutorial/overlay/TutorialForcedFlow.h"

namespace Havrel {

class IDatabaseService;
class NavigationManager;
struct ForcedBattleActionTutorialStep;
struct VisualTutorialStepData;

/// Lies over whatever screen the player is on, and shows one step's forced flow. No touch gets through until
/// that has appeared.
class TutorialView final : public TrackedView, public IInjectableComponent {
public:
    using Step = std::shared_ptr<const VisualTutorialStepData>;

    static void Build(Builder<TutorialView>& ui);

    Event<> ForcedFlowInstantiated;
    Event<> ForcedFlowDestroyed;

    void Inject(IServiceProvider& services) override;
    bool CacheView() const override { return false; }
    bool FullyOccludes() const override { return false; }
    void OnBackOut() override;
    /// It may still have been loading what it points with when it was taken away.
    void OnDestroyed() override { ReleaseTarget(); }

    Routine ShowDialog(Step step, Handler<> closeDialogAction);
    Routine ShowForcedBattleAction(std::shared_ptr<const ForcedBattleActionTutorialStep> step);
    Routine ShowForcedFlow(Step step, Handler<> tutorialButtonPressed);
    Routine ShowDialogForcedFlow(Step step, Handler<> tutorialButtonPressed);
    void RemoveForcedFlow();
    const Ref<TutorialForcedFlow>& CurrentForcedFlow() const noexcept { return _currentForcedFlow; }

    void BlockInput(bool active) const { Activate(_blockInputOverlay, active); }
    /// What the next press does besides ending the step.
    void SetForcedFlowAction(std::function<void()> action) { _overrideForcedFlowAction = std::move(action); }
    void TutorialButtonPressed();

private:
    Routine InstantiateForcedFlowPrefab(Step step, std::string buttonID);
    void WireButton(std::string_view buttonID);
    void ReleaseTarget();
    void ShowWords(const VisualTutorialStepData& step, Handler<> closeAction) const;
    void OnForceFlowActivated() const { BlockInput(false); }

    Ref<NavigationManager> _navigationManager;
    Ref<IDatabaseService> _databaseService;
    Wired<GameObject> _blockInputOverlay;
    Wired<RectTransform> _contentTransform;
    Ref<TutorialForcedFlow> _currentForcedFlow;
    Handler<> _tutorialButtonPressedAction;
    std::function<void()> _overrideForcedFlowAction;
    /// Gives the real button back to the player.
    std::function<void()> _releaseTarget;
};

}  // namespace Havrel
