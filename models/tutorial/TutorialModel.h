#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/life/Ref.h"
#include "core/life/Trackable.h"
#include "data/TutorialActiveStatus.h"
#include "data/TutorialViewEnum.h"
#include "engine/math/Vector2.h"

namespace Havrel {

class IDatabaseService;
struct TutorialData;
struct TutorialState;
struct TutorialStateData;
struct TutorialStepData;

/// Where the player is in the tutorials, and the few flags that the tutorial shares with screens and battles.
/// What isn't known, be it the state, a tutorial or a step, gives false or null.
class TutorialModel : public Trackable {
public:
    using Step = std::shared_ptr<const TutorialStepData>;

    explicit TutorialModel(Ref<const IDatabaseService> database) : _database(std::move(database)) {}

    void Initialize();
    /// `fromGet` when it is the answer to asking for the state. The first tutorial is skipped while it is
    /// switched off, or while the design lacks it or one of its battles.
    void ApplyStateData(std::shared_ptr<TutorialState> state, bool fromGet = false);
    /// The one that the server has started, but that has a notice whose turn hasn't come. Until `Begin` it
    /// counts as not started.
    std::shared_ptr<TutorialStateData> GetWaitingTutorialStateData() const;
    void Begin(std::string_view tutorialUid) { _begunUid = tutorialUid; }

    /// Whether the game has tutorials at all.
    bool IsSwitchedOn() const;
    /// Whether the player can do nothing but what the first tutorial asks. It leaves him free in its battles
    /// once he has seen what they teach.
    bool HoldsPlayer() const;
    /// Of any of them.
    bool IsInTutorial() const;
    bool IsInTutorial(std::string_view tutorialUid) const;
    bool IsInOrBeforeTutorial(std::string_view tutorialUid) const;
    /// Or skipped.
    bool IsTutorialCompleted(std::string_view tutorialUid) const;
    bool IsInTutorialOrCompleted(std::string_view tutorialUid) const;

    /// The tutorial that has started; of several, the first whose step the design has.
    std::shared_ptr<TutorialStateData> GetCurrentTutorialStateData() const;
    std::shared_ptr<const TutorialData> GetCurrentTutorialData(const TutorialStateData* state) const;
    std::shared_ptr<const TutorialData> GetTutorialData(std::string_view tutorialUid) const;
    Step GetCurrentTutorialStep(const TutorialStateData* state) const;
    Step GetCurrentTutorialStep() const {
        return GetCurrentTutorialStep(GetCurrentTutorialStateData().get());
    }
    Step GetPreviousTutorialStep() const;
    /// From 1, for analytics; one past the last for a step that the tutorial doesn't have.
    int GetStepNumber(std::string_view currentStepUid, std::string_view tutorialUid) const;

    bool IsAtStep(std::string_view tutorialUid, std::string_view stepUid) const;
    /// False only without a step, or when the step is about another view.
    bool IsInTutorialView() const;
    bool IsInStartBattleStep() const;
    bool ShouldShowLevelUp() const;

    void ActivateCurrentTutorialStep() noexcept { CurrentStepActive = true; }
    bool CanEndCurrentTutorialStep() const noexcept { return CurrentStepActive; }
    /// Moves on in the state that is held, ahead of the server. Null after the last step.
    Step GoToNextTutorialStep(bool& isTutorialCompleted);
    /// For a step that has come to nothing.
    void GoBackToPreviousStep();
    /// To what is said in this view, for a player who has come there although the step waits elsewhere: to
    /// what he has heard there since the last checkpoint, or else ahead, but past no checkpoint or battle.
    /// Whether that is another step.
    bool TurnTo(TutorialViewEnum view);
    /// To the checkpoint before the battle that the step is about, for a player who has left it. False when
    /// it is about none.
    bool GoBackBeforeBattle();

    TutorialViewEnum CurrentTutorialView = TutorialViewEnum::LivingWorldView;
    bool CurrentStepActive = false;
    bool FirstGetDone = false;
    bool IsGettingStatusRunning = false;
    bool LivingWorldLoaded = false;
    bool LevelUpPopupShown = false;
    /// Where the overlay's pointer goes once the overlay is there.
    std::optional<Vector2> ForcedFlowDynamicPosition;

    // The first battle
    bool PlayerIsFreeInBattle = true;
    bool CanSynergize = true;
    bool UsedTeamSynergy = false;

private:
    std::optional<TutorialActiveStatus> StatusOf(std::string_view tutorialUid) const;
    bool IsWaiting(const TutorialStateData& section) const;
    bool IsUnderWay(const TutorialStateData& section) const;

    Ref<const IDatabaseService> _database;
    std::vector<std::shared_ptr<const TutorialData>> _tutorials;
    std::shared_ptr<TutorialState> _state;
    std::string _begunUid;
};

}  // namespace Havrel
