#pragma once

#include <chrono>

#include "core/life/Ref.h"
#include "core/tasks/Task.h"
#include "game/services/notifications/device/INotificationCenter.h"
#include "game/services/notifications/local/LocalNotificationDefinition.h"

namespace Havrel {

/// Schedules notifications on the device, once the player has allowed that.
class LocalNotificationController final : public Trackable {
public:
    explicit LocalNotificationController(Ref<INotificationCenter> center) : _center(std::move(center)) {}

    bool IsAuthorized() const noexcept { return _isAuthorized; }
    /// Whether the player has been asked.
    bool IsNotificationPermissionSet() const {
        return _center->Permission() != NotificationPermission::NotRequested;
    }
    /// Asks the player only when forced to.
    Task<bool> TryAuthorizeAndInitialize(bool forceAuthoriseIfNotSet);

    /// Without the permission nothing happens.
    void ScheduleNotification(const LocalNotificationDefinition& definition, std::chrono::milliseconds delay);
    void UnscheduleNotification(const LocalNotificationDefinition& definition);
    void UnscheduleAllNotifcations() { _center->CancelAllScheduled(); }
    void ClearAllSeenNotifications() { _center->CancelAllDisplayed(); }

private:
    const Ref<INotificationCenter> _center;
    bool _isAuthorized = false;
};

}  // namespace Havrel
