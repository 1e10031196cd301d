/*
 * Moves its object along with the leading virtual camera in each late update. ChooseLive settles
 * who leads and records where a blend starts, which must happen before Follow moves the object.
 * Updated is raised last, even when no virtual camera is live.
 */
#include "engine/cameras/CameraBrain.h"

#include "engine/loop/Time.h"
#include "engine/objects/EnabledOnes.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

Camera* CameraBrain::OutputCamera() const { return GetGameObject()->GetComponent<Camera>(); }

void CameraBrain::OnLateUpdate() {
    ChooseLive();
    if (_live) Follow();
    Updated(*this);
}

void CameraBrain::ChooseLive() {
    VirtualCamera* best = _live && _live->IsActiveAndEnabled() ? _live.Get() : nullptr;
    for (VirtualCamera* const other : EnabledOnes<VirtualCamera>()) {
        if (!best || other->Priority > best->Priority) best = other;
    }
    // Without any candidate it goes on, to drop both the blend and the live one.
    if (best && _live == best) return;

    _blend.reset();
    // A blend time of zero has to be a cut, as Follow divides by it.
    if (best && _live && DefaultBlendStyle != BlendStyle::Cut && DefaultBlendTime > 0) {
        _blend = {_live, best, DefaultBlendStyle, DefaultBlendTime};
        _start = PoseOf(*this, std::nullopt);
    }
    _live = best;
}

void CameraBrain::Follow() {
    // Read anew each frame, so a blend ends where its target is by then. After 0.5 of 2 seconds, a
    // linear blend from 60 to 40 degrees has a share of 0.25 and stands at 55.
    Pose pose = PoseOf(*_live, _live->FieldOfView);
    if (_blend && Time::HasCome(_blend->Seconds, _blend->Elapsed += Time::FrameTime())) _blend.reset();
    if (_blend) {
        const float time = _blend->Elapsed / _blend->Seconds;
        const float share = _blend->Style == BlendStyle::EaseInOut ? SmoothStep(0, 1, time) : time;
        pose = {Lerp(_start.Position, pose.Position, share), Slerp(_start.Rotation, pose.Rotation, share),
                Lerp(_start.FieldOfView, pose.FieldOfView, share)};
    }
    GetTransform()->SetPosition(pose.Position);
    GetTransform()->SetRotation(pose.Rotation);
    if (Camera* const camera = OutputCamera()) camera->Lens.FieldOfView = pose.FieldOfView;
}

CameraBrain::Pose CameraBrain::PoseOf(const Component& placed, std::optional<float> fieldOfView) const {
    const Camera* const camera = OutputCamera();
    return {placed.GetTransform()->Position(), placed.GetTransform()->Rotation(),
            fieldOfView.value_or((camera ? camera->Lens : Lens{}).FieldOfView)};
}

}  // namespace Ostrel
