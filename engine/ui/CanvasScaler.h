#pragma once

#include <optional>

#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"

namespace Ostrel {

/// Scales a canvas at the top so that it is as wide, or as high, as the reference on every screen.
class CanvasScaler : public Component {
public:
    Vector2 ReferenceSize{1080, 1920};
    /// 0 matches the width, 1 the height. Without it, all of the reference is seen, whatever the screen's
    /// shape.
    std::optional<float> MatchWidthOrHeight;

    float ScaleFor(Vector2 screen) const noexcept {
        const float byWidth = screen.X / ReferenceSize.X;
        const float byHeight = screen.Y / ReferenceSize.Y;
        if (!MatchWidthOrHeight) return std::min(byWidth, byHeight);
        return std::pow(byWidth, 1 - *MatchWidthOrHeight) * std::pow(byHeight, *MatchWidthOrHeight);
    }
};

}  // namespace Ostrel
