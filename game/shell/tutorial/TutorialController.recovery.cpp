// What was asked of the player may have happened before, or may not have happened after all.

#include "game/shell/tutorial/TutorialController.h"

#include "data/GachaState.h"
#include "data/StartBattleTutorialStep.h"
#include "data/TutorialActivationTrigger.h"
#include "data/TutorialData.h"
#include "data/TutorialStateData.h"
#include "data/VisualTutorialStepData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/UidOf.h"
#include "engine/objects/FindObjects.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/ScannerModel.h"
#include "models/objectives/QuestModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/resources/Credits.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/RosterNotificationHelper.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

using StaticDataUids::Tutorial::FtueMain;

// The view points into the step's own string, so it must not outlive the step. It is empty for a
// null step, for one that isn't visual and for one without a button, which spares the callers
// these checks.
std::string_view ButtonOf(const TutorialStepData* step) {
    const auto* const visual = dynamic_cast<const VisualTutorialStepData*>(step);
    return visual && visual->ButtonId ? std::string_view(*visual->ButtonId) : std::string_view();
}

}  // namespace

// Judges only training and the first gear slot, and only for the hero who is being managed.
// Without such a hero, or for another button, it answers true, as nothing here speaks against the
// step.
bool TutorialController::CanBeDone(const TutorialStepData& step) const {
    const std::string_view button = ButtonOf(&step);
    const auto hero = _root->GetBinding<RosterModel>()->CurrentlyManagedCharacter;
    if (!hero) return true;
    const auto resources = _root->GetBinding<ResourceModel>();
    const std::int64_t credits = GetCredits(*resources);
    if (button == "CharacterTrain") {
        const auto player = _root->GetBinding<PlayerInfoModel>();
        const int highest = RosterNotificationHelper::GetMaxCharacterLevel(*player, hero->Config());
        return RosterNotificationHelper::CanTrain(*hero, *resources, credits, highest);
    }
    if (button != "CharacterGearSlot0" && button != "CharacterEquip") return true;
    // All three must hold: the slot is still empty, the resources allow the gear, and the credits
    // reach the price. Having exactly the price is enough.
    return !hero->IsGearEquipped(0) && hero->CanEquipGear(0, *resources) &&
           credits >= hero->GetEquipSoftCashCost(0);
}

bool TutorialController::IsDoneForGood(const TutorialModel::Step& step) const {
    if (const auto battle = RecordCast<StartBattleTutorialStep>(step)) {
        // A battle that isn't on the map has no node and so doesn't count as done. For the others,
        // completion on Normal decides.
        const auto* const node = FindNode(*battle);
        return node && node->GetMission(battle->Mission.Uid)->IsCompleted(MissionDifficulty::Normal);
    }
    const std::string_view button = ButtonOf(step.get());
    if (button == "GachaSummon1")
        return _root->GetBinding<PlayerStateService>()->Get<GachaState>()->NbGachaOpened > 0;
    constexpr std::string_view Claim = "QuestsClaim";
    if (!button.starts_with(Claim)) return false;
    const auto& quests = _root->GetBinding<QuestsModel>()->AllQuestModelsById();
    // What follows the prefix is the quest's id: "QuestsClaim42" looks up "42". An id that finds
    // no quest counts as not done.
    const QuestModel* const quest = quests.FindObject(button.substr(Claim.size()));
    return quest && quest->GetStateType() == ObjectiveStateType::Claimed;
}

// With steps 0 to 5, the current one at 2 and a checkpoint at 4, steps 2 and 3 are asked. If
// either is done for good, step 3 is the answer, even if it was step 2 that was done.
TutorialModel::Step TutorialController::LastStepOfWhatIsDone() const {
    const auto section = _model->GetCurrentTutorialStateData();
    const auto tutorial = _model->GetCurrentTutorialData(section.get());
    if (!tutorial) return nullptr;
    const auto& steps = tutorial->Steps;
    const auto current = std::ranges::find(steps, _model->GetCurrentTutorialStep());
    if (current == steps.end()) return nullptr;
    // The search begins behind the current step, so a checkpoint on that step itself doesn't end
    // the range, and `checkpoint - 1` can't fall before it. Without a later checkpoint the range
    // runs to the tutorial's last step.
    const auto checkpoint =
        std::find_if(current + 1, steps.end(), std::mem_fn(&TutorialStepData::IsCheckpoint));
    const bool isDone =
        std::any_of(current, checkpoint, [this](const auto& step) { return IsDoneForGood(step); });
    return isDone ? *(checkpoint - 1) : nullptr;
}

bool TutorialController::IsButtonThere(const TutorialStepData* step) {
    const std::string_view button = ButtonOf(step);
    const auto buttons = FindComponents<TutorialButton>();
    // A step without a button misses nothing, so it passes.
    return button.empty() || std::ranges::count(buttons, button, &TutorialButton::TutorialButtonID) > 0;
}

bool TutorialController::PointsAtNothing(const TutorialStepData& step) const {
    const std::string_view button = ButtonOf(&step);
    if (button.empty() || _model->IsInTutorial(FtueMain)) return false;
    // It has been used up, and would answer no press.
    if (button == "MapScanner") return !_root->GetBinding<ScannerModel>()->HasCharges();
    // Other buttons are looked for only if the step waits for an animation to be done: with
    // another trigger, a missing button proves nothing here.
    return step.ActivationTrigger == TutorialActivationTrigger::AnimationDone && !IsButtonThere(&step);
}

void TutorialController::EndLaterTutorial() {
    const auto tutorial = _model->GetCurrentTutorialData(_model->GetCurrentTutorialStateData().get());
    if (tutorial && tutorial->Uid != FtueMain) EndStepsUpTo(*tutorial->Steps.back());
}

void TutorialController::BreakOff() {
    const auto section = _model->GetCurrentTutorialStateData();
    if (const auto tutorial = _model->GetCurrentTutorialData(section.get())) {
        // Back to the first step, so that the tutorial starts from its beginning when its turn
        // comes again.
        section->CurrentStepUid.Uid = UidOf(*tutorial->Steps.front());
        _model->CurrentStepActive = false;
        // Its notice waits for its turn again, and lets others come before.
        _model->Begin({});
        _root->GetBinding<GameNoticeManager>()->PopupExecutionComplete(
            tutorial->NoticeType.value_or(GameNoticeType::None), false, true);
    }
    // Done without a current tutorial too, so the overlay doesn't stay behind.
    CloseTutorialView();
}

// Makes `last` the current step first, as GoToNextTutorialStep goes on from there. The steps
// between are passed over without being activated.
void TutorialController::EndStepsUpTo(const TutorialStepData& last) {
    _model->GetCurrentTutorialStateData()->CurrentStepUid.Uid = UidOf(last);
    GoToNextTutorialStep();
}

// The press has ended its step, and what the next one waits for won't come.
void TutorialController::OnCommandFailed() {
    using enum TutorialActivationTrigger;
    const auto waiting = WaitingStep();
    // Only these two triggers are taken as the outcome of a press. A step that waits for a view,
    // say, can still be reached by the player himself.
    const bool waitsForOutcome =
        waiting && (waiting->ActivationTrigger == AnimationDone || waiting->ActivationTrigger == UniqueId);
    if (!waitsForOutcome || !_model->IsInTutorial(FtueMain) ||
        ButtonOf(_model->GetPreviousTutorialStep().get()).empty())
        return;
    // The step before had a button, so the player can be asked to press it again. Going back must
    // come first, since the activation takes whichever step is current.
    _model->GoBackToPreviousStep();
    Forget(ActivateCurrentTutorialStep());
}

}  // namespace Havrel
