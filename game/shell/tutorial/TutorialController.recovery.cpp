// What was asked of the player may have happened before, or may not have happened after all.

#include "game/shell/tutorial/TutorialController.h"

#include "data/GachaState.h"
#include "data/TutorialActivationTrigger.h"
#include "data/TutorialData.h"
#include "data/TutorialStateData.h"
#include "data/VisualTutorialStepData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/UidOf.h"
#include "engine/objects/FindObjects.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/RosterNotificationHelper.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"
#include "serialization/records/RecordCast.h"

namespace Havrel {
namespace {

std::string_view ButtonOf(const TutorialStepData* step) {
    const auto* const visual = dynamic_cast<const VisualTutorialStepData*>(step);
    return visual && visual->ButtonId ? std::string_view(*visual->ButtonId) : std::string_view();
}

}  // namespace

bool TutorialController::HasBeenDone(const TutorialStepData& step) const {
    const std::string_view button = ButtonOf(&step);
    if (button == "GachaSummon1")
        return _root->GetBinding<PlayerStateService>()->Get<GachaState>()->NbGachaOpened > 0;

    const auto hero = _root->GetBinding<RosterModel>()->CurrentlyManagedCharacter;
    if (!hero) return false;
    if (button == "CharacterTrain") {
        const auto player = _root->GetBinding<PlayerInfoModel>();
        return hero->Level() >= RosterNotificationHelper::GetMaxCharacterLevel(*player, hero->Config());
    }
    return (button == "CharacterGearSlot0" || button == "CharacterEquip") &&
           (hero->AtMaxGearTier() || hero->IsGearEquipped(0));
}

bool TutorialController::PointsAtNothing(const TutorialStepData& step) const {
    const std::string_view button = ButtonOf(&step);
    return !button.empty() && step.ActivationTrigger == TutorialActivationTrigger::AnimationDone &&
           !_model->IsInTutorial(StaticDataUids::Tutorial::FtueMain) &&
           std::ranges::count(FindComponents<TutorialButton>(), button, &TutorialButton::TutorialButtonID) ==
               0;
}

void TutorialController::EndLaterTutorial() {
    const auto section = _model->GetCurrentTutorialStateData();
    const auto tutorial = _model->GetCurrentTutorialData(section.get());
    if (!tutorial || tutorial->Uid == StaticDataUids::Tutorial::FtueMain) return;
    section->CurrentStepUid.Uid = UidOf(*tutorial->Steps.back());
    GoToNextTutorialStep();
}

// The press has ended its step, and what the next one waits for won't come.
void TutorialController::OnCommandFailed() {
    using enum TutorialActivationTrigger;
    const auto waiting = WaitingStep();
    const bool waitsForOutcome =
        waiting && (waiting->ActivationTrigger == AnimationDone || waiting->ActivationTrigger == UniqueId);
    if (!waitsForOutcome || !_model->IsInTutorial(StaticDataUids::Tutorial::FtueMain) ||
        ButtonOf(_model->GetPreviousTutorialStep().get()).empty())
        return;
    _model->GoBackToPreviousStep();
    Forget(ActivateCurrentTutorialStep());
}

}  // namespace Havrel
