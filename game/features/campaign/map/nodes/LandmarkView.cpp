/*
 * Sets up a building that belongs to a spawn point, with a beacon that lights up for a choice.
 * Make stores the uid in the site's spawn point, from which Uid reads it back, and gives each
 * state a clip that scales the beacon. GetIdleState derives the resting state from the model.
 */
#include "game/features/campaign/map/nodes/LandmarkView.h"

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/Vector3.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/looks/MapProps.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

LandmarkView* LandmarkView::Make(Prop site, Prop building, std::string spawnPointUid) {
    using enum LandmarkNodeState;
    auto* const landmark = building.Get<LandmarkView>();
    landmark->SpawnPoint = site.Get<LandmarkSpawnPoint>();
    landmark->SpawnPoint->Uid = std::move(spawnPointUid);
    landmark->_collider = AddTapTarget(building, 1.2f, 1);

    const Prop beacon =
        building.Shine("glow", {6, 6}, Theme::Warning, MapScene::Scenery - 1).At({0, 0.5f, 0.6f});
    const auto clip = [&](float seconds, ClipBuilder::Values<float> light) {
        return ClipBuilder("Beacon", seconds).Scale(beacon, light);
    };
    landmark->AnimationStateController.Player = building.Get<ClipPlayer>();
    // Scale 0 is a dark beacon, so Locked, Unreleased and Unlocked look alike. The unlocking
    // flashes once and ends at 0, where Unlocked goes on.
    landmark->AnimationStateController.ClipStates = {
        {Locked, clip(0, {0})},
        {Unreleased, clip(0, {0})},
        {UnlockTransition, clip(1.4f, {0, 0, 1, 0}), Unlocked},
        {Unlocked, clip(0, {0})},
        {ChoiceMissionDiscovered, clip(1.2f, {0.8f, 1.1f, 0.8f}).Loop()},
        {ChoiceMissionActived, clip(0, {1})}};
    return landmark;
}

void LandmarkView::SetScale(float scaleRatio) const {
    // Ratio 1 gives full size, 0 gives 0.65, and 0.5 gives 0.825.
    GetTransform()->SetLocalScale(Vector3::One() * Lerp(ZoomedInScale, 1.f, scaleRatio));
}

LandmarkNodeState LandmarkView::GetIdleState() const {
    using enum LandmarkNodeState;
    // A building without a model counts as locked. This test has to stay first, because the ones
    // below read Model.
    if (!Model || Model->Status == LandmarkStatus::Locked) return Locked;
    if (Model->Status == LandmarkStatus::Unreleased) return Unreleased;
    return Model->ActiveNodeModel ? ChoiceMissionDiscovered : Unlocked;
}

}  // namespace Havrel
