#pragma once

#include "engine/objects/Component.h"

namespace Ostrel {

/// The player's ear: without an enabled one nothing is heard. All sounds are flat, so its place doesn't
/// matter.
class AudioListener final : public Component {
private:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Ostrel
