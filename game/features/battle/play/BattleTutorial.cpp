/*
 * Answers questions about the tutorial's current step by comparing it with fixed step uids, for
 * the rules and for BattlePlay.
 */
#include "game/features/battle/play/BattleTutorial.h"

#include "battle/rules/damage/DamageInfo.h"
#include "data/TutorialStepData.h"
#include "data/constants/StaticDataUids.h"

namespace Havrel {

using namespace StaticDataUids::Tutorial;

bool BattleTutorial::IsAtWeakHitStep() const {
    // There may be no current step, which counts as not being there.
    const auto step = _model->GetCurrentTutorialStep();
    return step && step->Uid == FtueMainMission2Match3Strong;
}

bool BattleTutorial::IsAtPowerMoveStep() const {
    return _model->IsAtStep(FtueMain, FtueMainMission0PowerMove);
}

// Abilities are ruled out before the tutorial is asked, so Target is read only for other attacks.
bool BattleTutorial::IsEpicMorvokhGonnaDie(const DamageInfo& attack) const {
    return !attack.IsAbility && _tutorial->IsEpicMorvokhGonnaDie(*attack.Target, attack.Damage);
}

// BattlePlay asks this at the start, for the buttons, and again in each idle check, so hints
// become possible as soon as the step is left.
bool CanStartBoardHintCountdown(const TutorialModel& tutorial) {
    return std::ranges::none_of(
        std::array{FtueMainMission0Match1, FtueMainMission1Match4, FtueMainMission2ColorWheel},
        [&](std::string_view step) { return tutorial.IsAtStep(FtueMain, step); });
}

}  // namespace Havrel
