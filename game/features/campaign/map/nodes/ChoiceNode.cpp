/*
 * Shows a choice on the map from its arrival to its end. Make builds the sign and its clips,
 * Initialize fills it from a model and starts the idle loop, and PlaySpawnAnimation puts the
 * arrival before that loop. Leave plays the closing clip and sets _isLeaving, which keeps the idle
 * loop from cutting it short. Only Initialize clears that flag, so a node that has left needs it
 * before it can be used again.
 */
#include "game/features/campaign/map/nodes/ChoiceNode.h"

#include <cmath>
#include <utility>

#include "data/logging/HvLogger.h"
#include "engine/animation/ClipBuilder.h"
#include "game/features/campaign/map/looks/MapProps.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/theme/Theme.h"
#include "models/campaign/CameraTransform.h"
#include "support/collections/Empty.h"

namespace Havrel {

ChoiceNode* ChoiceNode::Make(Prop root) {
    using enum ChoiceNodeStatus;
    constexpr float Height = 3.3f;
    auto* const node = root.Get<ChoiceNode>();
    // Only this child turns with the camera; the tap target hangs on the root and stays as it is.
    const Prop facing = root.Child("Facing");
    node->_rotationRoot = facing.Get<Transform>();
    AddTapTarget(root, 1.6f, Height);

    const auto sign = AddSign(facing, {420, 300}, Height);
    const auto body = sign.Column("Body").Gap(Space::Tiny);
    body.With<TutorialButton>()->TutorialButtonID = "MapIncident";
    node->_missionTitle = body.Pill("Banner").AlignX(Align::Center).Text().FontSize(32);
    node->_timer = body.Add<TimerComponent>();
    const auto mark = body.Overlay("Mark").Size(130).AlignX(Align::Center);
    mark.Backdrop("light glow").Tint(Theme::Warning).Cover(50);
    mark.Icon("shape diamond fill=#FF8A5E,#D62F3C border=#FFE9A8,#D9932B text=!", 130);

    node->_animation.Player = sign;
    // Both endings finish at scale 0, which leaves the body out of sight.
    node->_animation.ClipStates = {
        {Discovered, ClipBuilder("Discovered", 0.6f).Scale(body, {0, 1.25f, 1})},
        {Active, ClipBuilder("Active", 1.2f).Scale(body, {1}).Scale(mark, {1, 1.14f, 1}).Loop()},
        {JustCompleted, ClipBuilder("Completed", 1).Scale(body, {1, 1, 1.3f, 0})},
        {JustExpired, ClipBuilder("Expired", 0.6f).Scale(body, {1, 0})}};
    return node;
}

void ChoiceNode::Initialize(Ref<ChoiceNodeModel> model) {
    Model = std::move(model);
    SetName(Model->Uid());
    const std::string& title = OrEmpty(Model->Data()->LocalizationKey);
    if (title.empty()) {
        HvLogger::LogHvError("No Choice Node Title is defined in the data");
    } else {
        _missionTitle->SetLocalizationKey(title);
    }
    // Without a title the banner has to go, or a node used again would still show the title of its
    // previous choice.
    Activate(_missionTitle, !title.empty());
    // Has to come before PlayIdle, which does nothing while the flag is set.
    _isLeaving = false;
    GetGameObject()->SetActive(Model->IsVisible());
    PlayIdle();
}

void ChoiceNode::OnEnabled() { PlayIdle(); }

void ChoiceNode::PlayIdle() {
    if (!_isLeaving) _animation.PlayAnimation(ChoiceNodeStatus::Active);
}

void ChoiceNode::UpdateTimer() const {
    // Rounded up, so that a remainder of 0.4 still counts as 1 and the timer stays until the time
    // is fully gone.
    const auto remaining = static_cast<std::int64_t>(std::ceil(Model->GetRemainingTimeInMills()));
    Activate(_timer, remaining > 0);
    if (remaining > 0) _timer->SetTimer(remaining, 0);
}

void ChoiceNode::UpdateRotation(const CameraTransform& camera) const {
    TiltTowards(*_rotationRoot, camera.Position);
}

void ChoiceNode::PlaySpawnAnimation() {
    // Initialize leaves the node inactive when its model isn't visible yet.
    GetGameObject()->SetActive(true);
    // Going on through PlayIdle keeps a node that has begun to leave in the meantime from being
    // pulled back into the loop.
    _animation.PlayAnimation(ChoiceNodeStatus::Discovered, true, Bind<&ChoiceNode::PlayIdle>(this));
}

void ChoiceNode::Leave(ChoiceNodeStatus how, Handler<> callback) {
    // The exchange sets the flag and returns its old value, so only the first call gets through.
    // The callback of a later call is dropped without being run.
    if (!std::exchange(_isLeaving, true)) _animation.PlayAnimation(how, true, std::move(callback));
}

}  // namespace Havrel
