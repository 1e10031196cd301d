#pragma once

#include <memory>
#include <optional>
#include <string>

#include "client-kit/atlas/Sprite.h"
#include "core/events/Handler.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class LivingWorldNotification;
struct LivingWorldNotificationData;

/// The place for the map's one badge.
class LivingWorldNotificationView final : public Component {
public:
    static void Build(Builder<LivingWorldNotificationView>& ui);

    /// Only one whose `Priority` is a lower number takes the place of an earlier one.
    void CreateNewNotification(Handler<std::string> buttonPressed, Handler<std::string> notificationExpired,
                               const LivingWorldNotificationData& notification, std::string notificationId,
                               std::int64_t since, std::optional<std::int64_t> offerEnd,
                               std::shared_ptr<const Sprite> cdnImage);

private:
    std::optional<int> _currentPriority;
    Ref<LivingWorldNotification> _current;
};

}  // namespace Havrel
