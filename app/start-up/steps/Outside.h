#pragma once

#include "core/tasks/Task.h"

/// The steps that join the game to services outside it. None holds up the way home.
namespace Havrel::BootSteps {

Task<> InitPushMessaging();
Task<> InitNotifications();
Task<> InitInviteFriend();

}  // namespace Havrel::BootSteps
