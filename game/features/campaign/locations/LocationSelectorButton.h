/*
 * Declares a button that can be shown only after it has been given a location: Initialize comes
 * first, then Show, and a click goes out as an event for the owner to act on.
 */
#pragma once

#include "core/events/Event.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class LivingWorldLocationModel;
struct InGameNotification;

/// Shows where the player is, and leads to the other locations.
class LocationSelectorButton final : public Component {
public:
    static void Build(Builder<LocationSelectorButton>& ui);

    Event<> ClickAction;

    void Initialize(const LivingWorldLocationModel& location);
    /// Only once it has a location.
    void Show() const { GetGameObject()->SetActive(_isInitialized); }
    // Leaves _isInitialized as it is, so Show brings the same location back without another
    // Initialize.
    void Hide() const { GetGameObject()->SetActive(false); }
    void ToggleNotification(const InGameNotification& notification) const;

private:
    Wired<ImageComponent> _cityIcon;
    Wired<TextComponent> _cityName;
    Wired<GameObject> _newCityCTA;
    Wired<InGameNotificationBlip> _notification;
    bool _isInitialized = false;
};

}  // namespace Havrel
