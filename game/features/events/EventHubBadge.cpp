/*
 * Loads the hub's events and puts their notification count on the event hub button of the bottom
 * bar.
 */
#include "game/features/events/EventHubBadge.h"

#include "game/services/app-core/contexts/Context.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/home/ContextId.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {

void ToggleEventHubAccessPoint(Context& home) {
    const auto events = home.TryGetBinding<HubEventStore>();
    const auto bar = home.TryGetBinding<IBottomBar>();
    // With either one absent the badge is left as it is.
    if (!events || !bar) return;
    InGameNotification badge;
    events->UpdateEventsNotificationCount(badge);
    bar->ToggleBottomButtonNotification(ContextId::EventHub, badge);
}

void LoadHubEvents(Context& home) {
    home.GetBinding<HubEventStore>()->Load();
    // Comes after Load, so that the count is taken from the store once Load has returned.
    ToggleEventHubAccessPoint(home);
}

}  // namespace Havrel
