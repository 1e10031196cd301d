#pragma once

#include "core/routines/Routine.h"
#include "core/tasks/Task.h"

// The boot steps that bring up texts, assets and sound.

namespace Havrel::BootSteps {

Task<> LoadSystemLocalization();
Task<> LoadGlobalLocalization();
Routine LoadInGameAssets();
void InitializeSoundManagement();
Task<> InitializeCdnTarget();

}  // namespace Havrel::BootSteps
