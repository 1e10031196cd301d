#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/events/Handler.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Transform.h"
#include "game/features/campaign/MapController.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/LivingWorldMapAsset.h"
#include "models/campaign/SectorModel.h"

namespace Havrel {

class CampaignNodeModel;
class Context;
class LivingWorldLocationModel;
class LivingWorldNodeModel;
class LivingWorldSector;
class NodeService;
struct CameraUpdatedEvent;

/// Loads the sectors of the current location with their landmarks and chapters, and has them follow the model
/// and the camera.
class SectorService final : public MapController {
public:
    SectorService(Ref<Context> context, Ref<NodeService> nodeService);

    /// One after the other. One that fails is reported and left out.
    Routine LoadAllSectors(Ref<LivingWorldLocationModel> location, Ref<Transform> root);

    // Null for one that hasn't loaded
    LivingWorldSector* GetSector(int index) const;
    LivingWorldSector* GetSectorForNode(const LivingWorldNodeModel& node) const;

    void UpdateSectors() const;
    /// The action runs once, also without the sector.
    void PlayUnlockSector(int sectorIndex, Handler<> sectorUnlockAnimationEnd) const;
    void PlayInactiveSector(int sectorIndex) const;

private:
    Routine LoadSectorAndSpawnPoints(LivingWorldMapSectorData data, Ref<SectorModel> model,
                                     Ref<Transform> root);
    /// The chapter that now has a node there, or null.
    const CampaignNodeModel* SpawnCampaignNode(const LivingWorldSector& sector) const;
    void OnLocationChangedEvent() { _sectors.clear(); }
    void OnCameraUpdated(const CameraUpdatedEvent& event);
    void UpdateFocusedSector(Vector3 center) const;
    void DisableLandmarks();
    void EnableLandmarks();

    const Ref<NodeService> _nodeService;
    /// Those that have loaded, by rising index.
    std::vector<Ref<LivingWorldSector>> _sectors;
    /// For scenery that the design has no sector for.
    std::vector<std::unique_ptr<SectorModel>> _placeholders;
    std::optional<CameraTransform::eState> _lastCameraState;
};

}  // namespace Havrel
