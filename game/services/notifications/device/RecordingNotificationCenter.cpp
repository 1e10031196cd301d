/*
 * Keeps the permission in the player's settings, and the scheduled notifications in memory by id.
 */
#include "game/services/notifications/device/RecordingNotificationCenter.h"

#include "engine/application/PlayerSettings.h"

namespace Havrel {
namespace {

constexpr const char* PermissionKey = "NotificationPermission";

}  // namespace

NotificationPermission RecordingNotificationCenter::Permission() const {
    // Stored as the enum's number, so the order of its values has to stay: 1 reads as Allowed.
    return static_cast<NotificationPermission>(PlayerSettings::GetInt(PermissionKey));
}

void RecordingNotificationCenter::RequestPermission() {
    PlayerSettings::SetInt(PermissionKey, static_cast<int>(Answer));
    PlayerSettings::Save();
}

void RecordingNotificationCenter::Send(DeviceNotification notification) {
    // Read before the move below empties the notification.
    const int id = notification.Id;
    Scheduled[id] = std::move(notification);
}

}  // namespace Havrel
