/*
 * Puts the device's permission in front of local notifications. TryAuthorizeAndInitialize settles
 * the permission and notes it in _isAuthorized, which starts as false, so it has to run before
 * ScheduleNotification sends anything.
 */
#include "game/services/notifications/local/LocalNotificationController.h"

#include "core/errors/Errors.h"
#include "data/localization/LocalizationUtil.h"
#include "runtime-kit/tasks/Delay.h"
#include "support/time/WallClock.h"

namespace Havrel {
namespace {

constexpr const char* DefaultChannel = "Default_Channel";

// The device knows notifications by number, so the text id is hashed into one. Equal ids give
// equal numbers within a run, which is how a notification is replaced or cancelled by its
// definition.
int NumberOf(const LocalNotificationDefinition& definition) {
    if (definition.Id.empty()) throw ArgumentException("A notification's id cannot be blank");
    return static_cast<int>(std::hash<std::string>()(definition.Id));
}

}  // namespace

Task<bool> LocalNotificationController::TryAuthorizeAndInitialize(bool forceAuthoriseIfNotSet) {
    if (!IsNotificationPermissionSet()) {
        if (!forceAuthoriseIfNotSet) co_return _isAuthorized = false;
        _center->RequestPermission();
        // RequestPermission returns no answer, so the permission is read again each frame until it
        // is no longer pending.
        while (_center->Permission() == NotificationPermission::RequestPending)
            co_await DelayOneFrame();
    }
    _center->RegisterChannel({DefaultChannel, "General", "General Notifications", 3});
    co_return _isAuthorized = _center->Permission() == NotificationPermission::Allowed;
}

void LocalNotificationController::ScheduleNotification(const LocalNotificationDefinition& definition,
                                                       std::chrono::milliseconds delay) {
    // Worked out before the permission is looked at, so a blank id throws even when nothing would
    // be sent.
    const int number = NumberOf(definition);
    if (!_isAuthorized) return;
    _center->Send({.Id = number,
                   .ChannelId = DefaultChannel,
                   .Title = LocalizationUtil::Localize(definition.TitleLocalizationKey),
                   .Text = LocalizationUtil::Localize(definition.TextLocalizationKey),
                   .FireTime = WallClock::NowMs() + delay.count(),  // the device goes by its own clock
                   .SmallIcon = "icon_0",
                   .IntentData = definition.Intent,
                   .Group = definition.Category});
}

void LocalNotificationController::UnscheduleNotification(const LocalNotificationDefinition& definition) {
    _center->CancelScheduled(NumberOf(definition));
}

}  // namespace Havrel
