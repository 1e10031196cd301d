#pragma once

#include "stand-in/world/Commands.h"

namespace StandIn {

inline constexpr const char* PushServicePath = "/push/messages";

/// Gives each account a topic that nobody can guess, and hands its notifications to who asks for that.
void AddPushService(Commands& commands);

}  // namespace StandIn
