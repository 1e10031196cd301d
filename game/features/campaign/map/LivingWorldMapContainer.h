/*
 * Gives the map's controllers one place to reach the cameras and the location root, and to borrow
 * and return the objects on the map. Each kind of object has its own pool, and the Get and Pool
 * methods pick the right one by C++ type or, for missions, by MissionNodeType. Whatever is taken
 * with a Get method should go back through its matching Pool method. The wired members are filled
 * in by Make, and the accessors dereference them without a check.
 */
#pragma once

#include <array>
#include <optional>

#include "data/MissionNodeType.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/features/campaign/map/NodePool.h"
#include "game/features/campaign/map/camera/CameraService.h"
#include "game/features/campaign/map/missions/MissionLine.h"
#include "game/features/campaign/map/missions/MissionNode.h"
#include "game/features/campaign/map/nodes/CampaignNode.h"
#include "game/features/campaign/map/nodes/CampaignNodePath.h"
#include "game/features/campaign/map/nodes/ChoiceNode.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The root of the map's scene: the cameras, the sea, the place where a location is laid out, and the pools
/// of all that comes and goes on it.
class LivingWorldMapContainer final : public Component {
public:
    static GameObject* Make();

    CameraService& GetCameraService() const { return *_cameraService; }
    Transform& LocationRoot() const { return *_locationRoot; }

    void Show() const { SetShown(true); }
    void Hide() const { SetShown(false); }
    void Unload() const;
    /// Gives the sea the location's colours.
    void SetHoloplane(PseudoEnums::Location location) const;

    // Serves chapter and choice nodes only. Mission nodes need a type at run time and go through
    // GetMissionNode.
    template <class T>
    T& GetNode() {
        return PoolOf<T>().Get(*_nodePool);
    }
    template <class T>
    void PoolNode(T& node) {
        PoolOf<T>().Pool(node, *_nodePool);
    }
    MissionNode& GetMissionNode(std::optional<MissionNodeType> type) {
        return GetCorrectMissionPool(type).Get(*_nodePool);
    }
    void PoolMissionNode(MissionNode& node);
    MissionLine& GetMissionLine() { return _missionLines.Get(*_nodePool); }
    void PoolMissionLine(MissionLine& line) { _missionLines.Pool(line, *_nodePool); }
    CampaignNodePath& GetCampaignNodePath() { return _campaignNodePaths.Get(*_nodePool); }
    void PoolCampaignNodePath(CampaignNodePath& path) { _campaignNodePaths.Pool(path, *_nodePool); }

private:
    // The choice is made at compile time. Any T other than the two node classes fails to compile,
    // because the returned pool wouldn't match NodePool<T>.
    template <class T>
    NodePool<T>& PoolOf() {
        if constexpr (std::same_as<T, CampaignNode>) {
            return _campaignNodes;
        } else {
            return _choiceNodes;
        }
    }
    NodePool<MissionNode>& GetCorrectMissionPool(std::optional<MissionNodeType> type);
    void SetShown(bool isShown) const;

    Wired<CameraService> _cameraService;
    Wired<Transform> _locationRoot;
    // Not a pool itself but the Transform that is passed to the pools whenever something is taken
    // or returned; SetShown switches it together with the location.
    Wired<Transform> _nodePool;
    Wired<SpriteRenderer> _holoplane;

    NodePool<CampaignNode> _campaignNodes;
    NodePool<ChoiceNode> _choiceNodes;
    // The size is also the limit in GetCorrectMissionPool: a new type needs a larger array, or its
    // missions share pool 0.
    std::array<NodePool<MissionNode>, 5> _missionNodes;  // by `MissionNodeType`
    NodePool<MissionLine> _missionLines;
    NodePool<CampaignNodePath> _campaignNodePaths;
};

}  // namespace Havrel
