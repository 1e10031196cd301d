/*
 * Gives the map's controllers their shared access to the context: the bus and the world are looked
 * up once, when a controller is made, the other services at each call.
 */
#include "game/features/campaign/MapController.h"

#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/tutorial/ITutorial.h"
#include "support/collections/Empty.h"

namespace Havrel {

// The context has to come first, here and in the class, as Get reads it to find the other two.
MapController::MapController(Ref<Context> context)
    : _context(std::move(context)), _eventBus(Get<EventBus>()), _world(Get<LivingWorldModel>()) {}

const std::string& MapController::LocationName() const {
    return OrEmpty(CurrentLocation().Data()->FriendlyName);
}

Ref<CampaignNodeModel> MapController::CurrentChapter() const {
    return _world->CurrentNode.As<CampaignNodeModel>();
}

void MapController::ShowFloatingText(std::string text) const {
    Get<FloatingNotificationController>()->OnAddNotification({.Text = std::move(text)});
}

void MapController::ShowTopBar() const { Get<ITopBar>()->ShowUsual(true); }

void MapController::EnterTutorialView(TutorialViewEnum view) const {
    // Without a tutorial bound in the context this does nothing.
    if (const auto tutorial = _context->TryGetBinding<ITutorial>()) tutorial->OnEnterView(view);
}

}  // namespace Havrel
