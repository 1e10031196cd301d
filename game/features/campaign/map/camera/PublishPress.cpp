/*
 * Casts a ray into the map and publishes one event at most for what it meets. PublishPress walks
 * the hits and lets PublishNodePress match tagged nodes to their event. The first node that
 * matches ends the walk, while a sector is only remembered until all hits have been seen.
 */
#include "game/features/campaign/map/camera/PublishPress.h"

#include <array>

#include "engine/objects/GameObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Raycast.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/missions/MissionNode.h"
#include "game/features/campaign/map/nodes/CampaignNode.h"
#include "game/features/campaign/map/nodes/ChoiceNode.h"
#include "game/features/campaign/map/nodes/LandmarkView.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/services/app-core/events/EventBus.h"
#include "models/campaign/LivingWorldEvents.h"

namespace Havrel {
namespace {

bool PublishNodePress(const GameObject& object, EventBus& bus) {
    if (const auto* const mission = object.GetComponent<MissionNode>()) {
        // Missions are tried before chapters, because the search for a chapter also climbs to the
        // parents and would claim a mission placed below one.
        bus.Publish(MissionNodePressedEvent{mission->MissionModel});
    } else if (const auto* const chapter = object.GetComponentInParent<CampaignNode>()) {
        bus.Publish(CampaignNodePressedEvent{chapter->Model});
    } else if (const auto* const choice = object.GetComponent<ChoiceNode>()) {
        bus.Publish(ChoiceNodePressedEvent{choice->Model});
    } else if (const auto* const landmark = object.GetComponent<LandmarkView>()) {
        bus.Publish(LandmarkPressedEvent{landmark->Model});
    } else {
        // The tag alone isn't enough: without a known component the walk goes on to the next hit.
        return false;
    }
    return true;
}

}  // namespace

void PublishPress(const Ray& ray, EventBus& bus) {
    // No more than five hits fit, so what lies beyond them can't be pressed.
    std::array<RaycastHit, 5> buffer;
    const LivingWorldSector* sector = nullptr;
    for (const RaycastHit& hit : Raycast(ray, buffer)) {
        const GameObject& object = *hit.Body->GetGameObject();
        if (object.Tag() == MapScene::NodeTag && PublishNodePress(object, bus)) return;
        if (object.Tag() == MapScene::SectorTag && !sector)
            sector = object.GetComponentInParent<LivingWorldSector>();
    }
    if (sector) bus.Publish(SectorPressedEvent{sector->Model});
}

}  // namespace Havrel
