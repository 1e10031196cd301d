#pragma once

#include <cstdint>

#include "core/Namespaces.h"

namespace Havrel {

/// What a badge shows, as the models add to it: a dot, or a number.
struct InGameNotification {
    int DefaultNotifications = 0;
    std::int64_t CountNotifications = 0;

    void AddDefaultNotifications(int count) noexcept { DefaultNotifications += count; }
    void AddCountNotifications(std::int64_t count) noexcept { CountNotifications += count; }
    bool HasNotifications() const noexcept { return DefaultNotifications > 0 || CountNotifications > 0; }

    void MergeInGameNotification(const InGameNotification& other) noexcept {
        DefaultNotifications += other.DefaultNotifications;
        CountNotifications += other.CountNotifications;
    }
    /// For a parent that shows a dot where its children show numbers.
    void MergeInGameNotificationToDefault(const InGameNotification& other) noexcept {
        DefaultNotifications += other.DefaultNotifications + static_cast<int>(other.CountNotifications);
    }

    friend bool operator==(const InGameNotification&, const InGameNotification&) = default;
};

}  // namespace Havrel
