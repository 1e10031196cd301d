#pragma once

#include <map>

#include "game/services/notifications/device/INotificationCenter.h"

namespace Havrel {

/// For a device without notifications: it only keeps what it is asked to show.
class RecordingNotificationCenter final : public INotificationCenter {
public:
    NotificationPermission Permission() const override;
    /// Answers with `Answer`, which lasts from run to run.
    void RequestPermission() override;
    void RegisterChannel(NotificationChannel channel) override { Channel = std::move(channel); }

    void Send(DeviceNotification notification) override;
    void CancelScheduled(int id) override { Scheduled.erase(id); }
    void CancelAllScheduled() override { Scheduled.clear(); }
    void CancelDisplayed(int id) override { Displayed.erase(id); }
    void CancelAllDisplayed() override { Displayed.clear(); }
    std::optional<DeviceNotification> LastOpened() const override { return Opened; }

    NotificationPermission Answer = NotificationPermission::Allowed;
    std::optional<NotificationChannel> Channel;
    std::map<int, DeviceNotification> Scheduled;
    std::map<int, DeviceNotification> Displayed;
    std::optional<DeviceNotification> Opened;
};

}  // namespace Havrel
