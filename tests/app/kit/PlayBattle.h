#pragma once

#include "game/features/battle/play/BattlePlay.h"
#include "tests/app/kit/TestGame.h"

// Plays a battle that the client is about to open, or has opened:
//
//     game.Play().Tap("Fight");
//     WinBattle(game);
//     LeaveResults(game);

namespace Havrel {

/// Until the player may make a move. Lines that block the way are tapped away, and so is a warning of strong
/// enemies.
BattlePlay& WaitForBattle(TestGame& game);

// Each ends when the results show.

/// Decides it on the spot.
void WinBattle(TestGame& game);
void LoseBattle(TestGame& game);
/// Lets autoplay fight it out, and tells whether it is won.
bool AutoplayBattle(TestGame& game);
void WaitForResults(TestGame& game);

/// Opens the pause menu and flees.
void FleeBattle(TestGame& game);
/// Waits until it can be pressed.
void PressOnResults(TestGame& game, const std::string& button);
/// Presses the results' way out. Ends when the battle has gone and the transition has lifted.
void LeaveResults(TestGame& game);
void WaitUntilBattleIsLeft(TestGame& game);

}  // namespace Havrel
