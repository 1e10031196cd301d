#pragma once

#include <optional>

#include "engine/objects/Component.h"

namespace Ostrel {

/// A place from which the scene could be seen. A `CameraBrain` takes its camera to the enabled one with the
/// highest priority.
class VirtualCamera final : public Component {
public:
    int Priority = 10;
    /// None leaves that of the camera as it is.
    std::optional<float> FieldOfView;

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Ostrel
