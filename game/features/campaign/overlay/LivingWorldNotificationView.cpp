/*
 * Holds at most one badge under its own transform, and decides by priority number whether a new
 * one may replace it.
 */
#include "game/features/campaign/overlay/LivingWorldNotificationView.h"

#include "engine/objects/Instantiate.h"
#include "game/features/campaign/overlay/LivingWorldNotification.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/campaign/LivingWorldNotificationData.h"

namespace Havrel {

void LivingWorldNotificationView::Build(Builder<LivingWorldNotificationView>& ui) { ui.AsColumn(); }

void LivingWorldNotificationView::CreateNewNotification(Handler<std::string> buttonPressed,
                                                        Handler<std::string> notificationExpired,
                                                        const LivingWorldNotificationData& notification,
                                                        std::string notificationId, std::int64_t since,
                                                        std::optional<std::int64_t> offerEnd,
                                                        std::shared_ptr<const Sprite> cdnImage) {
    // No priority yet means that the first badge always goes in. After a 3, another 3 or a 5 is
    // turned away and a 2 is let through.
    if (_currentPriority && notification.Priority >= *_currentPriority) return;
    // The old badge goes before `_current` is overwritten, since nothing else here refers to it.
    if (_current) _current->DestroyNotification();
    _currentPriority = notification.Priority;
    // A fresh instance knows nothing of its offer until it is initialised, so the two calls belong
    // together.
    _current = Instantiate(TemplateOf<LivingWorldNotification>(), GetTransform());
    _current->InitializeLivingWorldNotification(std::move(buttonPressed), std::move(notificationExpired),
                                                notification, std::move(notificationId), since, offerEnd,
                                                std::move(cdnImage));
}

}  // namespace Havrel
