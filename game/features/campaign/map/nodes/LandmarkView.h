#pragma once

#include <string>

#include "engine/physics/Collider.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/ui/widgets/animation/AnimationStateView.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/campaign/LandmarkModel.h"

namespace Havrel {

enum class LandmarkNodeState {
    Locked,
    Unreleased,
    UnlockTransition,
    Unlocked,
    ChoiceMissionDiscovered,
    ChoiceMissionActived
};

/// A building of a sector at which the scanner may find something. It lights up when it has.
class LandmarkView final : public AnimationStateView<LandmarkModel, LandmarkNodeState> {
public:
    /// The building is a child of the site.
    static LandmarkView* Make(Prop site, Prop building, std::string spawnPointUid);

    Wired<LandmarkSpawnPoint> SpawnPoint;

    const std::string& Uid() const { return SpawnPoint->Uid; }
    void DisableCollider() const { _collider->SetEnabled(false); }
    void EnableCollider() const { _collider->SetEnabled(true); }
    void PlayUnlockTransition() { PlayAnimationState(LandmarkNodeState::UnlockTransition); }
    void PlayChoiceNodeDiscovery() { PlayAnimationState(LandmarkNodeState::ChoiceMissionDiscovered); }
    void PlayChoiceNodeRemoved() { PlayAnimationState(LandmarkNodeState::Unlocked); }
    /// By the camera's zoom ratio: within a sector it makes room for the missions.
    void SetScale(float scaleRatio) const;

private:
    static constexpr float ZoomedInScale = 0.65f;

    LandmarkNodeState GetIdleState() const override;

    Wired<Collider> _collider;
};

}  // namespace Havrel
