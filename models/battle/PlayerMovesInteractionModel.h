#pragma once

#include "core/events/Event.h"

namespace Havrel {

/// Whether the player may touch the portraits and the board, and change the speed of the battle. That depends
/// on what is being shown: whoever shows something counts it in and out, then calls `Update`.
class PlayerMovesInteractionModel : public Trackable {
public:
    // What is being shown. One that was counted out too often keeps closed what it closes.
    int EnemiesOnField = 0;
    int EnemiesMovement = 0;
    int CameraMovement = 0;
    int TilesMovements = 0;
    int EnemiesReviving = 0;
    int ForcedAttacks = 0;
    int NarrativeSequence = 0;

    void Update();

    bool CanPlayerInteractWithPortrait() const noexcept { return _canPlayerInteractWithPortrait; }
    bool CanPlayerInteractWithBoard() const noexcept { return _canPlayerInteractWithBoard; }
    bool CanApplyBattleSpeed() const noexcept { return _canApplyBattleSpeed; }
    bool IsCascadeActive() const noexcept { return TilesMovements > 0; }

    // Each tells the new value, and only when it is new.
    Event<bool> PlayerPortraitInteractionAvailibilityChanged;
    Event<bool> PlayerBoardInteractionAvailibilityChanged;
    Event<bool> CanApplyBattleSpeedChanged;

private:
    bool _canPlayerInteractWithPortrait = false;
    bool _canPlayerInteractWithBoard = false;
    bool _canApplyBattleSpeed = false;
};

}  // namespace Havrel
