/*
 * Blurs a texture in two steps, across into a temporary one of the target's size and then down
 * into the target. The temporary lasts only for the call.
 */
#include "game/services/graphics/shaders/BlurTexture.h"

#include "engine/drawing/Blit.h"
#include "engine/rendering/Material.h"
#include "engine/textures/RenderTexture.h"

namespace Havrel {

void BlurTexture::Blur(const Texture& baseTexture, RenderTexture& blurredTexture, const Material& material,
                       float intensity) {
    const auto blur = [&](const Texture& source, RenderTexture& target, Vector4 direction) {
        // Both values are global to the shaders, so they are set right before each blit, and the
        // second direction replaces the first.
        GlobalShaderValues().SetFloat(ShaderProperty::BlurIntensity, intensity);
        GlobalShaderValues().SetVector(ShaderProperty::BlurDirection, direction);
        Blit(source, target, &material);
    };
    RenderTexture across(blurredTexture.Descriptor());
    blur(baseTexture, across, {1, 0, 0, 0});
    blur(across, blurredTexture, {0, 1, 0, 0});
}

}  // namespace Havrel
