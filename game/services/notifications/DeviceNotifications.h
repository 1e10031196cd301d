#pragma once

#include "core/life/Ref.h"
#include "core/tasks/Task.h"

namespace Havrel {

class Context;

/// After the login: goes on with notifications that the player has allowed before, unless a law restricts the
/// player, and clears those that the device still shows.
Task<> InitDeviceNotifications(Ref<Context> root);
/// For a player who has just said yes: signs up with both push services, and has the device ask.
Task<> EnableDeviceNotifications(Ref<Context> root);

}  // namespace Havrel
