/*
 * Fills the map with its sector scenery and keeps it in step with the model and the camera.
 * Loading runs as nested coroutines that place a prefab, tie it to a sector model, set up its
 * landmarks and, for a released sector, spawn the chapter node and its path. What has loaded is
 * kept in _sectors, which the lookups, transitions and camera handling go through. Camera events
 * first settle which sector has the focus and then restyle the sectors by it. A change of location
 * empties the list.
 */
#include "game/features/campaign/map/sectors/SectorService.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

#include "client-kit/assets/BundledReference.h"
#include "data/GameObjectDataRef.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/features/campaign/map/LivingWorldMapContainer.h"
#include "game/features/campaign/map/nodes/CampaignNode.h"
#include "game/features/campaign/map/nodes/LandmarkView.h"
#include "game/features/campaign/map/nodes/NodeService.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/features/campaign/map/sectors/LivingWorldSector.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldNodeModel.h"

namespace Havrel {

SectorService::SectorService(Ref<Context> context, Ref<NodeService> nodeService)
    : MapController(std::move(context)), _nodeService(std::move(nodeService)) {
    Hear<PreLocationChangedEvent>(&SectorService::OnLocationChangedEvent);
    Hear(&SectorService::OnCameraUpdated);
    Hear<PreZoomInCampaignNodeEvent>(&SectorService::DisableLandmarks);
    Hear<PostZoomOutCampaignNodeEvent>(&SectorService::EnableLandmarks);
}

// Each sector finishes before the next begins, which keeps _sectors in rising index order. Scenery
// beyond the location's models gets a placeholder with its own index: with 5 pieces of scenery and
// 3 models, indices 3 and 4 get one. The unique_ptr keeps a placeholder at the same address while
// the vector grows, as the sector goes on pointing to it.
Routine SectorService::LoadAllSectors(Ref<LivingWorldLocationModel> location, Ref<Transform> root) {
    _sectors.clear();
    const auto map = location->MapData;
    for (int index = 0; index < std::ssize(map->Sectors); ++index) {
        const auto& model =
            index < std::ssize(location->Sectors())
                ? location->Sectors()[index]
                : _placeholders.emplace_back(std::make_unique<SectorModel>(index, -1, nullptr));
        co_yield LoadSectorAndSpawnPoints(map->Sectors[index], model.get(), root);
    }
}

// The data comes by value, so the coroutine has its own copy across the frames it waits.
Routine SectorService::LoadSectorAndSpawnPoints(LivingWorldMapSectorData data, Ref<SectorModel> model,
                                                Ref<Transform> root) {
    const GameObjectBundledRef asset(data.BundledRef);
    const auto load = asset.Load();
    // Polls once a frame, so the map keeps running while the bundle loads.
    while (!load->IsDone())
        co_yield NextFrame;
    // A failed load and a prefab without the component both end up as null here and share one
    // error.
    const auto* const prefab = load->Payload() ? load->Payload()->GetComponent<LivingWorldSector>() : nullptr;
    if (!prefab) {
        HvLogger::LogHvError(fmt::format("Sector at index {} was not loaded properly, asset : {} in {} : {}",
                                         model->Index(), asset.AssetName(), asset.BundleName(),
                                         load->FailReason()));
        co_return;
    }

    LivingWorldSector* const sector = Instantiate(prefab, root.Get());
    sector->GetTransform()->SetLocalPosition(data.Position);
    // Initialize comes before the landmarks, the chapter node and the path, since
    // SpawnCampaignNode reads the chapter through sector.Model.
    sector->Initialize(model, Get<LivingWorldMapContainer>());
    for (const auto& landmark : sector->Landmarks) {
        // The landmark gets its model even with an empty uid, which is merely warned about.
        landmark->Initialize(&model->GetOrCreateLandmarkModel(landmark->Uid()));
        if (landmark->Uid().empty())
            HvLogger::LogHvWarning(landmark->Name() +
                                   " has no spawn point uid - No Mission will spawn on it");
    }
    // Entered before the path is built, so lookups already find the sector while InitializePath is
    // still running.
    _sectors.emplace_back(sector);

    const CampaignNodeModel* const chapter = model->IsReleased() ? SpawnCampaignNode(*sector) : nullptr;
    if (chapter && chapter->Data()->MissionNodeLayoutPrefab)
        co_yield sector->InitializePath(chapter->Data()->MissionNodeLayoutPrefab);
}

const CampaignNodeModel* SectorService::SpawnCampaignNode(const LivingWorldSector& sector) const {
    // If both the spawn point and the chapter are missing, the error names the spawn point.
    const auto* const spawnPoint = sector.GetGameObject()->GetComponentInChildren<CampaignSpawnPoint>(true);
    CampaignNodeModel* const chapter = sector.Model->FirstCampaignNode();
    if (!spawnPoint || !chapter) {
        HvLogger::LogHvError(
            sector.Name() + (spawnPoint ? " has no campaign node in the data model" : " has no spawn point"));
        return nullptr;
    }
    _nodeService->SpawnNode<CampaignNode>(*spawnPoint, *chapter).Initialize(chapter);
    return chapter;
}

// Searches by the model's index, not by position: if sector 1 failed to load, sector 2 sits at
// position 1.
LivingWorldSector* SectorService::GetSector(int index) const {
    const auto found =
        std::ranges::find(_sectors, index, [](const auto& sector) { return sector->Model->Index(); });
    return found == _sectors.end() ? nullptr : found->Get();
}

// An index alone can't tell two locations apart, so the model must be the very same one too. A
// node whose sector merely shares the index gets null.
LivingWorldSector* SectorService::GetSectorForNode(const LivingWorldNodeModel& node) const {
    LivingWorldSector* const sector = GetSector(node.SectorModel()->Index());
    return sector && sector->Model == node.SectorModel() ? sector : nullptr;
}

void SectorService::UpdateSectors() const {
    for (const auto& sector : _sectors) {
        sector->UpdateState();
        for (const auto& landmark : sector->Landmarks)
            landmark->UpdateView();
    }
}

// Without the sector the action runs at once, so a caller waiting on it isn't left hanging.
// Otherwise it goes to the sector alone, and the landmarks start their own transitions without
// holding it up.
void SectorService::PlayUnlockSector(int sectorIndex, Handler<> sectorUnlockAnimationEnd) const {
    LivingWorldSector* const sector = GetSector(sectorIndex);
    if (!sector) return sectorUnlockAnimationEnd();
    sector->PlayUnlockTransition(std::move(sectorUnlockAnimationEnd));
    for (const auto& landmark : sector->Landmarks)
        landmark->PlayUnlockTransition();
}

void SectorService::PlayInactiveSector(int sectorIndex) const {
    if (auto* const sector = GetSector(sectorIndex)) sector->PlayInactiveTransition();
}

void SectorService::OnCameraUpdated(const CameraUpdatedEvent& event) {
    using enum CameraTransform::eState;
    const CameraTransform& camera = event.Transform;
    // The focus is settled before the loop below compares against it. The check that follows also
    // stores the new state whether or not it returns early. On the first event no state is stored
    // yet, which doesn't equal ZoomedOut, so the sectors get their first styling.
    if (camera.State == ZoomedOut) UpdateFocusedSector(event.CenterPosition);
    // A cut has no blend in which they could follow, so they also do whenever the free camera isn't simply
    // moving on.
    if (std::exchange(_lastCameraState, camera.State) == ZoomedOut && camera.State == ZoomedOut) return;
    for (const auto& sector : _sectors) {
        const bool isFocused = sector->Model == CurrentLocation().FocusedSector;
        if (isFocused) sector->UpdateMissionScaleAndRotation(camera);
        // Sectors out of focus are held at a ratio of 1, while the edge colour follows the real
        // ratio everywhere.
        sector->UpdateLandmarksScale(isFocused ? camera.ZoomRatio : 1);
        sector->UpdateActiveEdgeColor(camera.ZoomRatio);
    }
}

void SectorService::UpdateFocusedSector(Vector3 center) const {
    const auto nearest = std::ranges::min_element(_sectors, {}, [&](const auto& sector) {
        return Distance(sector->GetTransform()->Position(), center);
    });
    // Nothing is published while the nearest sector stays the same, or when none has loaded.
    if (nearest == _sectors.end() || (*nearest)->Model == CurrentLocation().FocusedSector) return;
    // Set before publishing, so that listeners reading the current location find the new focus.
    CurrentLocation().FocusedSector = (*nearest)->Model;
    _eventBus->Publish(UpdateSectorEvent{(*nearest)->Model});
}

void SectorService::DisableLandmarks() {
    for (const auto& sector : _sectors)
        sector->DisableLandmarks();
}

void SectorService::EnableLandmarks() {
    for (const auto& sector : _sectors)
        sector->EnableLandmarks();
}

}  // namespace Havrel
