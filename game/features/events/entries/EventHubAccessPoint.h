/*
 * Declares a tile that counts down to an end time and then raises an event of its own. The picture
 * and the times come in together through SetAccessPoint, while the press action and the badge are
 * set apart from them and can change while the countdown runs.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "core/events/Event.h"
#include "core/events/Handler.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/textures/Sprite.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

/// A tile that leads to the events, with a picture, a countdown and a badge.
class EventHubAccessPoint final : public Component {
public:
    static void Build(Builder<EventHubAccessPoint>& ui);

    /// Once, when the end has come.
    Event<> EventExpired;

    // Both times are UTC Unix milliseconds, and their difference is the whole length that the
    // timer is given.
    void SetAccessPoint(std::shared_ptr<const Sprite> image, std::int64_t startTimestamp,
                        std::int64_t endTimestamp);
    // Replaces the earlier action.
    void SetPressedAction(Handler<> action) { _pressed = std::move(action); }
    void ToggleNotification(const InGameNotification& notification) const {
        _notification->SetUpNotification(notification);
    }

private:
    Wired<Image> _eventImage;
    Wired<TimerComponent> _timer;
    Wired<InGameNotificationBlip> _notification;
    Wired<Ticker> _ticker;
    NotCloned<Handler<>> _pressed;
};

}  // namespace Havrel
