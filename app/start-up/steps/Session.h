#pragma once

#include "core/routines/Routine.h"
#include "core/tasks/Task.h"

// The boot steps that fetch the player's state and keep the session going.

namespace Havrel::BootSteps {

Task<> ExecuteInitialPlayerState();
Task<> ExecuteShopState();
Task<> ExecuteQuestInit();
Task<> ExecutePostLogin();
void InitializeAdjust();
Routine LoadCheaterStatus();
void InitializeHeartbeat();
void InitializeEnergyRefill();
/// Only begins it: nothing waits for the preload.
void PreloadBattleAssets();
/// Only for adults in the United States.
void TrySendPromoCodeByMail();

}  // namespace Havrel::BootSteps
