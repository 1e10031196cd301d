#pragma once

#include <span>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Ostrel {
class SpriteRenderer;
}

namespace Havrel {

/// Makes the sprite of its object a light, which is on while this is enabled.
class CustomLight2D final : public Component {
public:
    /// Those that are on.
    static std::span<const CustomLight2D* const> Burning();

    Color GetColor() const;
    void SetColor(Color color);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    SpriteRenderer& Light() const;
};

}  // namespace Havrel
