#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/life/Trackable.h"

namespace Havrel {

enum class NotificationPermission { NotRequested, Allowed, Denied, RequestPending };

struct NotificationChannel {
    std::string Id;
    std::string Name;
    std::string Description;
    int Importance = 0;
};

struct DeviceNotification {
    int Id = 0;
    std::string ChannelId;
    std::string Title;
    std::string Text;
    /// A timestamp.
    std::int64_t FireTime = 0;
    std::string SmallIcon;
    /// The link that a tap on it opens.
    std::string IntentData;
    std::string Group;
};

/// The device's own notifications, which it shows while the game sleeps.
class INotificationCenter : public Trackable {
public:
    virtual NotificationPermission Permission() const = 0;
    /// The permission is pending until the player has answered.
    virtual void RequestPermission() = 0;
    virtual void RegisterChannel(NotificationChannel channel) = 0;

    /// In place of an earlier one with its id.
    virtual void Send(DeviceNotification notification) = 0;
    virtual void CancelScheduled(int id) = 0;
    virtual void CancelAllScheduled() = 0;
    virtual void CancelDisplayed(int id) = 0;
    virtual void CancelAllDisplayed() = 0;

    /// The one by which the player has last opened the game.
    virtual std::optional<DeviceNotification> LastOpened() const = 0;
};

}  // namespace Havrel
