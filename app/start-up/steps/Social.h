#pragma once

#include "core/tasks/Task.h"

namespace Havrel::BootSteps {

// Between the login and the session, which is opened with the player's name. None of them can fail.
Task<> ExecuteGetGamerId();
Task<> ExecuteGetCurrentGuild();
Task<> ExecuteRefreshGuildTextState();

/// Also pays for a rename that has been validated since the last run.
Task<> InitGuildStorage();

}  // namespace Havrel::BootSteps
