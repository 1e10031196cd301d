#pragma once

#include "core/Namespaces.h"

namespace Ostrel {
class Material;
class RenderTexture;
class Texture;
}  // namespace Ostrel

namespace Havrel {

struct BlurTexture {
    /// Across and then down, through a material with the blur shader.
    static void Blur(const Texture& baseTexture, RenderTexture& blurredTexture, const Material& material,
                     float intensity = 1);
};

}  // namespace Havrel
