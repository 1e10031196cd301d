#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "client-kit/assets/BundledReference.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/Material.h"
#include "engine/rendering/Renderer.h"
#include "game/features/campaign/map/sectors/SectorLockInfo.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/campaign/SectorModel.h"

namespace Havrel {

class LandmarkView;
class LivingWorldMapContainer;
class LivingWorldMissionModel;
class LivingWorldNodeModel;
class MissionNode;
class MissionPathLayout;
struct CameraTransform;

/// An island of the map. It lies under clouds until it opens, and holds its landmarks, its own camera, and
/// the path through its chapter.
class LivingWorldSector final : public Component {
public:
    Linked<VirtualCamera> SectorCamera;
    Ref<SectorModel> Model;
    std::vector<Ref<LandmarkView>> Landmarks;

    void Initialize(Ref<SectorModel> model, Ref<LivingWorldMapContainer> pools);
    Routine InitializePath(GameObjectBundledRef pathLayout);

    // The path. Without one, each of them reports that.
    void UpdateMissionNodes(const LivingWorldNodeModel& chapter, bool isLoading) const;
    void ZoomOnMissionPath(const LivingWorldNodeModel& chapter) const;
    void HideMissionPath() const;
    /// Null when the mission has no node.
    MissionNode* GetMissionNode(const LivingWorldMissionModel& mission) const;
    void UpdateMissionScaleAndRotation(const CameraTransform& camera) const;

    // By the camera's zoom ratio
    void UpdateLandmarksScale(float scaleRatio) const;
    void UpdateActiveEdgeColor(float ratio) const;

    void DisableLandmarks() const;
    void EnableLandmarks() const;
    LandmarkView* GetLandmarkBySpawnPointUid(std::string_view spawnPointUid) const;

    /// Follows the model, if that has changed.
    void UpdateState();
    /// The action runs once, when the clouds have parted.
    void PlayUnlockTransition(Handler<> animationEnd);
    void PlayInactiveTransition();

    void OnEnabled() override;

private:
    friend class SectorLook;

    bool HasMissionPathDefined() const;
    void UpdateVisuals();
    void PlaySectorState(const std::shared_ptr<Material>& material, std::string_view clip,
                         Handler<> onEnded = {}) const;

    /// The ground and all that stands on it, which change their look together.
    std::vector<Wired<Renderer>> _land;
    /// What stands where the missions will, and shrinks away for them.
    std::vector<Wired<Transform>> _townCenter;
    Wired<Renderer> _edge;
    Linked<Transform> _missionPathRoot;
    Wired<SectorLockInfo> _sectorLockInfo;
    Wired<ClipPlayer> _animationComponent;
    std::shared_ptr<Material> _lockedGroundMaterial;
    std::shared_ptr<Material> _inactiveGroundMaterial;
    std::shared_ptr<Material> _activeGroundMaterial;

    Ref<LivingWorldMapContainer> _pools;
    Ref<MissionPathLayout> _missionPathLayout;
    SectorState _currentState = SectorState::Locked;
};

}  // namespace Havrel
