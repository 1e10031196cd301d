#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "stand-in/world/Call.h"

namespace StandIn {

/// The data of a push message.
using Notification = std::map<std::string, std::string>;

/// Keeps it for the account's device, with the time under "timestamp".
void SendNotification(Call& call, std::int64_t accountId, Notification data);
/// Those that haven't been delivered yet, the oldest first.
std::vector<Notification> TakeNotifications(Call& call, std::int64_t accountId);

}  // namespace StandIn
