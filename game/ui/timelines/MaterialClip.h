#pragma once

#include <array>
#include <memory>

#include "engine/math/AnimationCurve.h"
#include "engine/math/Vector2.h"
#include "engine/textures/Texture.h"
#include "engine/timelines/TimelineBehaviour.h"
#include "engine/timelines/TimelineBindings.h"
#include "engine/timelines/TimelineClip.h"

namespace Havrel {

/// Animates the materials that a play binds to it as `TargetMaterials`. They stay as its last frame leaves
/// them.
class MaterialClip final : public TimelineClip {
public:
    static AnimationCurve Constant(float value) { return AnimationCurve({{0, value}}); }

    /// One texture of the materials. The curves go by the share of the clip.
    struct TextureCurves {
        bool IsEnabled = false;
        std::shared_ptr<const Texture> Picture;
        std::array<AnimationCurve, 2> Tiling{Constant(1), Constant(1)};
        std::array<AnimationCurve, 2> Offset;
        /// Red, green, blue and alpha; for the dissolve, of its border.
        std::array<AnimationCurve, 4> Tint{Constant(1), Constant(1), Constant(1), Constant(1)};
        /// For the dissolve, how far it has come.
        AnimationCurve Intensity = Constant(1);
        Vector2 ScrollingSpeed;
    };

    /// Counts whether it is enabled or not.
    TextureCurves Main;
    TextureCurves Secondary;
    TextureCurves Dissolve;
    AnimationCurve DissolveBorderCurve;
    bool ScrollingEnabled = false;
    bool GradientMapEnabled = false;
    AnimationCurve GradientMapIntensitySliderCurve = Constant(1);

    std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext& context) const override;
};

}  // namespace Havrel
