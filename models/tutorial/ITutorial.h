#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "core/events/Event.h"
#include "core/tasks/Task.h"
#include "data/TutorialViewEnum.h"
#include "match3/generators/IBoardTutorial.h"

namespace Havrel {

class BattleModel;
class IBattleCharacterModel;
struct TutorialState;

/// The tutorial as screens and battles see it: they tell it what happens, and it starts or ends the step that
/// waits for that. A battle may have none, so callers hold a `Ref` that may be empty.
class ITutorial : public IBoardTutorial {
public:
    // What a step may wait for

    virtual void OnEnterView(TutorialViewEnum view) = 0;
    virtual void OnLeaveView(TutorialViewEnum view) = 0;
    /// Notes the view without starting any step.
    virtual void SetTutorialViewId(TutorialViewEnum view) = 0;
    /// Whether a step has begun with it.
    virtual bool OnAnimationDone() = 0;
    virtual void OnNarrativeFinished() = 0;
    virtual void OnSpeechBubblesFinished() = 0;
    /// Starts the current step if this is its `UniqueTriggerId`.
    virtual void TriggerUniqueStep(std::string_view id) = 0;
    /// Whether a tutorial has started because of it.
    virtual Task<bool> OnRequirementChanged() = 0;

    // Steps

    virtual Task<> ActivateCurrentTutorialStep() = 0;
    virtual void GoToNextTutorialStep() = 0;
    /// Only one that is active.
    virtual void EndCurrentTutorialStep() = 0;
    /// Takes over a state that has been fetched.
    virtual void UpdateTutorialState(std::shared_ptr<TutorialState> state) = 0;

    // The overlay

    virtual bool IsTutorialViewShown() const = 0;
    /// For a player who is led elsewhere: it begins anew when he is back.
    virtual void BreakOff() = 0;
    /// As if the player had pressed the button that it points at.
    virtual void TutorialButtonPressed() = 0;
    /// What that press does, in place of pressing the real button.
    virtual void SetForcedFlowAction(std::function<void()> action) = 0;
    /// Moves its pointer to a place on the screen.
    virtual void ForceRepositionDynamicElement(float x, float y) = 0;
    virtual void BlockInput(bool active) = 0;

    // Battles

    /// The board has been filled.
    virtual void OnBattleStarted() = 0;
    virtual void OnPlayerTurn() = 0;
    virtual void UpdatePlayerIsFreeInBattle() = 0;
    virtual bool IsAtSynergyMoveStep(const BattleModel& battle) const = 0;
    /// Whether this hit, which is no ability, would bring the first battle's boss too low before the player
    /// has seen a synergy.
    virtual bool IsEpicMorvokhGonnaDie(const IBattleCharacterModel& target, int damage) const = 0;

    /// The server has confirmed a step.
    Event<> NextTutorialAction;
    /// A fetched state has been applied.
    Event<> GetTutorialAction;
    /// The battle is no longer scripted.
    Event<> PlayerIsFreeAction;
    /// With the uid of the tutorial.
    Event<std::string> StartedByRequirementChange;
    Event<bool> SetBottomBarInteractableAction;
};

}  // namespace Havrel
