/*
 * Declares the small button that stands for one location. Its owner initializes it first, then
 * tells it when it is selected and what to notify, and hears of presses through the event; it
 * doesn't select itself.
 */
#pragma once

#include "core/events/Event.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class LivingWorldLocationModel;
struct InGameNotification;

/// A location's place below the cards.
class LocationSelectorDot final : public Component {
public:
    static void Build(Builder<LocationSelectorDot>& ui);

    Event<> ButtonPressed;

    void Initialize(const LivingWorldLocationModel& location, bool isUnlocked);
    void SetActiveState(bool selected) const;
    void ToggleNotification(const InGameNotification& notification) const {
        _notification->SetUpNotification(notification);
    }

private:
    Wired<ClipPlayer> _mfx;
    Wired<ImageComponent> _image;
    Wired<InGameNotificationBlip> _notification;
    // Taken over at Initialize: a location unlocked later needs another call, or its dot goes on
    // resting as locked.
    bool _isUnlocked = false;
};

}  // namespace Havrel
