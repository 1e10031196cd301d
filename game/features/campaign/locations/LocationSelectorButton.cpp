/*
 * Lays out a location's round button and fills it from the model. Build makes the widgets,
 * Initialize gives them a picture and a name, and from then on ToggleNotification may light the
 * blip and the effect.
 */
#include "game/features/campaign/locations/LocationSelectorButton.h"

#include "client-kit/assets/BundledReference.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/notifications/InGameNotification.h"
#include "support/collections/Empty.h"

namespace Havrel {

void LocationSelectorButton::Build(Builder<LocationSelectorButton>& ui) {
    ui.AsColumn().Gap(Space::Tiny).Width(230).OnClick(&LocationSelectorButton::ClickAction);
    const auto disc = ui.Overlay("Disc").Size(170).AlignX(Align::Center);
    ui->_newCityCTA = disc.Effect("New");
    disc.Icon("shape circle fill=#3A4690,#1A2050 border=#FFE9A8,#D9932B", 170);
    ui->_cityIcon = disc.Icon({}, 120);
    ui->_notification = disc.Add<InGameNotificationBlip>();
    ui->_cityName = ui.Pill().AlignX(Align::Center).Text().FontSize(30);
}

void LocationSelectorButton::Initialize(const LivingWorldLocationModel& location) {
    _isInitialized = true;
    _cityName->SetLocalizationKey(OrEmpty(location.Data()->LocalizationKey));
    _cityIcon->ShowWithImage(SpriteBundledRef(location.Data()->LocationTabSprite));
}

void LocationSelectorButton::ToggleNotification(const InGameNotification& notification) const {
    // What comes before Initialize is dropped and not kept for later, so the caller has to send it
    // again once there is a location.
    if (!_isInitialized) return;
    _notification->SetUpNotification(notification);
    // The effect follows the blip's own notification, so one without anything to tell turns it off
    // again.
    Activate(_newCityCTA, notification.HasNotifications());
}

}  // namespace Havrel
