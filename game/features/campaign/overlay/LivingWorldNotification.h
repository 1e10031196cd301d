#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client-kit/atlas/Sprite.h"
#include "core/events/Handler.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

struct LivingWorldNotificationData;

/// The badge of a special offer on the map. It counts down to the offer's end, and goes when its own time is
/// over.
class LivingWorldNotification final : public Component {
public:
    static void Build(Builder<LivingWorldNotification>& ui);

    /// Both actions get the id. Its own time has begun at `since`. Without an image it keeps the one it has.
    void InitializeLivingWorldNotification(Handler<std::string> buttonPressed,
                                           Handler<std::string> notificationExpired,
                                           const LivingWorldNotificationData& notification,
                                           std::string notificationId, std::int64_t since,
                                           std::optional<std::int64_t> offerEnd,
                                           std::shared_ptr<const Sprite> cdnImage);
    void DestroyNotification();

private:
    void Tick();
    void AccessNotification() const { _buttonPressed(_notificationId); }

    Wired<Image> _cdnIcon;
    Wired<TimerComponent> _timer;
    Wired<Ticker> _ticker;
    NotCloned<Handler<std::string>> _buttonPressed;
    NotCloned<Handler<std::string>> _notificationExpired;
    std::string _notificationId;
    std::int64_t _startTimestamp = 0;
    std::int64_t _endTimestamp = 0;
    std::int64_t _offerEnd = 0;
};

}  // namespace Havrel
