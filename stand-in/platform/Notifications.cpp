/*
 * Holds push messages for an account until its device fetches them. SendNotification appends to a
 * stored queue, and TakeNotifications empties that queue as it reads it, so each message is handed
 * out once.
 */
#include "stand-in/platform/Notifications.h"

namespace StandIn {
namespace {

/// A device that never asks doesn't fill the database.
constexpr std::size_t MostKept = 100;

struct PendingNotifications {
    FieldTable Fields() { return {{"messages", Messages}}; }

    std::vector<OrderedDictionary<std::string, std::string>> Messages;
};

}  // namespace

void SendNotification(Call& call, std::int64_t accountId, Notification data) {
    // A "timestamp" that the caller has already set stays, since emplace doesn't overwrite.
    data.emplace("timestamp", std::to_string(call.Now));
    auto& messages = call.Of<PendingNotifications>(accountId).Messages;
    // A full queue loses its oldest message, which keeps it at MostKept after the new one is
    // added.
    if (messages.size() == MostKept) messages.erase(messages.begin());
    auto& message = messages.emplace_back();
    for (const auto& [key, value] : data)
        message.Set(key, value);
}

std::vector<Notification> TakeNotifications(Call& call, std::int64_t accountId) {
    std::vector<Notification> taken;
    for (const auto& message : std::exchange(call.Of<PendingNotifications>(accountId).Messages, {})) {
        Notification& data = taken.emplace_back();
        for (const auto& [key, value] : message)
            data.emplace(key, value);
    }
    return taken;
}

}  // namespace StandIn
