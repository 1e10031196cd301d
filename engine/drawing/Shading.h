#pragma once

#include "engine/math/Color.h"

namespace Ostrel {

class Material;
class MaterialProperties;
class Texture;

/// All that a material does to the picture.
struct Shading {
    /// Without a texture of its own, what is drawn takes the material's.
    static Shading Of(const Texture* texture, const Material* material = nullptr,
                      const MaterialProperties* overrides = nullptr);

    /// White for none.
    const Texture* Picture = nullptr;
    Color Tint = Color::White();
    bool IsAdditive = false;
    bool IsGrey = false;
    float Flash = 0;
    float Fill = 1;
};

}  // namespace Ostrel
