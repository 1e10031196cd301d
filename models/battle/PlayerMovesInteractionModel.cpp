/*
 * Derives three permissions from the counters of what is being shown, and raises an event for each
 * one that changed.
 */
#include "models/battle/PlayerMovesInteractionModel.h"

#include <utility>

namespace Havrel {

void PlayerMovesInteractionModel::Update() {
    const auto set = [](bool& current, bool value, const Event<bool>& changed) {
        // The value is stored before the event is raised, so a listener reads the new one. The
        // flags set further down still hold their old values then.
        if (std::exchange(current, value) != value) changed(value);
    };
    const bool canTouchPortraits = EnemiesOnField > 0 && CameraMovement == 0 && TilesMovements == 0 &&
                                   EnemiesReviving == 0 && ForcedAttacks == 0 && NarrativeSequence == 0;
    const bool canTouchBoard = canTouchPortraits && EnemiesMovement == 0;
    const bool canChangeSpeed = NarrativeSequence == 0;

    set(_canPlayerInteractWithPortrait, canTouchPortraits, PlayerPortraitInteractionAvailibilityChanged);
    set(_canPlayerInteractWithBoard, canTouchBoard, PlayerBoardInteractionAvailibilityChanged);
    set(_canApplyBattleSpeed, canChangeSpeed, CanApplyBattleSpeedChanged);
}

}  // namespace Havrel
