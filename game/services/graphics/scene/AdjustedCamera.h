#pragma once

#include <optional>

#include "engine/cameras/Camera.h"

namespace Havrel {

/// Widens the view on a screen that is taller than that ratio of height to width, so that its sides stay in
/// sight.
void AdjustCameraRatio(Camera& camera, float ratio);

/// Does so for the camera of its object, whose scene is composed for 16 to 9.
class AdjustedCamera final : public Component {
private:
    void OnEnabled() override;

    std::optional<Lens> _initialLens;
};

}  // namespace Havrel
