/*
 * Draws the way between two chapters as two lines on the same points, a faint one and a golden one
 * a layer above it. The clips of each state drive the fill value of the two materials, while Fade
 * sets the opacity of both lines apart from that. GetIdleState picks the resting state from the
 * chapter at which the path begins.
 */
#include "game/features/campaign/map/nodes/CampaignNodePath.h"

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/Color.h"
#include "engine/rendering/Shader.h"
#include "game/features/campaign/map/MapScene.h"
#include "game/features/campaign/map/looks/MapProps.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

CampaignNodePath* CampaignNodePath::Make(Prop root) {
    using enum CampaignPathState;
    auto* const path = root.Get<CampaignNodePath>();
    LineRenderer* const ahead = AddTrail(root, "Ahead", 0.36f, Color::Hex(0xDDE6FF), MapScene::Paths);
    LineRenderer* const gone = AddTrail(root, "Gone", 0.46f, Theme::Accent, MapScene::Paths + 1);
    path->_lines = {ahead, gone};

    const std::string fill(ShaderProperty::Fill);
    const auto clip = [&](float seconds, ClipBuilder::Values<float> faint,
                          ClipBuilder::Values<float> golden) {
        return ClipBuilder("Path", seconds)
            .MaterialValue(ahead, fill, faint)
            .MaterialValue(gone, fill, golden);
    };
    path->AnimationStateController.Player = root.Get<ClipPlayer>();
    // At rest exactly one line is filled. Active takes the golden one from 0 to 1 in 1.75 seconds
    // and ends as Completed; RevealUncompleted does the same for the faint one in 1.5 seconds.
    path->AnimationStateController.ClipStates = {{Completed, clip(0, {0}, {1})},
                                                 {Active, clip(1.75f, {0}, {0, 1}), Completed},
                                                 {Uncompleted, clip(0, {1}, {0})},
                                                 {RevealUncompleted, clip(1.5f, {0, 1}, {0}), Uncompleted}};
    return path;
}

void CampaignNodePath::Initialize(Ref<CampaignNodeModel> start, Vector3 startPosition, Vector3 endPosition) {
    for (const auto& line : _lines)
        line->Points = {startPosition, endPosition};
    AnimationStateView::Initialize(std::move(start));
    // Undoes an earlier Fade, so a path that is set up again doesn't stay transparent.
    Fade(1);
}

void CampaignNodePath::PlayAnimation(CampaignPathState state, Handler<> callback) {
    // On a path that was faded to 0 the clip would run unseen.
    Fade(1);
    PlayAnimationState(state, std::move(callback));
}

void CampaignNodePath::Fade(float ratio) const {
    for (const auto& line : _lines) {
        // Each key gets the same value, so a line has one even opacity along its length.
        for (auto& key : line->Colors.AlphaKeys)
            key.Value = ratio;
    }
}

CampaignPathState CampaignNodePath::GetIdleState() const {
    return Model->Status() == CampaignNodeStatus::Completed ? CampaignPathState::Completed
                                                            : CampaignPathState::Uncompleted;
}

}  // namespace Havrel
