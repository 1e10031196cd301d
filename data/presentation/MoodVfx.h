#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"

namespace Ostrel {
class Material;
class Renderer;
}  // namespace Ostrel

namespace Havrel {

/// Lets a mood come and go over the stage, by the intensity of its materials.
class MoodVfx final : public Component {
public:
    /// 1 is the intensity that the materials were made with; more is possible.
    void SetInterpolatedIntensityForEachMaterial(float normalizedIntensity);
    void ResetToOriginalItensities() { SetInterpolatedIntensityForEachMaterial(1); }

    std::vector<Linked<Renderer>> Renderers;

private:
    struct Intensity {
        std::shared_ptr<Material> Of;  // a copy that only the renderer has
        float Maximum;
    };

    void OnCreated() override;

    std::vector<Intensity> _intensities;
};

}  // namespace Havrel
