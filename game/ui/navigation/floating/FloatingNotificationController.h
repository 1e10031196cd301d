#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "game/ui/navigation/floating/FloatingNotificationObject.h"

namespace Havrel {

/// Shows floating texts above all screens and popups, at most one a second.
class FloatingNotificationController final : public Trackable {
public:
    static constexpr int DelaySeconds = 1;

    /// Makes the canvas that they are shown on. Until then there are none.
    void InitNotificationRoot(Transform& parent);

    void OnAddNotification(FloatingNotificationObject::Parameters parameters);
    void OnClearNotifications();

private:
    FloatingNotificationObject& TakeIdleObject();

    Ref<Transform> _root;
    std::vector<Ref<FloatingNotificationObject>> _objects;
    std::optional<std::int64_t> _lastTextTimeStamp;
};

}  // namespace Havrel
