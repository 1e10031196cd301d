#pragma once

#include "data/MissionNodeType.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Transform.h"
#include "engine/text/Label.h"
#include "engine/ui/CanvasGroup.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/ui/missions/stars/CampaignStars.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class LivingWorldMissionModel;
class MissionSpawnPoint;
struct CameraTransform;

/// A mission on the path through a chapter, with its number and its stars.
class MissionNode final : public MapNode {
public:
    static MissionNode* Make(Prop root, MissionNodeType type);

    Ref<LivingWorldMissionModel> MissionModel;

    void Initialize(Ref<LivingWorldMissionModel> mission, const MissionSpawnPoint& spawnPoint);
    /// Behind a loading screen, a state that has just changed keeps its old look: the change is shown later.
    void UpdateVisuals(bool duringLoadingTime) const;
    /// It keeps its size on the screen at any zoom.
    void UpdateContentScaleAndRotation(const CameraTransform& camera) const;
    /// From 0, out of sight, to 1.
    void ShowAppearance(float progress) const;
    /// For when something else points at it.
    void HidePointer() const { _pointer->SetEnabled(false); }

private:
    /// The camera's distance at which it is as large as it was built.
    static constexpr float DefaultDistanceToCamera = 36;

    Wired<Animator> _animator;
    Wired<Image> _pointer;
    Wired<Label> _numberText;
    Wired<CampaignStars> _stars;
    Wired<Transform> _rotationRoot;
    Wired<CanvasGroup> _body;
};

}  // namespace Havrel
