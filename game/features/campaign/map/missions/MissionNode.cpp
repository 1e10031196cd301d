/*
 * Builds a mission's badge and keeps it in step with its model. Make builds the parts for a type
 * of mission, Initialize ties them to a model and a spawn point, and UpdateVisuals, which reads
 * that model and so has to come later, fires the animator's trigger. The camera's tilt and scale
 * go to the outer Facing object and the appearance to the body within, so the two scales multiply
 * instead of overwriting each other.
 */
#include "game/features/campaign/map/missions/MissionNode.h"

#include "data/MissionDifficulty.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Ease.h"
#include "engine/animation/ShortForms.h"
#include "engine/math/Color.h"
#include "engine/math/Scalar.h"
#include "engine/math/Vector3.h"
#include "game/features/campaign/map/looks/MapProps.h"
#include "game/features/campaign/map/nodes/SpawnPoints.h"
#include "game/ui/widgets/theme/Theme.h"
#include "models/campaign/CameraTransform.h"
#include "models/campaign/LivingWorldMissionModel.h"

namespace Havrel {
namespace {

struct Badge {
    std::string_view Recipe;
    float Size;
    /// Worn above it.
    std::string_view Crest{};
};

// Sizes are in points of the sign, which is 240 wide. A type without a case of its own gets the
// blue circle.
Badge BadgeOf(MissionNodeType type) {
    switch (type) {
        case MissionNodeType::MiniBoss:
            return {"shape hexagon fill=#FFB347,#D9661F border=#FFE9A8,#D9932B", 165};
        case MissionNodeType::Boss:
            return {"shape hexagon fill=#FF6B72,#B3182F border=#FFE9A8,#D9932B", 185,
                    "icon skull border=#0A0D20"};
        case MissionNodeType::Hero:
            return {"shape diamond fill=#5CE0D0,#168A9E border=#FFE9A8,#D9932B", 150};
        case MissionNodeType::Vilain:
            return {"shape diamond fill=#C58BFF,#6A2FC4 border=#FFE9A8,#D9932B", 150};
        default:
            return {"shape circle fill=#5FB8FF,#2456D6 border=#FFE9A8,#D9932B", 145};
    }
}

}  // namespace

MissionNode* MissionNode::Make(Prop root, MissionNodeType type) {
    auto* const node = root.Get<MissionNode>();
    const Prop facing = root.Child("Facing");
    node->_rotationRoot = facing.Get<Transform>();
    // It sits on the root and not on the facing part, so the scale that follows the camera's
    // distance leaves its radius alone.
    AddTapTarget(root, 1.1f, 0);

    const Badge look = BadgeOf(type);
    const auto body = AddSign(facing, {240, 240}, 0);
    const auto badge = body.Overlay("Badge").Size(look.Size);
    const auto rays = AddRays(badge).Cover(110).Hidden();
    badge.Backdrop("light glow").Tint(Theme::Ink.WithAlpha(0.7f)).Cover(34);
    const auto face = badge.Backdrop(look.Recipe).Named("Face");
    const auto number = badge.Number().FontSize(66).Centered();
    const auto lock = badge.Icon("icon lock color=#C5CDF0 border=#0A0D20", 70).Named("Lock").Hidden();
    if (!look.Crest.empty()) badge.Icon(look.Crest, 76).Pin(Align::Center, Align::Start, {0, 40});
    // A crest takes the room above the badge, so the pointer moves up from 84 to 120.
    const auto pointer = badge.Icon("shape arrow turn=180 fill=#FFE9A8,#FFB02E border=#7A4A10", 76)
                             .Named("Next")
                             .Pin(Align::Center, Align::Start, {0, look.Crest.empty() ? 84.f : 120.f})
                             .Hidden();
    const auto stars = badge.Add<CampaignStars>().Size(186, 62).Pin(Align::Center, Align::End, {0, -34});
    CampaignStars::Resize(stars, 62);

    // Both active looks show rays and pointer. The one that lasts 0 seconds gets there at once,
    // without the badge's bounce.
    const auto open = [&](const char* name, float seconds) {
        return ClipBuilder(name, seconds).Active(rays, {true}).Active(pointer, {true});
    };
    // The clips' names are the triggers that UpdateVisuals fires, so a name has to change in both
    // places.
    node->_animator = body.Animate(
        Switch(Look("Locked").Tint(face, {Color::Hex(0x7078A8)}).Active(number, {false}).Active(lock, {true}),
               open("Active", 0.6f).Scale(badge, {0.8f, 1.3f, 1}), open("ActiveImmediate", 0),
               ClipBuilder("Inactive", 0.5f).Scale(badge, {1, 1.2f, 1}), "InactiveImmediate"));
    node->_animator->KeepsStateWhileInactive = true;
    pointer.Plays(Pulse(0.8f, 1.2f));
    node->_pointer = pointer;
    node->_body = body;
    node->_numberText = number;
    node->_stars = stars;
    return node;
}

void MissionNode::Initialize(Ref<LivingWorldMissionModel> mission, const MissionSpawnPoint& spawnPoint) {
    MissionModel = std::move(mission);
    SetName(MissionModel->Mission()->Data.Uid);
    _numberText->SetText(std::to_string(spawnPoint.MissionNumber));
    PlaceOn(spawnPoint);
    // A node from the pool may still be small and faint, if its path was disposed of while it
    // unrolled.
    ShowAppearance(1);
}

void MissionNode::UpdateVisuals(bool duringLoadingTime) const {
    using enum MissionNodeState;
    MissionNodeState state = MissionModel->GetNodeState();
    // Only the local copy changes. The model still says JustUnlocked, so the first update after
    // loading plays the change.
    if (duringLoadingTime && state == JustUnlocked) state = Locked;
    if (duringLoadingTime && state == JustCompleted) state = Active;

    // Picked by the state's number, so the order has to follow that of MissionNodeState.
    constexpr const char* Triggers[] = {"Locked", "Active", "ActiveImmediate", "Inactive",
                                        "InactiveImmediate"};
    _animator->SetTrigger(Triggers[static_cast<int>(state)]);
    // The change counts as shown now. Without this, the next update would play it again.
    if (state == JustUnlocked) MissionModel->SetNodeStateAsActive();
    if (state == JustCompleted) MissionModel->SetNodeStateAsInactive();

    const int stars = MissionModel->GetStarsForDifficulty(MissionDifficulty::Normal);
    // A mission that was completed behind a loading screen counts as Active here, so its stars
    // wait too.
    Activate(_stars, state == JustCompleted || state == Inactive);
    _stars->Show(stars, state == JustCompleted ? 0 : stars);
}

void MissionNode::UpdateContentScaleAndRotation(const CameraTransform& camera) const {
    TiltTowards(*_rotationRoot, camera.Position);
    // The scale grows with the distance and so cancels the perspective: 1 at a distance of 36, 1.5
    // at 54.
    _rotationRoot->SetLocalScale(
        Vector3::One() * (Distance(_rotationRoot->Position(), camera.Position) / DefaultDistanceToCamera));
}

void MissionNode::ShowAppearance(float progress) const {
    // Fully opaque at half the progress, while the scale runs on to the end and overshoots a
    // little on its way. Progress below 0 or above 1 is clamped, which the path's layout relies
    // on.
    _body->Alpha = Clamp01(2 * progress);
    _body->GetTransform()->SetLocalScale(Vector3::One() * Eased(Ease::OutBack, Clamp01(progress)));
}

}  // namespace Havrel
