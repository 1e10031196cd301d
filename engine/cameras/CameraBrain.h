#pragma once

#include <optional>

#include "core/events/Event.h"
#include "engine/cameras/Camera.h"
#include "engine/cameras/VirtualCamera.h"

namespace Ostrel {

enum class BlendStyle { Cut, EaseInOut, Linear };

/// Keeps the camera of its object where the live virtual camera is, and glides over when another takes the
/// lead. Of those with the same priority, the one that is live stays so.
class CameraBrain final : public Component {
public:
    struct Blend {
        Ref<VirtualCamera> From;
        Ref<VirtualCamera> To;
        BlendStyle Style;
        float Seconds;
        float Elapsed = 0;
    };

    /// For the blends that begin from now on.
    BlendStyle DefaultBlendStyle = BlendStyle::EaseInOut;
    float DefaultBlendTime = 2;

    /// In each late update, once the camera is in its place.
    Event<CameraBrain&> Updated;

    Camera* OutputCamera() const;
    /// During a blend, the one that it leads to.
    VirtualCamera* LiveCamera() const noexcept { return _live.Get(); }

    bool IsBlending() const noexcept { return _blend.has_value(); }
    const std::optional<Blend>& ActiveBlend() const noexcept { return _blend; }

    void OnLateUpdate() override;

private:
    struct Pose {
        Vector3 Position;
        Quaternion Rotation;
        float FieldOfView;
    };

    void ChooseLive();
    void Follow();
    Pose PoseOf(const Component& placed, std::optional<float> fieldOfView) const;

    Ref<VirtualCamera> _live;
    std::optional<Blend> _blend;
    /// Where the camera was when the blend began, which may have been in the middle of another.
    Pose _start{};
};

}  // namespace Ostrel
