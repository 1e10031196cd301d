/*
 * Remembers the intensity of each material at creation and later sets fractions of it. Materials
 * that a renderer gets afterwards aren't covered.
 */
#include "data/presentation/MoodVfx.h"

#include "engine/rendering/Material.h"
#include "engine/rendering/Renderer.h"

namespace Havrel {

namespace {

constexpr std::string_view IntensityProperty = "_Intensity";

}  // namespace

void MoodVfx::OnCreated() {
    _intensities.clear();  // a clone starts with those of its original
    for (const auto& renderer : Renderers) {
        for (const auto& material : renderer->Materials())
            _intensities.push_back({material, material->GetFloat(IntensityProperty)});
    }
}

void MoodVfx::SetInterpolatedIntensityForEachMaterial(float normalizedIntensity) {
    // Scales the remembered value, not the current one, so calls don't add up: from 2, first 0.5
    // and then 1 give 1 and 2.
    for (const auto& [material, maximum] : _intensities)
        material->SetFloat(IntensityProperty, maximum * normalizedIntensity);
}

}  // namespace Havrel
