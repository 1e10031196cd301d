/*
 * Builds the body of a chapter's sign with its counter and the rays behind it, and one clip for
 * each state that scales both together. GetIdleState reduces the model's status to one of the
 * three resting states, while the two transitions are played on request.
 */
#include "game/features/campaign/map/nodes/CampaignNodeAnimationView.h"

#include "game/features/campaign/map/looks/MapProps.h"
#include "game/features/campaign/map/nodes/LivingWorldNodeCountText.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CampaignNodeAnimationView::Build(Builder<CampaignNodeAnimationView>& ui) {
    using enum CampaignNodeState;
    const auto rays = AddRays(ui).Size(520);
    const auto body = ui.Overlay("Body");
    body.Add<LivingWorldNodeCountText>("Counter");
    const auto clip = [&](const char* name, float seconds, ClipBuilder::Values<float> scale,
                          ClipBuilder::Values<float> light) {
        return ClipBuilder(name, seconds).Scale(body, scale).Scale(rays, light);
    };
    ui->AnimationStateController.Player = ui;
    // A transition ends on the values with which its following state begins, so nothing jumps:
    // Unlock ends at 1 and 1 like Active, Complete at 0.85 and 0 like Inactive.
    ui->AnimationStateController.ClipStates = {
        {Locked, clip("Locked", 0, {0}, {0})},
        {UnlockTransition, clip("Unlock", 1.2f, {0, 0, 1.3f, 1}, {0, 0, 1.6f, 1}), Active},
        {Active, clip("Active", 5.4f, {1, 1.06f, 1, 1, 1, 1, 1}, {1}).Loop()},
        {InactiveTransition, clip("Complete", 0.8f, {1, 1.25f, 0.85f}, {1, 1.4f, 0}), Inactive},
        {Inactive, clip("Inactive", 0, {0.85f}, {0})}};
}

CampaignNodeState CampaignNodeAnimationView::GetIdleState() const {
    if (Model->Status() == CampaignNodeStatus::Completed) return CampaignNodeState::Inactive;
    return Model->Status() == CampaignNodeStatus::Active ? CampaignNodeState::Active
                                                         : CampaignNodeState::Locked;
}

}  // namespace Havrel
